#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

class TavroButton;

// Tells on a play button that a campaign is running, which gives more for each stage.
class PlayBtnPuzzleCampaignWatcher : public Component {
public:
    void OnEnable() override { checkCampaignLabelDisplay(); }
    void OnUpdate() override { checkCampaignLabelDisplay(); }

private:
    void checkCampaignLabelDisplay();

    Ref<TavroButton> mPlayBtn;
    Ref<SceneObject> mCampaignLabel;
    DESCRIBED(PlayBtnPuzzleCampaignWatcher);
};
