/*
 * Counts the matches of a chain and turns the count into fall speed, sounds, numbers on the screen
 * and requests for a cat skill. SetDelayAddCombo leads to AddCombo, at once or after a wait;
 * AddCombo raises the combo count first, so that the display and the skill request see the new
 * value. ResetCombo ends the chain, and records it where it counts before the counters return to
 * zero. SetFloatRing stands apart: it pushes the pieces around an explosion, as for the small
 * bombs of the cats.
 */
#include "puzzle/boosters/ComboRush.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/hud/EfcNNRCombo.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "session/StageContext.h"
#include "ui/missions/AchievementManager.h"

namespace Key = AddressableKeyEnum;

namespace {

constexpr float mAddFallSpeedByComboAdd = 0.05f, mAddFallSpeedByComboMax = 2;
// The sound of each match in a chain is one step higher than the last.
constexpr int32_t COMBO_MATCH_SE_LIST[] = {Key::RC_SE_121, Key::RC_SE_122, Key::RC_SE_123, Key::RC_SE_124,
                                           Key::RC_SE_125, Key::RC_SE_126, Key::RC_SE_127, Key::RC_SE_128,
                                           Key::RC_SE_129, Key::RC_SE_130, Key::RC_SE_131, Key::RC_SE_132,
                                           Key::RC_SE_133, Key::RC_SE_134, Key::RC_SE_135};

} // namespace

void ComboRush::SetDelayAddCombo(const Shared<MatchInfo>& matchInfo, float waitTimer) {
    const Vector3 pos = mPG.Cells->GetDefaultCoords(matchInfo->triggerPO->mBoardPos);
    const bool isComboMatch = matchInfo->IsComboMatch(); // stored now, since the match object may be reused later
    if (waitTimer <= 0) return AddCombo(isComboMatch, pos);
    mPG.Clock->AddPuzzleInvoke(waitTimer, {&mPG, [this, isComboMatch, pos] { AddCombo(isComboMatch, pos); }});
}

void ComboRush::AddCombo(bool isComboMatch, Vector3 pos) {
    // Counts every combo, while mComboMatchNum further down counts only combo matches, which alone
    // affect speed and sound.
    mComboNumOld = mComboNum++;
    ++GetPuzzleLog().combo_total;
    CreateNNRLvEffect(pos);
    // Needs the raised count, since the skill compares it for an exact match.
    mPG.Skills->RequestRirePowerSkillCombo(mComboNum);
    if (!isComboMatch) return;
    ++mComboMatchNum;
    // Speeds up from the third match on: 1.05, then 1.1, up to 2. A match while isPOFallWait is
    // off sets it back to 1.
    mAddFallSpeedByComboNow = mComboMatchNum > 2 && mPG.Tick->isPOFallWait
                                  ? std::min(mAddFallSpeedByComboNow + mAddFallSpeedByComboAdd, mAddFallSpeedByComboMax)
                                  : 1;
    if (GetStageContext().PuzzleSkip) return;
    // The count is at least 1 here, so the subtraction can't wrap. The first match plays entry 0;
    // from the 15th on, the last entry repeats.
    const auto step = std::min<size_t>(static_cast<size_t>(mComboMatchNum) - 1, std::size(COMBO_MATCH_SE_LIST) - 1);
    SoundManager::Instance()->PlaySE(COMBO_MATCH_SE_LIST[step], {.Volume = 70});
}

