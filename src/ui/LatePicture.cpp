/*
 * Requests the texture at Address and puts it on the RawImage of the same object.
 */
#include "ui/LatePicture.h"

#include "assets/ResManager.h"
#include "engine/draw/Texture2D.h"
#include "engine/ui/RawImage.h"

COMPONENT(LatePicture, FIELD(Address));

void LatePicture::Load() {
    // The flag is set before the answer comes, so OnEnable after an early Load doesn't send a
    // second request.
    if (std::exchange(m_IsAsked, true)) return;
    const auto show = [this](const Shared<Texture2D>& picture) {
        const Ref<RawImage> image = GetComponent<RawImage>();
        image->SetTexture(picture);
        image->SetColor(Color::White);
    };
    ResManager::Instance()->AddressableLoadAsset<Texture2D>(Address, {this, show}, ResManager::CachePriority::None);
}
