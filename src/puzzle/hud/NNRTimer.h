#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A badge that shows how much a campaign adds to something.
class UnitCampaignTwice : public Component {
public:
    Ref<Label> CampaignEffect;
    DESCRIBED(UnitCampaignTwice);
};

// Shows the time that is left in the rush.
class NNRTimer : public Component {
public:
    void Show();
    void Hide() { GetSceneObject()->SetActive(false); }
    void ShowTimer() { Turn(true, false); }
    void HideTimer() { Turn(false, false); }
    void ShowText() { Turn(true, true); }
    void HideText() { Turn(false, true); }
    void SetFill(float fill);            // from 0 to 1
    void SetCampaignTwice(float effect); // additional seconds from a campaign; 0 hides the badge
    void HideCampaignTwice() { SetCampaignTwice(0); }

private:
    void Turn(bool isOn, bool isText);

    Ref<Image> m_TimerImage;
    Ref<SceneObject> m_Text;
    Ref<UnitCampaignTwice> m_CampaignTwice;
    DESCRIBED(NNRTimer);
};
