#pragma once

#include "shop/adverts/PictureAdverts.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
class RawImage;
} // namespace engine

// An advert for the island's own cats. It closes by itself. If the player closes it earlier, it doesn't count as
// watched.
class AdvertPicturePopup : public PopupBase {
public:
    static Task<bool> Show(PictureAdverts::Notice notice, AdvertFormat format);

    void ScaleFit() override {} // it fills the screen
    void OnUpdate() override;

private:
    void ShowLeft(); // updates the remaining seconds
    Ref<RawImage> Picture;
    Ref<Label> Title, Content, Left;
    Ref<Image> Gauge;
    bool m_HasGift = false;
    float m_Seconds = 0; // how long the advert has been visible
    DESCRIBED(AdvertPicturePopup);
};
