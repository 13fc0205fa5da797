#pragma once

#include "events/GameEvent.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Explains an event, with the pages of its template.
class EventHelpPopup : public PopupBase {
public:
    // A title replaces the usual one if the player didn't ask for help.
    static Task<> Show(const GameEvent& event, Text title = {});

private:
    Ref<Label> TitleText;
    Text m_UsualTitle;
    DESCRIBED(EventHelpPopup);
};
