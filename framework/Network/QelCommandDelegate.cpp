#include "framework/Network/QelCommandDelegate.h"

#include "framework/DataBase/QelDictionaryData.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Model/QelValue.h"
#include "framework/Network/NetModel/QelCondition.h"
#include "framework/Network/NetModel/QelMail.h"
#include "framework/Network/NetModel/QelNoticeData.h"
#include "framework/Network/QelCommandService.h"

namespace Qel {

void QelCommandDelegate::ExecuteCommand(QelNetData& nd, const std::string& data)
{
    using Key = QelConstant::NetKey;
    if (nd.Command == Key::FindCondition)
        nd.DeSerialize<QelArray<QelCondition>>(data);
    else if (nd.Command == Key::FindDictionaryApi)
        nd.DeSerialize<QelArray<QelDictionary>>(data);
    else if (nd.Command == Key::Time)
        nd.DeSerialize<QelStringValue>(data);
    else if (nd.Command == Key::FindNotice)
        nd.DeSerialize<QelArray<QelNoticeData>>(data);
    else if (nd.Command == Key::FindMail)
        nd.DeSerialize<QelArray<QelMail>>(data);
    else if (nd.Command == Key::CheckMail)
        nd.DeSerialize<QelIntValue>(data);
}

QelNetDataPtr QelCommandDelegate::CreateQelNetData(const std::string&, const std::string&)
{
    return nullptr;
}

void QelCommandDelegate::AddCommand(const QelNetDataPtr& nd)
{
    QelCommandService::Instance().AddExecuteCommand(nd);
}

}
