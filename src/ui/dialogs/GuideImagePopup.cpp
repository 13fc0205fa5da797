/*
 * Fills a dialog with two texts and a picture that arrives later from a sprite atlas. The texts
 * are set at once, while the image stays disabled until the load callback in InitPopup has looked
 * up the sprite.
 */
#include "ui/dialogs/GuideImagePopup.h"

#include "assets/ResManager.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(GuideImagePopup, BASE(PopupBase), FIELD(GuideImage), FIELD(GuideText), FIELD(ButtonText), FIELD(CloseButton));

void GuideImagePopup::InitPopup(const Text& atlas, const Text& sprite, const Text& body, const Text& button,
                                bool hasClose) {
    GuideText->SetText(body);
    ButtonText->SetText(button);
    CloseButton->SetActive(hasClose);
    GuideImage->SetEnabled(false); // until the picture is loaded
    const auto show = [this, sprite](const Shared<SpriteAtlas>& loaded) {
        const Shared<Sprite> picture = loaded->GetSprite(sprite);
        GuideImage->SetSprite(picture);
        // If the atlas has no such sprite, the image stays hidden.
        GuideImage->SetEnabled(static_cast<bool>(picture));
    };
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(atlas, {this, show}, ResManager::CachePriority::Scene);
}
