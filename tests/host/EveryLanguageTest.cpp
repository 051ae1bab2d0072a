/*
 * Opens each form in each language and measures its words: whether they stay on the screen, fit
 * their place, keep clear of each other and aren't partly covered. Along the way it notes what
 * every form says in every language. With these notes it then changes the language under open
 * forms and looks for words that stayed behind. The second part therefore needs the first to have
 * run completely.
 */
#include "engine/base/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Image.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "game/Extension/UIFormId.h"
#include "game/Model/DataTable/QelLanguageTypeInfo.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Modules/UI/Ranking/View/QelRankingCell.h"
#include "game/Modules/UI/Ranking/View/RankingBox.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "kit/Frame.h"
#include "kit/Localization.h"
#include "kit/Tables.h"
#include "tests/host/EveryForm.h"
#include "tests/host/Words.h"

#include <map>
#include <set>

using namespace Lumara;
using namespace Words;
using Engine::Rect;
using Engine::Text;
using Qel::QelGameEntryBase;

namespace {

// What to look at to see whether words can be read: three heights of each letter.
std::vector<Engine::Vec2> PointsOf(const Text& text)
{
    // A letter of advance 10 shown at size 20 gives points 5 to the right of its cursor and 6, 12
    // and 18 below it. They are in world coordinates, like the rectangles that Hides compares them
    // with. A text without letters gives none.
    std::vector<Engine::Vec2> points;
    for (const Engine::TextCharacter& letter : text.Characters()) {
        for (const float down : {0.3f, 0.6f, 0.9f}) {
            const Engine::Vec2 way{letter.advance / 2, -text.ShownSize() * down};
            points.push_back(text.GetNode()->ToWorld()(letter.cursor + way));
        }
    }
    return points;
}

// A veil hides nothing.
bool Hides(const Engine::DrawItem& item, Engine::Vec2 point)
{
    // Both alphas count: a colour of 0.95 in an item of 0.9 makes 0.855, which is still a veil.
    // Anything but an image hides nothing, and neither does a part that is clipped away.
    constexpr float Opaque = 0.9f;
    auto* picture = dynamic_cast<Engine::Image*>(item.graphic);
    if (!picture || picture->GetColor().a * item.alpha < Opaque || !Engine::DrawList::ClipRect(item.clip).Has(point))
        return false;
    // The hit test goes by the same limit as the colour. It stays set on the picture afterwards.
    picture->SetHitThreshold(Opaque);
    return picture->GetNode()->WorldRect().Has(point) && picture->TakesPoint(point);
}

// They come and go meanwhile, and are called the same in every language.
bool IsAboutOpponent(const Text& text)
{
    return text.GetNode()->GetInParents<QelRankingCell>() || text.GetNode()->GetInParents<QelPhotoRankingCell>();
}

class EveryLanguageTest : public EveryForm
{
protected:
    void SetUp() override
    {
        EveryForm::SetUp();
        // Makes progress on these tasks before any form is measured, so that their rewards are
        // among what is shown.
        for (const SevenDaysData& task : QelSevenDaysTaskService::Instance().TasksOf(1)) // which can be taken then
            QelTaskService::Instance().AddTaskProgress(CommonTaskType(task.Info().TaskInfoId), 1000);
        Kit::Frame::RunFor(5);
    }

    void Speak(const std::string& language)
    {
        // The name in the language table must be that of a Kit::Language as well. If it isn't, the
        // language stays as it was and the test fails here.
        const Engine::EnumName* found = Engine::FindEnum(Engine::NamesOf<Kit::Language>(), language);
        ASSERT_TRUE(found) << language;
        QelGameEntryBase::SetLanguage(Kit::Language(found->number));
        Kit::Frame::RunFor(0.2f);
    }

    static std::vector<Text*> TextsOf(const Engine::Node& form)
    {
        std::vector<Text*> texts = form.GetAllInChildren<Text>();
        // Texts nobody can read are dropped here, so none of the checks has to ask again.
        std::erase_if(texts, [](const Text* text) { return !CanBeRead(*text); });
        return texts;
    }

