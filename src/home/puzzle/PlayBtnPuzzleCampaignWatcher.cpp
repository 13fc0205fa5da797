/*
 * Switches two labels on a play button, one for a running puzzle campaign and one for a token
 * boost in the monster battle. Neither shows while the button can't be pressed. The boost goes
 * first, so the two are never switched on together.
 */
#include "home/puzzle/PlayBtnPuzzleCampaignWatcher.h"

#include "core/define/Item.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventPuzzleCampaignManifest.h"
#include "design/items/ItemHelper.h"
#include "engine/ui/Image.h"
#include "events/ScheduleManager.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(PlayBtnPuzzleCampaignWatcher, FIELD(mPlayBtn), FIELD(mCampaignLabel), FIELD(mAttackUpLabel));

static bool IsBoosted(const ScheduleManager& events) {
    const auto battle = events.mCurrentSave_CoopMonsterBattleNS();
    return battle && events.mCurrentSchedule_CoopMonsterBattleNSData && battle->IsPlayEnable() && battle->IsTokenBoost;
}

void PlayBtnPuzzleCampaignWatcher::checkCampaignLabelDisplay() {
    const bool isAsked = mPlayBtn->Interactable() && ScheduleManager::IsExist();
    const bool isBoosted = isAsked && IsBoosted(*ScheduleManager::Instance());
    const auto campaign = isAsked ? ScheduleManager::Instance()->mCurrent_PuzzleCampaignManifest : nullptr;
    Extensions::SafeSetActive(mCampaignLabel, !isBoosted && campaign && campaign->IsEnable());
    // Leaves early if the label is already right. The icon is thus requested only when the label
    // comes on, and not with each check.
    if (!mAttackUpLabel || mAttackUpLabel->GetSceneObject()->IsActive() == isBoosted) return;
    mAttackUpLabel->GetSceneObject()->SetActive(isBoosted);
    // The sprite may arrive later than this call, so the label is switched on without waiting for
    // it.
    const auto show = [this](const Shared<Sprite>& cake) { mAttackUpLabel->SetSprite(cake); };
    if (isBoosted)
        ItemHelper::GetIconSprite(static_cast<int32_t>(Define::Item::Id::CoopMonsterBattleNSEventToken), {this, show});
}
