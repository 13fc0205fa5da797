#pragma once

#include "events/ranking/RankingScreen.h"

// The screen of the master ranking.
class MasterRankingPopup : public RankingScreen {
protected:
    int32_t Trophy() const override;

private:
    DESCRIBED(MasterRankingPopup);
};
