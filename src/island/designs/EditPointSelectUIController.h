#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine
class IslandEditModeData;

// The controls for choosing a place while the island is edited. The player taps a place, or lets the camera look for
// one that can get a new design.
class EditPointSelectUIController : public Component {
public:
    // Returns the place that the player has tapped, or null when they are done. In the lesson, the view begins at the
    // heroine's home.
    Task<Ref<IslandEditModeData>> Select(bool isLesson = false);

private:
    void OnClickClose() { m_IsClosing = true; }
    void OnClickSearch();

    Ref<CanvasGroup> NotExistMessage;
    Ref<Label> Hint;
    Ref<IslandEditModeData> m_Selected, m_Now; // the tapped place, and the last one that the camera has found
    bool m_IsClosing = false, IsTweening = false;
    DESCRIBED(EditPointSelectUIController);
};
