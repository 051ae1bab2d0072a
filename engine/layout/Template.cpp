#include "engine/layout/Template.h"

#include "engine/base/Files.h"
#include "engine/base/KeptContent.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/draw/Image.h"
#include "engine/scene/Scene.h"

#include <algorithm>
#include <map>
#include <pugixml.hpp>
#include <set>

namespace Engine {

namespace {

struct Anchor
{
    std::string_view name;
    Vec2 min, max;
};

constexpr Anchor Anchors[] = {
    {"Center", {0.5f, 0.5f}, {0.5f, 0.5f}},
    {"Top", {0.5f, 1}, {0.5f, 1}},
    {"Bottom", {0.5f, 0}, {0.5f, 0}},
    {"Left", {0, 0.5f}, {0, 0.5f}},
    {"Right", {1, 0.5f}, {1, 0.5f}},
    {"TopLeft", {0, 1}, {0, 1}},
    {"TopRight", {1, 1}, {1, 1}},
    {"BottomLeft", {0, 0}, {0, 0}},
    {"BottomRight", {1, 0}, {1, 0}},
    {"Fill", {0, 0}, {1, 1}},
    {"FillX", {0, 0.5f}, {1, 0.5f}},
    {"FillY", {0.5f, 0}, {0.5f, 1}},
    {"FillTop", {0, 1}, {1, 1}},
    {"FillBottom", {0, 0}, {1, 0}},
    {"FillLeft", {0, 0}, {0, 1}},
    {"FillRight", {1, 0}, {1, 1}},
};

constexpr std::string_view PlaceAttributes[] = {"name",   "x",      "y",     "w",     "h",        "size",
                                                "anchor", "margin", "pivot", "scale", "turn",     "active",
                                                "with",   "slot",   "part",  "path",  "component"};

// Never destroyed: patterns stay for the run, and some point to things that end before them.
auto& sTemplates = *new std::map<std::string, Node*, std::less<>>;
std::string sPartsFolder;
std::vector<std::string> sComplaints;
const KeptContent sKept(&Templates::Clear);

void AddComplaint(std::string complaint)
{
    LogError(complaint);
    sComplaints.push_back(std::move(complaint));
}

std::map<std::string, std::string, std::less<>>& ImpliedComponents()
{
    static auto& components = *new std::map<std::string, std::string, std::less<>>;
    return components;
}

struct Source
{
    std::string name, text;
    pugi::xml_document document;
};

void ShowStandIn(Node* node)
{
    node->GetOrAdd<RawImage>()->SetTexture(Sprite::Missing()->texture);
}

// How large a layout has become, with all its parts. A few lines may ask for more than any memory holds, and a game
// that ends while it starts could never load better ones.
class Extent
{
public:
    Extent() { sNodes = sLevels++ > 0 ? sNodes : 0; }
    ~Extent() { --sLevels; }
    Extent(const Extent&) = delete;

    bool HasRoom() const { return sLevels < 200 && ++sNodes < 50'000; }

private:
    static inline int sLevels = 0, sNodes = 0;
};

// Reads one file; parts are read by readers of their own, which hand their open references to the outer one.
class Reader
{
public:
    using Arguments = std::map<std::string, std::string, std::less<>>;

    Reader(const Source& source, Arguments arguments, int depth)
        : mSource(source), mArguments(std::move(arguments)), mDepth(depth)
    {
    }

    Node* ReadRoot(Node* parent)
    {
        Node* root = ReadNode(mSource.document.document_element(), parent);
        ResolveReferences();
        return root;
    }
    Node* Slot() const { return mSlot; }
    bool Uses(std::string_view argument) const { return mUsed.count(argument) != 0; }

private:
    struct Reference
    {
        Component* component;
        const Member* member;
        std::string path;
        pugi::xml_node element;
    };

    // The element itself, or the <Use> for one that was made from its attributes and doesn't live long.
    const pugi::xml_node& InText(const pugi::xml_node& element) const
    {
        return element.offset_debug() < 0 ? mUse : element;
    }

    void Complain(const pugi::xml_node& element, const std::string& message) const
    {
        const std::size_t line = LineAt(mSource.text, InText(element).offset_debug());
        AddComplaint(mSource.name + ":" + std::to_string(line) + ": " + message);
    }

