#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Button;
class Label;
class TextField;
} // namespace engine
namespace tavro_App_API {
struct ErrorResponse;
struct FriendInvitationAcceptResponse;
} // namespace tavro_App_API
class RewardUnit;

// Asks the player to invite friends, or to enter the code of the friend who has invited them. Open it only after the
// friend service has fetched the rewards for invitations.
//     FriendCodePopup::Show(FriendCodePopup::Mode::INPUT, {this, [this](bool isAccepted) { ... }});
class FriendCodePopup : public PopupBase {
public:
    ENUM(Mode, int32_t, LEAD, INPUT);

    // Calls "closed" with true if the player wants to invite friends, or if the server has accepted the code.
    static void Show(Mode mode, const Callback<bool>& closed, const Text& inviteCode = "");

private:
    void InitPopup(Mode mode, const Callback<bool>& closed, const Text& inviteCode);
    void CleanCode(const Text& code);
    void OnClick_InputCode();
    void Accept(const Shared<tavro_App_API::FriendInvitationAcceptResponse>& answer);
    void Refuse(const Shared<tavro_App_API::ErrorResponse>& error);
    Task<> TellWrongCode();
    void OnClick_Invite() { End(true); }
    void OnClick_Close() { End(false); }
    void End(bool result);

    Ref<Label> Title, Message;
    List<Ref<RewardUnit>> Rewards;
    Ref<TextField> Code;
    Ref<Button> InputCode, Invite;
    Ref<SceneObject> Crowd; // shown in place of the text field
    bool m_IsBusy = false;
    Callback<bool> m_Closed;
    DESCRIBED(FriendCodePopup);
};