// Shows the number of combos: in the gauge for the last steps before the rush, or else as a floating number.
void ComboRush::CreateNNRLvEffect(Vector3 pos) {
    using STATE = StageFlow::STATE;
    constexpr int32_t Steps = 5;
    if (IsRireRireRush() || mIsStopComboEffect || mComboNum < 2 || GetStageContext().PuzzleSkip) return;
    const STATE state = mPG.Flow->mState;
    // The range test relies on the order of the STATE values.
    const bool isPlay = state == STATE::NORMAL || state == STATE::SEQUENCE_TUTORIAL ||
                        (state >= STATE::RIRE_POWER_SKILL_CHECK && state <= STATE::RIRE_POWER_SKILL_ACTIVATE_WAIT);
    // With a target of 10, the gauge is due from 6 combos on.
    const bool isNear = isPlay && mComboNum > mPG.Rush->ComboTarget() - Steps && mPG.Rush->EnableRireRireRush();
    if (isNear && !mPG.Rush->HasPlayed()) mPG.Hud->ShowComboGauge(mComboNum, mPG.Rush->IsIntroduced());
    else if (!isNear && !mPG.Hud->IsComboGaugeHidden()) mPG.Hud->HideComboGauge(true);
    if (!mPG.Hud->IsComboGaugeHidden()) return;
    // Keeps the number on the board, and on the screen of a phone.
    const RectInt area = mPG.Cells->Phase().bi_plcableIdxArea;
    const float left = mPG.Cells->GetDefaultCoords(area.Min()).x + 1;
    const float right = mPG.Cells->GetDefaultCoords(area.Max()).x - 1;
    // On an area so narrow that right falls below left, left wins. If both ends are at x 3, left
    // is 4 and right is 2, and the number goes to 4.
    pos.x = std::min(std::max(pos.x, left), std::max(right, left));
    if (m_Number) m_Number->Leave(); // two numbers at the same time would be unreadable
    m_Number = mPG.Effects->CreatePuzzlePoolObject(Key::EfcNNRCombo, nullptr, pos).As<EfcNNRCombo>();
    if (m_Number) m_Number->Show(mComboNum);
}

void ComboRush::ResetCombo(bool isInit, bool isWinStart, bool isAfterWinBonus) {
    // Stays set from the win until the next init, so the bonus at the end shows no numbers.
    if (isInit) mIsStopComboEffect = false;
    else if (isWinStart || isAfterWinBonus) mIsStopComboEffect = true;
    // The stages that introduce the rush make chains easy, so only their last chain counts.
    if (!isInit && !isAfterWinBonus && (isWinStart || !mPG.Rush->IsIntroduced())) RecordMostInOneTurn();
    mAddFallSpeedByComboNow = 1;
    // Must follow the recording above, which reads mComboNum.
    mComboNum = mComboNumOld = mComboCrushNum = mComboMatchNum = 0;
}

void ComboRush::RecordMostInOneTurn() const {
    constexpr auto Type = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::COMBO_NUM_IN_ONE_TURN);
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    if (mComboNum > achievements->GetProgress(Type)) achievements->SetProgress(Type, mComboNum, true);
}

bool ComboRush::IsRushRequested() const { return mPG.Rush->IsRequested(); }

bool ComboRush::IsRireRireRush() const {
    return mPG.Flow->mState >= StageFlow::STATE::RIRERIRERUSH_TURN_PROCESS &&
           mPG.Flow->mState <= StageFlow::STATE::RIRERIRERUSH_TURN_WAIT;
}

void ComboRush::SetFloatRing(Vector2Int center, int32_t effectdist, float startpower, float mindist) {
    using namespace Define::Puzzle;
    const auto distance = static_cast<float>(effectdist);
    const auto isSingle = [](PuzzleObject* piece) { return piece && piece->Data().mSize == PO_SIZE::X1Y1; };
    for (int32_t x = 0; x < mPG.Cells->FieldArraySizeX; ++x)
        for (int32_t y = 0; y < mPG.Cells->FieldArraySizeY; ++y) {
            const auto dx = static_cast<float>(x - center.x), dy = static_cast<float>(y - center.y);
            const float away = std::sqrt(dx * dx + dy * dy);
            // Leaves out the centre even if mindist is 0, and keeps a ring from mindist to mindist
            // + effectdist.
            if (away == 0 || away < mindist || away > distance + mindist) continue;
            PuzzleObject* piece = mPG.Cells->GetPuzzleObject(x, y, PO_LAYER::NORMAL);
            PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(x, y, true, false);
            if (!isSingle(piece) || !piece->IsColor || (over && over->IsJammer())) continue;
            // Falls off in a straight line, so effectdist must be above 0. The cats' bombs pass 4,
            // 0.74 and 1, which gives 0.74 at distance 1, 0.37 at 3 and 0 at 5.
            const float power = (1 - (away - mindist) / distance) * startpower;
            const Vector3 direction = Vector3(dx / 5, dy / 5, -away).Normalized();
            piece->SetFloat(power, direction);
            // Gets the same push as the piece below, so that the two move alike.
            if (isSingle(over)) over->SetFloat(power, direction);
        }
}
