#pragma once

#include "engine/objects/RectTransform.h"
#include "engine/objects/SceneObject.h"

#include <vector>

namespace engine {

struct TypeInfo;

// Generates the missing widgets of one tree.
class MadeUpTree {
public:
    explicit MadeUpTree(Ref<SceneObject> root) : m_Root(root) {}

    // Creates all widgets that the component's description requires.
    void Complete(const Ref<Component>& component);

private:
    // The place for the widgets of a component's fields.
    struct Place {
        Ref<Component> Of;
        std::vector<Ref<RectTransform>> Made;
        bool IsRow = false; // true while a list or dictionary is being filled
    };

    void Fill(const TypeInfo& type, void* field, const Text& name, Place& place);
    void FillReference(const TypeInfo& type, void* field, const Text& name, Place& place);
    void FillRow(const TypeInfo& type, void* row, const Text& name, Place& place);
    void AddButtons(Place& place);
    void AddParts(Place& place);
    Ref<RectTransform> Make(const Text& name, std::string_view widget, const Ref<Transform>& parent);
    // Binds the field to an existing object, if there is one.
    bool Meet(const TypeInfo& type, void* field, const Place& place);

    static void Arrange(const std::vector<Ref<RectTransform>>& made);

    Ref<SceneObject> m_Root;
    std::vector<Ref<Component>> m_Open; // the components that are being completed, outermost first
};

} // namespace engine
