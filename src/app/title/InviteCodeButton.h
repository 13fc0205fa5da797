#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// New players may enter the code of the friend who has invited them, for some time, and get presents for it once.
class InviteCodeButton : public Component {
public:
    // Opens the dialog for it, with the code of a link if one has brought it. Does nothing while it is open.
    Task<> InputInviteCode(Text code, bool isFromLink);

    void OnUpdate() override;

private:
    int64_t SecondsLeft() const; // 0 when the player can't, or can't any more
    void OnClick_InviteCode();
    Task<> AskForCode(Text code, bool isFromLink);
    Task<> Refuse(); // and say why
    Text Reward();   // tells what it was

    Ref<SceneObject> InviteCode; // the button
    Ref<Label> RemainTime;
    int64_t m_ShownSeconds = -1;
    bool m_IsOpen = false;
    DESCRIBED(InviteCodeButton);
};
