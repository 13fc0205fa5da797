/*
 * Draws one of the masks, each with the same chance, lets the visitor act out trying it on, and
 * then sets it as the visitor's emotion.
 */
#include "island/facilities/Facility0014Controller.h"

#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"

COMPONENT(Facility0014Controller, BASE(FacilityBaseController));

Routine Facility0014Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    const Emotion mask = OmenEmotionList[Random::Range(0, static_cast<int32_t>(std::size(OmenEmotionList)))];
    co_await FacilityMoves::Face(tourist, ExecutePosList[index]->ExecutePosition);
    {
        // The block ends the borrowed motions before the mask goes on.
        const FacilityMoves::Borrowed motions(tourist, ExecutePosList[index]->DummyAgent);
        co_await FacilityMoves::Play(tourist, "omochaya_omen");
    }
    tourist->ChangeEmotion(mask, false);
}
