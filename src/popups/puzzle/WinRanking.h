#pragma once

#include "core/define/RaceGoalType.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "save/companions/DressUp.h"

namespace engine {
class Label;
class RawImage;
} // namespace engine
class PortraitStudio;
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
        int32_t Target = 0; // of a race
        Shared<Data::User::DressUp::DrsssUpSetData> Opponent;
        bool IsDuel() const { return Target > 0 || Rival >= 0; } // both sides show, with their places
    };
    struct Runner {
        Ref<engine::RawImage> Face;
        Ref<SceneObject> First, Second; // the marks of their places
        DESCRIBED(Runner);
    };
    List<Standing> FindStandings(const WinParamter& win) const;
    Routine Count(Standing standing);
    Routine ScoreCountup(const Standing& standing);
    void ShowRunners(const Standing& standing);
    void ShowPlaces(int32_t place); // the player's

    Ref<SceneObject> Board, RankUp, Race;
    Ref<PortraitStudio> Portraits;
    List<Runner> Runners; // the player and the opponent
    Ref<Label> Title, TotalPoint, GetPoint, RivalPoint, RankOld, RankNew;
    DESCRIBED(WinRanking);
};
