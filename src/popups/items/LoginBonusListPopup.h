#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

class TavroButton;

// Asks the player which log-in bonus to look at.
class LoginBonusListPopup : public PopupBase {
public:
    static constexpr const char* Daily = "0";
    // Returns the ids of the individual bonuses that still have days to come. If there are none, the player has no
    // choice to make.
    static List<Text> FindIndividual();
    // Returns the id of the bonus, or an empty text if the player cancels.
    static Task<Text> Show();

private:
    void InitPopup();

    Ref<Transform> ItemRoot;
    Ref<TavroButton> Item; // the template of the buttons
    List<Ref<TavroButton>> m_Items;
    Text m_Chosen;
    DESCRIBED(LoginBonusListPopup);
};
