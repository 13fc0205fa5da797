#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
namespace Data::User {
class EventEatingContestSave;
}

// Announces a boost that has started by itself.
class EatingContestHelpBoostPopup : public PopupBase {
public:
    // Starts the boost and shows the dialog, unless one is running.
    static Task<> Offer(Shared<Data::User::EventEatingContestSave> save);

private:
    Ref<engine::Label> multiplText, descriptionText;
    DESCRIBED(EatingContestHelpBoostPopup);
};
