/*
 * Turns JSON trees into scene objects and lists the assets they need. References walks the parsed
 * roots along the type descriptions and collects the addresses that Build later looks up in its
 * links. Build runs in two passes over one TreeBuilder: AddObject creates objects and components
 * recursively and only queues their JSON fields in m_Fields, then FillFields reads the queue into
 * the components. While a component is being filled, Json::Read calls back into Read for assets
 * and object references, and m_Filled tells Read and Find where relative paths start. Most
 * mistakes in the content are logged, and the rest is still built.
 */
#include "engine/objects/TreeContent.h"

#include "engine/describe/AnyValue.h"
#include "engine/describe/Json.h"
#include "engine/files/Log.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Layers.h"
#include "engine/objects/NameBinding.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"

namespace engine {

namespace {

using Kind = JsonValue::Kind;

// Calls visit(class name, fields) for each component of an object in the JSON.
template <class F>
void ForEachComponent(const JsonValue& object, F visit) {
    for (const auto& member : object.Members()) {
        const Text& key = member.Key;
        // These keys belong to the object itself. Every other key is taken for a class name, so a
        // new key of the object must be added here, or it would be looked up as a component.
        if (key == "Name" || key == "Active" || key == "Layer" || key == "Tags" || key == "Children" || key == "Like")
            continue;
        // A list stands for several components of one class: "Image": [{}, {}] makes two visits
        // with the name "Image", and an empty list makes none.
        if (member.Value.GetKind() != Kind::List) visit(key, member.Value);
        for (const JsonValue& each : member.Value.Items()) visit(key, each);
    }
}

// The parts of a reference to an object: "@<template>" or a path, and optionally ":<class>".
struct ObjectName {
    explicit ObjectName(std::string_view text) {
        // Without a colon, rfind gives npos and the minimum makes it the length of the text, so
        // Path is the whole text and Class stays empty. "@Shop/Cell:Button" gives the Path
        // "Shop/Cell", the Class "Button" and IsTemplate.
        const size_t colon = std::min(text.rfind(':'), text.size());
        Path = text.substr(0, colon);
        if (colon < text.size()) Class = text.substr(colon + 1);
        IsTemplate = Path.starts_with('@');
        if (IsTemplate) Path.remove_prefix(1);
    }
    // Both are views into the text given to the constructor, which must outlive this object.
    std::string_view Path, Class;
    bool IsTemplate;
};

// Walks a type and its JSON value side by side and adds each address once, in the order of first
// appearance. Types that can't hold a reference end the recursion in the default case.
void AddReferences(const TypeInfo& type, const JsonValue& value, List<Text>& addresses) {
    const auto add = [&](const Text& address) {
        if (!address.IsEmpty() && !addresses.Contains(address)) addresses.Add(address);
    };
    // A value of another kind becomes an empty text, which add ignores. Such mistakes are reported
    // when the field is read, not here.
    const Text text = value.GetKind() == Kind::Text ? value.ToText() : Text();
    switch (type.Kind) {
        case TypeKind::Asset: add(text); break;
        case TypeKind::Ref:
            // Only a template has to be loaded. A plain path leads to an object of the same
            // content, so it adds no address.
            if (const ObjectName name(text); name.IsTemplate) add(name.Path);
            break;
        case TypeKind::Record: {
            int position = 0;
            // A record can be written as a list in the order of its fields, such as [800, 600], or
            // by keys. The position advances only for a list.
            for (const Field& field : type.Record->Fields())
                AddReferences(*field.Type, value.GetKind() == Kind::List ? value[position++] : value[field.Key],
                              addresses);
            break;
        }
        case TypeKind::List:
        case TypeKind::Set:
            for (const JsonValue& item : value.Items()) AddReferences(*type.Element, item, addresses);
            break;
        case TypeKind::Dict:
            for (const auto& member : value.Members()) AddReferences(*type.Element, member.Value, addresses);
            break;
        case TypeKind::Shared:
        case TypeKind::Nullable: AddReferences(*type.Element, value, addresses); break;
        default: break;
    }
}

void AddReferencesOf(const JsonValue& object, List<Text>& addresses) {
    const Text like = object["Like"].ToText();
    if (!like.IsEmpty() && !addresses.Contains(like)) addresses.Add(like);
    ForEachComponent(object, [&](const Text& name, const JsonValue& fields) {
        // An unknown class has no field types to walk along, so it is passed over here. Build logs
        // it when it tries to add the component.
        const ComponentClass* type = ComponentClass::Find(name);
        if (type) AddReferences(type->Fields(), fields, addresses);
    });
    for (const JsonValue& child : object["Children"].Items()) AddReferencesOf(child, addresses);
}

// Creates all objects first, so that fields can refer to any of them.
class TreeBuilder : Json::References {
public:
    TreeBuilder(Ref<Scene> scene, const AssetLinks& links) : m_Scene(scene), m_Links(links) {}

