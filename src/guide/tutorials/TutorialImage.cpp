/*
 * Loads a picture from an atlas and then opens the panel. Open is called on each outcome, so a
 * caller that waits for opened goes on even without a picture.
 */
#include "guide/tutorials/TutorialImage.h"

#include "assets/ResManager.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/ui/Image.h"

COMPONENT(TutorialImage, BASE(TutorialPanel), FIELD(m_Image));

void TutorialImage::SetWindow(int32_t atlas, const Text& sprite, const Look& look, const Callback<>& opened) {
    const auto open = [this, look, opened] { Open(look, opened); };
    const auto fill = [this, sprite, open](const Shared<SpriteAtlas>& pictures) {
        if (const Shared<Sprite> picture = pictures->GetSprite(sprite); picture && m_Image) {
            m_Image->SetSprite(picture);
            // The size comes from the picture, so the sprite has to be set first.
            m_Image->SetNativeSize();
        }
        open();
    };
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(atlas, {this, fill}, ResManager::CachePriority::Scene,
                                                              {this, open}, {this, open});
}
