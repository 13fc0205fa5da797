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

// Shows what the win has brought in the running rankings: counts up the points of each, and shows the player's new
// place.
class WinRanking : public Component {
public:
    Routine Perform(Shared<WinParamter> win);

private:
    struct Standing {
        const char* TitleKey;
        int32_t Points = 0, Total = 0; // Total includes Points
        int32_t Rival = -1;            // the rival's score; -1 for none
        int32_t RankOld = 0, RankNew = 0;
        int32_t Target = 0; // points that win the race; 0 for other rankings
        Shared<Data::User::DressUp::DrsssUpSetData> Opponent;
        bool IsDuel() const { return Target > 0 || Rival >= 0; } // shows both players with their places
    };
    struct Runner {
        Ref<engine::RawImage> Face;
        Ref<SceneObject> First, Second; // the badges for first and second place
        DESCRIBED(Runner);
    };
    List<Standing> FindStandings(const WinParamter& win) const;
    Routine Count(Standing standing);
    Routine ScoreCountup(const Standing& standing);
    void ShowRunners(const Standing& standing);
    void ShowPlaces(int32_t place); // place of the player: 1 or 2

    Ref<SceneObject> Board, RankUp, Race;
    Ref<PortraitStudio> Portraits;
    List<Runner> Runners; // the player, then the opponent
    Ref<Label> Title, TotalPoint, GetPoint, RivalPoint, RankOld, RankNew;
    DESCRIBED(WinRanking);
};
