#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine
class IslandEditModeData;

// Over the island while it is edited: the player taps what he wants to change, or lets the camera look for something
// that he can get a new design for.
class EditPointSelectUIController : public Component {
public:
    // None when the player is done. A new player is led to the heroine's home.
    Task<Ref<IslandEditModeData>> Select(bool isLesson = false);

private:
    void OnClickClose() { m_IsClosing = true; }
    void OnClickSearch();

    Ref<CanvasGroup> NotExistMessage;
    Ref<Label> Hint;
    Ref<IslandEditModeData> m_Selected, m_Now; // chosen, and what the camera has found last
    bool m_IsClosing = false, IsTweening = false;
    DESCRIBED(EditPointSelectUIController);
};
