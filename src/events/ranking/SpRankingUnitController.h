#pragma once

#include "events/ranking/SPRankingVerticalViewData.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Label;
class RawImage;
} // namespace engine

// A row of a ranking.
class SpRankingUnitController : public TableViewCellBase<SPRankingVerticalViewData> {
public:
    void UpdateItemData(const Shared<SPRankingVerticalViewData>& row) override;

private:
    Ref<engine::Label> TextRank, TextName, TextScore;
    Ref<SceneObject> DispMine;
    Ref<engine::RawImage> AvatarIcon;
    DESCRIBED(SpRankingUnitController);
};
