#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}
class TavroButton;

// A label on a play button. It shows that a campaign gives more for each stage, or that more tokens of the monster
// battle appear.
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
