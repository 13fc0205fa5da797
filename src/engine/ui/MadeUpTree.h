#pragma once

#include "engine/objects/RectTransform.h"
#include "engine/objects/SceneObject.h"

#include <vector>

namespace engine {

struct TypeInfo;

// The work of MadeUp on one tree.
class MadeUpTree {
public:
    explicit MadeUpTree(Ref<SceneObject> root) : m_Root(root) {}

    // Gives a component all that its description asks for.
    void Complete(const Ref<Component>& component);

private:
    // Where the widgets for the fields of a component come.
    struct Place {
        Ref<Component> Of;
        std::vector<Ref<RectTransform>> Made;
        bool IsRow = false; // a list or dictionary is being filled
    };

    void Fill(const TypeInfo& type, void* field, const Text& name, Place& place);
    void FillReference(const TypeInfo& type, void* field, const Text& name, Place& place);
    void FillRow(const TypeInfo& type, void* row, const Text& name, Place& place);
    void AddButtons(Place& place);
    void AddParts(Place& place);
    Ref<RectTransform> Make(const Text& name, std::string_view widget, const Ref<Transform>& parent);
    // Finds a part of the game that is there already.
    bool Meet(const TypeInfo& type, void* field, const Place& place);

    static void Arrange(const std::vector<Ref<RectTransform>>& made);

    Ref<SceneObject> m_Root;
    std::vector<Ref<Component>> m_Open; // those that are being completed, the outermost first
};

} // namespace engine
