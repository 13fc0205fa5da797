#include "events/ranking/SpRankingUnitController.h"

#include "characters/PortraitStudio.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

COMPONENT(SpRankingUnitController, FIELD(TextRank), FIELD(TextName), FIELD(TextScore), FIELD(DispMine),
          FIELD(AvatarIcon));

void SpRankingUnitController::UpdateItemData(const Shared<SPRankingVerticalViewData>& row) {
    TextRank->SetText(ToText(row->Rank));
    TextName->SetText(row->Who->Name);
    TextScore->SetText(Format("{0:N0}", row->Who->Score));
    DispMine->SetActive(row->IsMine);
    row->Portraits->Show(*row->Who->UserMewkinData->GetDressUpSaveData(), AvatarIcon);
}
