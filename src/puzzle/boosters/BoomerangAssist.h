#pragma once

#include "puzzle/PuzzleGame.h"

// The cat that throws boomerangs from beside the board whenever enough pieces were crushed. A booster brings it.
class BoomerangAssist : public PuzzleConcern {
public:
    static constexpr int32_t HOLLEBY_BOOMERANG_GAUGE_INIT = 95, HOLLEBY_BOOMERANG_GAUGE_MAX = 115,
                             HOLLEBY_BOOMERANG_GAUGE_ADD = 1;

    using PuzzleConcern::PuzzleConcern;

    bool mIsHollebyBoomerang = false;          // the cat is there
    bool mIsCalcHollebyBoomerangGauge = false; // crushed pieces fill the gauge; false after a throw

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
