#include "framework/Platform/QelNetWorkWatch.h"

#include "engine/base/Device.h"
#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Network/QelCheckQelNetService.h"

namespace Qel {

namespace {

constexpr int MostTries = 10;
constexpr float TryAgainAfter = 60;

}

QelEnumNetWorkState QelNetWorkWatch::DeviceState()
{
    switch (Engine::Device::Network()) {
    case Engine::Reachability::None:
        return QelEnumNetWorkState::No;
    case Engine::Reachability::LocalNetwork:
        return QelEnumNetWorkState::Wifi;
    case Engine::Reachability::MobileNetwork:
        return QelEnumNetWorkState::Mobile;
    }
    return QelEnumNetWorkState::None;
}

void QelNetWorkWatch::Update()
{
    const bool isAlone = mState == QelEnumNetWorkState::AloneAPPNotNet;
    if (!isAlone)
        mState = DeviceState();
    auto& probe = QelCheckQelNetService::Instance();
    if (mState == QelEnumNetWorkState::No)
        return probe.StopCheckNet();
    if (isAlone || QelGameEntryBase::QelConfig->CustomBool(QelConstant::Config::OpenCheckNet))
        probe.StartDoCheckNet({this, &QelNetWorkWatch::OnProbe});
}

void QelNetWorkWatch::OnProbe(bool isReached)
{
    if (isReached) {
        mState = DeviceState();
    } else if (mAloneNotNetCheckCount < MostTries) {
        mState = QelEnumNetWorkState::AloneAPPNotNet;
        ++mAloneNotNetCheckCount;
        Engine::Timer::After(TryAgainAfter, {this, &QelNetWorkWatch::Update});
    }
}

}
