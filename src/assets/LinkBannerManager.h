#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Task.h"
#include "engine/tween/Ease.h"

namespace engine {
class Sprite;
class Texture;
} // namespace engine

// The pictures that the server names by their addresses, as it does for news, sales and events. Each is fetched once,
// however many ask for it, and kept:
//     StartTask(this, LinkBannerManager::Instance()->AttachFadeAsync(m_Banner, address, Ease::OutQuad, 0.3f));
class LinkBannerManager : public SceneSingleton<LinkBannerManager> {
public:
    // None when it can't be fetched; whoever asks next makes it try again.
    Task<Shared<Texture>> GetTexture(Text url);
    Task<Shared<Sprite>> GetSprite(Text url);
    // Not while it is being fetched.
    bool Delete(const Text& url);
    void Clear() { m_Cache.Clear(); }

    // Puts the picture on the Image or RawImage once it has come; without one the target stays as it is. It may be
    // clear until then.
    template <class Target>
    Task<> AttachAsync(Ref<Target> target, Text url, bool on_loading_transparency = false,
                       bool sync_native_size = false);
    // The target appears with the picture.
    template <class Target>
    Task<> AttachFadeAsync(Ref<Target> target, Text url, Ease ease, float time, bool sync_native_size = false,
                           bool ignore_timescale = false);

private:
    Task<> Load(Text url);

    Dict<Text, Shared<Sprite>> m_Cache;
    List<Text> m_Loading;
    DESCRIBED(LinkBannerManager);
};
