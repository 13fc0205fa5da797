#pragma once

#include "puzzle/PuzzleGame.h"

// The cat that throws boomerangs from beside the board whenever enough pieces were crushed. A booster brings it.
class BoomerangAssist : public PuzzleConcern {
public:
    static constexpr int32_t HOLLEBY_BOOMERANG_GAUGE_INIT = 95, HOLLEBY_BOOMERANG_GAUGE_MAX = 115,
                             HOLLEBY_BOOMERANG_GAUGE_ADD = 1;

    using PuzzleConcern::PuzzleConcern;

    bool mIsHollebyBoomerang = false; // the cat is there
    // Crushed pieces fill the gauge; false for pieces that the cat's boomerangs hit.
    bool mIsCalcHollebyBoomerangGauge = false;

    void Reset();
    void Begin();
    int32_t mHollebyBoomerangGauge() const { return m_Gauge; }
    void OnCrush(); // called for each crushed piece
    bool IsActivateHollebyBoomerang(bool checkRireRireRushFlg) const;
    void Throw();
    void EndTurn() { mIsCalcHollebyBoomerangGauge = true; }

private:
    int32_t m_Gauge = 0;
};
