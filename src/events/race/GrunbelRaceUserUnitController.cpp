/*
 * Shows one racer's rank, name, score and portrait. Setup must come first: it sets the score from
 * which CountUp starts and hides the winner's mark that DrawWinner shows later.
 */
#include "events/race/GrunbelRaceUserUnitController.h"

#include "characters/PortraitStudio.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

COMPONENT(GrunbelRaceUserUnitController, FIELD(TextRank), FIELD(TextName), FIELD(TextScore), FIELD(TextTargetScore),
          FIELD(IconMyself), FIELD(BlockWinner), FIELD(AvatarIcon), FIELD(Rank), FIELD(Medals));

void GrunbelRaceUserUnitController::Setup(const GrunbelRaceUserUnitData& data, const Ref<PortraitStudio>& portraits) {
    IconMyself->SetActive(data.IsMine);
    BlockWinner->SetActive(false);
    TextRank->SetText(ToText(data.Rank));
    // Rank 0 stands for a missing racer and hides the medal. A rank beyond the list of medals
    // would leave the former sprite in place.
    Rank->GetSceneObject()->SetActive(data.Rank > 0);
    if (data.Rank > 0 && data.Rank <= Medals.Count()) Rank->SetSprite(Medals[data.Rank - 1]);
    TextName->SetText(data.Name);
    TextScore->SetText(ToText(data.Score));
    TextTargetScore->SetText(Format("/{0}", data.TargetScore));
    m_Score = data.Score;
    AvatarIcon->SetEnabled(data.Who != nullptr);
    if (data.Who) portraits->Show(*data.Who->UserMewkinData->GetDressUpSaveData(), AvatarIcon);
}

void GrunbelRaceUserUnitController::DrawWinner() {
    constexpr float Pops = 0.4f;
    BlockWinner->SetActive(true);
    TweenPunchScale(BlockWinner->GetTransform(), {0.4f, 0.4f, 0}, Pops, 2);
}

void GrunbelRaceUserUnitController::CountUp(int32_t score) {
    constexpr float Runs = 0.9f;
    // Runs from the score shown so far, which Setup has set to 0 for a start. Each step is rounded
    // to a whole number and kept in m_Score: at 3.6 the card shows 4. A later call therefore
    // continues from the number on view.
    TweenTo(
        this, static_cast<float>(score), Runs, [this] { return static_cast<float>(m_Score); },
        [this](float now) {
            m_Score = static_cast<int32_t>(std::lround(now));
            TextScore->SetText(ToText(m_Score));
        });
}
