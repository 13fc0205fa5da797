#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Button;
class Label;
} // namespace engine
class AvatarPicture;

// The player's profile as others see it: name, friend ID and the dressed cat.
class OptionProfilePopup : public PopupBase {
public:
    static Task<bool> Show(); // returns true if the player has left the wardrobe for a stage
    void OnEnable() override;

private:
    void Refresh();
    void OnClick_ChangeName();
    void OnClick_ChangeIcon();
    void OnClick_ChangeCountry();
    void OnClick_CopyFriendId();
    Task<> ChangeName();
    Task<> ChangeIcon();
    Task<> ChangeCountry();

    Ref<Label> mName, mFriendId, Country;
    Ref<AvatarPicture> AvatarIconController;
    Ref<Button> CopyFriendId;
    List<Ref<SceneObject>> MastersRanks; // by rank, from the first
    bool m_IsBusy = false, IsEnterMaterialTour = false;
    DESCRIBED(OptionProfilePopup);
};
