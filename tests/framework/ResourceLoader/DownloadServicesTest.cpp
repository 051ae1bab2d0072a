/*
 * Runs three services against local servers: single downloads, groups of updated resources, and
 * pictures that are loaded into images. The requests only get anywhere while Wait or RunUntil lets
 * the network and the frames go on, so a test can line up several of them first. The outcomes are
 * collected as short words in heard, and the server's list of requests shows what was really
 * fetched and in which order.
 */
#include "engine/base/Files.h"
#include "engine/scene/Node.h"
#include "engine/web/HttpClient.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Toolbox/ResourceLoader/QelAsyncImageDownload.h"
#include "framework/Toolbox/ResourceLoader/QelDownloadService.h"
#include "framework/Toolbox/ResourceLoader/QelUpdateResourceService.h"
#include "kit/Frame.h"
#include "kit/Resources.h"
#include "tests/framework/FreshGame.h"
#include "tests/kit/UpdateServer.h"

using namespace Engine;
using namespace Qel;

namespace {

class DownloadServicesTest : public FreshGame
{
protected:
    // The services work through these two modules, so both have to be there before a test asks for
    // an instance.
    void SetUp() override
    {
        FreshGame::SetUp();
        QelGameEntryBase::Download = Kit::Modules::Add<Kit::Downloads>();
        QelGameEntryBase::Resource = Kit::Modules::Add<Kit::Resources>();
    }
    // A frame may start a request or pass on a result, which takes another turn of the network,
    // hence several rounds instead of one.
    void Wait()
    {
        for (int i = 0; i < 3; ++i) {
            HttpClient::Finish();
            Kit::Frame::RunFor(0.1f);
        }
    }
    // Notes the end of a group: "Beach1 ".
    QelUpdateResourceService::CallBack Note()
    {
        return {&owner, [this](CallBackStatus status, std::int64_t, std::int64_t, const std::string& name) {
                    // Progress reports are left out, so heard doesn't depend on how many pieces a
                    // download arrives in. The number is the status: 1 for success, 2 for failure.
                    if (status == CallBackStatus::CALL_SUCCESS || status == CallBackStatus::CALL_FALIED)
                        heard += name + std::to_string(int(status)) + " ";
                    if (status == CallBackStatus::CALL_FALIED && onFailure)
                        onFailure();
                }};
    }

    FileServer server;
    Scope owner;
    std::string heard;
    std::function<void()> onFailure;
};

}

TEST_F(DownloadServicesTest, EachDownloadTellsItsOwnCaller)
{
    server.Replace("/7.map", "a map");
    auto& service = QelDownloadService::Instance();
    DownloadData last;
    const auto note = [&](CallBackStatus status, const DownloadData& data) {
        if (status != CallBackStatus::CALL_UPDATE)
            heard += data.DownloadUri.back() + std::to_string(int(status)) + " ";
        if (status == CallBackStatus::CALL_SUCCESS)
            last = data;
    };
    // The same address is also fetched into another file, past the service. Its end must not be
    // reported to the caller below, so heard has only one "p1".
    QelGameEntryBase::Download->Add((Folders::Persistent() / "other").string(), server.Address() + "/7.map");
    service.AddDownload("Maps", "7.map", server.Address() + "/7.map", {}, {&owner, note});
    Wait();
    service.AddDownload("Maps", "8", server.Address() + "/8", {}, {&owner, note});
    Wait();
    // Each word is the last character of the address and the status: "p1" is the success of 7.map,
    // "82" the failure of 8, which the server doesn't have.
    EXPECT_EQ(heard, "p11 p1 811 82 ");
    EXPECT_EQ(Files::Read(last.DownloadPath), "a map");
    EXPECT_EQ(last.CurrentLength, 5);
    EXPECT_EQ(last.TotalLength, 5);
}