    // Without a parent the object becomes a root. Children come here through Furnish, so the
    // recursion goes over both methods.
    void AddObject(const JsonValue& content, Ref<Transform> parent) {
        const Text name = content["Name"].ToText();
        if (const Text like = content["Like"].ToText(); !like.IsEmpty()) {
            AddCopy(content, parent, name, like);
            return;
        }
        // The kind of transform is chosen at creation, so the components are looked through
        // beforehand. A class with nonzero Roles asks for a rect even if the JSON has no
        // "RectTransform".
        bool isRect = content.Members().Contains("RectTransform");
        ForEachComponent(content, [&](const Text& type, const JsonValue&) {
            const ComponentClass* known = ComponentClass::Find(type);
            isRect |= known && known->Roles;
        });
        const Ref<SceneObject> object =
            isRect ? SceneObject::CreateRect(name, parent) : SceneObject::Create(name, parent);
        if (!parent) {
            // Moved before Furnish adds components, so that these are added in the target scene
            // already.
            Scenes::Move(object, m_Scene);
            Roots.Add(object);
        }
        Furnish(content, object);
    }

    // Must run after the last AddObject. Names are bound in separate loops at the end, when all
    // components have the values from their JSON.
    void FillFields() {
        for (const auto& [component, fields] : m_Fields) {
            m_Filled = component;
            try {
                const ComponentClass& type = component->Class();
                // An unknown key is only logged, and the known ones are still read. "Enabled" is
                // let through because it is no described field but is applied below.
                for (const auto& field : fields.Members())
                    if (field.Key != "Enabled" && !type.Description->Find(field.Key))
                        Complain("there is no field " + field.Key);
                Fill(*component, fields);
                component->SetEnabled(fields["Enabled"].ToBool(true));
            } catch (const Error& error) {
                Complain(error.what());
            }
        }
        // The predicate is false for each key that the JSON gives, even if its value could not be
        // read.
        for (const auto& [component, fields] : m_Fields)
            BindByName(*component, [&members = fields.Members()](const char* key) { return !members.Contains(key); });
        // Buttons of copied templates may find their operations only now.
        for (const Ref<Component>& component : m_Copied) BindByName(*component, [](const char*) { return true; });
    }

    List<Ref<SceneObject>> Roots = List<Ref<SceneObject>>::Empty();

private:
    void AddCopy(const JsonValue& content, Ref<Transform> parent, const Text& name, const Text& like) {
        const Shared<Template> original = m_Links.Get<Template>(like);
        // Without the template the whole object is left out, including the children given in the
        // JSON.
        if (!original) {
            Log::Error((name + ": there is no template " + like).View());
            return;
        }
        // Objects below a dormant parent aren't woken, so a new root is first created there, too.
        const Ref<SceneObject> nursery = parent ? nullptr : SceneObject::Create("Nursery");
        if (nursery) Scenes::Move(nursery, m_Scene);
        const Ref<SceneObject> object = Instantiate(original->Root(), nursery ? nursery->GetTransform() : parent);
        if (nursery) {
            // The copy must leave the nursery before that is destroyed. It is then a root itself.
            object->GetTransform()->SetParent({}, false);
            Destroy(nursery);
            Roots.Add(object);
        }
        object->SetName(name.IsEmpty() ? original->Root()->Name() : name);
        object->Hold(original);
        // Registered before Furnish, which asks IsCopied to decide whether the JSON changes
        // something present or adds something new.
        for (const Ref<Component>& component : object->GetComponents<Component>(Search::Below, true))
            m_Copied.push_back(component);
        Furnish(content, object);
    }

