#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/platform/Adverts.h"

namespace engine {
class Texture;
}

// Adverts of the island's own cats, in place of a market: the game server names a picture with a few words, and the
// player looks at it for some seconds.
class PictureAdverts : public Adverts {
public:
    struct Notice {
        Text Picture; // its address
        Text Title, Content;
        Shared<Texture> Loaded;
        DESCRIBED(Notice);
    };
    // Shows it, and tells whether the player has stayed to its end.
    using Viewer = std::function<Task<bool>(Notice notice, AdvertFormat format)>;

    explicit PictureAdverts(Viewer viewer) : m_Viewer(std::move(viewer)) {}
    bool IsThere() const override { return true; }
    // A unit is an address of the server.
    void Load(AdvertFormat format, const Text& unit, Callback<Shared<Advert>, int> loaded) override;

private:
    Viewer m_Viewer;
};
