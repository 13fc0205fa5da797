#pragma once

#include "engine/objects/Component.h"
#include "save/companions/DressUp.h"

namespace engine {
class RawImage;
class RenderTexture;
} // namespace engine

// Paints the portraits of a whole list, one after the other, with a single cat, and caches them. It stands on a hidden
// corner of a canvas, in the template PortraitStudio.
//     m_Portraits->Show(*row->UserMewkinData->GetDressUpSaveData(), Face);
class PortraitStudio : public Component {
public:
    // Shows the outfit's portrait in this place, which is empty until the portrait is ready. The newest outfit for a
    // place counts.
    void Show(const Data::User::DressUpItems& outfit, const Ref<engine::RawImage>& place);

    void OnUpdate() override;

private:
    struct Portrait {
        Data::User::DressUpItems Outfit;
        Shared<engine::RenderTexture> Picture;
    };
    struct Order {
        Data::User::DressUpItems Outfit;
        Ref<engine::RawImage> Place;
    };

    const Portrait* Find(const Data::User::DressUpItems& outfit) const;
    void Finish();

    List<Portrait> m_Portraits; // the oldest first
    List<Order> m_Orders;
    Data::User::DressUpItems m_Sitter;
    int32_t m_QuietFrames = 0; // since the last request
    bool m_IsPainting = false;
    DESCRIBED(PortraitStudio);
};
