/*
 * Declares the rules dialog, opened through its static Show with the limit that the text mentions.
 */
#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// The rules of the eating contest.
class EatingContestHelpPopup : public PopupBase {
public:
    static Task<> Show(int32_t mostInStage);

private:
    Ref<engine::Label> description;
    DESCRIBED(EatingContestHelpPopup);
};
