#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
struct GDPRInfo;

// Sums up what the player has decided about personal data. OnOK and OnCancel tell whether it stays so.
class SetUpGDPRConfirmPopup : public PopupBase {
public:
    void InitPopup(const List<bool>& checks, const List<Shared<GDPRInfo>>& infos);

private:
    // What it says of a category.
    struct Summary {
        Ref<SceneObject> Box, Warning;
        Ref<Label> AgreeText;
        DESCRIBED(Summary);
    };

    Summary Ad, Save;
    Text AgreeWording = "", DisagreeWording = "";
    DESCRIBED(SetUpGDPRConfirmPopup);
};
