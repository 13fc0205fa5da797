#pragma once

#include "events/GameEvent.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Explains an event, with the pages of its template.
class EventHelpPopup : public PopupBase {
public:
    // With another title where something else than a wish for help has led there.
    static Task<> Show(const GameEvent& event, Text title = {});

private:
    Ref<Label> TitleText;
    Text m_UsualTitle;
    DESCRIBED(EventHelpPopup);
};
