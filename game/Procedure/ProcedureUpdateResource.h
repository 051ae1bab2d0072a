#pragma once

#include "engine/base/Ref.h"
#include "game/Procedure/ProcedureBase.h"

#include <string>
#include <vector>

namespace Kit {
struct ResourceCheck;
class ResourceUpdateChanged;
class ResourceUpdateFailure;
class ResourceUpdateStart;
class ResourceUpdateSuccess;
}

namespace Lumara {

class QelUpdateResourceForm;

// Downloads the resources that are newer on the web, and asks first when they are many.
class ProcedureUpdateResource : public ProcedureBase
{
public:
    static constexpr std::int64_t AskAbove = 10 << 20; // bytes

    void OnEnter() override;
    void OnUpdate(float seconds, float realSeconds) override;
    void OnLeave(bool isShutdown) override;

private:
    struct UpdateLengthData
    {
        std::string Name;
        std::int64_t Length = 0;
    };

    void OnChecked(const Kit::ResourceCheck& check);
    void StartUpdate();
    void OnUpdated(const std::string& group, bool isOk);
    void AskWhetherToGoOn();

    void OnStart(Engine::Object* sender, Kit::ResourceUpdateStart& e);
    void OnChanged(Engine::Object* sender, Kit::ResourceUpdateChanged& e);
    void OnSuccess(Engine::Object* sender, Kit::ResourceUpdateSuccess& e);
    void OnFailure(Engine::Object* sender, Kit::ResourceUpdateFailure& e);

    UpdateLengthData* Find(const std::string& name);
    void SetLength(const std::string& name, std::int64_t length);
    void RefreshProgress();

    bool m_UpdateAllComplete = false;
    int m_UpdateCount = 0, m_UpdateSuccessCount = 0;
    std::int64_t m_UpdateTotalZipLength = 0;
    std::vector<UpdateLengthData> m_UpdateLengthData;
    Engine::Ref<QelUpdateResourceForm> m_QelUpdateResourceForm;
};

}
