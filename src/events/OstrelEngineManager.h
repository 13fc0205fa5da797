#pragma once

#include "core/SceneSingleton.h"
#include "core/define/Puzzle.h"

// The help for players who have lost a stage several times. It is there while an offer of the shop says so, which
// enables it.
class OstrelEngineManager : public SceneSingleton<OstrelEngineManager> {
public:
    bool mNo1Enable = false;
    int32_t mNo1Ratio = 40;        // how likely the colour is that comes less often
    int32_t mNo1LoseCountThr = 5;  // losses in a row
    double mNo1Interval = 172'800; // seconds between two helps
    int32_t mShopID = 0;

    // In the stage being played.
    bool mNo1Executing = false;
    bool mIsNo1OnceExecute = false; // it is the help of once a day
    bool mNo1TargetPODeciceded = false;
    Define::Puzzle::PO_KIND mNo1TargetPOKind{};
    int32_t mNo1CheckClearKindNum = -1; // goals that were reached when the colour was last thought over

    bool IsNo1EnableStage(int32_t colorNum) const { return mNo1Enable && (colorNum == -1 || colorNum > 3); }
    void UpdateEngineSetting(); // by what the shop offers now
    void InitEngine();          // for a new stage

private:
    DESCRIBED(OstrelEngineManager);
};
