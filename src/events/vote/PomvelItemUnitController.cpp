/*
 * Fills a poster cell from its row data. The vote count is refreshed on each update, while the
 * name and picture are requested only when the cell gets a different row. The picture comes
 * through a callback, and a tap goes to the row's own OnClick.
 */
#include "events/vote/PomvelItemUnitController.h"

#include "assets/LocalizeManager.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(PomvelItemUnitController, FIELD(CharacterImage), FIELD(PointObject), FIELD(NameText), FIELD(PointText),
          OPERATION(OnClick_OK));

Text PomvelItemUnitController::NameOf(int32_t characterID) {
    return LocalizeManager::GetWording(Format("POMVELRANKING_CHARACTER_{0}", characterID));
}

void PomvelItemUnitController::UpdateItemData(const Shared<PomvelUnitListVerticalViewData>& row) {
    PointObject->SetActive(row->Votes > 0);
    PointText->SetText(ToText(row->Votes));
    // Stores the new row and compares it with the old one. If only the votes have changed, this
    // ends here, and the picture isn't blanked and requested again.
    if (std::exchange(m_Row, row) == row) return;
    NameText->SetText(NameOf(row->characterID));
    CharacterImage->SetSprite(nullptr);
    const auto show = [this, row](const Shared<Sprite>& picture) {
        if (m_Row == row) CharacterImage->SetSprite(picture); // the cell may show another poster by now
    };
    // The number has at least two digits: character 7 gives "image_pvr_07".
    ItemHelper::GetIconSprite({"PomvelCharacterRankingAtlas", Format("image_pvr_{0:D2}", row->characterID)},
                              {this, show});
}

void PomvelItemUnitController::OnClick_OK() { m_Row->OnClick(m_Row->characterID); }
