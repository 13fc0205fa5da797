#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "events/race/RaceDuel.h"

namespace engine {
class Image;
class Label;
class RawImage;
class Sprite;
} // namespace engine
class PortraitStudio;

struct GrunbelRaceUserUnitData {
    Text Name;
    int32_t Rank = 0, Score = 0, TargetScore = 0;
    Shared<RaceDuel::Racer> Who; // null if there is no opponent
    bool IsMine = false;
};

// The card of a racer.
class GrunbelRaceUserUnitController : public Component {
public:
    void Setup(const GrunbelRaceUserUnitData& data, const Ref<PortraitStudio>& portraits);
    void DrawWinner(); // marks the winner
    void CountUp(int32_t score);

private:
    Ref<Label> TextRank, TextName, TextScore, TextTargetScore;
    Ref<SceneObject> IconMyself, BlockWinner;
    Ref<engine::RawImage> AvatarIcon;
    Ref<engine::Image> Rank;
    List<Shared<engine::Sprite>> Medals; // beginning with the first place
    int32_t m_Score = 0;
    DESCRIBED(GrunbelRaceUserUnitController);
};
