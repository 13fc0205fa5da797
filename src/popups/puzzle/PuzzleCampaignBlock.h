#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
struct EventPuzzleCampaignManifest;

// A campaign that makes stages better for a time. While it shows, the stage gets what it promises.
class PuzzleCampaignBlock : public Component {
public:
    void UpdateCampaign();
    void SetActive(bool value);
    bool IsActiveObject() const; // with the time that is left
    void OnClick_PuzzleCampaignHelp();

    void OnUpdate() override { UpdateCampaign(); }

private:
    void ShowRemainTime(const EventPuzzleCampaignManifest& campaign);

    Ref<SceneObject> Block, PuzzleCampaignZozorefullRoot, PuzzleCampaignMaterialUpRoot, PuzzleCampaignGemUpRoot;
    Ref<Label> PuzzleCampaignRemainTime, PuzzleCampaignZozorefullTime, PuzzleCampaignMaterialUpRatio,
        PuzzleCampaignGemUpRatio;
    Text mPuzzleCampaignScheduleID; // of the one that it shows
    DESCRIBED(PuzzleCampaignBlock);
};
