/*
 * Builds a scroll view with a row of pages from a layout string and writes down the page changes
 * that the snapping component reports. Make has to be called first, since Position reads the
 * scroll view it finds.
 */
#pragma once

#include "engine/input/ScrollView.h"
#include "tests/framework/UI/TouchedLayout.h"

// Pages in a window 400 wide, which a component of class T makes snap.
class ScrolledPages : public TouchedLayout
{
protected:
    template <class T>
    T* Make(const std::string& type, int pages, float pageWidth = 400, const std::string& cell = "Raycaster")
    {
        std::string nodes;
        for (int i = 0; i < pages; ++i)
            nodes += "<Node w=\"" + std::to_string(pageWidth) + "\" h=\"300\" with=\"" + cell + "\"/>";
        Engine::Node* node = Show("<QelGraphicRect w=\"400\" h=\"300\" with=\"ScrollView " + type +
                                  R"(" horizontal="true" vertical="false" content="Content">
              <HorizontalGroup name="Content" anchor="Left">)" +
                                  nodes + "</HorizontalGroup></QelGraphicRect>");
        scroll = node->Get<Engine::ScrollView>();
        T* view = node->Get<T>();
        told.clear();
        // Listening starts before the first frame, so a page reported during it is recorded.
        // Numbers are joined without a separator: page 1 and then 2 read "12".
        view->OnPageChanged = {node, [this](int page) { told += std::to_string(page); }};
        Frames(1);
        return view;
    }
    float Position() const { return scroll->NormalisedPosition().x; }

    Engine::ScrollView* scroll = nullptr;
    std::string told;
};
