#include "island/facilities/Facility0003Controller.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"

#include <cmath>

DESCRIBE(Facility0003Controller::Pair, FIELD(elementNums));
COMPONENT(Facility0003Controller, BASE(FacilityBaseController), FIELD(PairList));

static constexpr int32_t HeldPlaces[] = {0, 3}; // by figures, while it is open

void Facility0003Controller::Init() {
    FacilityBaseController::Init();
    if (!IsOpenFacility) return;
    for (const Shared<ExecutePosData>& place : ExecutePosList) place->IsUsed = place->IsUsedDummy = false;
    for (const int32_t held : HeldPlaces)
        if (held < ExecutePosList.Count() && ExecutePosList[held]->DummyAgent)
            ExecutePosList[held]->IsUsed = ExecutePosList[held]->IsUsedDummy = true;
    ShowDummies();
    for (Pair& pair : PairList) {
        pair.num = 0;
        for (const int32_t index : pair.elementNums) pair.num += ExecutePosList[index]->IsUsedDummy;
        Begin(pair);
    }
}

void Facility0003Controller::SetOpen() {
    FacilityBaseController::SetOpen();
    Init();
}

// All of them from the first step on.
void Facility0003Controller::Begin(const Pair& pair) const {
    for (int32_t i = 0; i < pair.elementNums.Count(); ++i) {
        const ExecutePosData& place = *ExecutePosList[pair.elementNums[i]];
        const Ref<Animator> dancer = place.Mewkin        ? place.Mewkin->mAnimator
                                     : place.IsUsedDummy ? place.DummyAgent->GetComponent<Animator>(Search::Below)
                                                         : Ref<Animator>();
        if (!dancer) continue;
        dancer->SetSpeed(1);
        const char* const couple = i ? "island_drunker_dance_L" : "island_drunker_dance_R";
        dancer->Play(pair.num == 2 ? couple : "island_normal_dance", 0, 0);
    }
}

void Facility0003Controller::Join(int32_t index, int32_t count) {
    for (Pair& pair : PairList)
        if (pair.elementNums.Contains(index)) {
            pair.num += count;
            Begin(pair);
        }
}

// Nobody leaves at a certain moment.
Routine Facility0003Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) {
    struct Dance {
        Facility0003Controller& Floor;
        int32_t Index;
        Dance(Facility0003Controller& floor, int32_t index) : Floor(floor), Index(index) { Floor.Join(Index, 1); }
        Dance(const Dance&) = delete;
        ~Dance() { Floor.Join(Index, -1); }
    };
    constexpr float MeanSeconds = 1.7f;
    const Ref<SceneObject> place = ExecutePosList[index]->ExecutePosition;
    if (!place) co_return;
    const Vector3 before = tourist->GetTransform()->Position();
    tourist->ResetEmotion();
    co_await FacilityMoves::WalkAlong(tourist, {place->GetTransform()->Position()});
    co_await FacilityMoves::RotateMewkin(tourist, place->GetTransform()->Rotation(), 0.3f);
    {
        const Dance dance(*this, index);
        for (float left = actionTime - MeanSeconds * std::log(1 - Random::Value()); left > 0; left -= Time::Delta())
            co_await Seconds(0);
    }
    co_await FacilityMoves::WalkAlong(tourist, {before});
}
