/*
 * Puts event tokens on coloured pieces and collects them when the pieces are crushed. Init draws
 * by chance, sets the piece's flag and lets Show load the picture; Crash takes the token off,
 * counts it and sends a copy flying to the counter. Both find the event's row in Tokens through
 * Running. The flag IsEventToken decides whether a piece has a token, while mEventTokenBase is
 * just its picture, which may be missing or arrive later.
 */
#include "puzzle/stage/EventTokens.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/define/Item.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Image.h"
#include "engine/values/Random.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/effects/PuzzleEffectJewel.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/pieces/PuzzleTokenBase.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "session/StageContext.h"

using Define::Stage::EventType;
namespace Key = AddressableKeyEnum;

namespace {

// Returns how many of 10,000 pieces have a token.
int32_t PassRate(const EventSeasonPassESData* data, const Data::User::EventSeasonPassESSave* save, bool isBonus) {
    // A completed pass yields 0, so no more tokens appear. Init asks for the bonus rate while the
    // clear bonus is running.
    if (!data || !save || save->IsCompleted || !data->SeasonPassBaseData) return 0;
    return isBonus ? data->SeasonPassBaseData->TokenCreateRateCleared : data->SeasonPassBaseData->TokenCreateRate;
}

// The rate depends on two things: whether the save has its token boost on, and whether the clear
// bonus is running. Missing data gives 0, which means no tokens.
int32_t BattleRate(const EventCoopMonsterBattleESData* data, const Data::User::EventCoopMonsterBattleESSave* save,
                   bool isBonus) {
    if (!data || !save || !data->BaseData) return 0;
    const auto& rates = *data->BaseData;
    if (isBonus) return save->IsTokenBoost ? rates.TokenCreateRateBonusCleared : rates.TokenCreateRateNormalCleared;
    return save->IsTokenBoost ? rates.TokenCreateRateBonus : rates.TokenCreateRateNormal;
}

int32_t PassRateES(ScheduleManager& events, bool isBonus) {
    return PassRate(events.mCurrentSchedule_SeasonPassESData.Get(), events.mCurrentSave_SeasonPassES().Get(), isBonus);
}
int32_t PassRateNS(ScheduleManager& events, bool isBonus) {
    return PassRate(events.mCurrentSchedule_SeasonPassNSData.Get(), events.mCurrentSave_SeasonPassNS().Get(), isBonus);
}
int32_t BattleRateES(ScheduleManager& events, bool isBonus) {
    return BattleRate(events.mCurrentSchedule_CoopMonsterBattleESData.Get(),
                      events.mCurrentSave_CoopMonsterBattleES().Get(), isBonus);
}
int32_t BattleRateNS(ScheduleManager& events, bool isBonus) {
    return BattleRate(events.mCurrentSchedule_CoopMonsterBattleNSData.Get(),
                      events.mCurrentSave_CoopMonsterBattleNS().Get(), isBonus);
}

// One row for each event with tokens. Running takes the first match, so an event must not appear
// twice. Rate is called again for each piece, so that a completed pass or a boost takes effect at
// once.
constexpr struct Token {
    EventType Event;
    Define::Item::Id Item;
    int32_t Template;
    int32_t (*Rate)(ScheduleManager& events, bool isBonus);
    bool IsPass; // these tokens also count without a view
} Tokens[] = {
    {EventType::SeasonPassES, Define::Item::Id::SeasonPassESEventToken, Key::PuzzleSeasonPassToken, PassRateES, true},
    {EventType::SeasonPassNS, Define::Item::Id::SeasonPassNSEventToken, Key::PuzzleSeasonPassNSToken, PassRateNS, true},
    {EventType::CoopMonsterBattleES, Define::Item::Id::CoopMonsterBattleESEventToken, Key::PuzzleBoosterSeasonPassToken,
     BattleRateES, false},
    {EventType::CoopMonsterBattleNS, Define::Item::Id::CoopMonsterBattleNSEventToken,
     Key::PuzzleBoosterSeasonPassNSToken, BattleRateNS, false},
};

const Token* Running() {
    for (const Token& token : Tokens)
        if (token.Event == GetStageContext().mEventType) return &token;
    return nullptr;
}

void Show(PuzzleObject& piece, const Token& token) {
    // The piece may have been reused by the time the load finishes, so the callback keeps its
    // present id and compares it on arrival. The token can be held by reference because it lies in
    // the static table.
    const auto attach = [&piece, &token, id = piece.mID](const Shared<Template>& original) {
        const Ref<PuzzleTokenBase> look = original->Get<PuzzleTokenBase>();
        if (!look || !piece.mGO || piece.mID != id || !piece.IsEventToken) return; // the piece has changed meanwhile
        piece.mEventTokenBase = Instantiate(look, piece.mGO->BaseTransform());
        piece.mEventTokenBase->Init(static_cast<int32_t>(token.Item));
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(token.Template, {&piece.mPG, attach},
                                                           ResManager::CachePriority::Scene);
}

} // namespace

int32_t EventTokens::RunningItem() {
    const Token* token = Running();
    // The ordinary rate decides, so a completed pass reports 0 even in a stage of its event.
    return token && token->Rate(*ScheduleManager::Instance(), false) > 0 ? static_cast<int32_t>(token->Item) : 0;
}

// Only some events double the tokens of a first try.
bool EventTokens::CountTwice() {
    const ScheduleManager& events = *ScheduleManager::Instance();
    // Here the first try is judged by stage: a stage other than the last one qualifies at once,
    // and the same stage qualifies while its play count is below 2, so 1 does and 2 doesn't.
    const auto onItsStages = [](const auto& save) {
        return save && save->EnableFirstTwiceChance > 0 &&
               (save->CurrentStageDispID != save->LastStageDispID || save->PlayCount < 2);
    };
    const auto onOthers = [](const auto& save) {
        return save && save->EnableFirstTwiceChance > 0 && save->GetPuzzlePlayCount() < 2;
    };
    switch (GetStageContext().mEventType) {
        case EventType::SeasonPassES: return onItsStages(events.mCurrentSave_SeasonPassES());
        case EventType::CoopMonsterBattleES: return onItsStages(events.mCurrentSave_CoopMonsterBattleES());
        case EventType::SeasonPassNS: return onOthers(events.mCurrentSave_SeasonPassNS());
        case EventType::CoopMonsterBattleNS: return onOthers(events.mCurrentSave_CoopMonsterBattleNS());
        default: return false;
    }
}

// Uses the engine's random numbers instead of the puzzle's, so that the board is the same with and without tokens.
void EventTokens::Init(PuzzleObject& piece) {
    const Token* token = Running();
    if (!token) return;
    // An old token goes before the kind is checked, so a piece that is no longer coloured doesn't
    // keep it.
    Destroy(piece);
    // A pass token is set and counted even if the piece has no view; a battle token needs one.
    if (!PuzzleUtil::IsColorPOKind(piece.GetKind()) || (!token->IsPass && !piece.mGO)) return;
    const int32_t rate = token->Rate(*ScheduleManager::Instance(), piece.mPG.Flow->mClearBonusDoing);
    // With a rate of 500, a draw of 499 gives a token and 500 doesn't. A rate of 0 never gives
    // one.
    if (Random::Range(0, 10000) >= rate) return;
    piece.IsEventToken = true;
    if (token->IsPass) ++GetPuzzleLog().from_season_point_count;
    if (piece.mGO) Show(piece, *token);
}

// The player gets the token at once, but the counter is updated when the token has reached it.
void EventTokens::Crash(PuzzleObject& piece) {
    if (!piece.IsEventToken) return;
    // This clears the flag, so a second crash of the same piece gives nothing.
    Destroy(piece);
    ++GetPuzzleLog().clear_season_point_count;
    PuzzleGame& game = piece.mPG;
    // Log and score must be complete here, because the returns below leave out only the display.
    game.Score->AddGetEventToken(1);
    const Ref<SceneObject> icon = piece.mGO ? game.Hud->GetEventTokenIconGO() : nullptr;
    if (!icon) return;
    constexpr float Flight = 1.25f;
    // The counter gets the same duration as the flight, so that both end together. It is told
    // before the effect is created, so a missing effect doesn't hold back the number.
    game.Hud->AddGetEventTokenDisplayAddNums(1, Flight);
    const Vector3 from = piece.mGO->GetTransform()->LocalPosition();
    const auto token =
        game.Effects->CreatePuzzlePoolObject(Key::Ef_Collect_EventToken, nullptr, from).As<PuzzleEffectJewel>();
    if (!token) return;
    token->SetPicture(icon->GetComponent<Image>()->GetSprite());
    token->Fly(game, {.Icon = icon, .Seconds = Flight});
}

// Clearing the flag also keeps a picture that is still loading from being attached, since Show
// checks the flag on arrival.
void EventTokens::Destroy(PuzzleObject& piece) {
    piece.IsEventToken = false;
    if (piece.mEventTokenBase) engine::Destroy(piece.mEventTokenBase->GetSceneObject());
    piece.mEventTokenBase = nullptr;
}
