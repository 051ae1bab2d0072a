/*
 * Finds the link under a touch and keeps a pool of images over the places of the pictures in the
 * text. A mark with a picture size is a picture and any other a link, and both paths split on
 * that. Each late frame walks the marks in order, gives each picture the next pooled image and
 * switches off those left over; a click asks LinkAt and raises onHrefClick with the link's name.
 */
#include "framework/Toolbox/Util/UI/QelLinkImageText.h"

#include "engine/draw/Image.h"
#include "engine/scene/Node.h"

namespace Qel {

using Engine::Image;
using Engine::Rect;
using Engine::TextMark;
using Engine::Vec2;

static const Engine::RegisteredComponent<QelLinkImageText> sRegistered("QelLinkImageText");

constexpr float FingerReach = 24;

static float DistanceTo(const Rect& area, Vec2 point)
{
    // Inside the area the nearest point is the point itself, which makes the distance 0.
    const Vec2 nearest{std::clamp(point.x, area.x, area.Right()), std::clamp(point.y, area.y, area.Top())};
    return Distance(point, nearest);
}

const TextMark* QelLinkImageText::LinkAt(Vec2 worldPoint) const
{
    const Vec2 point = GetNode()->ToLocal(worldPoint);
    const TextMark* found = nullptr;
    float nearest = FingerReach;
    for (const TextMark& mark : Marks()) {
        if (mark.pictureSize > 0)
            continue;
        for (const Rect& area : AreasOf(mark)) {
            const float distance = DistanceTo(area, point);
            // Of areas equally near the first one stays, and a point that is 24 or more away from
            // all of them hits nothing.
            if (distance >= nearest)
                continue;
            nearest = distance;
            found = &mark;
        }
    }
    return found;
}

void QelLinkImageText::OnPointerClick(const Engine::PointerEvent& event)
{
    if (const TextMark* link = LinkAt(event.worldPoint))
        onHrefClick(std::string(link->name)); // a copy, as a listener may change the text
}

// Before each drawing, as anything may have moved the words: the text, its style, the size of its node.
void QelLinkImageText::OnLateFrame()
{
    std::size_t count = 0;
    for (const TextMark& mark : Marks()) {
        if (mark.pictureSize > 0)
            ShowPicture(count++, mark);
    }
    for (; count < m_ImagesPool.size(); ++count) {
        if (Image* image = m_ImagesPool[count])
            image->SetIsEnabled(false);
    }
}

void QelLinkImageText::ShowPicture(std::size_t number, const TextMark& mark)
{
    // Emptied references go first, so that the number below leads to an image that still exists.
    std::erase_if(m_ImagesPool, [](const auto& image) { return !image; });
    // Images that already hang below the node are taken over before new ones are made.
    if (m_ImagesPool.empty()) {
        for (Image* image : GetNode()->GetAllInChildren<Image>())
            m_ImagesPool.emplace_back(image);
    }
    while (m_ImagesPool.size() <= number) {
        Image* image = Engine::Node::Create("Picture", GetNode())->Add<Image>();
        image->SetKeepsAspect(true);
        m_ImagesPool.emplace_back(image);
    }

    Image& image = *m_ImagesPool[number];
    Engine::Node& node = *image.GetNode();
    if (node.Name() != mark.name) { // each is called after what it shows, and so isn't loaded twice
        node.SetName(mark.name);
        if (funLoadSprite)
            image.SetSprite(funLoadSprite(mark.name));
        else
            image.SetSpriteName(mark.name);
    }
    const auto areas = AreasOf(mark);
    image.SetIsEnabled(!areas.empty()); // the lines that don't fit may be cut off
    if (areas.empty())
        return;
    // The picture is scaled along with the text: 44 at a font size of 40 that is shown at 20
    // becomes 22.
    const float size = mark.pictureSize * ShownSize() / FontSize();
    node.SetSize({size, size});
    node.SetLocalPosition(areas.front().Center());
}

}
