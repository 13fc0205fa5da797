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

// Loads and shows adverts of the current provider, from the units that the server's settings name. It keeps at most one
// advert for each use. All tasks end even if the provider never answers.
class AdMobController : public Component {
public:
    using UseType = Define::Ad::UseType;

    static bool IsExistAdUnitInfo(); // true if the server has named units
    Task<bool> Initialize();         // starts the provider; returns false if it doesn't answer
    bool IsInitilized() const { return m_IsStarted; }

    // Loads an advert, unless one is ready. Returns whether one is ready then. Calls during a load wait for the same
    // advert.
    Task<bool> Request(UseType use);
    // Shows the advert, and then loads the next one. Returns whether it counts as watched: an interstitial once it is
    // closed, others only at their end.
    Task<bool> Play(UseType use);

    bool CanPlay(UseType use) const;
    bool IsInRequest(UseType use) const;
    bool NowPlaying() const; // also true while one is loading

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
