#pragma once

#include "core/define/RaceGoalType.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
struct WinParamter;

// What the win has brought in the rankings that run: each has its points counted up, and the player's new place.
class WinRanking : public Component {
public:
    Routine Perform(Shared<WinParamter> win);

private:
    struct Standing {
        const char* TitleKey;
        int32_t Points = 0, Total = 0; // with the points
        int32_t Rival = -1;            // whose score shows beside it; -1 for none
        int32_t RankOld = 0, RankNew = 0;
    };
    List<Standing> FindStandings(const WinParamter& win) const;
    Routine Count(Standing standing);
    Routine ScoreCountup(int32_t start, int32_t total, int32_t points);

    Ref<SceneObject> Board, RankUp;
    Ref<Label> Title, TotalPoint, GetPoint, RivalPoint, RankOld, RankNew;
    DESCRIBED(WinRanking);
};
