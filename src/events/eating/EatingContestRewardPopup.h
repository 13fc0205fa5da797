#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class EatingTeams;
class GameEvent;
class RewardUnit;

// Lists the prizes for winning, for losing, and for the best eater.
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
