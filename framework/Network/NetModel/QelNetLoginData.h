#pragma once

#include "framework/Definition/Enums.h"
#include "framework/Model/QelModelBase.h"

namespace Qel {

// Who has signed in. The account has a name, and the player has one of their own.
class QelNetLoginData : public QelModelBase
{
public:
    QelNetLoginData() = default;
    QelNetLoginData(std::string openId, std::string nickName) : openid(std::move(openId)), name(std::move(nickName)) {}

    const std::string& OpenId() const { return openid; }
    const std::string& NickName() const { return name; } // the account's
    const std::string& Icon() const { return iconurl; }
    const std::string& PlayerName() const { return mNickName; }
    const std::string& PlayerId() const { return mUid; }
    int Type() const { return mType; }

    CallBackStatus mState{};
    std::string openid, name, iconurl;
    std::string mNickName, mUid;
    int mType = 0;
    MEMBERS_AND_BASE(QelNetLoginData, QelModelBase, mState, openid, name, iconurl, mNickName, mUid, mType)
};

}
