/*
 * Shows one candidate in a list cell that can be given another row later, and passes a tap on to
 * the callback in that row.
 */
#pragma once

#include "events/vote/PomvelUnitListVerticalViewData.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A poster with the number of the player's votes.
class PomvelItemUnitController : public TableViewCellBase<PomvelUnitListVerticalViewData> {
public:
    static Text NameOf(int32_t characterID);

    void UpdateItemData(const Shared<PomvelUnitListVerticalViewData>& row) override;
    void OnClick_OK();

private:
    Ref<engine::Image> CharacterImage;
    Ref<SceneObject> PointObject;
    Ref<engine::Label> NameText, PointText;
    // The row shown at present. A picture that arrives for another row is dropped.
    Shared<PomvelUnitListVerticalViewData> m_Row;
    DESCRIBED(PomvelItemUnitController);
};
