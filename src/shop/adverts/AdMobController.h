#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "shop/adverts/AdMultiFloorManager.h"

namespace engine {
class Advert;
}
namespace Define::Ad {
enum class UseType : int32_t;
}

// Loads and shows the adverts of the provider that the game has, from the units that the server's settings name. There
// is one for each use at most. Every task ends, whatever the provider does.
class AdMobController : public Component {
public:
    using UseType = Define::Ad::UseType;

    static bool IsExistAdUnitInfo(); // the server has named units
    Task<bool> Initialize();         // starts the provider; false when it doesn't answer
    bool IsInitilized() const { return m_IsStarted; }

    // Whether there is an advert now. Whoever asks while one is loading waits for the same one.
    Task<bool> Request(UseType use);
    // Whether the player has watched it to its end. The next one is loaded after it.
    Task<bool> Play(UseType use);

    bool CanPlay(UseType use) const;
    bool IsInRequest(UseType use) const;
    bool NowPlaying() const; // or loading

private:
    struct Place {
        Shared<Advert> Loaded;
        Task<bool> Loading;
        bool IsShowing = false;
    };

    Task<bool> Load(UseType use);
    Task<Shared<Advert>> LoadUnit(int32_t format, Text parentAdUnitId);

    AdMultiFloorManager m_Floors;
    Dict<UseType, Place> m_Places = Dict<UseType, Place>::Empty();
    bool m_IsStarted = false;
    DESCRIBED(AdMobController);
};
