#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

class TavroButton;

// Asks the player at which log-in bonus he wants to look.
class LoginBonusListPopup : public PopupBase {
public:
    static constexpr const char* Daily = "0";
    // Those that the server gives to this player, and that still have days to come. Without any there is no choice.
    static List<Text> FindIndividual();
    // The number of the bonus, or an empty text.
    static Task<Text> Show();

private:
    void InitPopup();

    Ref<Transform> ItemRoot;
    Ref<TavroButton> Item; // one of them
    List<Ref<TavroButton>> m_Items;
    Text m_Chosen;
    DESCRIBED(LoginBonusListPopup);
};
