/*
 * Opens the album and the forms behind it, presses their buttons and reads back what the nodes
 * show. Photographs are collected through the service first, because the forms take their content
 * from it when they open. After a press or an opening, frames have to run before positions, cells
 * or animations are read. Reopening a form shows what was stored and what belonged to the closed
 * form.
 */
#include "engine/draw/Image.h"
#include "engine/input/ScrollView.h"
#include "engine/motion/Skeleton.h"
#include "engine/text/Text.h"
#include "framework/UI/QelScrollList.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Common/View/QelSlideVideo.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Photo/View/QelPhotoDetailsForm.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "tests/game/Modules/UI/Common/View/PhotoFiles.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;
using enum QelPhotoModules;

namespace {

// The album and all that it leads to.
class AlbumFormsTest : public ViewTest
{
protected:
    static QelPhotoService& Photos() { return QelPhotoService::Instance(); }
    static QelPhotoData* Photo(QelPhotoModules type, int id) { return Photos().GetPhotoInfoByType_Id(type, id); }
    static const QelPhotoSeriesInfo* Series(int id) { return Photos().GetSeriesInfo(id); }
    static void Collect(QelPhotoModules type, std::initializer_list<int> ids)
    {
        for (const int id : ids) {
            // An hour apart, so that the photographs have different collect times and the last id
            // given is the newest.
            PassHours(1);
            Photo(type, id)->RequestCollect();
        }
    }

    template <class T = UGuiForm>
    T* OpenForm(const std::string& name, Engine::Value userData = {})
    {
        T* form = Open<T>(name, std::move(userData), "Photo");
        // Gives the form a few frames to fill its lists before cells are looked up.
        Kit::Frame::RunFor(0.1f);
        return form;
    }
    Engine::Node* Cell(const std::string& list, int index) const
    {
        // The cells are children of the list's content, named by their index from 0.
        return Part(list + "/Viewport/Content/" + std::to_string(index));
    }
    static int Shown(const Engine::Node* photo)
    {
        const QelPhotoData* data = photo->Get<QelCommonShowGirl>()->PhotoData();
        // A place without a photograph reads as 0, which lets tests compare whole rows of ids.
        return data ? data->PhotoInfoId() : 0;
    }
    void OpenAlbum()
    {
        QelMainService::Instance().SetCurrSelectUIFormId(UIFormId::PhotoForm);
        // The album shows what the service has worked out, so this comes before the form is
        // opened.
        Photos().CheckHomeShowData();
        OpenForm("PhotoForm");
        Kit::Frame::RunFor(0.2f);
    }
};

}

TEST_F(AlbumFormsTest, TheAlbumOpensWithWhatWasJustWon)
{
    Collect(Daily, {2001});
    OpenAlbum();
    const auto page = [&] { return Part("SlideVideo")->Get<QelSlideVideo>()->CurrDataIndex(); };
    const std::string list = "Content/mScrollViewBg/ScrollView";
    EXPECT_TRUE(Cell(list, 0)->Find("mImg_Sele")->IsActive());

    mForm->Close(true);
    // PushNow delivers at once, so the win is known before the album opens again. It then starts
    // on the page of the won photograph instead of page 0.
    PhotoWon.PushNow(nullptr, Photo(Daily, 2001));
    OpenAlbum();
    EXPECT_EQ(page(), 1);
    EXPECT_FALSE(Cell(list, 0)->Find("mImg_Sele")->IsActive());
    EXPECT_TRUE(Cell(list, 1)->Find("mImg_Sele")->IsActive());

    // The first tap shows a series, the second leads into it; a closed one only says when it opens.
    const auto tap = [&](int cell) {
        // Cleared first, so that the result names just the forms that this tap has opened.
        forms.clear();
        Cell(list, cell)->Find("mBtnSelect")->Get<Engine::Button>()->Click();
        Kit::Frame::RunFor(0.3f);
        return forms;
    };
    EXPECT_TRUE(tap(0).empty());
    // The album stood on page 1, so the first tap on cell 0 turned the page and opened nothing.
    EXPECT_EQ(page(), 0);
    // The same tap now meets the page already shown and enters the series.
    EXPECT_EQ(tap(0), std::vector{UIFormId::PhotoSeriesListForm});
    EXPECT_EQ(tap(3), std::vector{UIFormId::MsgTip});
    // Cell 1 is shown again first, because the enter button leads into the series on view: here a
    // theme list, where cell 0 led to a list of chapters.
    EXPECT_TRUE(tap(1).empty());
    forms.clear();
    Press("Content/mBtn_Enter");
    EXPECT_EQ(forms, std::vector{UIFormId::PhotoThemeListForm});
}

