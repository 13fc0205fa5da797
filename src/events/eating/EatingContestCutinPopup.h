#pragma once

#include "engine/async/Task.h"
#include "save/events/EventEatingContestSave.h"
#include "ui/dialogs/PopupBase.h"

class GameEvent;

// Celebrates that the player's team has overtaken the rivals, until the player taps.
class EatingContestCutinPopup : public PopupBase {
public:
    static Task<> Show(const GameEvent& event, Shared<Data::User::EventEatingContestSave> save);

private:
    void InitPopup(const Data::User::EventEatingContestSave& save);
    Task<> Perform();

    List<Ref<SceneObject>> Cats; // the player's cat and the partner's
    Ref<Transform> Band, Title;
    DESCRIBED(EatingContestCutinPopup);
};
