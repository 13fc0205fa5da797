#pragma once

#include "core/SceneSingleton.h"
#include "core/define/Puzzle.h"

// Helps players who have lost a stage several times. An offer of the shop enables it.
class OstrelEngineManager : public SceneSingleton<OstrelEngineManager> {
public:
    bool mNo1Enable = false;
    int32_t mNo1Ratio = 40;        // the probability of the rarer colour
    int32_t mNo1LoseCountThr = 5;  // losses in a row
    double mNo1Interval = 172'800; // seconds between two helps
    int32_t mShopID = 0;

    // The state of the current stage.
    bool mNo1Executing = false;
    bool mIsNo1OnceExecute = false; // whether this is the help that comes once a day
    bool mNo1TargetPODeciceded = false;
    Define::Puzzle::PO_KIND mNo1TargetPOKind{};
    int32_t mNo1CheckClearKindNum = -1; // the number of reached goals when the colour was last chosen

    bool IsNo1EnableStage(int32_t colorNum) const { return mNo1Enable && (colorNum == -1 || colorNum > 3); }
    void UpdateEngineSetting(); // reads the settings from the shop's offers, and removes these offers from the save
    void InitEngine();          // resets the state for a new stage

private:
    DESCRIBED(OstrelEngineManager);
};
