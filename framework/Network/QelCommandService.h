#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Network/QelNetData.h"

namespace Qel {

// Sends commands to the server and brings each answer to whoever asked. Answers come with the frames, never inside a
// call.
//
//     QelCommandService::Instance().AddCommand(
//         std::make_shared<QelNetData>("findMail", "", QelNetData::CallBack{this, &MailBox::OnMails}, false, true));
class QelCommandService : public QelInstance<QelCommandService>
{
public:
    static constexpr int Failed = -404; // the error code where no server answered
    static float TimeOutSeconds();      // for an answer: as long as for all that the game asks of the web

    void InitData() override;

    void AddCommand(const QelNetDataPtr& nd) { AddExecuteCommand(nd); }
    void AddExecuteCommand(const QelNetDataPtr& nd);
    void AddExecuteCommand(const std::string& text); // an answer, as the server writes it

    static std::string GetKey(const QelNetData& nd);
    // False for a command that waits already; else it waits from now on.
    bool CheckCommand(const QelNetDataPtr& nd);
    void RemoveCommand(const QelNetDataPtr& nd);
    // The command that an answer belongs to, with the answer in it; none where nobody waits for it.
    QelNetDataPtr GetNetDateFromList(const std::string& text);
    // Several answers in one text belong to no command: nobody hears of them.
    static bool CheckIsArray(const std::string& text);
    static std::vector<QelNetDataPtr> GetNetDateArrayFromList(const std::string&) { return {}; }

    void ExecuteCommand();
    // Fails the first command that has waited for too long.
    void CommandCheckAll();

private:
    void Conclude(const QelNetDataPtr& nd);

    std::vector<std::string> mCommands; // answers that have come
    Engine::OrderedMap<std::string, QelNetDataPtr> mCommandList;
};

}
