/*
 * Hands out the extras of a stage's start: special pieces for the player's power-up level,
 * boosters for a watched advert, and moves from a season ticket. Each of the three routines takes
 * a callback, calls it at once when it has nothing to give, and otherwise passes it on to the
 * task, dialog or effect that does the work. The special pieces can be put off to a later turn, so
 * two marks guard them: mPowerUpBonusDone settles the matter until Reset, while a bit in the turn
 * flags only notes an attempt.
 */
#include "puzzle/stage/StartBonuses.h"

#include "analytics/ShopLogs.h"
#include "core/define/Ad.h"
#include "core/define/PieceKind.h"
#include "design/events/EventPowerUpData.h"
#include "engine/values/Random.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/SpawnRatios.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/SeasonTicket.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"
#include "save/UserData.h"
#include "save/analytics/ActRecordInterstitial.h"
#include "save/shop/Ad.h"
#include "session/StageContext.h"
#include "ui/dialogs/UiHooks.h"

using namespace Define::Puzzle;

void StartBonuses::Reset() { mPowerUpBonusDone = m_IsShown = false; }

// Returns the special pieces that the player has earned. Horns come first, so that the best ones are placed even if
// pieces disappear meanwhile.
List<PO_KIND> StartBonuses::Earned() const {
    const StageContext& stage = GetStageContext();
    const auto data = ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSchedule_PowerUpData : nullptr;
    List<PO_KIND> kinds = List<PO_KIND>::Empty();
    if (!stage.mPuzzlePowerUpValidStage || stage.mPuzzlePowerUpLevel < 1 || !data) return kinds;
    // A level above the table's highest uses the highest: level 7 with a MaxLevel of 5 reads level
    // 5.
    const auto level = data->GetLevelInfo(std::min(stage.mPuzzlePowerUpLevel, data->MaxLevel()));
    if (!level) return kinds;
    constexpr struct {
        int32_t Booster;
        PO_KIND Kind;
        int32_t Most;
    } Rows[] = {{5003, PO_KIND::HORN_W, 1},
                {5002, PO_KIND::BOMB, 100},
                {5001, PO_KIND::ROCKET_H, 100},
                {5000, PO_KIND::BOOMERANG, 100}};
    // The outer loop goes over Rows, so the result follows their order and not that of the data.
    // Boosters 5000, 5003, 5001, 5003 give a horn, a rocket and a boomerang; the second 5003 is
    // dropped because its row allows one.
    for (const auto& row : Rows) {
        int32_t left = row.Most;
        for (const int32_t booster : level->boosters)
            if (booster == row.Booster && left-- > 0) kinds.Add(row.Kind);
    }
    return kinds;
}

bool StartBonuses::IsPowerUpDue() const {
    return !mPowerUpBonusDone && !(mPG.Turns->turnProcessStateOnceFlg & StageTurns::PowerUpBonus);
}

void StartBonuses::EventPowerUpBonusRoutine(const Callback<>& finished) {
    // Set before the checks below, so that an attempt that finds no room counts as tried and
    // IsPowerUpDue doesn't ask again until the bit is cleared.
    mPG.Turns->turnProcessStateOnceFlg |= StageTurns::PowerUpBonus;
    const int32_t count = Earned().Count();
    mPowerUpBonusDone = mPowerUpBonusDone || count == 0;
    // It's all or nothing: with three pieces earned and two that can change form, the whole bonus
    // is put off instead of placing two.
    const bool hasRoom = mPG.InStageBoosters->GetCanBoosterChangeFormPOs().Count() >= count;
    const bool isLesson = mPG.Lessons->IsTutorialStage() && mPG.Lessons->IsWaiting();
    if (mPowerUpBonusDone || !hasRoom || isLesson) return finished();
    // Set before the task starts, so that the bonus isn't due again while its animation is still
    // running.
    mPowerUpBonusDone = true;
    mPG.Clock->Run(PowerUp(finished));
}

