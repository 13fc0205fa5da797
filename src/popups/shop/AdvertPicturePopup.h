#pragma once

#include "shop/adverts/PictureAdverts.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
class RawImage;
} // namespace engine

// An advert of the island's own cats. It closes by itself; whoever leaves before has not seen it.
class AdvertPicturePopup : public PopupBase {
public:
    static Task<bool> Show(PictureAdverts::Notice notice, AdvertFormat format);

    void ScaleFit() override {} // it fills the screen
    void OnUpdate() override;

private:
    void ShowLeft(); // seconds
    Ref<RawImage> Picture;
    Ref<Label> Title, Content, Left;
    Ref<Image> Gauge;
    bool m_HasGift = false;
    float m_Seconds = 0; // it has been looked at
    DESCRIBED(AdvertPicturePopup);
};
