#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Animator;
class Image;
class Label;
} // namespace engine

// Another cat of the island has been helped. The player sees the count go up.
class EpisodeClearPopup : public PopupBase {
public:
    static Task<> Show();
    // Unless a story has already told of it.
    static Task<> ShowOnce();

private:
    void InitPopup();
    Routine CountUp();
    void AnnounceTapEvent();
    void OnClick_Next() { isTapToNextPush = true; }
    void PlaySe(int32_t seid);

    Ref<Animator> Motion;
    Ref<Image> Cat; // who has been helped
    Ref<Label> TextSavedMewkinNum, TapEventTitleText, TapEventDetailText;
    Ref<SceneObject> ParticleCountUp, TapEventOpenInfo, TapEventImage, TapToNext;
    int32_t m_Saved = 0;
    bool isTapToNextPush = false;
    DESCRIBED(EpisodeClearPopup);
};
