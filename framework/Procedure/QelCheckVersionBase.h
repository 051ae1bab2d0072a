#pragma once

#include "engine/base/Value.h"
#include "framework/Procedure/BuildInfo.h"
#include "framework/Procedure/QelProcedureBase.h"
#include "framework/Procedure/QelVersionInfo.h"

namespace Qel {

// The base of the procedure that looks for a newer version: the two records, and the names that are made of them.
class QelCheckVersionBase : public QelProcedureBase
{
public:
    bool UseNativeDialog() const override { return true; }
    virtual void ParseConfig(const Engine::Value& config);

    const std::string& GetConfigVersionName(); // "1_4_2"; empty while the version hasn't three parts
    std::string GetResourceVersionName();      // "1_4_2_37"
    static std::string GetPlatformPath();      // "Android"
    // This phone's entry in a list of phones, the last one if there are several; else none.
    static Engine::Value ContainsGaid(const Engine::Value& jsonData, const std::string& targetGaid);

protected:
    std::string mCurConfigVersion;
    QelVersionInfo m_VersionInfo;
    BuildInfo m_BuildInfo;
};

}
