#include "framework/Network/QelNetService.h"

#include "engine/base/Strings.h"
#include "engine/web/HttpClient.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Network/QelCommandService.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelStringUtils.h"

namespace Qel {

namespace {

using Key = QelConstant::NetKey;
using Engine::HttpAnswer;
using Engine::HttpClient;
using Engine::HttpRequest;

constexpr QelSceneText Encoding{"NetEncoding"}; // by its name the server knows how the text is wrapped

template <class... A>
void LogTraffic(std::string_view format, const A&... arguments)
{
    if (QelGameEntryBase::QelConfig && QelGameEntryBase::QelConfig->IsShowNetLog())
        QelDebug::LogD(format, arguments...);
}

// An answer in the server's form, for a command that the server didn't answer itself.
std::string AnswerTo(const QelNetData& nd, Engine::ValueMap data)
{
    const Engine::ValueMap answer{
        {Key::ActionName, nd.Command}, {Key::TimeName, std::to_string(nd.Index)}, {Key::QelNetData, std::move(data)}};
    return Engine::ToJson(Engine::Value(Engine::ValueMap{{Key::ResponseMsg, answer}}));
}

// Nothing for an answer without content: the command then waits until its time is over.
std::string ReadAnswer(const QelNetData& nd, const HttpAnswer& answer)
{
    if (!answer.IsOk()) {
        QelDebug::LogD("Request failed" + answer.error);
        return AnswerTo(nd, {{Key::Error, QelCommandService::Failed}});
    }
    if (answer.bytes.empty())
        return {};
    if (nd.ThirdPartyUrl)
        return AnswerTo(nd, {{"mValue", std::string()}});
    const std::string text = QelStringUtils::DecompressString(answer.bytes);
    LogTraffic("responseJson：{0}", text);
    const bool isWrapped = text.find(Key::ResponseMsg) != std::string::npos;
    return isWrapped ? text : "{\"" + std::string(Key::ResponseMsg) + "\":" + text + "}";
}

}

void QelNetService::SetServerUrl(const std::string& url)
{
    mServerUrl = url;
    QelDebug::LogD("=[{0}]=", url);
}

std::string QelNetService::AddressOf(const std::string& server, const std::string& command) const
{
    return (server.empty() ? mServerUrl : server) + command + ".action";
}

void QelNetService::HttpUrl(const QelNetDataPtr& nd)
{
    HttpRequest request{.address = nd->UrlStr, .timeout = QelCommandService::TimeOutSeconds()};
    if (!nd->ThirdPartyUrl) {
        request.address = AddressOf(nd->UrlStr, nd->Command);
        const std::string envelope = nd->Serialize();
        LogTraffic("Raw data = {0}", envelope);
        LogTraffic("{0}?{1}={2}", request.address, Key::RequestMsg, envelope);
        request.post = std::string(Key::RequestMsg) + "=" + QelStringUtils::CompressString(envelope);
        LogTraffic("data base64 = {0}", *request.post);
        request.headers = {{Key::AcceptEncoding, Encoding.Text()}};
    }
    HttpClient::Send(std::move(request), {this, [nd](const HttpAnswer& answer) {
                                              QelCommandService::Instance().AddExecuteCommand(ReadAnswer(*nd, answer));
                                          }});
}

void QelNetService::HttpUrl(const std::string& url)
{
    const std::vector<std::string> parts = Engine::Split(url, '#');
    const bool hasBody = parts.size() == 2;
    HttpRequest request{.address = AddressOf({}, hasBody ? parts[0] : url)};
    if (hasBody && !parts[1].empty())
        request.post = parts[1];
    QelDebug::LogD(">>>>{0}", request.post.value_or(std::string()));
    HttpClient::Send(std::move(request), {});
}

void QelNetService::CustomRequest(const QelCustomWebRequest& request)
{
    const auto onAnswer = [request](const HttpAnswer& answer) {
        if (answer.IsOk())
            request.OnSucceed(answer.bytes);
        else
            request.OnFail(answer.error);
    };
    HttpClient::Send({.address = request.URL, .limit = request.Limit}, {this, onAnswer});
}

}
