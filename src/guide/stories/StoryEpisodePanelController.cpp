#include "guide/stories/StoryEpisodePanelController.h"

#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "guide/stories/StoryDemoManager.h"

COMPONENT(StoryEpisodePanelController, FIELD_AS(m_Text, "Text"), OPERATION(OnClickBanner));

void StoryEpisodePanelController::UpdateItemData(const Shared<TableStorySelectBannerViewData>& row) {
    StoryEndCallback = row->EndAction;
    OnClickCallback = row->ClickAction;
    SetStoryId(row->StoryId);
}

void StoryEpisodePanelController::SetStoryId(int32_t index) {
    Id = index + 1;
    m_Text->SetText(ToText(Id));
}

void StoryEpisodePanelController::OnClickBanner() {
    OnClickCallback();
    const Shared<IslandData> steps = GetTables().IslandMasterData;
    const Callback<> ended = StoryEndCallback;
    StoryDemoManager::Instance()->PlayIslandStory(
        Id, {.ProgressId = steps ? steps->GetProgressIdFromStoryId(Id) : 0,
             .Finished = {StoryDemoManager::Instance(), [ended](bool) { ended(); }},
             .Failed = ended});
}
