#pragma once

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Factory/QelSingleton.h"

namespace Qel {

// A record that can be saved without knowing of what kind it is.
class IData
{
public:
    virtual ~IData() = default;
    virtual void Save() = 0;
};

// Has all such records that are loaded.
class DataManager : public QelSingleton<DataManager>
{
public:
    std::vector<IData*> datas;
};

// A record of which there is one. It is read when it is first asked for, and saved with all others whenever the player
// leaves the game (see QelGamePlayerData).
//
//     class HatBox : public Data<HatBox>
//     {
//     public:
//         int hats = 0;
//         std::string name() const override { return "HatBox"; } // under which it is stored
//         MEMBERS(HatBox, hats)
//     };
//
//     ++HatBox::Instance().hats;
template <class T>
class Data : public IData
{
public:
    static T& Instance()
    {
        if (!mInstance) {
            mInstance = std::make_unique<T>(QelGameEntryBase::Setting->GetObject<T>(T().name()));
            DataManager::Instance().datas.push_back(mInstance.get());
            QelInstances::Add(&Reset);
        }
        return *mInstance;
    }

    void Save() override
    {
        QelGameEntryBase::Setting->SetString(name(), Engine::ToJson(Instance(), Engine::JsonForm::Plain));
    }
    // Forgets the record with all that isn't saved; the next use reads it again.
    static void Reset()
    {
        std::erase(DataManager::Instance().datas, mInstance.get());
        QelInstances::Remove(&Reset);
        mInstance.reset();
    }

    virtual std::string name() const = 0;

private:
    inline static std::unique_ptr<T> mInstance;
};

}
