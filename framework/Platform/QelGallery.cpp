/*
 * Wraps the phone's callbacks for its gallery in tasks that can be awaited. AnswerTo sends a named
 * request and waits for the JSON reply; Request reduces that to success or failure. SavePicture
 * prepares memory, writes the pixels to a temporary JPEG on a worker, hands that to SaveFile and
 * then removes it. Callback names and temporary files draw on one counter, which keeps them apart
 * within a run.
 */
#include "framework/Platform/QelGallery.h"

#include "engine/base/Files.h"
#include "engine/base/FreshMemory.h"
#include "engine/base/Json.h"
#include "engine/base/Workers.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Platform/PlatformComponentBase.h"

namespace Qel {

using namespace Engine;
using ActionName = QelConstant::ActionName;

namespace {

constexpr int Quality = 95;

// Raised before use: if SavePicture is the first to draw on it, it writes Gallery_1.jpg and then
// waits for the answer under the name Gallery_2.
int sLastRequest = 0;

using TextMap = OrderedMap<std::string, std::string>;

// What the phone answers; none unless it reports a success.
Task<Value> AnswerTo(std::string action, TextMap param)
{
    // The callback is tied to this scope, which lives in the coroutine's frame and ends with it.
    // The parameters are taken by value for a like reason: a reference could outlive what the
    // caller passed.
    Scope waiting;
    Completion<Value> answer;
    const std::string name = "Gallery_" + std::to_string(++sLastRequest);
    // The phone finds the name in the parameters, and the same one is registered below, so the two
    // must agree.
    param["callBackName"] = name;
    const auto onAnswer = [answer](const std::string& text) mutable {
        Value reply = ParseJson(text);
        const bool isDone = reply["status"].ToInt() == int(CallBackStatus::CALL_SUCCESS);
        // Any other status becomes a none value, which is what Request tests for.
        answer.SetResult(isDone ? std::move(reply) : Value());
    };
    QelGameEntryBase::Platform->CustomMethodByCallBack(action, ToJson(param), name, {&waiting, onAnswer});
    Value reply = co_await answer;
    co_return reply;
}

Task<bool> Request(std::string action, TextMap param)
{
    const Value reply = co_await AnswerTo(std::move(action), std::move(param));
    co_return !reply.IsNone();
}

// A photograph is so large that its memory alone would take a whole frame.
Task<> PrepareMemory(std::size_t size)
{
    Scope waiting;
    Completion<void> touched;
    // Has to be held in a variable: a temporary would be gone at the end of this statement, before
    // the wait below.
    const auto memory = FreshMemory(size, {&waiting, [touched]() mutable { touched.SetResult(); }});
    co_await touched;
}

// Empty when it couldn't be written.
Task<std::filesystem::path> Write(Picture picture)
{
    Scope waiting;
    Completion<void> written;
    const std::filesystem::path file = Folders::Temporary() / ("Gallery_" + std::to_string(++sLastRequest) + ".jpg");
    // Shared with the worker, so the pixels stay alive there even if this task ends first.
    const auto pixels = std::make_shared<Picture>(std::move(picture));
    Workers::Run([file, pixels] { Files::Write(file, pixels->EncodeJpeg(Quality)); },
                 {&waiting, [written]() mutable { written.SetResult(); }});
    co_await written;
    // The worker hands back no result, so whether the file exists decides.
    co_return Files::Exists(file) ? file : std::filesystem::path();
}

}

Task<GalleryRight> QelGallery::Ask(GalleryKind kind)
{
    const std::string name = kind == GalleryKind::Video ? "video" : "image";
    const std::string answer = QelGameEntryBase::Platform->CustomMethodByString(ActionName::GalleryRight, name);
    // The phone answers with the number of a GalleryRight as text: "1" is Granted and returns at
    // once, while "2" is ShouldAsk and goes on to the request.
    const auto right = GalleryRight(Value(answer).ToInt());
    if (right != GalleryRight::ShouldAsk)
        co_return right;
    TextMap param;
    param["kind"] = name;
    const bool isGranted = co_await Request(ActionName::AskGalleryRight, param);
    // A refusal gives ShouldAsk and not Denied; the next Ask reads the phone's view afresh.
    co_return isGranted ? GalleryRight::Granted : GalleryRight::ShouldAsk;
}

Task<bool> QelGallery::SavePicture(SpritePtr picture, GalleryPlace place)
{
    if (!picture || !picture->texture)
        co_return false;
    // Reckons four bytes a pixel, so 4000 by 3000 needs 48,000,000. Both sides are widened before
    // multiplying, so that the product isn't held to the range of an int.
    co_await PrepareMemory(std::size_t(picture->texture->Width()) * std::size_t(picture->texture->Height()) * 4);
    const std::filesystem::path file = co_await Write(picture->texture->Read());
    if (file.empty())
        co_return false;
    const bool isSaved = co_await SaveFile(file, place);
    // Removed whether or not saving worked, but not before SaveFile has its answer, as the phone
    // was given just the path.
    Files::Remove(file);
    co_return isSaved;
}

Task<bool> QelGallery::SaveFile(std::filesystem::path file, GalleryPlace place)
{
    TextMap param;
    param["file"] = file.string();
    param["album"] = place.album;
    param["name"] = place.name;
    param["title"] = place.title;
    const bool isSaved = co_await Request(ActionName::SaveToGallery, param);
    co_return isSaved;
}

Task<std::filesystem::path> QelGallery::PickPicture()
{
    TextMap param;
    param["kind"] = "image";
    const Value reply = co_await AnswerTo(ActionName::PickFromGallery, param);
    // A none reply has no file, which gives the empty path for a choice not made.
    co_return reply["file"].ToText();
}

}
