/*
 * Simulates adverts without a network. Load prepares an answer at once but keeps it in a list,
 * which Release empties, either directly or when the test calls it. A shown advert records its
 * unit in the script and posts its events to the main queue, so handlers run after Show has
 * returned.
 */
#include "engine/platform/ScriptedAdverts.h"

namespace engine {
namespace {

class ScriptedAdvert : public Advert {
public:
    ScriptedAdvert(AdvertFormat format, Text unit) : m_Format(format), m_Unit(std::move(unit)) {}

    bool CanShow() const override { return !m_Shown; }
    void Show() override {
        ScriptedAdverts* script = dynamic_cast<ScriptedAdverts*>(&Adverts::Get());
        // An advert can be shown only once, and only while a ScriptedAdverts is the provider in
        // use.
        if (!CanShow() || !script) return Later([](Advert& advert) { advert.OnFailed("it cannot be shown"); });
        m_Shown = true;
        script->Shown.Add(m_Unit);
        Later([](Advert& advert) { advert.OnOpened(); });
        // The value is copied now, so a later change of the script doesn't alter this advert's
        // revenue.
        Later([value = script->Value](Advert& advert) { advert.OnPaid(value); });
        if (m_Format == AdvertFormat::Rewarded && script->Rewards) Later([](Advert& advert) { advert.OnRewarded(); });
        Later([](Advert& advert) { advert.OnClosed(); });
    }

private:
    // A handler may release the advert, so this holds a reference.
    void Later(std::function<void(Advert&)> step) {
        PostToMain([advert = Ref<Advert>(this), step = std::move(step)] {
            if (advert) step(*advert);
        });
    }

    AdvertFormat m_Format;
    Text m_Unit;
    bool m_Shown = false;
};

} // namespace

void ScriptedAdverts::Load(AdvertFormat format, const Text& unit, Callback<Shared<Advert>, int> loaded) {
    const int fault = Faults.Get(unit);
    Shared<Advert> advert;
    // With a fault, the callback gets a null advert and the code.
    if (fault == 0) advert = New<ScriptedAdvert>(format, unit);
    m_Held.Add([=] { AnswerLater(loaded, advert, fault); });
    if (!Holds) Release();
}

void ScriptedAdverts::Release() {
    // The list is emptied first, so no load is answered twice.
    for (const std::function<void()>& answer : std::exchange(m_Held, {})) answer();
}

void ScriptedAdverts::TellConsent(const Text& network, const Text& name, bool value) {
    Consents.Put(network + "/" + name, value);
}

} // namespace engine
