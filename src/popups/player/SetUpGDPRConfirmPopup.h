#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
struct GDPRInfo;

// Sums up the player's choices about personal data. Calls OnOK if they confirm them, and OnCancel to go back.
class SetUpGDPRConfirmPopup : public PopupBase {
public:
    void InitPopup(const List<bool>& checks, const List<Shared<GDPRInfo>>& infos);

private:
    // The texts for one category.
    struct Summary {
        Ref<SceneObject> Box, Warning;
        Ref<Label> AgreeText;
        DESCRIBED(Summary);
    };

    Summary Ad, Save;
    Text AgreeWording = "", DisagreeWording = "";
    DESCRIBED(SetUpGDPRConfirmPopup);
};