    // Applies the JSON to a new object or to a copied one. Flags are set only if their key is
    // present, so a copy otherwise keeps those of its template.
    void Furnish(const JsonValue& content, const Ref<SceneObject>& object) {
        const auto& members = content.Members();
        if (members.Contains("Active")) object->SetActive(content["Active"].ToBool(true));
        if (members.Contains("Tags")) object->SetTags(static_cast<uint32_t>(content["Tags"].ToInt()));
        if (members.Contains("Layer")) {
            const JsonValue& layer = content["Layer"];
            const int number =
                layer.GetKind() == Kind::Text ? Layers::Find(layer.ToText()) : static_cast<int>(layer.ToInt());
            Try(*object, [&] { object->SetLayer(number); });
        }
        // Entries from here on belong to this object, because its components are all queued before
        // its children are visited. AddComponent relies on this to see which ones are already
        // taken, so the two steps can't be swapped.
        const size_t first = m_Fields.size();
        ForEachComponent(content,
                         [&](const Text& type, const JsonValue& fields) { AddComponent(object, type, fields, first); });
        for (const JsonValue& child : content["Children"].Items()) {
            const Ref<Transform> present = FindCopied(object, child["Name"].ToText());
            if (present) Furnish(child, present->GetSceneObject());
            else AddObject(child, object->GetTransform());
        }
    }

    // Finds a child that came with the copy of a template.
    Ref<Transform> FindCopied(const Ref<SceneObject>& object, const Text& name) const {
        if (m_Copied.empty() || name.IsEmpty()) return {};
        const Ref<Transform> child = object->GetTransform()->Find(name);
        // A child that was itself added from the JSON isn't changed by a later one of the same
        // name: two children "Cell" of a plain object give two objects.
        return child && IsCopied(child) ? child : nullptr;
    }
    bool IsCopied(const Ref<Component>& component) const {
        return std::find(m_Copied.begin(), m_Copied.end(), component) != m_Copied.end();
    }

    // If the object has several components of one class, the fields change the copied ones in their order.
    void AddComponent(const Ref<SceneObject>& object, const Text& name, const JsonValue& fields, size_t firstOfObject) {
        // An object has its transform from the start, so that one is used and none is added, under
        // either name.
        const bool isPlace = name == "RectTransform" || name == "Transform";
        const auto isChanged = [&](const Ref<Component>& component) {
            return std::any_of(m_Fields.begin() + static_cast<std::ptrdiff_t>(firstOfObject), m_Fields.end(),
                               [&](const auto& changed) { return changed.first == component; });
        };
        Try(*object, [&] {
            for (const Ref<Component>& present : object->Components()) {
                // If the template has two "Image" components and the JSON lists three, the first
                // two entries change the copied ones in turn, and the third finds none left and
                // adds a component.
                if (present->Class().Name != name.View() || !IsCopied(present) || isChanged(present)) continue;
                m_Fields.push_back({present, fields});
                return;
            }
            const Ref<Component> component =
                isPlace ? Ref<Component>(object->GetTransform()) : object->AddComponent(name);
            if (!component) ThrowError(ErrorKind::Format, ("no component class is named " + name).View());
            // Only queued: the fields may name objects that don't exist yet.
            m_Fields.push_back({component, fields});
        });
    }

    template <class F>
    static void Try(const SceneObject& object, F act) {
        // An error costs only the step in act. It is logged with the path of the object, and the
        // caller goes on.
        try {
            act();
        } catch (const Error& error) {
            Log::Error(object.Path().Str() + ": " + error.what());
        }
    }

    // If the asset of one field is missing, the other fields still get their values.
    void Fill(Component& component, const JsonValue& fields) {
        const ComponentClass& type = component.Class();
        try {
            Json::Read(type.Fields(), type.ToRecord(&component), fields, this);
        } catch (const Error& error) {
            // The whole record is tried first. If that throws, each field is read again on its
            // own, so with a missing "Sprite" and a valid "Color" only "Sprite" is reported. A
            // single field is not split further, which ends the recursion.
            if (fields.Members().Count() < 2) return Complain(error.what());
            for (const auto& field : fields.Members()) Fill(component, Dict<Text, JsonValue>{{field.Key, field.Value}});
        }
    }

    void Complain(const Text& what) const {
        Log::Error((m_Filled->GetSceneObject()->Path() + ", " + m_Filled->Class().Name + ": " + what).View());
    }

