/*
 * Saves the pictures and videos of collected photographs to the phone's gallery and checks what
 * that costs. A request goes through one of two overloads of RequestDownload, frames run until it
 * has settled, and Outcome turns gallery files, stored counts and diamonds into one line of text
 * to compare. Files stay in the gallery between requests of the same test, so later texts still
 * name what earlier requests saved. Pictures are paid for with a watched video, videos with
 * diamonds.
 */
#include "game/Modules/UI/Photo/Service/PhotoSaver.h"
#include "engine/base/Files.h"
#include "engine/draw/Image.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Node.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Phone/PhoneGallery.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Common/View/PhotoFiles.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;
using Action = Qel::QelConstant::ActionName;

namespace {

class PhotoSaverTest : public PlayedGame
{
protected:
    void SetUp() override
    {
        PlayedGame::SetUp();
        photo = QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, 102);
        // The files are made before anything asks for them, so that a download finds its sources
        // at once.
        MakePhotoFiles(*photo);
        // Outcome dereferences the record that IsCollect returns, so the photograph has to be
        // owned before the first request.
        photo->RequestCollect();
        image = Engine::Node::Create("Photo")->Add<Engine::Image>();
        // The height of 8 is what PicturesCostAVideo finds again in the saved file.
        image->SetSprite(Engine::Sprite::Whole(Engine::Texture::FromPicture(Engine::Picture(6, 8))));
        // Enough for two videos at 10 diamonds, so a wrong second charge would show as 5 instead
        // of 15.
        Player().SetProp(PropEnumType::Diamond, 25);
    }
    void TearDown() override
    {
        image->GetNode()->Destroy();
        PlayedGame::TearDown();
    }

    // Files that lie in the gallery by then, and all that was counted or paid.
    std::string SavePicture()
    {
        photo->RequestDownload(image);
        return Outcome();
    }
    std::string SaveVideos()
    {
        // The cast picks the overload that saves the videos; a plain Engine::Image pointer would
        // save the picture instead.
        photo->RequestDownload(static_cast<Engine::Component*>(image));
        return Outcome();
    }
    std::string Outcome() const
    {
        // Saving goes on over later frames, so the result is read after they have run.
        Kit::Frame::RunFor(3);
        std::string text;
        for (const char* folder : {"Pictures", "Videos"}) {
            for (const std::string& name : Engine::Files::List(Engine::Folders::Persistent() / folder / "Lumara"))
                text += name + ", ";
        }
        const QelPhotoStorageData& record = *photo->IsCollect();
        return text + std::to_string(record.DownloadPhotoImageCount) + " " +
               std::to_string(record.DownloadPhotoVideoCount) + ", " +
               std::to_string(Player().GetProp(PropEnumType::Diamond)) + " diamonds";
    }

    QelPhotoData* photo = nullptr;
    Engine::Image* image = nullptr;
};

}

TEST_F(PhotoSaverTest, PicturesCostAVideo)
{
    phone->NextVideo().Refused();
    EXPECT_EQ(SavePicture(), "0 0, 25 diamonds");
    EXPECT_EQ(SavePicture(), "PineCabin.jpg, 1 0, 25 diamonds");
    EXPECT_EQ(SavePicture(), "PineCabin (2).jpg, PineCabin.jpg, 2 0, 25 diamonds");
    const auto saved = Engine::Folders::Persistent() / "Pictures/Lumara/PineCabin.jpg";
    EXPECT_EQ(Engine::Picture::Load(saved).height, 8);
    // The refused video was asked for as well: three requests, three videos, two pictures.
    EXPECT_EQ(phone->Asked("ShowConfigAd").size(), 3u);
}

