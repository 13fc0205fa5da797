#pragma once

#include "engine/async/Callback.h"
#include "engine/draw/Sprite.h"
#include "engine/values/Dict.h"

namespace engine {

// Many sprites that share a texture, so that they are drawn together.
class SpriteAtlas : public Asset {
public:
    // A new sprite that belongs to the caller, or none. It goes on without the atlas. One that nobody has drawn yet has
    // a white sprite for every name.
    Shared<Sprite> GetSprite(const Text& name) const;
    int SpriteCount() const { return m_Sprites.Count(); }

    // Content may name an atlas for a sprite that does not come along with it. Whoever can load atlases is asked for
    // it, once; the sprites show as soon as the answer comes, if it ever does.
    //     SpriteAtlas::OnMissing().Append(this, &SpriteAtlasLoader::RequestAtlas);
    using Answer = std::function<void(const Shared<SpriteAtlas>&)>;
    static Callback<Text, Answer>& OnMissing();
    // The sprite takes over what the atlas has for it, sooner or later. It holds the result until then.
    static std::shared_ptr<void> Fill(Sprite& sprite, Text atlas, Text name);

    void AfterRead();

private:
    struct Entry {
        Text Name;
        Rect Area; // in pixels from the texture's lower left corner
        Vector2 Pivot{0.5f, 0.5f};
        Vector4 Border;
        float PixelsPerUnit = 100;
        DESCRIBED(Entry);
    };
    Shared<Texture> m_Texture;
    List<Entry> m_Sprites = List<Entry>::Empty();
    Dict<Text, int> m_Places;

    DESCRIBED(SpriteAtlas);
};

} // namespace engine
