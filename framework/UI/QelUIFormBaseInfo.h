#pragma once

#include "framework/Model/QelModelBase.h"

namespace Qel {

// What the table of forms says about one: where its layout is and how it opens. The row's id is the form's.
class QelUIFormBaseInfo : public QelModelBase
{
public:
    std::string RootName;   // the folder of all modules
    std::string ModuleName; // empty for forms that belong to none
    std::string AssetName;
    std::string UIGroupName;
    bool AllowMultiInstance = false;
    bool PauseCoveredUIForm = false;

    std::string AssetPath() const;

    MEMBERS(QelUIFormBaseInfo, RootName, ModuleName, AssetName, UIGroupName, AllowMultiInstance, PauseCoveredUIForm)
};

}
