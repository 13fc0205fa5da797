/*
 * Recomputes the look of the stall at each update from the window, the textures and the front
 * popup. It keeps no state of its own between updates, so a change of these shows up at the next
 * one.
 */
#include "popups/shop/MarketStall.h"

#include "engine/draw/Texture.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "puzzle/hud/StageFrame.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(MarketStall, FIELD(WideOnly), FIELD(TallOnly), FIELD(Bays), FIELD(Keeper));

void MarketStall::OnUpdate() {
    const bool isTall = GetComponent<StageFrame>()->IsTall();
    for (const Ref<SceneObject>& part : WideOnly) part->SetActive(!isTall);
    for (const Ref<SceneObject>& part : TallOnly) part->SetActive(isTall);
    CoverWithBay();
    ShowKeeper();
}

// Crops the background pictures to the aspect ratio of the window.
void MarketStall::CoverWithBay() const {
    for (const Ref<RawImage>& bay : Bays) {
        const Shared<Texture> texture = bay->GetTexture();
        const Vector2 room = bay->GetTransform()->AsRect()->Size();
        // Skips a picture without a texture or a room without a size, which would break the
        // divisions below; the negated comparisons also catch NaN.
        if (!texture || !(room.x > 0) || !(room.y > 0)) continue;
        const float more =
            room.x / room.y * static_cast<float>(texture->Height()) / static_cast<float>(texture->Width());
        // For a room of 200 x 100 and a square texture, more is 2: the full width and the middle
        // half of the height are shown, so the area is (0, 0.25, 1, 0.5).
        const Vector2 part(std::min(more, 1.0f), std::min(1 / more, 1.0f));
        bay->SetArea({(1 - part.x) / 2, (1 - part.y) / 2, part.x, part.y});
    }
}

// Hides the shopkeeper of the stall while she appears in a dialog above it.
void MarketStall::ShowKeeper() const {
    const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
    const Ref<Transform> other = front ? front->GetTransform()->Find("Frame/Keeper") : nullptr;
    const bool isAway = other && other->GetSceneObject()->IsActiveInHierarchy();
    for (const Ref<CanvasGroup>& part : Keeper) part->SetAlpha(isAway ? 0 : 1);
}
