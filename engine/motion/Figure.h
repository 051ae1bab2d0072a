#pragma once

#include "engine/base/Geometry.h"
#include "engine/motion/KeyRow.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// What a figure is made of and how it can move. A file holds parts (sprites that hang on one another), skins (the same
// parts dressed differently) and animations:
//
//     <!-- The padlock over a locked shelf. -->
//     <Figure>
//       <Part name="body" sprite="Game_View/lock_body">
//         <Part name="shackle" sprite="Game_View/lock_shackle" y="62" pivot="0.5 0" layer="-1"/>
//       </Part>
//       <Skin name="gold" body="Game_View/lock_body_gold"/>
//       <Animation name="Show_1" seconds="0.6">
//         <Move part="shackle" y="0: 0, 0.2: 18 OutBack, 0.6: 0"/>
//         <Move part="body" turn="0: 0, 0.1: -6, 0.3: 6, 0.4: 0"/>
//       </Animation>
//     </Figure>
//
// Parts stand `x y turn scale color alpha` from the part around them; a later one lies on top, unless `layer` says
// otherwise. A part without a sprite only carries others. Moves are seen from there: `x`, `y` and `turn` are added,
// `scale`, `color` and `alpha` multiplied, `sprite` replaces the picture ("none" hides it). Rows of keys are written as
// KeyRow.h says. An animation lasts until its last key, or for its `seconds`.
class Figure
{
public:
    // "Module/Name", for the file Figures/Name.xml of that module. None, after a line in the log, where it is missing
    // or broken.
    static std::shared_ptr<Figure> Find(const std::string& name);

    struct Part
    {
        std::string name, sprite;
        int parent = -1;
        int layer = 0;
        Vec2 position, scale{1, 1};
        float turn = 0;
        Color color;
        Vec2 pivot{-1, -1};     // the sprite's own for a negative one
        bool isPicture = false; // shows a sprite at some time
    };
    enum class Channel
    {
        X,
        Y,
        Turn,
        Scale,
        Color,
        Alpha,
        Sprite
    };
    struct Move
    {
        int part;
        Channel channel;
        KeyRow keys;
    };
    struct Animation
    {
        std::string name;
        float seconds = 0;
        std::vector<Move> moves;
    };
    struct Skin
    {
        std::string name;
        std::vector<std::pair<int, std::string>> sprites; // by part
    };

    const std::vector<Part>& Parts() const { return mParts; } // each after the one that carries it
    const std::vector<int>& DrawingOrder() const { return mDrawingOrder; }
    int FindPart(std::string_view name) const; // -1 for none
    const Animation* FindAnimation(std::string_view name) const;
    const Skin* FindSkin(std::string_view name) const;

private:
    friend class FigureReader;

    std::vector<Part> mParts;
    std::vector<int> mDrawingOrder;
    std::vector<Animation> mAnimations;
    std::vector<Skin> mSkins;
};
using FigurePtr = std::shared_ptr<const Figure>;

}