    // Puts arguments in place of {name} and {name|otherwise}.
    std::string Filled(std::string text)
    {
        constexpr std::size_t Longest = 10'000; // parts hand theirs on, and may double them each time
        for (std::size_t open = text.find('{'); open < std::min(text.size(), Longest); open = text.find('{', open)) {
            const std::size_t close = text.find('}', open);
            if (close == std::string::npos || std::isdigit(static_cast<unsigned char>(text[open + 1]))) {
                ++open; // {0} belongs to a text, not to a part
                continue;
            }
            const std::string key = text.substr(open + 1, close - open - 1);
            const std::string name = key.substr(0, key.find('|'));
            mUsed.insert(name);
            const auto argument = mArguments.find(name);
            const std::string value = argument != mArguments.end() ? argument->second
                                      : key.size() > name.size()   ? key.substr(name.size() + 1)
                                                                   : std::string();
            text.replace(open, close - open + 1, value);
            open += value.size();
        }
        return text;
    }

    std::string Attribute(const pugi::xml_node& element, const char* name)
    {
        return Filled(element.attribute(name).value());
    }

    Node* ReadNode(const pugi::xml_node& element, Node* parent)
    {
        const std::string_view tag = element.name();
        if (tag == "Use")
            return ReadPart(element, parent);
        Node* node = Scene::CreateTemplate(std::string(tag));
        node->SetParent(parent);
        if (tag != "Node")
            AddComponent(element, node, std::string(tag));
        ReadInto(element, node);
        return node;
    }

    void ReadInto(const pugi::xml_node& element, Node* node)
    {
        AddFurther(element, node);
        ReadPlace(element, node);
        ReadProperties(element, node->Components(), node);
        if (Attribute(element, "slot") == "true")
            mSlot = node;
        ReadChildren(element, node);
    }

    void ReadChildren(const pugi::xml_node& element, Node* node)
    {
        const Extent extent;
        for (const pugi::xml_node& child : element.children()) {
            const std::string_view tag = child.name();
            if (child.type() != pugi::node_element || tag == "Set")
                continue;
            if (!extent.HasRoom())
                return Complain(child, "there is no end to this layout");
            if (tag != "Add") {
                ReadNode(child, node);
                continue;
            }
            if (Component* component = AddComponent(child, node, Attribute(child, "component")))
                ReadProperties(child, {component}, node);
        }
    }

    Component* AddComponent(const pugi::xml_node& element, Node* node, const std::string& name)
    {
        if (const ComponentType* type = ComponentType::Find(name))
            return node->Add(*type);
        Complain(element, "there is no component called " + name);
        ShowStandIn(node);
        return nullptr;
    }

    void AddFurther(const pugi::xml_node& element, Node* node)
    {
        for (const std::string& component : Split(Attribute(element, "with"), ' ')) {
            if (!component.empty())
                AddComponent(element, node, component);
        }
    }

    template <class T>
    bool Read(const pugi::xml_node& element, const char* name, T& value)
    {
        if (!element.attribute(name))
            return false;
        const std::string text = Attribute(element, name);
        if (text.empty())
            return false;
        if (!ParseText(TypeOf<T>(), text, &value))
            Complain(element, std::string(name) + "=\"" + text + "\" can't be read");
        return true;
    }

    void ReadPlace(const pugi::xml_node& element, Node* node)
    {
        if (const std::string name = Attribute(element, "name"); !name.empty())
            node->SetName(name);
        ReadAnchors(element, node);
        ReadSize(element, node);
        Vec2 position = node->AnchoredPosition();
        Read(element, "x", position.x);
        Read(element, "y", position.y);
        node->SetAnchoredPosition(position);
        if (Edges margin; Read(element, "margin", margin))
            SetMargin(node, margin);
        if (Vec2 scale; Read(element, "scale", scale))
            node->SetScale(scale);
        if (float turn = 0; Read(element, "turn", turn))
            node->SetTurn(turn);
        if (bool isActive = true; Read(element, "active", isActive))
            node->SetActive(isActive);
    }

    void ReadAnchors(const pugi::xml_node& element, Node* node)
    {
        Vec2 min = node->AnchorMin(), max = node->AnchorMax(), pivot = node->Pivot();
        if (const std::string name = Attribute(element, "anchor"); !name.empty()) {
            const auto anchor = std::find_if(std::begin(Anchors), std::end(Anchors),
                                             [&name](const Anchor& entry) { return entry.name == name; });
            Vec4 numbers;
            if (anchor != std::end(Anchors)) {
                min = anchor->min;
                max = anchor->max;
            } else if (ParseText(TypeOf<Vec4>(), name, &numbers)) {
                min = {numbers.x, numbers.y};
                max = {numbers.z, numbers.w};
            } else {
                Complain(element, "there is no anchor called " + name);
            }
            pivot = (min + max) * 0.5f;
        }
        Read(element, "pivot", pivot);
        node->SetAnchors(min, max);
        node->SetPivot(pivot);
    }

