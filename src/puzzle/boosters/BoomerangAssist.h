#pragma once

#include "puzzle/PuzzleGame.h"

// The cat beside the board that throws boomerangs whenever enough pieces have gone. A booster brings it along.
class BoomerangAssist : public PuzzleConcern {
public:
    static constexpr int32_t HOLLEBY_BOOMERANG_GAUGE_INIT = 95, HOLLEBY_BOOMERANG_GAUGE_MAX = 115,
                             HOLLEBY_BOOMERANG_GAUGE_ADD = 1;

    using PuzzleConcern::PuzzleConcern;

    bool mIsHollebyBoomerang = false;          // it is there
    bool mIsCalcHollebyBoomerangGauge = false; // pieces count; not those that it hits itself

    void Reset();
    void Begin();
    int32_t mHollebyBoomerangGauge() const { return m_Gauge; }
    void OnCrush(); // of any piece
    bool IsActivateHollebyBoomerang(bool checkRireRireRushFlg) const;
    void Throw();
    void EndTurn() { mIsCalcHollebyBoomerangGauge = true; }

private:
    int32_t m_Gauge = 0;
};
