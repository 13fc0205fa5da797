#pragma once

#include "engine/platform/Adverts.h"
#include "engine/values/Dict.h"

namespace engine {

// For tests: every unit has an advert, unless an error is set for it. When shown, it opens, reports its revenue, grants
// the reward and closes by itself.
class ScriptedAdverts : public Adverts {
public:
    Dict<Text, int> Faults; // the error code by unit
    bool Rewards = true;    // false simulates a player who closes the advert too early
    AdvertValue Value;
    bool Holds = false; // if true, loads wait for Release, as on a slow network

    Dict<Text, bool> Consents; // "network/name"
    List<Text> Shown;          // units

    bool IsThere() const override { return true; }
    void Load(AdvertFormat format, const Text& unit, Callback<Shared<Advert>, int> loaded) override;
    void TellConsent(const Text& network, const Text& name, bool value) override;
    void Release();

private:
    List<std::function<void()>> m_Held;
};

} // namespace engine
