#pragma once

#include "core/define/Ad.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class RewardUnit;

// Offers the player a gift for watching an advert, and sees to all that belongs to it: the network, the consent, an
// advert, its count and its records. Whoever asks gives the gift.
class AdMovieChancePopup : public PopupBase {
public:
    using UseType = Define::Ad::UseType;

    // Whether the player has watched it. The one before a stage only stops those who don't want to watch.
    static Task<bool> Show(UseType use);

    void OK() override; // watches it
    void Close() override;
    using PopupBase::Close;

private:
    void InitPopup(UseType use);
    Task<> Watch();
    Task<bool> Prepare(); // an advert is there
    Task<bool> Play();
    void Leave(bool isWatched);

    Ref<Label> Title, Message, Caution;
    Ref<SceneObject> TitleBoard, Screen, Picture; // the picture stands there where there is no reward
    List<Ref<RewardUnit>> Rewards;
    UseType m_Use{};
    bool m_IsBusy = false, m_IsWatched = false;
    DESCRIBED(AdMovieChancePopup);
};
