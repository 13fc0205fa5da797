/*
 * Walks the description of a component and creates an object for each reference that is still
 * empty. Complete fills the fields, then adds buttons for click operations and the declared parts,
 * and arranges what was made directly below the component. Make creates one such object and calls
 * Complete for its component, so the generation is recursive; m_Open holds the chain of components
 * in progress, which Meet uses to end cycles. A Place collects the new children of one component,
 * and names built from field keys tie each field to its object.
 */
#include "engine/ui/MadeUpTree.h"

#include "engine/assets/AssetReader.h"
#include "engine/async/AuthoredCall.h"
#include "engine/describe/AnyValue.h"
#include "engine/describe/RecordPlan.h"
#include "engine/objects/NameBinding.h"
#include "engine/text/Split.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/MadeUp.h"
#include "engine/ui/TextField.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

namespace {

// The heads of linked lists that static declarations add themselves to. They are initialized at
// compile time, so they are ready before the first of those constructors runs, whatever the order
// of the source files.
constinit const MadeUpPart* s_Parts = nullptr;
constinit const MadeUpCount* s_Counts = nullptr;

// The engine's widgets. Each reference gets its own widget, and only these parts of it are generated.
struct Widget {
    std::string_view Class;
    std::string_view Needs[2];
};
// A class without needs has its generated children arranged in a grid; one with needs has them
// left stacked.
constexpr Widget c_Widgets[] = {
    {"Image", {}},
    {"RawImage", {}},
    {"Label", {}},
    {"Button", {}},
    {"Toggle", {"Mark"}},
    {"Slider", {"Handle", "Fill"}},
    {"ScrollBar", {"Handle"}},
    {"TextField", {"TextLabel"}},
    {"Dropdown", {"Caption"}},
    {"ScrollView", {"Content"}},
    {"Joystick", {"Stick"}},
    {"Animator", {"Controller"}},
    {"SoundSource", {"Clip"}},
    {"LayoutGroup", {}},
    {"Renderer", {}},
    {"Canvas", {}},
    {"CanvasGroup", {}},
    {"Camera", {}},
    {"ClipPlayer", {}},
    {"EventTrigger", {}},
    {"LayoutElement", {}},
    {"Mask", {}},
    {"RectTransform", {}},
    {"SizeFitter", {}},
    {"ToggleGroup", {}},
    {"Transform", {}},
};

// The classes that are created for references to a base class. A reference to a plain object needs no component.
constexpr std::pair<std::string_view, std::string_view> c_StandIns[] = {
    {"Graphic", "Image"}, {"Selectable", "Button"}, {"Renderer", "SpriteRenderer"}, {"Component", ""},
    {"SceneObject", ""},  {"Transform", ""},        {"RectTransform", ""},
};

// The engine widget that a class is or derives from.
struct FoundWidget {
    // Null if the class neither is nor derives from an engine widget.
    const Widget* Known = nullptr;
    // Describes the engine class itself, even if the search began at a class derived from it.
    const RecordInfo* Description = nullptr;

