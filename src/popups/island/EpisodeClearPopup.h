#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Animator;
class Image;
class Label;
} // namespace engine

// Announces that another cat of the island has been helped, and counts up the number of helped cats.
class EpisodeClearPopup : public PopupBase {
public:
    static Task<> Show();
    // Like Show, but does nothing if a story has already shown the dialog for this cat.
    static Task<> ShowOnce();

private:
    void InitPopup();
    Routine CountUp();
    void AnnounceTapEvent();
    void OnClick_Next() { isTapToNextPush = true; }
    void PlaySe(int32_t seid);

    Ref<Animator> Motion;
    Ref<Image> Cat; // the cat that has been helped
    Ref<Label> TextSavedMewkinNum, TapEventTitleText, TapEventDetailText;
    Ref<SceneObject> ParticleCountUp, TapEventOpenInfo, TapEventImage, TapToNext;
    int32_t m_Saved = 0;
    bool isTapToNextPush = false;
    DESCRIBED(EpisodeClearPopup);
};
