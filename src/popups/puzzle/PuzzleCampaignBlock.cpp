/*
 * Copies the gains of the current campaign into the shared stage context and shows them in the
 * block, together with the time left. UpdateCampaign runs at each update. It fills the gain labels
 * only when the campaign is new to the block, which it tells by the remembered schedule ID;
 * otherwise it refreshes just the remaining time and the stage's values.
 */
#include "popups/puzzle/PuzzleCampaignBlock.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "design/events/EventPuzzleCampaignManifest.h"
#include "design/events/Schedule.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "session/StageContext.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(PuzzleCampaignBlock, FIELD(Block), FIELD(PuzzleCampaignZozorefullRoot), FIELD(PuzzleCampaignMaterialUpRoot),
          FIELD(PuzzleCampaignGemUpRoot), FIELD(PuzzleCampaignRemainTime), FIELD(PuzzleCampaignZozorefullTime),
          FIELD(PuzzleCampaignMaterialUpRatio), FIELD(PuzzleCampaignGemUpRatio), OPERATION(OnClick_PuzzleCampaignHelp));

namespace {

void ShowGain(const Ref<SceneObject>& root, const Ref<Label>& label, float value, const Text& text) {
    // A gain of 0 hides its root and leaves the label as it was. A ratio of 1.5 is shown as x1.5.
    root->SetActive(value > 0);
    if (value > 0) label->SetText(text);
}

} // namespace

void PuzzleCampaignBlock::SetActive(bool value) {
    // Without the ID, the next UpdateCampaign takes the campaign for a new one and fills the block
    // again.
    if (!value) mPuzzleCampaignScheduleID = "";
    Block->SetActive(value);
}

bool PuzzleCampaignBlock::IsActiveObject() const {
    return Block->IsActive() && PuzzleCampaignRemainTime->GetSceneObject()->IsActive();
}

void PuzzleCampaignBlock::UpdateCampaign() {
    StageContext& stage = GetStageContext();
    if (!stage.IsCampainActiveStage()) {
        stage.PuzzleCampaignValidStage = false;
        return;
    }
    const auto campaign =
        ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrent_PuzzleCampaignManifest : nullptr;
    if (!campaign || !campaign->schedule) return;
    const Text& id = campaign->schedule->ScheduleID;
    const bool isShown = !mPuzzleCampaignScheduleID.IsEmpty() && mPuzzleCampaignScheduleID == id;
    // Comes before the check of IsEnable, so that the time is refreshed once more when the
    // campaign ends; an empty time hides the block.
    if (isShown) ShowRemainTime(*campaign);
    if (!campaign->IsEnable()) {
        mPuzzleCampaignScheduleID = "";
        return;
    }
    const float rush = campaign->GetZozorefullTime(), materials = campaign->GetMaterialUpRatio(),
                gems = campaign->GetGemUpRatio();
    // PuzzleWinPopup reads this flag and the gem ratio for the effect on the free jewels won.
    stage.PuzzleCampaignValidStage = true;
    stage.PuzzleCampaignZozorefullTime = rush;
    stage.PuzzleCampaignMaterialUpRatio = materials;
    stage.PuzzleCampaignGemUpRatio = gems;
    if (isShown) return;
    mPuzzleCampaignScheduleID = id;
    ShowGain(PuzzleCampaignZozorefullRoot, PuzzleCampaignZozorefullTime, rush,
             "+" + Format(LocalizeManager::GetWording("COMMON_TIME_SECONDS"), rush));
    ShowGain(PuzzleCampaignMaterialUpRoot, PuzzleCampaignMaterialUpRatio, materials, Format("x{0}", materials));
    ShowGain(PuzzleCampaignGemUpRoot, PuzzleCampaignGemUpRatio, gems, Format("x{0}", gems));
    ShowRemainTime(*campaign);
}

void PuzzleCampaignBlock::ShowRemainTime(const EventPuzzleCampaignManifest& campaign) {
    const Text left = campaign.GetRemainTime();
    Block->SetActive(!left.IsEmpty());
    PuzzleCampaignRemainTime->GetSceneObject()->SetActive(!left.IsEmpty());
    if (!left.IsEmpty()) PuzzleCampaignRemainTime->SetText(left);
}

void PuzzleCampaignBlock::OnClick_PuzzleCampaignHelp() {
    WebViewDialog::Show(Define::Common::PuzzleCampaignHelpURL(), LocalizeManager::GetWording("COMMON_HELP"));
}