    // True for a field of the engine class that isn't among its needs, so a generated Slider gets
    // a Handle and a Fill but its other fields stay as they are. Fields that a derived class adds
    // aren't found in this description and are filled as usual.
    bool CanDoWithout(const char* key) const {
        return Known && Description->Find(key) && std::ranges::find(Known->Needs, key) == std::end(Known->Needs);
    }
};
// Looks for the class by name, then searches its bases depth first. The nearest listed class on a
// branch wins, so a class that derives from Button is treated as a Button.
FoundWidget FindWidget(const RecordInfo& info) {
    const Widget* known = std::ranges::find(c_Widgets, std::string_view(info.Name), &Widget::Class);
    if (known != std::end(c_Widgets)) return {known, &info};
    for (const Field& field : info.List) {
        // A base class appears in a description as a field without a key.
        const bool isBase = !field.Key && field.Type && field.Type->Record;
        if (const FoundWidget found = isBase ? FindWidget(*field.Type->Record) : FoundWidget(); found.Known)
            return found;
    }
    return {};
}

// Looks through nested records, but not through lists inside them: a list whose elements hold
// references only in a further list stays empty. An AuthoredCall counts as holding none, so lists
// of calls aren't filled either.
bool HoldsReferences(const TypeInfo& type) {
    if (type.Kind == TypeKind::Ref || type.Kind == TypeKind::Asset) return true;
    if (type.Kind != TypeKind::Record || type.Record == &DescriptionOf<AuthoredCall>()) return false;
    return std::ranges::any_of(type.Record->Fields(), [](const Field& field) { return HoldsReferences(*field.Type); });
}

// The field must be given by the full name that Fill builds. A list m_Items in a record m_Shop is
// found as "m_Shop_Items". If a list was declared twice, the declaration constructed last wins, as
// it is at the head.
int CountOf(const Component& component, const Text& field) {
    const MadeUpCount* count = s_Counts;
    while (count && !(component.Class().Name == count->Component && field == count->Field)) count = count->Next;
    return count ? count->Count : 1;
}

// Creates a placeholder for an asset without a file.
void FillAsset(const TypeInfo& type, void* field) {
    // A value that was already set is kept.
    if (!type.SetAsset || HeldValue(type, field)) return;
    std::string wanted = ClassName(*type.Class);
    if (wanted == "SoundClip") wanted = "Sound";
    const AssetType* known = AssetType::Find(wanted);
    // Templates and fonts stay empty. For other known types, a reader that was given no data
    // finishes at once and its result serves as the placeholder.
    if (known && wanted != "Template" && wanted != "Font")
        type.SetAsset(field, known->MakeReader()->Finish(AssetLinks({})));
}

// "m_Icon" becomes "Icon"; a name without the prefix is unchanged.
std::string_view Plain(const Text& name) { return name.View().substr(name.StartsWith("m_") ? 2 : 0); }

} // namespace

// Puts itself at the head of the list. Nothing is ever removed, so the object has to live as long
// as the program, as a static one does.
MadeUpPart::MadeUpPart(const char* component, const char* path, const char* widget)
    : Component(component), Path(path), Widget(widget), Next(std::exchange(s_Parts, this)) {}
MadeUpCount::MadeUpCount(const char* component, const char* field, int count)
    : Component(component), Field(field), Count(count), Next(std::exchange(s_Counts, this)) {}

void MadeUpTree::Complete(const Ref<Component>& component) {
    const ComponentClass& type = component->Class();
    if (!type.Description) return;
    const FoundWidget widget = FindWidget(*type.Description);
    // Must be set before the fields are filled, because Meet looks here for components that a
    // field may refer back to.
    m_Open.push_back(component);
    Place place{component, {}};
    for (const Field& field : type.Description->Fields())
        if (!widget.CanDoWithout(field.Key)) Fill(*field.Type, field.In(type.ToRecord(&*component)), field.Key, place);
    // Follows the fields, so that an operation can use a button that a field has already brought
    // about.
    AddButtons(place);
    AddParts(place);
    // The parts of a widget lie on top of each other, not in a grid.
    if (!widget.Known || widget.Known->Needs[0].empty()) Arrange(place.Made);
    m_Open.pop_back();
}

// An operation OnClick_Buy needs a button named "Buy". The local reference only serves to find out
// whether there is one; its value isn't kept.
void MadeUpTree::AddButtons(Place& place) {
    constexpr std::string_view Click = "OnClick_";
    for (const Field& operation : RecordPlan::Of(*place.Of->Class().Description).Operations) {
        const std::string_view key = operation.Key;
        if (!key.starts_with(Click)) continue;
        Ref<Button> button;
        const Text name = key.substr(Click.size());
        if (!BindReference(TypeOf<Ref<Button>>, &button, *place.Of, name))
            place.Made.push_back(Make(name, "Button", place.Of->GetTransform()));
    }
}

