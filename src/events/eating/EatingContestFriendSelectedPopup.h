/*
 * Declares the dialog that presents the partner, opened through its static Show.
 */
#pragma once

#include "engine/async/Task.h"
#include "save/events/EventEatingContestSave.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Introduces the partner that the server has chosen.
class EatingContestFriendSelectedPopup : public PopupBase {
public:
    using Partner = Shared<Data::User::EventEatingContestSave::EatingContestUser>;
    // The partner and its UserMewkinData must not be null, because both are dereferenced without a
    // check.
    static Task<> Show(Partner partner);

private:
    Ref<SceneObject> Cat;
    Ref<engine::Label> description;
    DESCRIBED(EatingContestFriendSelectedPopup);
};
