#pragma once

#include "characters/ClothesKind.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"

class AvatarController;

// Stands beside a BodyPicture and puts the player's cat into its studio. A finger turns it.
//     m_Picture->Show(*save->mDressUp, {this, [this] { m_State = State::Idle; }});
class AvatarPicture : public Component, public engine::DragHandler {
public:
    // The outfit of the newest call is shown. The answer always comes, also when there is no cat to be had.
    void Show(const Data::User::DressUpItems& outfit, const Callback<>& ready = {});
    // The player's cat on any object of a canvas. False before there is one.
    static bool ShowMyMewkin(const Ref<SceneObject>& view, const Text& animation);
    // In any clothes, such as those of another player.
    static void ShowOutfit(const Ref<SceneObject>& view, const Data::User::DressUpItems& outfit, const Text& animation);
    // With a piece of clothing that it may not have yet; 0 for none.
    static bool ShowWearing(const Ref<SceneObject>& view, int32_t itemId, const Text& animation);
    Ref<AvatarController> Avatar() const { return m_Avatar; } // none until it has arrived
    void FaceViewer();

    void OnDrag(engine::PointerEvent& event) override;

    bool CanTurn = true;

private:
    void Dress();

    Ref<Transform> Stand;
    Ref<AvatarController> m_Avatar;
    Data::User::DressUpItems m_Outfit;
    Callback<> m_Ready;
    bool m_IsLoading = false;
    DESCRIBED(AvatarPicture);
};