// Walks each path from the component's object and creates what is missing. For "Tabs/Badge", Tabs
// becomes a bare rectangle and only Badge gets the widget. Objects that exist are used as they
// are, so paths with a common beginning share their parents.
void MadeUpTree::AddParts(Place& place) {
    for (const MadeUpPart* part = s_Parts; part; part = part->Next) {
        if (place.Of->Class().Name != part->Component) continue;
        Ref<Transform> at = place.Of->GetTransform();
        const List<Text> names = Split(part->Path, "/");
        for (int i = 0; i < names.Count(); ++i) {
            Ref<Transform> next = at->Find(names[i]);
            if (!next) {
                const Ref<RectTransform> made = Make(names[i], i + 1 == names.Count() ? part->Widget : "", at);
                // Only direct children belong in the component's grid. Deeper parts keep covering
                // their parent.
                if (i == 0) place.Made.push_back(made);
                next = made;
            }
            at = next;
        }
    }
}

// Handles one value of any kind. Records pass their name on: the field m_Icon in a record m_Shop
// is called "m_Shop_Icon". Lists and dictionaries that already have entries are left alone.
void MadeUpTree::Fill(const TypeInfo& type, void* field, const Text& name, Place& place) {
    switch (type.Kind) {
        case TypeKind::Ref: FillReference(type, field, name, place); break;
        case TypeKind::Asset: FillAsset(type, field); break;
        case TypeKind::List:
        case TypeKind::Dict:
            if (HoldsReferences(*type.Element) && RawEntries(field).Count == 0) FillRow(type, field, name, place);
            break;
        case TypeKind::Record:
            for (const Field& inner : type.Record->Fields())
                Fill(*inner.Type, inner.In(field), name + "_" + Plain(inner.Key), place);
            break;
        default: break;
    }
}

void MadeUpTree::FillRow(const TypeInfo& type, void* row, const Text& name, Place& place) {
    // The old value is restored at the end, because a row can lie inside an entry of another row.
    const bool wasRow = std::exchange(place.IsRow, true);
    if (type.Kind == TypeKind::List) {
        const int count = CountOf(*place.Of, name);
        RowFiller filler(type, row, count);
        // With a count of 4, the entries of m_Tabs are named "m_Tabs_0" to "m_Tabs_3".
        for (int i = 0; i < count; ++i) Fill(*type.Element, filler.Add(), name + "_" + std::to_string(i), place);
    } else if (type.Key->Kind == TypeKind::Enum) {
        // A dictionary with enum keys gets one entry for each value of the enum. Dictionaries with
        // other keys stay empty, as there is no set of keys to go through.
        const List<EnumEntry>& keys = type.Key->Enum->Entries();
        RowFiller filler(type, row, keys.Count());
        for (const EnumEntry& key : keys) {
            // The key has to be in place before KeepKey is asked, and the value is only filled if
            // the key is kept.
            std::memcpy(filler.Add(), &key.Value, type.Key->Size);
            if (filler.KeepKey()) Fill(*type.Element, filler.Value(), name + "_" + key.Name, place);
        }
    }
    place.IsRow = wasRow;
}

// Tries the cheapest answer first: a value that is set, then an object of that name. Only then is
// something made, and the last line binds the field to it by the same name.
void MadeUpTree::FillReference(const TypeInfo& type, void* field, const Text& name, Place& place) {
    if (type.GetRef(field) || BindReference(type, field, *place.Of, name)) return;
    std::string_view made;
    const std::string wanted = ClassName(*type.Class);
    const auto standIn = std::ranges::find(c_StandIns, wanted, [](const auto& pair) { return pair.first; });
    if (standIn != std::end(c_StandIns)) {
        made = standIn->second;
    } else {
        const ComponentClass* known = ComponentClass::Find(wanted);
        const bool isWidget = known && FindWidget(*known->Description).Known;
        // Engine widgets skip Meet, so two Image fields get two images. Other classes share a
        // component that already exists. An unknown class can't be created, so Meet is its only
        // chance.
        if ((!isWidget && Meet(type, field, place)) || !known) return;
        made = wanted;
    }
    place.Made.push_back(Make(Text(Plain(name)), made, place.Of->GetTransform()));
    BindReference(type, field, *place.Of, name);
}

