/*
 * Checks what a photo cell shows and whether a tap on it opens the details, before and after the
 * player collects the photo. Seen() sums the look up in one word, taken from the picture's alpha
 * and the projection node. The same cell is filled again and again, so each step also checks that
 * nothing of the last one remains.
 */
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"

#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "tests/game/Modules/UI/Common/View/PhotoFiles.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelCommonShowGirlTest : public ViewTest
{
protected:
    // What can be seen in the frame.
    static std::string Seen(const QelCommonShowGirl& cell)
    {
        Kit::Frame::RunFor(0.5f);
        // Only a picture that is fully faded in counts, hence the wait before.
        if (cell.Image()->GetColor().a == 1)
            return "picture";
        return cell.GetNode()->Find("mImg_ABProjection")->IsActive() ? "red" : "plain";
    }
};

}

TEST_F(QelCommonShowGirlTest, ShowsAndOpensOnlyWhatThePlayerOwns)
{
    QelPhotoData* photo = QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, 102);
    MakePhotoFiles(*photo);
    UGuiForm* form = Show("<Use part='ShowGirl' w='300' h='400'/>");
    auto* cell = form->GetNode()->Find("ShowGirl")->Get<QelCommonShowGirl>();
    const auto tap = [&] { cell->GetNode()->Get<Engine::Button>()->Click(); };

    cell->SetData(photo, form, false, false);
    EXPECT_EQ(Seen(*cell), "red");
    tap();
    EXPECT_TRUE(forms.empty());
    // Without a photo the last argument decides: false leaves the cell plain, true makes it red.
    cell->SetDataNo(nullptr, form, false, false);
    EXPECT_EQ(Seen(*cell), "plain");

    photo->RequestCollect();
    cell->SetData(photo, form, false, false);
    EXPECT_EQ(Seen(*cell), "picture");
    tap();
    EXPECT_EQ(forms, std::vector{UIFormId::PhotoDetailsForm});

    // Used again before the answer is there.
    cell->SetData(photo, form, false, false);
    // No frame runs between the two calls, so the picture asked for first must not appear in the
    // emptied cell later.
    cell->SetDataNo(nullptr, form, false, true);
    EXPECT_EQ(Seen(*cell), "red");
}
