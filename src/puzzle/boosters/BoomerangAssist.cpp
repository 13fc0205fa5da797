/*
 * Keeps a gauge that crushed pieces fill and tells when the next throw is due. Begin starts it at
 * 95 of 115, so the first throw needs 20 crushed pieces. Throw empties it and stops the filling
 * until EndTurn, so each later throw needs 115.
 */
#include "puzzle/boosters/BoomerangAssist.h"

#include "puzzle/PuzzleLog.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/stage/PuzzleAdapterBase.h"

void BoomerangAssist::Reset() {
    mIsHollebyBoomerang = mIsCalcHollebyBoomerangGauge = false;
    m_Gauge = 0;
}

void BoomerangAssist::Begin() {
    mIsHollebyBoomerang = mIsCalcHollebyBoomerangGauge = true;
    m_Gauge = HOLLEBY_BOOMERANG_GAUGE_INIT;
}

void BoomerangAssist::OnCrush() {
    if (mIsHollebyBoomerang && mIsCalcHollebyBoomerangGauge)
        m_Gauge = std::min(m_Gauge + HOLLEBY_BOOMERANG_GAUGE_ADD, HOLLEBY_BOOMERANG_GAUGE_MAX);
}

// Changes nothing. A full gauge stays full while a rush or an attack holds the throw back, so the
// throw is only postponed.
bool BoomerangAssist::IsActivateHollebyBoomerang(bool checkRireRireRushFlg) const {
    const RushMode& rush = *mPG.Rush;
    if (checkRireRireRushFlg && (rush.IsActivateRireRireRushCombo() || rush.IsRequested() || rush.IsPlaying()))
        return false;
    const bool isAttacking =
        mPG.PuzzleAdapter && mPG.PuzzleAdapter->IsMonsterQuest() && mPG.PuzzleAdapter->IsAttacking();
    return !isAttacking && mIsHollebyBoomerang && m_Gauge >= HOLLEBY_BOOMERANG_GAUGE_MAX;
}

void BoomerangAssist::Throw() {
    ++GetPuzzleLog().use_zuri_boomerang_count;
    int32_t more = 0;
    mPG.Skills->RirePowerSkillBoosterBoomerang(more);
    mPG.Boomerangs->ThrowFromOutside(3 + more);
    mIsCalcHollebyBoomerangGauge = false;
    m_Gauge = 0;
}
