#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
namespace Data::User {
class EventEatingContestSave;
}

// Tells that a boost has begun by itself.
class EatingContestHelpBoostPopup : public PopupBase {
public:
    static Task<> Offer(Shared<Data::User::EventEatingContestSave> save); // begins it, unless one goes on

private:
    Ref<engine::Label> multiplText, descriptionText;
    DESCRIBED(EatingContestHelpBoostPopup);
};
