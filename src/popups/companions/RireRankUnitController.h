#pragma once

#include "popups/companions/RireRankVerticalViewData.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A cell of the rank list: the rank's skill, or the points that the rank needs.
class RireRankUnitController : public TableViewCellBase<RireRankVerticalViewData> {
public:
    using Row = RireRankVerticalViewData;

    void UpdateItemData(const Shared<Row>& row) override { Setup(row); }
    void Setup(const Shared<Row>& row);

private:
    void ShowIcon();
    void OnClickSelect() { ViewData->OnClickedAction(ViewData->Rank); }

    Shared<Row> ViewData;
    Ref<Image> SkillIcon;
    Ref<Label> TextRank, TextSkillName, TextSkillDetail, TextRirePowerNum;
    Ref<SceneObject> BlockSkill, BlockNoSkill, BlockAcquireRirePower, BlockUnAcquireRirePower, SelectedObject,
        BlockNext, BlockComingSoon;
    DESCRIBED(RireRankUnitController);
};
