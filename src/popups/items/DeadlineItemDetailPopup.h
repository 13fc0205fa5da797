#pragma once

#include "ui/dialogs/PopupManager.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Tells what an item is for, how long the player still has it, and what became of the ones that have ended.
class DeadlineItemDetailPopup : public PopupBase {
public:
    static void Show(int32_t id);

private:
    void InitPopup(int32_t id);
    void AddLine(const Text& when, int32_t num);

    Ref<Label> Title, Description;
    Ref<Image> Icon;
    Ref<SceneObject> Window; // of the lines
    Ref<Transform> Contents, Line;
    List<Ref<Transform>> m_Lines;
    DESCRIBED(DeadlineItemDetailPopup);
};