    void ReadSize(const pugi::xml_node& element, Node* node)
    {
        const Vec2 min = node->AnchorMin(), max = node->AnchorMax();
        Vec2 size = node->SizeDelta();
        if (element.attribute("anchor")) // a stretched side has no size of its own until it is given one
            size = {min.x == max.x ? size.x : 0, min.y == max.y ? size.y : 0};
        bool hasSize = Read(element, "size", size);
        hasSize = Read(element, "w", size.x) || hasSize;
        hasSize = Read(element, "h", size.y) || hasSize;
        node->SetSizeDelta(size);
        for (Component* component : node->Components()) {
            auto* sized = dynamic_cast<Sized*>(component);
            if (sized && (hasSize || (min == max && std::string_view(element.name()) != "Set")))
                sized->SetHasOwnSize(!hasSize);
        }
    }

    // Of the sides that are stretched.
    static void SetMargin(Node* node, const Edges& margin)
    {
        const Vec2 min = node->AnchorMin(), max = node->AnchorMax();
        if (min.x != max.x) {
            node->SetOffsetMin({margin.left, node->OffsetMin().y});
            node->SetOffsetMax({-margin.right, node->OffsetMax().y});
        }
        if (min.y != max.y) {
            node->SetOffsetMin({node->OffsetMin().x, margin.bottom});
            node->SetOffsetMax({node->OffsetMax().x, -margin.top});
        }
    }

    // By value, as setting a property may add components.
    void ReadProperties(const pugi::xml_node& element, std::vector<Component*> components, Node* node)
    {
        for (const pugi::xml_attribute& attribute : element.attributes()) {
            const std::string_view name = attribute.name();
            const bool isPlace =
                std::find(std::begin(PlaceAttributes), std::end(PlaceAttributes), name) != std::end(PlaceAttributes);
            if (isPlace)
                continue;
            const std::string text = Filled(attribute.value());
            Component* owner = nullptr;
            const Member* member = nullptr;
            for (Component* component : components) {
                if ((member = component->GetType().record().Find(name))) {
                    owner = component;
                    break;
                }
            }
            const auto implied = ImpliedComponents().find(name);
            if (!member && implied != ImpliedComponents().end()) {
                if (text.empty())
                    continue;
                owner = AddComponent(element, node, implied->second);
                member = owner ? owner->GetType().record().Find(name) : nullptr;
            }
            if (!member)
                Complain(element, node->Name() + " has no property " + std::string(name));
            else if (!text.empty())
                ReadProperty(element, owner, *member, text);
        }
    }

    void ReadProperty(const pugi::xml_node& element, Component* owner, const Member& member, const std::string& text)
    {
        const Type& type = member.type();
        if (type.kind == TypeKind::Reference ||
            (type.kind == TypeKind::List && type.element().kind == TypeKind::Reference)) {
            mReferences.push_back({owner, &member, text, InText(element)});
            return;
        }
        if (!type.make)
            return Complain(element, member.name + " can't be set in a layout");
        const std::unique_ptr<void, void (*)(void*)> value(type.make(), type.drop);
        if (!ParseText(type, text, value.get()))
            return Complain(element, member.name + "=\"" + text + "\" can't be read");
        try {
            member.Write(owner, value.get());
        } catch (const std::exception& error) {
            Complain(element, member.name + "=\"" + text + "\" fails: " + error.what());
        }
    }

    void ResolveReferences()
    {
        for (const Reference& reference : mReferences) {
            const Type& type = reference.member->type();
            void* field = reference.member->Field(static_cast<void*>(reference.component));
            if (type.kind == TypeKind::Reference) {
                Resolve(reference, type, field, reference.path);
                continue;
            }
            for (const std::string& path : Split(reference.path, ' ')) {
                if (!path.empty())
                    Resolve(reference, type.element(), type.append(field), path);
            }
        }
    }

    void Resolve(const Reference& reference, const Type& type, void* field, const std::string& path)
    {
        for (const Node* from = reference.component->GetNode(); from; from = from->Parent()) {
            Node* node = path == "." ? const_cast<Node*>(from) : from->Find(path);
            if (!node)
                continue;
            type.setTarget(field, node);
            for (std::size_t i = 0; !type.target(field) && i < node->Components().size(); ++i)
                type.setTarget(field, node->Components()[i]);
            if (type.target(field))
                return;
        }
        Complain(reference.element, reference.member->name + ": nothing fitting is found at " + path);
    }

