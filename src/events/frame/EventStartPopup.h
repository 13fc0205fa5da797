#pragma once

#include "events/GameEvent.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Tells a player that an event has begun, and what it is about.
class EventStartPopup : public PopupBase {
public:
    // True when the player wants to begin at once. Without a button for that he only reads.
    static Task<bool> Show(const GameEvent& event, bool canPlay = true);

    void OnClick_Play() { OK(); }
    void Open(bool autoLock, bool muteSe) override;

private:
    Ref<Label> Title, Explain;
    Ref<SceneObject> PlayButton, HelpButton;
    bool m_IsHelp = false;
    DESCRIBED(EventStartPopup);
};