Steps<float> StartBonuses::PowerUp(Callback<> finished) {
    // Must be cleared before the animation starts. Otherwise a callback that comes at once would
    // be overwritten, and the loop below would never end.
    m_IsShown = false;
    mPG.Hud->PlayPowerUpBonusAnimeEffect({&mPG, [this] { m_IsShown = true; }});
    while (!m_IsShown) co_yield 0;
    GetPuzzleLog().boostrush_level = GetStageContext().mPuzzlePowerUpLevel;
    constexpr float Step = 0.1f, Rest = 0.3f;
    // The pieces and the earned kinds are looked up again here, since the board may have changed
    // during the animation. The smaller count then keeps both indexes in range.
    const PieceList pieces = PuzzleUtil::Shuffle(mPG.InStageBoosters->GetCanBoosterChangeFormPOs());
    const List<PO_KIND> kinds = Earned();
    const int32_t count = std::min(kinds.Count(), pieces.Count());
    for (int32_t i = 0; i < count; ++i) {
        // A horn needs a colour, which is drawn from the board's ratios; if the draw gives
        // something that isn't a colour, COLOR_W takes its place. For the other kinds this value
        // isn't used.
        const PO_KIND color = kinds[i] == PO_KIND::HORN_W ? mPG.Ratios->GetRandomPOKind() : PO_KIND::COLOR_W;
        const PO_KIND kind = kinds[i] == PO_KIND::HORN_W
                                 ? PuzzleUtil::HornOf(PuzzleUtil::IsColorPOKind(color) ? color : PO_KIND::COLOR_W)
                             : kinds[i] == PO_KIND::ROCKET_H ? PuzzleUtil::DrawRocket()
                                                             : kinds[i];
        pieces[i]->OnChangeKindRequest(
            {.By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), pieces[i]->mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
             .Kind = kind,
             .mCrushReason = CRUSHREASON::PREBOOSTER,
             .mWaitTime = Step * static_cast<float>(i)});
    }
    // The pieces change one after another: four of them wait 0, 0.1, 0.2 and 0.3, and this then
    // yields 0.1 * 4 + 0.3 = 0.7, so that finished comes after the last one has had its turn.
    co_yield Step* static_cast<float>(count) + Rest;
    finished();
}

bool StartBonuses::IsAdvertOffered() const {
    return !mPG.Lessons->IsTutorialStage() && UiHooks::IsOfferOnSale(Define::Ad::BOOSTER_SHOPID) &&
           !mPG.InStageBoosters->GetCanBoosterChangeFormPOs().IsEmpty() && StageLaunch::IsNewTry();
}

// Makes no offer right after an advert that the player hasn't asked for.
void StartBonuses::MovieBonusRoutine(bool hasRoom, const Callback<>& finished) {
    // Returns before the exclusion is touched, so it still holds for a later call that has room.
    if (!hasRoom) return finished();
    Data::User::ActRecord::Interstitial& others = *Data::UserData::Instance()->mActRecord->mInterstitial;
    // The exclusion has to be read before the next line reverts it; in the other order it could
    // never hold back an offer.
    const bool isOffered = !others.IsExcludeBoosterChance() && IsAdvertOffered();
    if (others.IsExcludeBoosterChance()) others.RevertExcludeBoosterChance();
    if (!isOffered) return finished();
    // Both answers lead to finished: a refusal calls it here, and a watched advert passes it on to
    // the boosters.
    const auto answer = [this, finished](bool isWatched) { isWatched ? GiveForAdvert(finished) : finished(); };
    UiHooks::OfferAdvert(Define::Ad::UseType::BoosterBeforePlay, {&mPG, answer});
}

void StartBonuses::GiveForAdvert(const Callback<>& finished) {
    using Define::Item::BoosterId;
    using Define::Item::Id;
    constexpr int32_t ForBoosters = 1; // the number of this kind of advert in analytics
    ActionLog::SendAdvertWatch(ForBoosters, true, Data::UserData::Instance()->mAd->GetViewCountDay_BeforePlay());
    GetPuzzleLog().moviebonus = true;
    // The missile and bomb pair is only drawn when at least two pieces can change form. With
    // fewer, the condition stops before the random draw and the rainbow is given.
    const bool hasRoomForTwo = mPG.InStageBoosters->GetCanBoosterChangeFormPOs().Count() > 1;
    if (hasRoomForTwo && Random::Range(0, 2) == 0)
        mPG.PreStageBoosters->Give(BoosterId::BoosterMissilexBomb, Id::FreeBoosterMissilexBomb, finished);
    else mPG.PreStageBoosters->Give(BoosterId::BoosterRainbow, Id::FreeBoosterRainbow, finished);
}

void StartBonuses::EventMoveBonusRoutine(const Callback<>& finished) {
    const auto ticket = ScheduleManager::IsExist() ? GetSeasonTicket(GetStageContext().mEventType) : nullptr;
    const int32_t moves = ticket ? ticket->TicketBonusMove : 0;
    if (moves < 1) return finished();
    // Copies the number of moves, because the effect may call this after the routine has returned.
    const auto gain = [this, moves] {
        mPG.Score->RecoveryMoveNum(moves);
        mPG.Score->AddMoveNum(moves);
        mPG.Hud->MakeEfCount(moves);
    };
    mPG.Hud->GetMoveNumEffect(moves, {&mPG, gain}, finished);
}
