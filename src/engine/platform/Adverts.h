#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

namespace engine {

enum class AdvertFormat { Interstitial, Rewarded };

struct AdvertValue {
    int32_t Precision = 0;
    int64_t Micros = 0; // millionths of the currency
    Text Currency;
};

// A loaded advert. It is released when its last reference is gone.
class Advert : public Object {
public:
    virtual bool CanShow() const = 0;
    // Shows the advert. Calls exactly one of OnClosed and OnFailed.
    virtual void Show() = 0;

    Callback<> OnOpened;
    Callback<AdvertValue> OnPaid;
    Callback<> OnRewarded;
    Callback<> OnClosed;
    Callback<Text> OnFailed;
};

// Full-screen adverts. This base class has no provider: every load fails.
class Adverts : public Service<Adverts> {
public:
    static constexpr int NoProvider = -1;

    virtual bool IsThere() const { return false; }
    virtual void Start(Callback<> started) { AnswerLater(started); }
    // Loads an advert. The callback gets it, or null and the provider's error code.
    virtual void Load(AdvertFormat, const Text& /*unit*/, Callback<Shared<Advert>, int> loaded) {
        AnswerLater(loaded, nullptr, NoProvider);
    }
    // Tells an ad network about the player's consent, such as "gdpr.consent".
    virtual void TellConsent(const Text& /*network*/, const Text& /*name*/, bool /*value*/) {}
};

} // namespace engine
