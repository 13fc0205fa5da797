/*
 * Fetches the picture for an address through LinkBannerManager and tries again after a pause until
 * it arrives or the tries run out. Set resets the state and starts the routines through OnEnable,
 * which also starts them when the component is enabled with its picture still missing. The
 * routines and Show share m_IsLoaded, which tells whether the wait is over.
 */
#include "ui/DLTextureLoader.h"

#include "assets/LinkBannerManager.h"
#include "engine/objects/Transform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"

COMPONENT(DLTextureLoader, FIELD(mBanner), FIELD(mBirthType), FIELD(connectingObject));

namespace {

constexpr int MAX_RETRY_COUNT = 10;
constexpr float SecondsBetweenTries = 10, SecondsToAppear = 0.25f;

} // namespace

void DLTextureLoader::Set(const Text& _url) {
    if (m_Url == _url) return;
    m_Url = _url;
    m_Tries = 0;
    m_IsLoaded = false;
    mBanner->SetSprite(nullptr);
    mBanner->SetColor({1, 1, 1, 0});
    // The routines of the former address must end first, or a late answer could put the old
    // picture on the banner.
    StopRoutines();
    OnEnable();
}

void DLTextureLoader::OnEnable() {
    if (m_Url.IsEmpty() || m_IsLoaded || !IsOn()) return;
    if (connectingObject) StartRoutine(ShowConnecting());
    StartRoutine(Load());
}

Routine DLTextureLoader::ShowConnecting() {
    co_await Seconds(1);
    // If the picture has arrived within this second, the icon stays off.
    connectingObject->SetActive(!m_IsLoaded);
}

Routine DLTextureLoader::Load() {
    // The count is a member, so enabling the component again continues it; a new address starts it
    // afresh.
    while (m_Tries < MAX_RETRY_COUNT) {
        ++m_Tries;
        const Shared<Sprite> picture = co_await LinkBannerManager::Instance()->GetSprite(m_Url);
        if (picture) {
            Show(picture);
            co_return;
        }
        co_await Seconds(SecondsBetweenTries);
    }
}

void DLTextureLoader::Show(const Shared<Sprite>& picture) {
    m_IsLoaded = true;
    if (connectingObject) connectingObject->SetActive(false);
    mBanner->SetType(ImageType::Stretched);
    mBanner->SetSprite(picture);
    if (mBirthType == BIRTHTYPE::FADE) {
        // Set has left the alpha at 0, so the fade begins there.
        TweenAlpha(mBanner, 1, SecondsToAppear).SetClock(Clock::Real);
        return;
    }
    mBanner->SetColor(Color::White);
    if (mBirthType != BIRTHTYPE::PUNCH) return;
    // The present scale is the target: from 1, the picture drops to 0.7 and bounces back to 1.
    const Vector3 full = GetTransform()->LocalScale();
    GetTransform()->SetLocalScale({full.x * 0.7f, full.y * 0.7f, 1});
    TweenScale(GetTransform(), full, SecondsToAppear).SetEase(Ease::OutBounce).SetClock(Clock::Real);
}
