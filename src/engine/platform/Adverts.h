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

// A loaded advert, gone when nobody holds it.
class Advert : public Object {
public:
    virtual bool CanShow() const = 0;
    // Ends with one of the two: closed or failed.
    virtual void Show() = 0;

    Callback<> OnOpened;
    Callback<AdvertValue> OnPaid;
    Callback<> OnRewarded;
    Callback<> OnClosed;
    Callback<Text> OnFailed;
};

// Full-screen adverts. Here every load fails.
class Adverts : public Service<Adverts> {
public:
    static constexpr int NoProvider = -1;

    virtual bool IsThere() const { return false; }
    virtual void Start(Callback<> started) { AnswerLater(started); }
    // The advert, or none and the provider's error code.
    virtual void Load(AdvertFormat, const Text& /*unit*/, Callback<Shared<Advert>, int> loaded) {
        AnswerLater(loaded, nullptr, NoProvider);
    }
    // What a network behind the provider is told of the player's consent, such as "gdpr.consent".
    virtual void TellConsent(const Text& /*network*/, const Text& /*name*/, bool /*value*/) {}
};

} // namespace engine
