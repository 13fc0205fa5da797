/*
 * Loads pictures from web addresses into a cache of sprites and shows them on user interface
 * elements. GetSprite starts a Load for an unknown address and lets further callers wait for the
 * same one by means of m_Loading; the attaching methods wait for GetSprite and then change the
 * target. Since a target may vanish during the wait, it is tested again before the picture is put
 * on it.
 */
#include "assets/LinkBannerManager.h"

#include "assets/FetchPicture.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture2D.h"
#include "engine/text/Split.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

COMPONENT(LinkBannerManager);

namespace {

void SetAlpha(Graphic& target, float alpha) {
    Color color = target.GetColor();
    color.a = alpha;
    target.SetColor(color);
}

void Put(RawImage& target, const Shared<Sprite>& picture) { target.SetTexture(picture->GetTexture()); }
void Put(Image& target, const Shared<Sprite>& picture) { target.SetSprite(picture); }

// Shows the picture. Returns false if it couldn't be loaded.
template <class Target>
Task<bool> Attach(Ref<Target> target, Text url, bool sync_native_size) {
    const Shared<Sprite> picture = co_await LinkBannerManager::Instance()->GetSprite(url);
    if (!picture || !target) co_return false;
    Put(*target, picture);
    if (sync_native_size) target->SetNativeSize();
    co_return true;
}

} // namespace

Task<Shared<Sprite>> LinkBannerManager::GetSprite(Text url) {
    if (IsBlank(url)) co_return nullptr;
    if (!m_Cache.Contains(url) && !m_Loading.Contains(url)) {
        m_Loading.Add(url);
        // The task belongs to the manager rather than to the caller, so other callers still get
        // the picture if the first one is cancelled.
        StartTask(this, Load(url));
    }
    co_await Until([&] { return !m_Loading.Contains(url); });
    co_return m_Cache.Get(url);
}

Task<Shared<Texture>> LinkBannerManager::GetTexture(Text url) {
    const Shared<Sprite> sprite = co_await GetSprite(url);
    co_return sprite ? sprite->GetTexture() : nullptr;
}

Task<> LinkBannerManager::Load(Text url) {
    const Shared<Texture2D> picture = co_await FetchPicture(url);
    // Removed after a failure, too, or the callers would wait forever. Nothing is awaited from
    // here to Put, so they can't run in between and miss the picture.
    m_Loading.Remove(url);
    if (!picture) co_return;
    const Rect whole(0, 0, static_cast<float>(picture->Width()), static_cast<float>(picture->Height()));
    m_Cache.Put(url, New<Sprite>(picture, whole, Vector2(0, 0)));
}

bool LinkBannerManager::Delete(const Text& url) {
    // Otherwise Load would put the picture back into the cache after its removal.
    if (m_Loading.Contains(url)) return false;
    m_Cache.Remove(url);
    return true;
}

template <class Target>
Task<> LinkBannerManager::AttachAsync(Ref<Target> target, Text url, bool on_loading_transparency,
                                      bool sync_native_size) {
    if (!target || IsBlank(url)) co_return;
    const float alpha = target->GetColor().a;
    if (on_loading_transparency) SetAlpha(*target, 0);
    // Also false if the target is gone, so it isn't touched below.
    const bool hasCome = co_await Attach(target, url, sync_native_size);
    if (hasCome && on_loading_transparency) SetAlpha(*target, alpha);
}

template <class Target>
Task<> LinkBannerManager::AttachFadeAsync(Ref<Target> target, Text url, Ease ease, float time, bool sync_native_size,
                                          bool ignore_timescale) {
    if (!target || IsBlank(url)) co_return;
    const float alpha = target->GetColor().a;
    SetAlpha(*target, 0);
    const bool hasCome = co_await Attach(target, url, sync_native_size);
    if (!hasCome) co_return;
    co_await TweenAlpha(target, alpha, time).SetEase(ease).SetClock(ignore_timescale ? Clock::Real : Clock::Game);
}

// The templates are defined here, so another type of target needs a line below and its own Put.
#define ATTACHES_TO(Target)                                                        \
    template Task<> LinkBannerManager::AttachAsync(Ref<Target>, Text, bool, bool); \
    template Task<> LinkBannerManager::AttachFadeAsync(Ref<Target>, Text, Ease, float, bool, bool)
ATTACHES_TO(Image);
ATTACHES_TO(RawImage);
#undef ATTACHES_TO
