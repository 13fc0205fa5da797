/*
 * Copies a tree in two passes. CopyObject first creates all objects and components and records
 * which copy belongs to which original; CopyComponent then fills in the fields and uses that
 * record to redirect references. Only the finished tree enters the scene.
 */
#include "engine/objects/Instantiate.h"

#include "engine/describe/Describe.h"
#include "engine/objects/Transform.h"

#include <unordered_map>

namespace engine {

// Copies a tree of objects and places the copy.
class TreeCopy : CopiedRefs {
public:
    TreeCopy(SceneObject& original, Ref<Transform> parent, bool keepWorld) {
        try {
            CopyObject(original, nullptr);
            // Waits until all copies exist, so that a field can refer to an object further down
            // the tree.
            for (const auto& [from, to] : m_Components) CopyComponent(*from, *to);
        } catch (...) {
            // Nothing has entered a scene yet, so deleting the root is enough.
            delete m_Root;
            throw;
        }
        m_Root->m_Name = original.Name() + "(Clone)";
        // Comes last, because OnAwake may run in here and must find its fields filled.
        m_Root->Enter(parent, keepWorld ? original.m_Transform : nullptr);
    }

    Object* CopyOf(Object* object) const override {
        const auto copy = object ? m_Copies.find(object->Id()) : m_Copies.end();
        // Null and objects outside the tree are returned unchanged, so references to them stay
        // shared with the original.
        return copy == m_Copies.end() ? object : copy->second;
    }

private:
    void CopyObject(const SceneObject& original, Transform* parent) {
        auto* place = static_cast<Transform*>(original.m_Transform->Class().Make());
        auto* copy = new SceneObject(original.m_Name, place);
        copy->Attach(place, original.m_Transform->Class());
        if (parent) place->Link(parent, nullptr);
        else m_Root = copy;
        copy->m_Layer = original.m_Layer;
        copy->m_Tags = original.m_Tags;
        copy->m_Active = original.m_Active;
        copy->m_Held = original.m_Held;
        m_Copies.emplace(original.Id(), copy);
        for (Component* component : original.m_Components) {
            // A component skipped here has no entry in m_Copies, so references to it still point
            // to the original.
            if (!original.Lists(*component)) continue;
            if (component != original.m_Transform) copy->Attach(component->Class().Make(), component->Class());
            // The transform was attached above, so back() is its copy only as long as it comes
            // first in the original's list.
            m_Copies.emplace(component->Id(), copy->m_Components.back());
            m_Components.push_back({component, copy->m_Components.back()});
        }
        for (const Transform* child : original.m_Transform->m_Children) CopyObject(*child->m_Host, place);
    }

    void CopyComponent(Component& from, Component& to) const {
        to.m_Enabled = from.m_Enabled;
        const ComponentClass& type = from.Class();
        // Without a description, the copy keeps the values from its constructor.
        if (!type.Description) return;
        const void* original = type.ToRecord(&from);
        void* copy = type.ToRecord(&to);
        for (const Field& field : type.Description->Fields())
            CopyFields(*field.Type, field.In(original), field.In(copy), this);
    }

    SceneObject* m_Root = nullptr;
    std::unordered_map<uint32_t, Object*> m_Copies;
    std::vector<std::pair<Component*, Component*>> m_Components;
};

// The original may be destroyed by the copy's OnAwake.
Ref<SceneObject> Instantiate(Ref<SceneObject> original, Ref<Transform> parent, bool keepWorld) {
    SceneObject& object = *original;
    return static_cast<SceneObject*>(TreeCopy(object, parent, keepWorld).CopyOf(&object));
}

Ref<Component> InstantiateComponent(Ref<Component> original, Ref<Transform> parent, bool keepWorld) {
    Component& component = *original;
    return static_cast<Component*>(TreeCopy(*component.GetSceneObject(), parent, keepWorld).CopyOf(&component));
}

} // namespace engine
