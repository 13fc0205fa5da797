#pragma once

#include "characters/DressUpModel.h"
#include "engine/anim/AnimationId.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}

// A player's cat with its clothes: in a dialog's picture, beside the board or on the island.
//     const Ref<SceneObject> made = Instantiate(model->Root(), stand);
//     m_Avatar = made->GetComponent<AvatarController>();
//     m_Avatar->Setup(*save->mDressUp, {this, [this] { Show(); }});
class AvatarController : public Component {
public:
    using Outfit = Data::User::DressUpItems;

    // Loads the outfit, and calls loaded once all parts have arrived. The cat is hidden until then.
    void Setup(const Outfit& outfit, const Callback<>& loaded = {});
    void UpdateDressUpData(const Outfit& outfit);
    void ResetModel() { UpdateDressUpData(SetData); } // takes off clothes that are only tried on
    bool IsInitEnd() const { return m_IsLoaded; }
    bool IsBusy() const { return Dress.IsBusy(); }

    // The worn parts by type, for trying on single ones.
    DressUpModel Dress{*this};
    Outfit SetData; // the whole outfit, without clothes that are only tried on

    void ShowMewkin() { SetShown(true); }
    void HideMewkin() { SetShown(false); }
    bool IsHide() const { return m_IsHidden; }

    void PlayAnimation(AnimationId state, float speed = 1);
    // Blends over to the state after the delay, and to the next state at its end. Times are in seconds.
    void PlayEventAnimation(const Text& state, const Text& next, float fade = 0.1f, float delay = 0);
    // Plays the cat's joy over new clothes of this type.
    void SetClothesAnimation(ClothesKind::Types type);

    Ref<Animator> mAnimator;
    bool IsPlayersOwn = false;   // wears the outfit of the player's save, and follows its changes
    bool IsSeenFromAfar = false; // uses simpler meshes, as on the island

    void OnAwake() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    void Load();
    void SetShown(bool isShown);
    void FreePaw() const;
    Routine PlayInTurn(Text state, Text next, float fade, float delay);

    List<Text> Tools = List<Text>::Empty(); // tool bones; scaled up, they hide the item in the right paw
    Ref<Transform> Body, EquipPointBack, EquipPointEffect, EquipPointHandL, EquipPointHandR;
    Callback<> m_Loaded;
    bool m_IsLoading = false, m_IsLoaded = false, m_IsHidden = false;
    Routine m_Act;
    DESCRIBED(AvatarController);
};
