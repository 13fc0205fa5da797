#pragma once

#include "engine/async/Callback.h"
#include "engine/draw/Sprite.h"
#include "engine/values/Dict.h"

namespace engine {

// Many sprites on one texture, so that they are drawn in one batch.
class SpriteAtlas : public Asset {
public:
    // Returns a new sprite, or null if the name is unknown. It stays valid without the atlas. A placeholder atlas
    // returns a white sprite for every name.
    Shared<Sprite> GetSprite(const Text& name) const;
    int SpriteCount() const { return m_Sprites.Count(); }

    // Called once for an atlas that a sprite needs but that isn't loaded. The sprites appear as soon as the atlas is
    // provided:
    //     SpriteAtlas::OnMissing().Append(this, &SpriteAtlasLoader::RequestAtlas);
    using Answer = std::function<void(const Shared<SpriteAtlas>&)>;
    static Callback<Text, Answer>& OnMissing();
    // Copies the sprite from the atlas as soon as OnMissing has provided that. Keep the result until then.
    static std::shared_ptr<void> Fill(Sprite& sprite, Text atlas, Text name);

    void AfterRead();

private:
    struct Entry {
        Text Name;
        Rect Area; // in pixels, from the texture's lower left corner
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