bool MadeUpTree::Meet(const TypeInfo& type, void* field, const Place& place) {
    // A field that fits a component being completed refers to that one, or it would contain itself without end. Entries
    // of a list get components of their own.
    for (const Ref<Component>& open : m_Open)
        if (type.SetRef(field, open.Get())) return true;
    if (place.IsRow) return false;
    for (const Ref<Component>& other : m_Root->GetComponents<Component>(Search::Below, true))
        if (type.SetRef(field, other.Get())) return true;
    return false;
}

// Creates an object with the widget and everything that the widget needs in turn. The result is a
// bare rectangle if no component was asked for or added.
Ref<RectTransform> MadeUpTree::Make(const Text& name, std::string_view widget, const Ref<Transform>& parent) {
    const Ref<SceneObject> object = SceneObject::CreateRect(name, parent);
    const Ref<RectTransform> rect = object->GetRect();
    // Anchors from 0 to 1 stretch the rectangle over its parent, and the size delta adds to that
    // area. Arrange replaces these values for widgets in a grid.
    rect->SetAnchorMin({0, 0});
    rect->SetAnchorMax({1, 1});
    rect->SetSizeDelta({name == "Handle" ? 40.0f : 0.0f, 0});
    const Ref<Component> component = widget.empty() ? Ref<Component>() : object->AddComponent(widget);
    if (!component) return rect;
    // A selectable widget needs a graphic to be seen and tapped. Buttons are green, others white.
    if (component.As<Selectable>() && !object->GetComponent<Graphic>())
        object->AddComponent<Image>()->SetColor(component.As<Button>() ? Color(0.56f, 0.78f, 0.36f, 1) : Color::White);
    else if (const Ref<Image> image = component.As<Image>()) image->SetColor({0.62f, 0.8f, 0.9f, 0.6f});
    if (component.As<TextField>()) {
        Make("Placeholder", "Label", object->GetTransform());
    } else if (const Ref<Label> label = component.As<Label>()) {
        // "Text" and "Placeholder" say nothing about their purpose, so these labels show the
        // parent's name: a button "Buy" reads "Buy".
        label->SetText(name == "Text" || name == "Placeholder" ? parent->Name() : name);
        label->SetSmallestSize(8);
        label->SetColor({0.25f, 0.16f, 0.1f, 1});
        label->SetAlign(TextAlign::Center);
        label->SetPlace(TextPlace::Middle);
        // Lets taps reach the widget below the label.
        label->SetTakesTaps(false);
    } else if (object->GetComponent<Graphic>() && name != "Mark" && name != "Handle" && name != "Fill") {
        // Captions the graphic with its name. The new label takes the branch above, so it gets no
        // caption itself.
        Make("Text", "Label", object->GetTransform());
    }
    Complete(component);
    // Runs last, when the parts that the fields can be bound to exist.
    BindByName(*component, [](const char*) { return true; });
    return rect;
}

// Arranges widgets in a grid that fills the parent, row by row.
void MadeUpTree::Arrange(const std::vector<Ref<RectTransform>>& made) {
    // Five widgets give 3 columns and 2 rows. Widget 4 is in column 1 of row 1, with anchors from
    // (1/3, 0) to (2/3, 0.5); rows count from the top, while anchors count from the bottom.
    // Without widgets, rows is set to 0 and the loop doesn't run.
    const float count = static_cast<float>(made.size());
    const float columns = std::ceil(std::sqrt(count)), rows = columns > 0 ? std::ceil(count / columns) : 0;
    for (size_t i = 0; i < made.size(); ++i) {
        const float column = std::fmod(static_cast<float>(i), columns),
                    row = std::floor(static_cast<float>(i) / columns);
        made[i]->SetAnchorMin({column / columns, 1 - (row + 1) / rows});
        made[i]->SetAnchorMax({(column + 1) / columns, 1 - row / rows});
        // Leaves a gap of 8 between neighbours.
        made[i]->SetSizeDelta({-8, -8});
    }
}

} // namespace engine
