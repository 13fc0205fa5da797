#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class EatingTeams;
class GameEvent;
class RewardUnit;

// What it brings to win, to lose, and to eat most.
class EatingContestRewardPopup : public PopupBase {
public:
    static Task<> Show(const GameEvent& event, Shared<EatingTeams> teams);

private:
    struct Row {
        Ref<SceneObject> Board;
        List<Ref<RewardUnit>> Items;
        DESCRIBED(Row);
    };
    void InitPopup(const EatingTeams& teams);

    List<Row> Rows;
    DESCRIBED(EatingContestRewardPopup);
};
