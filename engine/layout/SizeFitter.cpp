#include "engine/layout/SizeFitter.h"

#include "engine/layout/ChildGroup.h"

namespace Engine {

static const RegisteredComponent<SizeFitter> sRegistered("SizeFitter");

void SizeFitter::SetFitsWidth(bool fits)
{
    mFitsWidth = fits;
    GetNode()->MarkLayout();
}

void SizeFitter::SetFitsHeight(bool fits)
{
    mFitsHeight = fits;
    GetNode()->MarkLayout();
}

void SizeFitter::Arrange()
{
    Fit(*GetNode(), mFitsWidth, mFitsHeight);
}

// The width first, as the height of a text or a grid may depend on it. What the group around gives isn't disputed: the
// two would go on changing it for ever.
void SizeFitter::Fit(Node& node, bool fitsWidth, bool fitsHeight)
{
    const auto* around = node.Parent() ? node.Parent()->Get<ChildGroup>() : nullptr;
    const bool isGiven = around && around->IsEnabled();
    for (const bool isWidth : {true, false}) {
        if (!(isWidth ? fitsWidth : fitsHeight) ||
            (isGiven && (isWidth ? around->GivesWidth() : around->GivesHeight())))
            continue;
        const Vec2 wish = Sized::WishOf(node).value_or(Vec2()), size = node.Size();
        node.SetSize(isWidth ? Vec2{wish.x, size.y} : Vec2{size.x, wish.y});
    }
}

}