TEST_F(DownloadServicesTest, GroupsComeOneAfterTheOtherTheUrgentOnesFirst)
{
    auto& service = QelUpdateResourceService::Instance();
    AssetRoots::Add(Folders::Persistent());
    Files::Write(Folders::Persistent() / "Assets/GameMain/CResources/Modules/Lumaras/Packaged/L/1.jpg", "a lake");
    // Asked twice, before there are any updates and after a list was published that names neither
    // group. Both times the group on the phone succeeds and the unknown one fails.
    const auto askForBoth = [&] {
        service.UpdateResources("Packaged", Note());
        service.UpdateResources("Nobody", Note());
        Wait();
        EXPECT_EQ(std::exchange(heard, {}), "Packaged1 Nobody2 ");
    };
    askForBoth();

    UpdateServer studio;
    for (const char* series : {"Beach", "Woods", "Lake", "Town", "Coast", "Dunes", "Hills", "Rocks"})
        studio.Write(series, series);
    QelGameEntryBase::Resource->SetUpdates(studio.Publish(Folders::Persistent() / "Updates"));
    askForBoth();
    studio.server.Cut(studio.AddressOf("Beach"));
    // The first failure of Beach brings its file back, so the next attempt succeeds. That gives
    // "Beach2 Beach1" and two requests for the same address.
    onFailure = [&studio] { studio.server.Restore(studio.AddressOf("Beach")); };
    service.UpdateResources("Beach", Note());
    service.UpdateResources("Woods", Note());
    service.UpdateResources("Lake", Note(), 5);
    service.UpdateResources("Town", Note(), 5);
    service.UpdateResources("Coast", Note(), 5);
    // Asking again raises Coast from 5 to 9, past Lake and Town, and it is still reported once.
    // Beach keeps its place, as it had begun before the others came.
    service.UpdateResources("Coast", Note(), 9);
    const auto dunes = Note();
    service.UpdateResources("Dunes", dunes);
    // Cancelling takes away only the report: Dunes is never heard of but is fetched all the same,
    // as the last of the requests.
    service.CancelCallBack("Dunes", dunes);
    EXPECT_TRUE(UpdateServer::RunUntil(
        [&] { return QelGameEntryBase::Resource->Has(UpdateServer::PathOf("Dunes")) == Kit::AssetState::Present; }));
    EXPECT_EQ(std::exchange(heard, {}), "Beach2 Beach1 Coast1 Lake1 Town1 Woods1 ");
    std::vector<std::string> asked;
    for (const char* series : {"Beach", "Beach", "Coast", "Lake", "Town", "Woods", "Dunes"})
        asked.push_back(studio.AddressOf(series));
    EXPECT_EQ(studio.server.TakeAsked(), asked);

    // Each attempt that is made again says so, and then the end, which doesn't hold up the next group.
    for (const char* series : {"Hills", "Rocks"})
        studio.server.Cut(studio.AddressOf(series));
    service.UpdateResources("Hills", Note());
    service.UpdateResources("Rocks", Note());
    const std::string attempts = "Hills2 Hills2 Hills2 Hills2 Rocks2 Rocks2 Rocks2 Rocks2 ";
    // Both groups stay cut off, so each fails four times. Waiting for the length instead of the
    // text lets a wrong order show up in the comparison.
    EXPECT_TRUE(UpdateServer::RunUntil([&] { return heard.size() >= attempts.size(); }));
    EXPECT_EQ(heard, attempts);
}

TEST_F(DownloadServicesTest, AnImageShowsWhatItWasAskedForLast)
{
    server.Replace("/2.png", Picture(2, 1).EncodePng());
    server.Replace("/3.png", Picture(3, 1).EncodePng());
    Node* node = Node::Create("Pictures");
    auto *first = node->Add<Image>(), *second = Node::Create("Second", node)->Add<Image>();
    auto& loader = QelAsyncImageDownload::Instance();
    // The pictures differ in width, 2 or 3, so the size of a sprite tells which file it came from.
    const auto show = [&](Image* image, const char* path) { loader.SetAsyncImage(server.Address() + path, image); };
    loader.placeholder = Sprite::Missing();

    show(first, "/2.png");
    show(first, "/3.png");
    show(second, "/2.png");
    EXPECT_EQ(first->GetSprite(), loader.placeholder);
    Wait();
    EXPECT_EQ(first->GetSprite()->Size(), (Vec2{3, 1}));
    EXPECT_EQ(second->GetSprite()->Size(), (Vec2{2, 1}));
    // Three calls, two requests: the file 2.png is fetched once, and second gets it although first
    // has moved on to 3.png.
    EXPECT_EQ(server.TakeAsked().size(), 2u);

    // From the copy, unless that is damaged.
    show(first, "/2.png");
    Wait();
    EXPECT_EQ(first->GetSprite()->Size(), (Vec2{2, 1}));
    EXPECT_EQ(server.TakeAsked().size(), 0u);
    // Every copy is spoilt, and first shows the picture of width 2, so a width of 3 proves that
    // the right picture was found again.
    for (const auto& copy : std::filesystem::directory_iterator(Folders::Persistent() / "ImageCache"))
        Files::Write(copy.path(), "noise");
    show(first, "/3.png");
    Wait();
    EXPECT_EQ(first->GetSprite()->Size(), (Vec2{3, 1}));

    show(first, "/none.png");
    Wait();
    // A failed request leaves the placeholder, not the picture that was shown before.
    EXPECT_EQ(first->GetSprite(), loader.placeholder);
    node->Destroy();
    loader.GetNode()->Destroy();
    Kit::Frame::Run(0.01f);
}
