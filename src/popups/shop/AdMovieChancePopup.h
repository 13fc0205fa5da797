#pragma once

#include "core/define/Ad.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class RewardUnit;

// Offers the player a gift for watching an advert. Handles the ad network, the consent, playing the advert, and
// counting and logging it. The caller grants the gift.
class AdMovieChancePopup : public PopupBase {
public:
    using UseType = Define::Ad::UseType;

    // Returns true if the player has watched the advert. For ForceUnpaid, which comes before a stage, it returns false
    // only if the player declines: a failed advert doesn't block the stage.
    static Task<bool> Show(UseType use);

    void OK() override; // plays the advert
    void Close() override;
    using PopupBase::Close;

private:
    void InitPopup(UseType use);
    Task<> Watch();
    Task<bool> Prepare(); // returns true once an advert is ready to play
    Task<bool> Play();
    void Leave(bool isWatched);

    Ref<Label> Title, Message, Caution;
    Ref<SceneObject> TitleBoard, Screen, Picture; // Picture is shown if there is no reward
    List<Ref<RewardUnit>> Rewards;
    UseType m_Use{};
    bool m_IsBusy = false, m_IsWatched = false;
    DESCRIBED(AdMovieChancePopup);
};
