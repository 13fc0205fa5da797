#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// A button on the title for the code of the friend who invited a new player. The code can be entered once, within a
// limited time, and gives presents.
class InviteCodeButton : public Component {
public:
    // Opens the dialog, with the code from a link if there is one. Does nothing if it is open.
    Task<> InputInviteCode(Text code, bool isFromLink);

    void OnUpdate() override;

private:
    int64_t SecondsLeft() const; // 0 if the player may not enter a code, or no longer
    void OnClick_InviteCode();
    Task<> AskForCode(Text code, bool isFromLink);
    Task<> Refuse(); // tells the player why they can't enter a code
    Text Reward();   // adds the presents to the save, and returns their names

    Ref<SceneObject> InviteCode; // the button itself
    Ref<Label> RemainTime;
    int64_t m_ShownSeconds = -1;
    bool m_IsOpen = false;
    DESCRIBED(InviteCodeButton);
};
