#pragma once

#include "engine/scene/LayoutGroup.h"
#include "engine/scene/Node.h"

namespace Engine {

// Makes its node as large as its text, image or group of children would like it to be.
class SizeFitter : public LayoutGroup
{
public:
    bool FitsWidth() const { return mFitsWidth; }
    void SetFitsWidth(bool fits);
    bool FitsHeight() const { return mFitsHeight; }
    void SetFitsHeight(bool fits);

    static void Fit(Node& node, bool fitsWidth, bool fitsHeight);

    void Arrange() override;
    bool Leads() const override { return true; }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("ownWidth", &SizeFitter::FitsWidth, &SizeFitter::SetFitsWidth);
        d.Property("ownHeight", &SizeFitter::FitsHeight, &SizeFitter::SetFitsHeight);
    }

private:
    bool mFitsWidth = true, mFitsHeight = true;
};

}
