#pragma once

#include "engine/async/Callback.h"
#include "engine/frame/MainQueue.h"

#include <memory>

namespace engine {

// The base class of all platform services. The class itself works without the platform's support; real providers, and
// simulated ones for tests, derive from it and replace it:
//     Vibration::Get().Vibrate(20);
// Every request calls back exactly once, on the main thread in a later frame, even if it fails.
template <class T>
class Service {
public:
    virtual ~Service() = default;
    Service(const Service&) = delete;
    Service& operator=(const Service&) = delete;

    static T& Get() {
        if (!s_Provider) s_Provider = std::make_unique<T>();
        return *s_Provider;
    }
    template <class Provider, class... Arguments>
    static Provider& Use(Arguments&&... arguments) {
        auto provider = std::make_unique<Provider>(std::forward<Arguments>(arguments)...);
        Provider& used = *provider;
        s_Provider = std::move(provider);
        return used;
    }
    static void Reset() { s_Provider.reset(); }

protected:
    Service() = default;

    template <class... Arguments>
    static void AnswerLater(const Callback<Arguments...>& answer, std::type_identity_t<Arguments>... arguments) {
        PostToMain([=] { answer(arguments...); });
    }
    // Calls an event of the provider later, if the provider is still in use then.
    template <class Provider, class... Arguments>
    static void RaiseLater(Callback<Arguments...> Provider::*event, std::type_identity_t<Arguments>... arguments) {
        PostToMain([=] {
            if (Provider* provider = dynamic_cast<Provider*>(s_Provider.get())) (provider->*event)(arguments...);
        });
    }

private:
    inline static std::unique_ptr<T> s_Provider;
};

// Resets all services to their state at the start of the program.
void ResetServices();

} // namespace engine
