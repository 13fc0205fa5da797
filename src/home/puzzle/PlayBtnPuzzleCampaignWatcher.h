#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}
class TavroButton;

// Tells on a play button that a campaign is running, which gives more for each stage, or that the cakes of the monster
// battle come more often.
class PlayBtnPuzzleCampaignWatcher : public Component {
public:
    void OnEnable() override { checkCampaignLabelDisplay(); }
    void OnUpdate() override { checkCampaignLabelDisplay(); }

private:
    void checkCampaignLabelDisplay();

    Ref<TavroButton> mPlayBtn;
    Ref<SceneObject> mCampaignLabel;
    Ref<Image> mAttackUpLabel;
    DESCRIBED(PlayBtnPuzzleCampaignWatcher);
};
