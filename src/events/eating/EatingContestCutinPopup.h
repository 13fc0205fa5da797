#pragma once

#include "engine/async/Task.h"
#include "save/events/EventEatingContestSave.h"
#include "ui/dialogs/PopupBase.h"

class GameEvent;

// The player's team has just overtaken the rivals: both cats are glad, until a tap.
class EatingContestCutinPopup : public PopupBase {
public:
    static Task<> Show(const GameEvent& event, Shared<Data::User::EventEatingContestSave> save);

private:
    void InitPopup(const Data::User::EventEatingContestSave& save);
    Task<> Perform();

    List<Ref<SceneObject>> Cats; // the player and the partner
    Ref<Transform> Band, Title;
    DESCRIBED(EatingContestCutinPopup);
};
