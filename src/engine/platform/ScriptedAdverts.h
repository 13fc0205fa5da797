#pragma once

#include "engine/platform/Adverts.h"
#include "engine/values/Dict.h"

namespace engine {

// Every unit has an advert, unless a fault is set for it. A shown one opens, pays, rewards and closes by itself.
class ScriptedAdverts : public Adverts {
public:
    Dict<Text, int> Faults; // the error code by unit
    bool Rewards = true;    // false: the player closes too early
    AdvertValue Value;
    bool Holds = false; // loads wait for Release, as on a slow network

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
