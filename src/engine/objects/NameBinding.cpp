/*
 * Fills unset reference and event fields of a component from the names in the object hierarchy.
 * BindByName goes through the described fields and passes references to BindReference, which
 * searches downwards, and event lists to BindEvent, which searches upwards. Both leave the field
 * as it was if nothing suitable is found, and neither reports that to BindByName's caller.
 */
#include "engine/objects/NameBinding.h"

#include "engine/async/AuthoredCall.h"
#include "engine/objects/Transform.h"

namespace engine {

namespace {

// Offers the object itself first and then its components in order; the first that SetRef accepts
// for the field's type wins.
bool SetTo(const TypeInfo& type, void* field, SceneObject& object) {
    if (type.SetRef(field, &object)) return true;
    for (const Ref<Component>& component : object.Components())
        if (type.SetRef(field, component.Get())) return true;
    return false;
}

void BindEvent(List<AuthoredCall>& calls, Component& component, const char* event) {
    if (!calls.IsEmpty()) return; // the calls were copied from a template
    // The key is used whole here, without removing "m_": the event OnClick on the object "Close"
    // gives "OnClick_Close".
    const Text operation = event + ("_" + component.Name());
    for (const Ref<Component>& target : component.GetSceneObject()->GetComponents<Component>(Search::Above, true)) {
        const RecordInfo* description = target->Class().Description;
        if (!description || !description->HasOperation(operation)) continue;
        calls.Add({.Target = target, .Operation = operation, .PassesEvent = true});
        return;
    }
}

} // namespace

// Searches level by level, because names like "Content" are repeated further down.
bool BindReference(const TypeInfo& type, void* field, const Component& component, std::string_view name) {
    if (name.starts_with("m_")) name.remove_prefix(2);
    List<Ref<Transform>> places = component.GetTransform()->Children();
    // The list serves as a queue that grows during the loop, so Count must be read again each
    // time. Children are appended behind the places still waiting, which gives the order by level.
    // An object with the right name but no fitting type doesn't end the search.
    for (int i = 0; i < places.Count(); ++i) {
        const Ref<Transform> place = places[i];
        if (place->Name() == name && SetTo(type, field, *place->GetSceneObject())) return true;
        places.AddAll(place->Children());
    }
    return false;
}

void BindByName(Component& component, const std::function<bool(const char* key)>& isLeftOut) {
    const ComponentClass& type = component.Class();
    if (!type.Description) return;
    for (const Field& field : type.Description->Fields()) {
        const bool isReference = field.Type->Kind == TypeKind::Ref;
        const bool isEvent =
            field.Type->Kind == TypeKind::List && field.Type->Element->Record == &DescriptionOf<AuthoredCall>();
        // Only keys for which isLeftOut returns true are bound, and it isn't asked about fields of
        // other kinds.
        if ((!isReference && !isEvent) || !isLeftOut(field.Key)) continue;
        void* at = field.In(type.ToRecord(&component));
        if (isReference && !field.Type->GetRef(at)) BindReference(*field.Type, at, component, field.Key);
        else if (isEvent) BindEvent(*static_cast<List<AuthoredCall>*>(at), component, field.Key);
    }
}

} // namespace engine
