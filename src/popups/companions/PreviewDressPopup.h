#pragma once

#include "engine/ui/PointerHandlers.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class AvatarPicture;

// Previews clothes on the player's cat before the player owns them, or a companion that can come to live on the island.
// A wallpaper is shown without the cat.
class PreviewDressPopup : public PopupBase, public engine::DragHandler {
public:
    static void Show(const List<int32_t>& itemIds, const Callback<>& closed);
    void OnDrag(engine::PointerEvent& event) override; // turns the model

private:
    void InitPopup(const List<int32_t>& itemIds);
    bool ShowCompanion(const List<int32_t>& itemIds) const;
    void TellAnalytics(const List<int32_t>& itemIds) const;

    Ref<AvatarPicture> Picture;
    Ref<SceneObject> Companion;
    Ref<Transform> WallPaperRoot;
    Ref<Label> Discription;
    Ref<Image> IconImage;
    DESCRIBED(PreviewDressPopup);
};
