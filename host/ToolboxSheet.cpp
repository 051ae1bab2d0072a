/*
 * Fills a sheet of sample interface parts: cards, a page view of photos, snapping pages, two grids
 * and a switch between left and right hand. OnStarted first finds the text that Tell writes to,
 * then fills the parts and hooks up their callbacks. Touched cards and links and changes of the
 * snapping page end in Tell, which shows a line and changes the colour of its outline. Photos
 * arrive through a callback, so ShowPhoto has to make sure that the item still shows the same
 * page.
 */
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/text/Text.h"
#include "framework/Toolbox/UI/QelCardView.h"
#include "framework/Toolbox/UI/QelPageView.h"
#include "framework/Toolbox/UI/QelPageView_Ex.h"
#include "framework/Toolbox/UI/QelUIGrid.h"
#include "framework/Toolbox/UI/QelUIOrientation.h"
#include "framework/Toolbox/Util/UI/QelLinkImageText.h"
#include "framework/Toolbox/Util/UI/QelTextOutline.h"
#include "framework/UI/WithChildren.h"
#include "framework/Util/UI/SharedAssets.h"
#include "game/Modules/UI/Common/View/QuorlPageScale.h"

#include <array>

namespace Host {

using namespace Engine;

namespace {

constexpr std::array Photos = {"0303_WhaleBay",  "0501_MapleLake",  "0702_FirstSnow",     "0402_Pyramids",
                               "0601_PalmBeach", "0802_CastleHill", "1103_JellyfishNight"};

// The first good of a family and star, then of the next.
std::string Good(int index)
{
    // The first digit runs fastest: index 0 gives 1100, and index 40 gives 5101, from 40 % 9 + 1,
    // 40 / 9 % 4 + 1, the fixed 0 and 40 / 36 % 5. Names repeat after 9 * 4 * 5 = 180.
    return "Common_Icon/" + std::to_string(index % 9 + 1) + std::to_string(index / 9 % 4 + 1) + "0" +
           std::to_string(index / 36 % 5);
}

// Grows as it comes into the middle.
class ToolboxPage : public Lumara::QuorlPageCell
{
public:
    void RefreshCellProperty(int, bool small, float percent) override
    {
        // For a small cell percent counts the other way: 0.25 gives 0.75 and a scale of 0.925,
        // while otherwise it gives 0.775. Clamping keeps the scale between 0.7 and 1.
        const float near = std::clamp(small ? 1 - percent : percent, 0.0f, 1.0f);
        GetNode()->SetScale(Lerp(0.7f, 1, near));
    }
};
const RegisteredComponent<ToolboxPage> sPage("ToolboxPage");

// Brings the sheet Common/Toolbox to life: fills its parts as a form would do it, and says what was touched.
class ToolboxSheet : public Qel::WithChildren<Component>
{
public:
    void OnStarted() override
    {
        // Tell uses both pointers without a check, so they are set before a callback can reach it.
        mTold = Child<Text>("Words/Told");
        mOutline = Child<Qel::QelTextOutline>("Words/Told");
        Child<Qel::QelLinkImageText>("Words/Rules")->onHrefClick.Add(this, [this](const std::string& name) {
            Tell(name);
        });
        FillCards();
        FillPages();
        FillGrid(Child<Qel::QelUIVertical>("Rows"), 4, 3);
        FillGrid(Child<Qel::QelUIHorizontal>("Columns"), 4, 3);
        auto* orientation = GetNode()->Get<Qel::QelUIOrientation>();
        orientation->SetCallBreak({orientation, &Qel::QelUIOrientation::CheckLeftRight});
        orientation->CheckLeftRight();
        OnClick("Hand", [orientation] {
            const bool isLeft = orientation->GetLeftRightHand() == Qel::LeftRightHand::Left;
            isLeft ? orientation->DoRight() : orientation->DoLeft();
        });
    }

private:
    void Tell(const std::string& text)
    {
        static constexpr std::array Colors = {"coral", "leaf", "lagoon", "lilac"};
        mTold->SetText(text);
        // The count runs on and its remainder picks the colour: the fifth touch is coral again.
        mOutline->ChangeColor(Colors[mTouches++ % Colors.size()]);
    }

    void FillCards()
    {
        auto* cards = Child<Qel::QelCardView>("Cards");
        for (int i = 0; i < 5; ++i) {
            Node* card = cards->Spawn(std::to_string(i + 1));
            card->Get<Image>()->SetSpriteName("Common/quality_" + std::to_string(i % 5 + 1));
            card->Find("Icon")->Get<Image>()->SetSpriteName(Good(i));
            card->Find("Take")->Get<Button>()->onClick.Add(this, [this, card] { Tell("Card " + card->Name()); });
        }
        // Needs the cards spawned above, which are named 1 to 5.
        cards->BringUp("3");
    }

    void FillPages()
    {
        auto* pages = Child<Qel::QelPageView>("Pages/View");
        pages->TotalPageNum = int(Photos.size());
        pages->onItemRender = {this, &ToolboxSheet::ShowPhoto};
        // Fills the items the view holds when it is set up, item 0 with page 0 and so on.
        pages->onInitViewPage = {this, [this, pages] {
                                     for (int i = 0; i < int(pages->m_Items.size()); ++i)
                                         ShowPhoto(i, pages->m_Items[std::size_t(i)]);
                                 }};
        OnClick("Pages/Before", [pages] { pages->OnDownPage(); });
        OnClick("Pages/Next", [pages] { pages->OnUpPage(); });

        auto* snapping = Child<Qel::QelPageView_Ex>("Snapping");
        // The callback is set after Init, so Init itself can't write a line through it.
        snapping->Init();
        snapping->OnPageChanged = {this, [this](int page) { Tell("Page " + std::to_string(page + 1)); }};
    }

    void ShowPhoto(int page, Node* item)
    {
        const std::string name = Photos[std::size_t(page)];
        // Set before the request, since whenHere compares it: a picture that came at once would
        // otherwise be dropped.
        item->SetName(name);
        item->Find("Number")->Get<Text>()->SetText(std::to_string(page + 1) + " / " + std::to_string(Photos.size()));
        auto* photo = item->Find("Photo")->Get<RawImage>();
        const auto whenHere = [photo, item, name](const std::shared_ptr<Texture>& texture) {
            if (item->Name() == name) // and hasn't taken another page meanwhile
                photo->SetTexture(texture);
        };
        Qel::SharedAssets::Request<Texture>("Assets/GameMain/CResources/Modules/Lumaras/Main/L/" + name + ".jpg",
                                            {photo, whenHere});
    }

    void FillGrid(Qel::QelUIGrid* grid, int columns, int rows)
    {
        grid->Init(116, 116, columns, rows);
        // 180 is how many different names Good can make, so no icon comes twice in a grid.
        grid->InitList(
            180, {this, [](Node* item, int index) { item->Find("Icon")->Get<Image>()->SetSpriteName(Good(index)); }});
    }

    Text* mTold = nullptr;
    Qel::QelTextOutline* mOutline = nullptr;
    std::size_t mTouches = 0;
};
const RegisteredComponent<ToolboxSheet> sSheet("ToolboxSheet");

}

}