    Node* ReadPart(const pugi::xml_node& element, Node* parent);

    const Source& mSource;
    Arguments mArguments;
    int mDepth;
    std::set<std::string, std::less<>> mUsed;
    std::vector<Reference> mReferences;
    pugi::xml_node mUse;
    Node* mSlot = nullptr;
};

std::map<std::string, std::unique_ptr<Source>, std::less<>> sSources;

// None, after a complaint, for a text that is no XML.
const Source* AddSource(const std::string& path, std::string text)
{
    auto source = std::make_unique<Source>();
    source->name = path;
    source->text = std::move(text);
    const auto result = source->document.load_string(source->text.c_str());
    if (!result) {
        AddComplaint(path + ":" + std::to_string(LineAt(source->text, result.offset)) + ": " + result.description());
        source = nullptr;
    }
    return (sSources[path] = std::move(source)).get();
}

const Source* FindSource(const std::string& path)
{
    if (const auto place = sSources.find(path); place != sSources.end())
        return place->second.get();
    if (const auto file = AssetRoots::Find(path))
        return AddSource(path, Files::Read(*file));
    AddComplaint(path + ": there is no such layout");
    return nullptr;
}

Node* Reader::ReadPart(const pugi::xml_node& element, Node* parent)
{
    const std::string part = Attribute(element, "part");
    const Source* source = mDepth < 16 ? FindSource(sPartsFolder + "/" + part + ".xml") : nullptr;
    if (!source) {
        Complain(element, "the part " + part + " can't be used");
        Node* node = Scene::CreateTemplate(part);
        node->SetParent(parent);
        ShowStandIn(node);
        return node;
    }
    Arguments arguments;
    for (const pugi::xml_attribute& attribute : element.attributes())
        arguments[attribute.name()] = Filled(attribute.value());
    Reader reader(*source, arguments, mDepth + 1);
    Node* node = reader.ReadRoot(parent);
    node->SetName(part);

    // What the part didn't ask for is meant for its uppermost node.
    pugi::xml_document rest;
    pugi::xml_node own = rest.append_child("Set");
    for (const auto& [name, value] : arguments) {
        if (!reader.Uses(name) || name == "name")
            own.append_attribute(name.c_str()) = value.c_str();
    }
    mUse = element;
    AddFurther(own, node);
    ReadPlace(own, node);
    ReadProperties(own, node->Components(), node);

    ReadChildren(element, reader.Slot() ? reader.Slot() : node);
    for (const pugi::xml_node& change : element.children("Set")) {
        const std::string path = Attribute(change, "path");
        Node* target = path.empty() ? node : node->Find(path);
        if (target)
            ReadInto(change, target);
        else
            Complain(change, "the part " + part + " has no node " + path);
    }
    return node;
}

Node* StandIn(const std::string& name)
{
    Source source;
    source.name = name;
    source.document.load_string("<Node/>");
    Node* node = Reader(source, {}, 0).ReadRoot(nullptr);
    node->SetName(name);
    ShowStandIn(node);
    return node;
}

}

const Node& Templates::Get(const std::string& path)
{
    if (const auto known = sTemplates.find(path); known != sTemplates.end())
        return *known->second;
    const Source* source = FindSource(path);
    Node* node = source ? Reader(*source, {}, 0).ReadRoot(nullptr) : StandIn(path);
    node->SetName(path.substr(path.rfind('/') + 1, path.rfind('.') - path.rfind('/') - 1));
    return *(sTemplates[path] = node);
}

void Templates::Forget(const std::string& path)
{
    const auto known = sTemplates.find(path);
    if (known == sTemplates.end())
        return;
    known->second->Destroy();
    sTemplates.erase(known);
    if (AssetRoots::Find(path))
        sSources.erase(path);
}

bool Templates::Has(const std::string& path)
{
    return sSources.count(path) != 0 || AssetRoots::Find(path).has_value();
}

void Templates::Define(const std::string& path, const std::string& xml)
{
    Forget(path);
    AddSource(path, xml);
}

void Templates::SetPartsFolder(std::string folder)
{
    sPartsFolder = std::move(folder);
}

const std::vector<std::string>& Templates::Complaints()
{
    return sComplaints;
}

void Templates::Clear()
{
    for (const auto& [path, node] : sTemplates)
        node->Destroy();
    sTemplates.clear();
    sSources.clear();
    sComplaints.clear();
}

ImpliedComponent::ImpliedComponent(std::string attribute, std::string component)
{
    ImpliedComponents()[std::move(attribute)] = std::move(component);
}

}
