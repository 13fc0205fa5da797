/*
 * Draws one row of the rank list by switching blocks on and off according to the row's type, and
 * then loads the skill icon. Cells are reused, so Setup has to set each block again for every row.
 * The row is kept in ViewData, which the icon callback and the tap handler rely on.
 */
#include "popups/companions/RireRankUnitController.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "design/items/ItemHelper.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(RireRankUnitController, FIELD(SkillIcon), FIELD(TextRank), FIELD(TextSkillName), FIELD(TextSkillDetail),
          FIELD(TextRirePowerNum), FIELD(BlockSkill), FIELD(BlockNoSkill), FIELD(BlockAcquireRirePower),
          FIELD(BlockUnAcquireRirePower), FIELD(SelectedObject), FIELD(BlockNext), FIELD(BlockComingSoon),
          OPERATION(OnClickSelect));

void RireRankUnitController::Setup(const Shared<Row>& row) {
    using enum Row::DispType;
    // Without a row, the cell keeps what it showed before.
    if (!row) return;
    ViewData = row;
    const bool isRank = row->Type != ComingSoon, hasSkill = row->Type == Acquire || row->Type == UnAcquire;
    BlockSkill->SetActive(hasSkill);
    BlockNoSkill->SetActive(row->Type == None);
    BlockComingSoon->SetActive(!isRank);
    BlockAcquireRirePower->SetActive(row->Type == Acquire);
    // A rank without a skill shows this block whether or not the player has reached it.
    BlockUnAcquireRirePower->SetActive(row->Type == UnAcquire || row->Type == None);
    BlockNext->SetActive(row->IsNext);
    SelectedObject->SetActive(row->IsSelected);
    TextRank->GetSceneObject()->SetActive(isRank);
    TextRank->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("RIREPOWER_RANK"), row->Rank));
    TextRirePowerNum->SetText(ToText(row->Point));
    // The entry for future ranks has a name and a detail too, but they aren't written into the
    // cell. They appear when it is selected.
    if (hasSkill) {
        TextSkillName->SetText(LocalizeManager::GetWording(row->SkillNameWordingKey));
        TextSkillDetail->SetText(row->SkillDetail);
    }
    ShowIcon();
}

// Ignores icons that arrive after the cell was reused for another row.
void RireRankUnitController::ShowIcon() {
    SkillIcon->SetEnabled(false);
    // Sets the colour in both cases, since the cell may have been half transparent for its
    // previous row.
    SkillIcon->SetColor(ViewData->Type == Row::DispType::UnAcquire ? Color(1, 1, 1, 0.5f) : Color::White);
    // Holds the row itself, so its address can't be taken by another row while the icon loads, and
    // comparing pointers is enough.
    const auto show = [this, row = ViewData](const Shared<Sprite>& icon) {
        if (row != ViewData) return;
        SkillIcon->SetSprite(icon);
        SkillIcon->SetEnabled(true);
    };
    if (!ViewData->SkillIconName.IsEmpty())
        ItemHelper::GetIconSprite({"HudRirePowerAtlas", ViewData->SkillIconName}, {this, show});
}
