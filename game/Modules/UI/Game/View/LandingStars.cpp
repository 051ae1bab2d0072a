/*
 * Drops the earned stars onto their places one after another, each with a sound and a spark. Show
 * first darkens every place and then gives the first count of them a sequence that waits its turn.
 * The sequences belong to this component, so a new Show or disabling it stops them all.
 */
#include "game/Modules/UI/Game/View/LandingStars.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/Node.h"
#include "game/Extension/SoundExtension.h"

namespace Lumara {

static const Engine::RegisteredComponent<LandingStars> sRegistered("LandingStars");

void LandingStars::Show(int count, float delay)
{
    constexpr float BetweenStars = 0.28f;
    Engine::Tween::KillAll(this);
    int index = 0;
    for (Engine::Node* place : GetNode()->Children()) {
        place->Find("Spark")->SetActive(false);
        place->Find("On")->SetActive(false);
        // With a delay of 1 the stars start to fall at 1, 1.28 and 1.56 seconds; a count of 0
        // leaves all places dark.
        if (index < count)
            Land(place, index, delay + float(index) * BetweenStars);
        ++index;
    }
}

void LandingStars::Land(Engine::Node* place, int index, float delay)
{
    constexpr float Height = 2.4f, Fall = 0.2f;
    // The steps are 0, 2 and 4 above FirstCombo; from the third star on the note stays the same.
    const int note = int(SoundId::FirstCombo) + 2 * std::min(index, 2); // each higher than the one before
    Engine::Node* star = place->Find("On");
    star->SetScale(Height);
    Engine::Sequence way(this);
    way.AppendInterval(delay);
    way.AppendCallback({star, [star] { star->SetActive(true); }});
    // Falls a little below full size, so that the last step can spring back to 1.
    way.Append(ScaleTo(star, 0.85f, Fall).SetEase(Engine::Ease::InQuad));
    way.AppendCallback({place, [place, note] {
                            SoundExtension::PlaySound(note);
                            place->Find("Spark")->SetActive(true);
                        }});
    way.Append(ScaleTo(star, 1, Fall).SetEase(Engine::Ease::OutBack));
}

void LandingStars::OnDisabled()
{
    Engine::Tween::KillAll(this);
}

}
