#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/platform/Adverts.h"

namespace engine {
class Texture;
}

// Adverts about the island's own cats, which need no provider. The game server sends a picture and a few words, and the
// player looks at them for some seconds.
class PictureAdverts : public Adverts {
public:
    struct Notice {
        Text Picture; // its URL
        Text Title, Content;
        Shared<Texture> Loaded;
        DESCRIBED(Notice);
    };
    // Shows the advert, and returns whether the player has watched it to the end.
    using Viewer = std::function<Task<bool>(Notice notice, AdvertFormat format)>;

    explicit PictureAdverts(Viewer viewer) : m_Viewer(std::move(viewer)) {}
    bool IsThere() const override { return true; }
    // Loads an advert. The unit is a URL of the game server.
    void Load(AdvertFormat format, const Text& unit, Callback<Shared<Advert>, int> loaded) override;

private:
    Viewer m_Viewer;
};
