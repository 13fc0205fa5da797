#pragma once

#include "ui/dialogs/PopupManager.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Explains an item that expires: what it is for, when the player's ones end, and what became of earlier ones.
class DeadlineItemDetailPopup : public PopupBase {
public:
    static void Show(int32_t id);

private:
    void InitPopup(int32_t id);
    void AddLine(const Text& when, int32_t num);

    Ref<Label> Title, Description;
    Ref<Image> Icon;
    Ref<SceneObject> Window; // shows about four lines, and scrolls
    Ref<Transform> Contents, Line;
    List<Ref<Transform>> m_Lines;
    DESCRIBED(DeadlineItemDetailPopup);
};
