#include "puzzle/stage/EventTokens.h"

#include "app/StageContext.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "engine/values/Random.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventSeasonPassNSSave.h"

using Define::Stage::EventType;

namespace {

// How many of 10,000 pieces have a token.
int32_t PassRate(const EventSeasonPassESData* data, const Data::User::EventSeasonPassESSave* save, bool isBonus) {
    if (!data || !save || save->IsCompleted || !data->SeasonPassBaseData) return 0;
    return isBonus ? data->SeasonPassBaseData->TokenCreateRateCleared : data->SeasonPassBaseData->TokenCreateRate;
}

int32_t BattleRate(const EventCoopMonsterBattleESData* data, const Data::User::EventCoopMonsterBattleESSave* save,
                   bool isBonus) {
    if (!data || !save || !data->BaseData) return 0;
    const auto& rates = *data->BaseData;
    if (isBonus) return save->IsTokenBoost ? rates.TokenCreateRateBonusCleared : rates.TokenCreateRateNormalCleared;
    return save->IsTokenBoost ? rates.TokenCreateRateBonus : rates.TokenCreateRateNormal;
}

bool IsPass(EventType event) { return event == EventType::SeasonPassES || event == EventType::SeasonPassNS; }

int32_t Rate(EventType event, bool isBonus) {
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    switch (event) {
        case EventType::SeasonPassES:
            return PassRate(events->mCurrentSchedule_SeasonPassESData.Get(), events->mCurrentSave_SeasonPassES().Get(),
                            isBonus);
        case EventType::SeasonPassNS:
            return PassRate(events->mCurrentSchedule_SeasonPassNSData.Get(), events->mCurrentSave_SeasonPassNS().Get(),
                            isBonus);
        case EventType::CoopMonsterBattleES:
            return BattleRate(events->mCurrentSchedule_CoopMonsterBattleESData.Get(),
                              events->mCurrentSave_CoopMonsterBattleES().Get(), isBonus);
        case EventType::CoopMonsterBattleNS:
            return BattleRate(events->mCurrentSchedule_CoopMonsterBattleNSData.Get(),
                              events->mCurrentSave_CoopMonsterBattleNS().Get(), isBonus);
        default: return 0;
    }
}

} // namespace

// The board is the same with tokens and without, so they have other chances than its pieces.
void EventTokens::Init(PuzzleObject& piece) {
    const EventType event = GetStageContext().mEventType;
    if (event == EventType::None) return;
    Destroy(piece);
    if (!PuzzleUtil::IsColorPOKind(piece.GetKind()) || (!IsPass(event) && !piece.mGO)) return;
    const int32_t rate = Rate(event, piece.mPG.Flow->mClearBonusDoing);
    if (rate <= 0 || Random::Range(0, 10000) >= rate) return;
    piece.IsEventToken = true;
    if (IsPass(event)) ++GetPuzzleLog().from_season_point_count;
}

void EventTokens::Crash(PuzzleObject& piece) {
    if (!piece.IsEventToken) return;
    piece.IsEventToken = false;
    ++GetPuzzleLog().clear_season_point_count;
    piece.mPG.Score->AddGetEventToken(1);
}

void EventTokens::Destroy(PuzzleObject& piece) { piece.IsEventToken = false; }
