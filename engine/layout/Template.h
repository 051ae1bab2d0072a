#pragma once

#include "engine/scene/Node.h"

#include <string>

namespace Engine {

// Layout files: trees of nodes as XML, made of components, and of parts that many layouts share.
//
//     <Image sprite="Common/panel_card" anchor="Fill" margin="24">       a node with an Image on it
//       <Text name="Txt_Num" style="Number" y="40"/>
//       <Add component="CanvasGroup" alpha="0.5"/>                       another component on the node around it
//       <Use part="BuyButton" name="BtnGold" color="green" y="-160">     a part; see below
//         <Set path="Icon" sprite="Common/coin"/>                        changes a node inside the part
//       </Use>
//     </Image>
//
// The place: `x y w h` (or `size`), `anchor` (Center where none is named; see Anchors in the source), `margin` for
// sides that are stretched, `pivot` (by default the side that the node hangs on), `scale`, `turn`, `active`. An Image
// without a size takes that of its sprite, a Text that of its words. `with="A B"` is short for two <Add>. Every other
// attribute is a property of one of the node's components; references name a node by its path, looked for from the node
// itself upwards.
//
// A part is a layout too. `{title}` or `{title|Shop}` in it stands for an attribute of <Use>; the other attributes of
// <Use> go to its uppermost node, its children into the node that is marked `slot="true"`.
class Templates
{
public:
    // The pattern in a layout file; a visible stand-in, and a line in the log, where the file is missing or broken. It
    // stays until somebody forgets it: clone it.
    static const Node& Get(const std::string& path);
    static Node* Instantiate(const std::string& path, Node* parent) { return Get(path).Clone(parent); }

    static constexpr const char* Extension = ".xml";

    // Gives back what a layout holds, pictures above all. It is read again when it is needed.
    static void Forget(const std::string& path);

    static bool Has(const std::string& path);
    // Gives a layout without a file, for tests and tools.
    static void Define(const std::string& path, const std::string& xml);

    // Where <Use> looks for "{part}.xml".
    static void SetPartsFolder(std::string folder);

    // Everything that was found wrong in layouts so far, a line each. Content tests want it empty.
    static const std::vector<std::string>& Complaints();

    static void Clear();
};

// Lets an attribute bring the component that it belongs to, where the node hasn't one: `key` turns a plain text into a
// translated one. An empty attribute brings nothing.
class ImpliedComponent
{
public:
    ImpliedComponent(std::string attribute, std::string component);
};

}
