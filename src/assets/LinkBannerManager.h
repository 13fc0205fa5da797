#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Task.h"
#include "engine/tween/Ease.h"

namespace engine {
class Sprite;
class Texture;
} // namespace engine

// Downloads and caches the pictures that the server refers to, such as those of news, sales and events. Each is
// downloaded only once, even if several callers request it:
//     StartTask(this, LinkBannerManager::Instance()->AttachFadeAsync(m_Banner, address, Ease::OutQuad, 0.3f));
class LinkBannerManager : public SceneSingleton<LinkBannerManager> {
public:
    // Returns null if the download fails; the next call tries again.
    Task<Shared<Texture>> GetTexture(Text url);
    Task<Shared<Sprite>> GetSprite(Text url);
    // Drops the picture from the cache. Returns false while it is being fetched.
    bool Delete(const Text& url);
    void Clear() { m_Cache.Clear(); }

    // Shows the picture on an Image or RawImage once it is loaded. With on_loading_transparency the target is
    // transparent until then, and stays so if there is no picture.
    template <class Target>
    Task<> AttachAsync(Ref<Target> target, Text url, bool on_loading_transparency = false,
                       bool sync_native_size = false);
    // Makes the target transparent, and fades it in with the picture. Without a picture it stays transparent.
    template <class Target>
    Task<> AttachFadeAsync(Ref<Target> target, Text url, Ease ease, float time, bool sync_native_size = false,
                           bool ignore_timescale = false);

private:
    Task<> Load(Text url);

    Dict<Text, Shared<Sprite>> m_Cache;
    List<Text> m_Loading;
    DESCRIBED(LinkBannerManager);
};