TEST_F(PhotoSaverTest, VideosArePaidForOnceTheyAreThere)
{
    // Both files of the photograph count as one download and cost 10 diamonds together, 25 - 10 =
    // 15.
    EXPECT_EQ(SaveVideos(), "PineCabin_Done.mp4, PineCabin_Loop.mp4, 0 1, 15 diamonds");
    EXPECT_EQ(PhotoSaver::VideoPrice(photo->IsCollect()), 0);
    // Saving again is free once the record counts a video, yet the service's own counter goes up
    // to 2.
    SaveVideos();
    EXPECT_EQ(Player().GetProp(PropEnumType::Diamond), 15);
    EXPECT_EQ(QelPhotoService::Instance().VideoDownloadData.VideoDownloadCount, 2);
}

TEST_F(PhotoSaverTest, TwoAtOnceCostTwice)
{
    QelPhotoData* other = QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, 101);
    MakePhotoFiles(*other);
    other->RequestCollect();
    Player().SetProp(PropEnumType::Diamond, 15); // enough for one
    // No frame runs between this request and the next, so both are under way before either is
    // paid.
    other->RequestDownload(static_cast<Engine::Component*>(image));
    EXPECT_EQ(SaveVideos().substr(0, 6), "Mirror") << "only the first is saved";
    // The text above begins with the first name in the list, so this count is what proves that the
    // second photograph wasn't saved.
    EXPECT_EQ(photo->IsCollect()->DownloadPhotoVideoCount, 0);
    // The first took 10 of the 15; the second finds 5, too few, and opens the shop form once.
    EXPECT_EQ(Player().GetProp(PropEnumType::Diamond), 5);
    EXPECT_EQ(std::ranges::count(forms, UIFormId::ShopInsufficientPropForm), 1);

    for (int frames = 39; frames < 44; ++frames) { // in one of which the first is seen, and its picture isn't saved yet
        other->RequestDownload(image);
        // The second request comes between 39 * 0.02 = 0.78 and 43 * 0.02 = 0.86 seconds after the
        // first.
        for (int i = 0; i < frames; ++i)
            Kit::Frame::Run(0.02f);
        SavePicture();
    }
    const int saved = other->IsCollect()->DownloadPhotoImageCount + photo->IsCollect()->DownloadPhotoImageCount;
    // Equal numbers mean that no video paid for two pictures and none was watched for nothing.
    EXPECT_EQ(std::size_t(saved), phone->Asked("ShowConfigAd").size());
}

TEST_F(PhotoSaverTest, NothingIsPaidForWhatIsNotSaved)
{
    const std::string nothing = "0 0, 25 diamonds";
    phone->SetAnswer(Action::GalleryRight, "0"); // denied
    EXPECT_EQ(SavePicture(), nothing);
    EXPECT_EQ(SaveVideos(), nothing);
    EXPECT_EQ(forms, (std::vector{UIFormId::MsgTip, UIFormId::MsgTip}));

    phone->SetAnswer(Action::GalleryRight, "2"); // the player is asked, and agrees; but there is no room
    // No folder can be made below /dev/null, so the permission is there but writing fails.
    Qel::PhoneGallery::SetHome("/dev/null");
    EXPECT_EQ(SaveVideos(), nothing);
    EXPECT_EQ(SavePicture(), nothing);
    EXPECT_EQ(forms.back(), UIFormId::MsgTip);

    Qel::PhoneGallery::SetHome(Engine::Folders::Persistent());
    EXPECT_EQ(SavePicture(), "PineCabin.jpg, 1 0, 25 diamonds"); // the video of the last try still counts
    // One video for the whole test: a denied permission ends the request before a video is asked
    // for, and the one watched without room paid for the later picture.
    EXPECT_EQ(phone->Asked("ShowConfigAd").size(), 1u);

    // One diamond short of the price. The picture named in the next text is the one saved before.
    Player().SetProp(PropEnumType::Diamond, 9);
    EXPECT_EQ(SaveVideos(), "PineCabin.jpg, 1 0, 9 diamonds");
    EXPECT_EQ(forms.back(), UIFormId::ShopInsufficientPropForm);
}
