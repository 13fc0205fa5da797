#include "home/puzzle/PlayBtnPuzzleCampaignWatcher.h"

#include "design/events/EventPuzzleCampaignManifest.h"
#include "events/ScheduleManager.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(PlayBtnPuzzleCampaignWatcher, FIELD(mPlayBtn), FIELD(mCampaignLabel));

void PlayBtnPuzzleCampaignWatcher::checkCampaignLabelDisplay() {
    const auto campaign =
        ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrent_PuzzleCampaignManifest : nullptr;
    const bool isShown = mPlayBtn->Interactable() && campaign && campaign->IsEnable();
    if (mCampaignLabel->IsActive() != isShown) mCampaignLabel->SetActive(isShown);
}