    void FindRoom(const std::vector<Text*>& texts)
    {
        // Each text is compared with those before it, so a pair that overlaps is reported once, by
        // the later of the two.
        std::vector<std::pair<const Text*, Rect>> seen;
        for (const Text* text : texts) {
            const Rect words = WordsOf(*text);
            if (!Holds(Screen(), words))
                Complain("leaves the screen", *text);
            // A text that sizes itself has no fixed room to outgrow, so only the others are held
            // against their rectangle.
            if (!text->HasOwnSize() && !Holds(text->GetNode()->WorldRect(), words))
                Complain("has no room", *text);
            if (text->VisibleCount() < int(text->Characters().size()))
                Complain("is cut off", *text);
            for (const auto& [other, area] : seen) {
                if (Overlap(words, area))
                    Complain("runs over \"" + other->GetText() + "\"", *text);
            }
            seen.emplace_back(text, words);
        }
    }

    // Pictures and buttons over a part of the words. What lies behind a panel is hidden altogether.
    void FindHidden(const Engine::Node& form, const std::vector<Text*>& texts)
    {
        const std::vector<Engine::DrawItem>& items = Engine::DrawList::Items();
        for (const Text* text : texts) {
            // What comes later in the draw list lies above, so the search starts at the text's own
            // item. That item can't hide itself, as it is no image. A text that isn't drawn gives
            // the end of the list, and nothing is found above it.
            const auto own = std::ranges::find(items, text, &Engine::DrawItem::graphic);
            const Engine::Node* picture = nullptr;
            const auto isHidden = [&](Engine::Vec2 point) {
                const auto above = std::find_if(own, items.end(), [&](const Engine::DrawItem& item) {
                    // Only graphics of the same form count; whatever else lies on the screen is no
                    // concern of its layout.
                    return item.graphic->GetNode()->IsBelow(&form) && Hides(item, point);
                });
                if (above != items.end())
                    picture = above->graphic->GetNode();
                return above != items.end();
            };
            const std::vector<Engine::Vec2> points = PointsOf(*text);
            const auto hidden = std::ranges::count_if(points, isHidden);
            // Five letters have 15 points. None hidden is fine, all 15 means a panel lies in
            // front, and 1 to 14 is a complaint. The picture named is the one over the last hidden
            // point, so it is never null here.
            if (hidden > 0 && hidden < std::ssize(points))
                Complain("is hidden by " + picture->Path(), *text);
        }
    }

    // Once for all languages that show the same.
    void Complain(const std::string& fault, const Text& text)
    {
        // The language isn't part of the sentence. That is what makes equal complaints from two
        // languages the same entry in the set.
        const std::string complaint = Engine::Format("{0}: \"{1}\" {2}", text.GetNode()->Path(), text.GetText(), fault);
        if (complained.insert(complaint).second)
            ADD_FAILURE() << complaint;
    }

    std::set<std::string> complained;
};

}

TEST_F(EveryLanguageTest, AllTextsFindRoomAndChangeWithTheLanguage)
{
    // By language, then by form, all the texts that were seen there.
    std::map<std::string, std::map<const QelUIFormInfo*, std::set<std::string>>> spoken;
    const std::vector<QelLanguageTypeInfo>& languages = QelGameEntryBase::DataTable->All<QelLanguageTypeInfo>();
    for (const QelLanguageTypeInfo& language : languages) {
        Speak(language.Language);
        for (const QelUIFormInfo* form : Forms()) {
            With(*form, [&](const Engine::Node& node) {
                const std::vector<Text*> texts = TextsOf(node);
                FindRoom(texts);
                FindHidden(node, texts);
                for (const Text* text : texts)
                    spoken[language.Language][form].insert(text->GetText());
            });
        }
    }

    // With a single language both would be the same, and nothing could be found to have stayed.
    const std::string &from = languages.back().Language, &to = languages.front().Language;
    for (const QelUIFormInfo* form : Forms()) {
        if (form->Id() == int(UIFormId::MsgTip)) // gone before anybody could have changed it
            continue;
        Speak(from);
        With(*form, [&](const Engine::Node& node) {
            // The form is already open in the old language, so its texts must follow by
            // themselves.
            Speak(to);
            Kit::Frame::RunFor(1); // clocks write once a second
            for (const Text* text : TextsOf(node)) {
                if (IsAboutOpponent(*text))
                    continue;
                // Only words known from the old language and unknown in the new one have stayed. A
                // number that was never seen before is in neither set, and a name that both
                // languages share is in both; neither is a fault.
                if (spoken[from][form].contains(text->GetText()) && !spoken[to][form].contains(text->GetText()))
                    Complain("stays as it was", *text);
            }
        });
    }
}