TEST_F(AlbumFormsTest, ATapOnThePhotographPutsThePanelAway)
{
    OpenAlbum();
    const float height = Part("Content")->Size().y;
    const auto places = [&] {
        // Long enough for the panel to finish moving; earlier the parts would be read halfway.
        Kit::Frame::RunFor(0.6f);
        std::vector<int> y;
        for (const char* part : {"mScrollViewBg", "mImg_status", "mBtn_Enter"})
            y.push_back(int(std::lround(Part("Content/" + std::string(part))->AnchoredPosition().y)));
        return y;
    };
    // Calls the slide's callback directly, so no touch has to be imitated.
    const auto tap = [&](TriggerStatus status) { Part("SlideVideo")->Get<QelSlideVideo>()->mCallback(status); };
    const std::vector shown = {0, -26, 100};
    EXPECT_EQ(places(), shown);
    tap(TriggerStatus::Drag);
    EXPECT_EQ(places(), shown);
    tap(TriggerStatus::ClickUp);
    // Hidden places are measured from one panel height further down, and two parts keep some extra
    // height: the status goes from -26 to 90 and the button from 100 to 210, less the height. With
    // a height of 1000 the three would be at -1000, -910 and -790.
    const auto at = [height](float y) { return int(std::lround(y - height)); };
    EXPECT_EQ(places(), (std::vector{at(0), at(90), at(210)}));
    tap(TriggerStatus::ClickUp);
    EXPECT_EQ(places(), shown);
}

TEST_F(AlbumFormsTest, TheRankingIsBesideItOnceItHasBegun)
{
    // Ends only because rising levels open the ranking at some point.
    while (!QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::RankingForm))
        Player().LevelUp();
    OpenAlbum();
    EXPECT_FALSE(Part("RankCell")->IsActive()) << "with nobody in it";
    ASSERT_TRUE(Part("Ranking")->IsActive()) << "but it can be joined";
    forms.clear();
    Press("Ranking");
    EXPECT_EQ(forms, std::vector{UIFormId::RankingOneGuideForm});

    mForm->Close(true);
    // The ranking starts while the album is closed; the cell appears when it is opened anew.
    QelRankingService::Instance().StartActivity();
    OpenAlbum();
    EXPECT_TRUE(Part("RankCell")->IsActive());
    std::string plain;
    // Cells count from 0, so 0 and 2 are the first and third place, which are gold, and 3 is the
    // fourth, the first with the plain number.
    for (const int place : {0, 2, 3})
        plain += Cell("RankCell/Box/ScrollView", place)->Find("mTxt_Rank1")->IsActive() ? "plain " : "gold ";
    EXPECT_EQ(plain, "gold gold plain ");
}

TEST_F(AlbumFormsTest, ChaptersHaveAPlaceForEachPhotograph)
{
    Collect(Main, {103, 102, 104});
    const QelPhotoMainData& second = *Photos().GetPhotoMainDataBySeriesId(1)[1];
    // The cover is read from the chapter, so the test holds whichever photograph the table puts
    // first.
    const int cover = second.GetPhotoDataList().front()->PhotoInfoId();
    Collect(Main, {cover});
    OpenForm("PhotoSeriesListForm", Series(1));
    const std::string list = "Content/ScrollView";
    const auto photos = [&](int chapter) {
        std::vector<int> ids;
        // Four places are read per chapter, and empty ones give 0.
        for (int i = 0; i < 4; ++i)
            ids.push_back(Shown(Cell(list, chapter)->Find("CommonShowGiridMask" + std::to_string(i))));
        return ids;
    };
    const auto ground = [&](int chapter) {
        return Cell(list, chapter)->Find("mImgBg")->Get<Qel::QelImageList>()->Index();
    };
    // The cover 101 is there although it wasn't collected here. The others follow in the order in
    // which they were won, not by id.
    EXPECT_EQ(photos(0), (std::vector{101, 103, 102, 104}));
    // One owned photograph fills the first place and leaves the others empty.
    EXPECT_EQ(photos(1), (std::vector{cover, 0, 0, 0}));
    EXPECT_EQ(photos(2), (std::vector{0, 0, 0, 0}));
    EXPECT_EQ(ground(0), 0);
    EXPECT_EQ(ground(1), 1);
    EXPECT_FALSE(Cell(list, 1)->Find("mUnlockBox")->IsActive());
    // The third chapter, of which nothing is owned, has the box; the second, with its cover owned,
    // doesn't.
    EXPECT_TRUE(Cell(list, 2)->Find("mUnlockBox")->IsActive());
}

