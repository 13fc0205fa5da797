#pragma once

#include "events/GameEvent.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Announces an event and explains it.
class EventStartPopup : public PopupBase {
public:
    // Returns true if the player wants to start at once. If canPlay is false, there is no button for that.
    static Task<bool> Show(const GameEvent& event, bool canPlay = true);

    void OnClick_Play() { OK(); }
    void Open(bool autoLock, bool muteSe) override;

private:
    Ref<Label> Title, Explain;
    Ref<SceneObject> PlayButton, HelpButton;
    bool m_IsHelp = false;
    DESCRIBED(EventStartPopup);
};
