/*
 * Puts its own outline on the Text of its node while it is live, and the earlier one back
 * afterwards. The setters store the new value first and then pass it on through Apply.
 */
#include "framework/Toolbox/Util/UI/QelTextOutline.h"

#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "framework/Util/QelColorUtils.h"

namespace Qel {

using Engine::Color;
using Engine::Text;

static const Engine::RegisteredComponent<QelTextOutline> sRegistered("QelTextOutline");

void QelTextOutline::OnEnabled()
{
    // Has to come before Apply, which overwrites the values that are kept here for OnDisabled.
    if (const Text* text = GetNode()->Get<Text>()) {
        mColorBefore = text->Outline();
        mWidthBefore = text->OutlineWidth();
    }
    Apply();
}

void QelTextOutline::OnDisabled()
{
    if (Text* text = GetNode()->Get<Text>()) {
        text->SetOutline(mColorBefore);
        text->SetOutlineWidth(mWidthBefore);
    }
}

void QelTextOutline::Apply() const
{
    // While the component isn't live a change is only stored, and OnEnabled applies it later.
    Text* text = IsLive() ? GetNode()->Get<Text>() : nullptr;
    if (!text)
        return;
    text->SetOutline(mOutlineColor);
    text->SetOutlineWidth(float(mOutlineWidth));
}

void QelTextOutline::ChangeColor(const Color& color)
{
    mOutlineColor = color;
    Apply();
}

void QelTextOutline::ChangeColor(const std::string& color)
{
    ChangeColor(QelColorUtils::TryParseHtmlString(color));
}

void QelTextOutline::SetOutlineWidth(int width)
{
    mOutlineWidth = std::max(width, 0);
    Apply();
}

}
