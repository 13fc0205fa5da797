#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A badge that says by how much a campaign makes something more.
class UnitCampaignTwice : public Component {
public:
    Ref<Label> CampaignEffect;
    DESCRIBED(UnitCampaignTwice);
};

// The time that is left of the rush.
class NNRTimer : public Component {
public:
    void Show();
    void Hide() { GetSceneObject()->SetActive(false); }
    void ShowTimer() { Turn(true, false); }
    void HideTimer() { Turn(false, false); }
    void ShowText() { Turn(true, true); }
    void HideText() { Turn(false, true); }
    void SetFill(float fill);            // 0 to 1
    void SetCampaignTwice(float effect); // 0 for none
    void HideCampaignTwice() { SetCampaignTwice(0); }

private:
    void Turn(bool isOn, bool isText);

    Ref<Image> m_TimerImage;
    Ref<SceneObject> m_Text;
    Ref<UnitCampaignTwice> m_CampaignTwice;
    DESCRIBED(NNRTimer);
};
