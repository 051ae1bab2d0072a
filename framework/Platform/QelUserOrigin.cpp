/*
 * Decides whether a player counts as brought by an advertisement, and remembers the verdict. The
 * two handlers turn the phone's JSON into fields of the player's stored data, save them and set
 * isReset. Check goes by those stored fields and the remote values, so what was told in an earlier
 * run still counts. Between news it answers from its cached verdict, so other code that changes
 * these fields must see to isReset too.
 */
#include "framework/Platform/QelUserOrigin.h"

#include "engine/base/Value.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelUserLocalMgr.h"
#include "framework/Util/QelDebug.h"

#include <algorithm>

namespace Qel {

namespace {

// A link that was followed.
class QelDeepLinkData : public QelModelBase
{
public:
    std::string mDeeplink, mPassthrough;
    bool mIsDeferred = false; // before the game was installed
    MEMBERS_AND_BASE(QelDeepLinkData, QelModelBase, mDeeplink, mPassthrough, mIsDeferred)
};

// The network whose advertisement brought the player here.
class QelAttributionData : public QelModelBase
{
public:
    std::string mNetwork; // "Organic" for none
    int mStatus = 0;
    MEMBERS_AND_BASE(QelAttributionData, QelModelBase, mNetwork, mStatus)
};

// None for "null", by which the phone says that there is nothing.
template <class T>
std::optional<T> Read(const std::string& text)
{
    return Engine::FromJson<std::optional<T>>(text);
}

}

void QelUserOrigin::OnDeepLinkData(const std::string& deepLinkDataStr)
{
    const auto data = Read<QelDeepLinkData>(deepLinkDataStr);
    // Only a link from before the installation tells how the player came. Nothing here sets the
    // stored mark back to false.
    if (!data || !data->mIsDeferred)
        return;
    QelUserLocalMgr::Instance().QelUserLocalData().mIsDeferred = true;
    QelUserLocalMgr::Instance().SaveQelUserLocalData();
    isReset = true;
}

void QelUserOrigin::OnAttributionData(const std::string& attributionDataStr)
{
    const auto data = Read<QelAttributionData>(attributionDataStr);
    if (!data)
        return;
    QelUserLocalMgr::Instance().QelUserLocalData().mNetwork = data->mNetwork;
    QelUserLocalMgr::Instance().SaveQelUserLocalData();
    isReset = true;
}

bool QelUserOrigin::IsFiltered(const std::string& network)
{
    const auto filter = QelGameEntryBase::QelConfig->RemoteStringValue("filter_attributes");
    if (!filter || network.empty())
        return false;
    Engine::Value document;
    Engine::Guarded("filter_attributes", [&] { document = Engine::ParseJson(*filter); });
    // The remote value is meant as a JSON list of names, such as ["A","B"]; any other shape gives
    // no list and filters nobody. Names must match exactly, capitals included.
    const auto* list = document.Find<Engine::ValueList>();
    return list && std::ranges::any_of(*list, [&](const Engine::Value& entry) {
               const auto* text = entry.Find<std::string>();
               return text && *text == network;
           });
}

UsereAttributes QelUserOrigin::Check()
{
    // News makes a settled verdict be worked out again; UNone never counts as settled.
    if (usereAttribute != UsereAttributes::UNone && !isReset)
        return usereAttribute;
    if (QelGameEntryBase::QelConfig->RemoteBoolValue("review")) {
        QelDebug::LogD("CheckUsereAttributes is review");
        usereAttribute = UsereAttributes::UDefault;
    }
    const QelUserLocalData& user = QelUserLocalMgr::Instance().QelUserLocalData();
    // This comes before the advertisement test, so a filtered network gives UDefault even after a
    // deferred link.
    if (IsFiltered(user.mNetwork)) {
        QelDebug::LogD("CheckUsereAttributes filter mNetwork={0}", user.mNetwork);
        isReset = false;
        usereAttribute = UsereAttributes::UDefault;
    } else if (user.mIsDeferred || (!user.mNetwork.empty() && user.mNetwork != "Organic")) {
        QelDebug::LogD("CheckUsereAttributes is USpecial1");
        isReset = false;
        usereAttribute = UsereAttributes::USpecial1;
    }
    return usereAttribute;
}

}
