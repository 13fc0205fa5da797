#pragma once

#include "characters/ClothesKind.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"

class AvatarController;

// Puts a player's cat into the studio of the BodyPicture beside it. Dragging turns the cat.
//     m_Picture->Show(*save->mDressUp, {this, [this] { m_State = State::Idle; }});
class AvatarPicture : public Component, public engine::DragHandler {
public:
    // Shows the cat in this outfit and then calls ready, also if the cat can't be loaded. A newer call replaces both
    // the outfit and the callback.
    void Show(const Data::User::DressUpItems& outfit, const Callback<>& ready = {});
    // Shows the player's cat on an object of a canvas. Returns false if the player has no cat yet.
    static bool ShowMyMewkin(const Ref<SceneObject>& view, const Text& animation);
    // Shows a cat in any outfit, such as that of another player.
    static void ShowOutfit(const Ref<SceneObject>& view, const Data::User::DressUpItems& outfit, const Text& animation);
    // Shows the player's cat with a piece of clothing that the player may not own; itemId is 0 for none.
    static bool ShowWearing(const Ref<SceneObject>& view, int32_t itemId, const Text& animation);
    Ref<AvatarController> Avatar() const { return m_Avatar; } // null until the cat is loaded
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