    // Json::Read calls this for fields that refer to assets or objects. Errors thrown here reach
    // Fill, which isolates the field and logs them.
    void Read(const TypeInfo& type, void* field, const JsonValue& value) override {
        if (value.GetKind() != Kind::Text) ThrowError(ErrorKind::Format, "a reference is a text");
        const Text text = value.ToText();
        if (type.Kind == TypeKind::Asset) {
            if (type.SetAsset) type.SetAsset(field, m_Links.Get<Asset>(text));
            // Checked after setting, so an address that left the field without a value ends in the
            // error below.
            if (HeldValue(type, field)) return;
            ThrowError(ErrorKind::Format, ("there is no " + Text(ClassName(*type.Class)) + " " + text).View());
        }
        const ObjectName name(text);
        const Ref<SceneObject> object = Find(name);
        if (!object) ThrowError(ErrorKind::Format, ("there is no object " + text).View());
        // Without a class the object itself is tried first, then its components in order until the
        // field accepts one. With a class, as in "Shop:ShopPopup", only components of exactly that
        // class name are tried.
        if (name.Class.empty() && type.SetRef(field, object.Get())) return;
        for (const Ref<Component>& component : object->Components()) {
            const bool fits = name.Class.empty() || component->Class().Name == name.Class;
            if (fits && type.SetRef(field, component.Get())) return;
        }
        ThrowError(ErrorKind::Format, (text + " is no " + Text(ClassName(*type.Class))).View());
    }

    Ref<SceneObject> Find(const ObjectName& name) const {
        if (name.IsTemplate) {
            const Shared<Template> other = m_Links.Get<Template>(name.Path);
            if (!other) return {};
            // The referring object holds the template too, since the field gets a reference to its
            // root and the local share ends with this method.
            m_Filled->GetSceneObject()->Hold(other);
            return other->Root();
        }
        // An empty place stands for the level above the roots. "Shop/Close" starts there and looks
        // for the root "Shop" first; "../Title" starts at the filled object, goes to its parent
        // and then down to "Title".
        Ref<Transform> place = name.Path.starts_with('.') ? m_Filled->GetTransform() : Ref<Transform>();
        for (std::string_view rest = name.Path; !rest.empty();) {
            const std::string_view step = rest.substr(0, rest.find('/'));
            // Removes the step and its slash. The last step has no slash, so the minimum keeps the
            // count within the text.
            rest.remove_prefix(std::min(rest.size(), step.size() + 1));
            if (step == ".") continue;
            if (step == "..") {
                if (place) place = place->Parent(); // the parent of a root is the file itself
                continue;
            }
            place = place ? place->Find(step) : FindRoot(step);
            if (!place) return {};
        }
        // Empty if the path had no steps, as in ":Button", or ended above the roots.
        return place ? place->GetSceneObject() : nullptr;
    }
    // Searches only the roots of this build, not other objects that the scene may contain.
    Ref<Transform> FindRoot(std::string_view name) const {
        const Ref<SceneObject>* root = Roots.Find([&](const Ref<SceneObject>& each) { return each->Name() == name; });
        return root ? (*root)->GetTransform() : nullptr;
    }

    Ref<Scene> m_Scene;
    const AssetLinks& m_Links;
    // Pairs in the order of creation, with copies of the JSON fields. They are also the record of
    // which copied components the JSON has already changed.
    std::vector<std::pair<Ref<Component>, JsonValue>> m_Fields;
    std::vector<Ref<Component>> m_Copied; // all components that came with copies of templates
    // The component that FillFields is working on. It must be set before Fill, since Read, Find
    // and Complain use it.
    Ref<Component> m_Filled;
};

} // namespace

TreeContent::TreeContent(std::string_view text) : m_Roots(Json::Parse(text)) {}

List<Text> TreeContent::References() const {
    List<Text> addresses = List<Text>::Empty();
    for (const JsonValue& root : m_Roots.Items()) AddReferencesOf(root, addresses);
    return addresses;
}

// Each call creates new objects from the same parsed JSON. The links must stay valid during the
// call, because the builder keeps a reference to them.
List<Ref<SceneObject>> TreeContent::Build(Ref<Scene> scene, const AssetLinks& links) const {
    TreeBuilder builder(scene, links);
    for (const JsonValue& root : m_Roots.Items()) builder.AddObject(root, {});
    builder.FillFields();
    return builder.Roots;
}

} // namespace engine
