#pragma once

#include "characters/DressUpModel.h"
#include "engine/anim/AnimationId.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}

// The player's own cat, in whatever it wears: in a picture of a dialog, beside the board or on the island.
//     const Ref<SceneObject> made = Instantiate(model->Root(), stand);
//     m_Avatar = made->GetComponent<AvatarController>();
//     m_Avatar->Setup(*save->mDressUp, {this, [this] { Show(); }});
class AvatarController : public Component {
public:
    using Outfit = Data::User::DressUpItems;

    // It is hidden until all of it has arrived, which it tells then.
    void Setup(const Outfit& outfit, const Callback<>& loaded = {});
    void UpdateDressUpData(const Outfit& outfit);
    void ResetModel() { UpdateDressUpData(SetData); } // takes off what is only tried on
    bool IsInitEnd() const { return m_IsLoaded; }
    bool IsBusy() const { return Dress.IsBusy(); }

    // Single places, for trying on.
    DressUpModel Dress{*this};
    Outfit SetData; // the outfit as a whole

    void ShowMewkin() { SetShown(true); }
    void HideMewkin() { SetShown(false); }
    bool IsHide() const { return m_IsHidden; }

    void PlayAnimation(AnimationId state, float speed = 1);
    // Blends over to the state, and to another one at its end.
    void PlayEventAnimation(const Text& state, const Text& next, float fade = 0.1f, float delay = 0);
    // Shows off what is new on it.
    void SetClothesAnimation(ClothesKind::Types type);

    Ref<Animator> mAnimator;
    bool IsPlayersOwn = false;   // it wears whatever the player's save says
    bool IsSeenFromAfar = false; // as on the island

    void OnAwake() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    void Load();
    void SetShown(bool isShown);
    void FreePaw() const;
    Routine PlayInTurn(Text state, Text next, float fade, float delay);

    List<Text> Tools = List<Text>::Empty(); // bones that grow while the right paw holds something else
    Ref<Transform> Body, EquipPointBack, EquipPointEffect, EquipPointHandL, EquipPointHandR;
    Callback<> m_Loaded;
    bool m_IsLoading = false, m_IsLoaded = false, m_IsHidden = false;
    Routine m_Act;
    DESCRIBED(AvatarController);
};
