#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
struct EventPuzzleCampaignManifest;

// Shows a limited campaign that improves the rewards of stages. While the block is visible, the stage gets these
// rewards.
class PuzzleCampaignBlock : public Component {
public:
    void UpdateCampaign();
    void SetActive(bool value);
    bool IsActiveObject() const; // true while the remaining time is displayed
    void OnClick_PuzzleCampaignHelp();

    void OnUpdate() override { UpdateCampaign(); }

private:
    void ShowRemainTime(const EventPuzzleCampaignManifest& campaign);

    Ref<SceneObject> Block, PuzzleCampaignZozorefullRoot, PuzzleCampaignMaterialUpRoot, PuzzleCampaignGemUpRoot;
    Ref<Label> PuzzleCampaignRemainTime, PuzzleCampaignZozorefullTime, PuzzleCampaignMaterialUpRatio,
        PuzzleCampaignGemUpRatio;
    Text mPuzzleCampaignScheduleID; // of the displayed campaign; empty for none
    DESCRIBED(PuzzleCampaignBlock);
};
