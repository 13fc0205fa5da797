/*
 * Fills a list banner from its row and replays the row's story on a tap; UpdateItemData has to run
 * before a tap, since it stores the id and the action that OnClickBanner uses.
 */
#include "guide/stories/StoryEpisodePanelController.h"

#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/ui/Label.h"
#include "guide/stories/StoryDemoManager.h"

COMPONENT(StoryEpisodePanelController, FIELD_AS(m_Text, "Text"), OPERATION(OnClickBanner));

void StoryEpisodePanelController::UpdateItemData(const Shared<TableStorySelectBannerViewData>& row) {
    Id = row->StoryId;
    OnClickCallback = row->ClickAction;
    m_Text->SetText(row->Title);
}

void StoryEpisodePanelController::OnClickBanner() {
    // The row's own action runs first, before the story is requested.
    OnClickCallback();
    const Shared<IslandData> steps = GetTables().IslandMasterData;
    StoryDemoManager::Instance()->PlayIslandStory(
        Id, {.ProgressId = steps ? steps->GetProgressIdFromStoryId(Id) : 0, .IsRepeated = true});
}