TEST_F(AlbumFormsTest, TheBonusUnwrapsItselfOnce)
{
    Collect(ActivityGift, {2005, 2006});
    const auto animation = [&] {
        return Cell("Content/ScrollView", 2)->Find("Reveal")->Get<Engine::Skeleton>()->AnimationOn(0);
    };
    OpenForm("PhotoThemeListForm", Series(7));
    // Idle_1 is the wrapped bonus, Show the unwrapping and Idle_2 the open one. Shortly after
    // opening it is still wrapped.
    EXPECT_EQ(animation(), "Idle_1");
    Kit::Frame::RunFor(0.3f);
    EXPECT_EQ(animation(), "Show");
    mForm->Close(true); // the player leaves before the end, and finds it wrapped again
    OpenForm("PhotoThemeListForm", Series(7));
    EXPECT_EQ(animation(), "Idle_1");
    Kit::Frame::RunFor(3);
    EXPECT_EQ(animation(), "Idle_2");
    // The flag is stored once the unwrapping has run to its end, which is why leaving early began
    // it anew and the next opening goes straight to Idle_2.
    EXPECT_TRUE(Photo(ActivityGift, 2006)->IsCollect()->IsShowUnlock);
    mForm->Close(true);
    OpenForm("PhotoThemeListForm", Series(7));
    EXPECT_EQ(animation(), "Idle_2");
}

TEST_F(AlbumFormsTest, PhotographsAreStillThereAfterALookAtTheEndOfTheirList)
{
    for (QelPhotoData* photo : Photos().GetPhotoSeriesMap(5))
        photo->RequestCollect();
    OpenForm("PhotoThemeListForm", Series(5));
    const Engine::Node* list = Part("Content/ScrollView");
    for (int height = -10; height <= 10; ++height) { // down, and up again
        // The position runs from 1 to 0 and back to 1 in steps of a tenth, so cells leave the view
        // and come back.
        list->Get<Engine::ScrollView>()->SetVerticalPosition(std::abs(float(height)) / 10);
        Kit::Frame::RunFor(0.1f);
        // A cell must be active exactly when it shows a photograph: no empty frame in view, and no
        // hidden cell that still holds one.
        for (const Qel::UICell* cell : list->Get<Qel::QelScrollList>()->ListCells())
            EXPECT_EQ(Shown(cell->GetNode()->Find("CommonShowGiridMask")) > 0, cell->GetNode()->IsActive()) << height;
    }
}

TEST_F(AlbumFormsTest, PhotographsAreLeafedThroughAndLiked)
{
    Collect(Daily, {2004, 2003, 2001});
    // 2001 was collected last, so the order is 2001, 2003, 2004 and the form opens at the end of
    // it.
    Photos().SortNewestFirst(5);
    const auto* form = OpenForm<QelPhotoDetailsForm>("PhotoDetailsForm", Photo(Daily, 2004));
    const auto seen = [&](const char* button) {
        Press(button);
        Kit::Frame::RunFor(0.05f); // quicker than the slide
        // The middle must show the new photograph at once, even while the slide is still moving.
        EXPECT_EQ(Shown(Part("Content/PhotoMask/CommonShowGiridMask")), form->PhotoData()->PhotoInfoId());
        return form->PhotoData()->PhotoInfoId();
    };
    EXPECT_EQ(form->PhotoData()->PhotoInfoId(), 2004);
    EXPECT_EQ(seen("Content/mBtn_R"), 2001); // round the end
    EXPECT_EQ(seen("Content/mBtn_R"), 2003);
    // The neighbours follow the sorted list: 2003 lies between 2001 and 2004.
    EXPECT_EQ(Shown(Part("Content/Before/Photo")), 2001);
    EXPECT_EQ(Shown(Part("Content/After/Photo")), 2004);
    EXPECT_EQ(seen("Content/mBtn_L"), 2001);
    // Before the first photograph comes the last, so the list is a ring in this direction, too.
    EXPECT_EQ(Shown(Part("Content/Before/Photo")), 2004);

    const auto* heart = Part("Content/BtnLayout/mBtn_Like/mImg_Like")->Get<Qel::QelImageList>();
    Press("Content/BtnLayout/mBtn_Like");
    // Index 0 is the liked heart and 1 the plain one, as the photograph after it shows.
    EXPECT_EQ(heart->Index(), 0);
    EXPECT_TRUE(Photo(Daily, 2001)->IsLike());
    seen("Content/mBtn_R");
    EXPECT_EQ(heart->Index(), 1);
    Kit::Frame::RunFor(0.5f);
    // However quickly the buttons were pressed, the mask comes to rest in the middle.
    EXPECT_EQ(Part("Content/PhotoMask")->AnchoredPosition().x, 0);
}

TEST_F(AlbumFormsTest, WhatAPhotographLacksIsAskedForAgainWhenOtherFilesArrive)
{
    const auto isAsking = [] {
        return std::ranges::any_of(QelDownloadResourceService::Instance().PreDownList(),
                                   &QelDownloadResData::IsLoading);
    };
    Collect(Daily, {2004});
    OpenForm("PhotoDetailsForm", Photo(Daily, 2004));
    Kit::Frame::RunFor(0.5f);
    ASSERT_FALSE(isAsking()) << "all attempts have failed";
    QelDownloadResData other;
    // A name that belongs to no photograph: the arrival of any file is enough to try again, not
    // just that of the missing one.
    other.ResName = "of another photograph";
    FileArrived.PushNow(nullptr, other);
    EXPECT_TRUE(isAsking());
}
