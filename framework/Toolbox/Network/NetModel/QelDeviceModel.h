#pragma once

#include "engine/base/Type.h"
#include "framework/Definition/Enums.h"

namespace Qel {

// How well a model of phone draws.
struct QelDeviceModel
{
    std::string m_DeviceName, m_ModelName;
    QelQualityLevelType m_QualityLevel{};
    MEMBERS(QelDeviceModel, m_DeviceName, m_ModelName, m_QualityLevel)
};

}
