#pragma once

#include "events/ranking/RankingScreen.h"

// The screen of the star ranking.
class SPRankingPopup : public RankingScreen {
protected:
    int32_t Trophy() const override;
    Task<> ShowHelp() override;

private:
    DESCRIBED(SPRankingPopup);
};
