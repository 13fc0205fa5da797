#pragma once

#include "engine/async/Callback.h"
#include "engine/frame/MainQueue.h"

#include <memory>

namespace engine {

// Something that the device or its makers provide. The class itself answers where there is none; a real provider and
// the scripted ones of tests derive from it and take its place:
//     Vibration::Get().Vibrate(20);
//     ScriptedStore& store = Store::Use<ScriptedStore>();
// All answers come on the main thread and in a later frame, one for each request, failures included.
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
    // Calls an event of the provider, if it is still in use then.
    template <class Provider, class... Arguments>
    static void RaiseLater(Callback<Arguments...> Provider::*event, std::type_identity_t<Arguments>... arguments) {
        PostToMain([=] {
            if (Provider* provider = dynamic_cast<Provider*>(s_Provider.get())) (provider->*event)(arguments...);
        });
    }

private:
    inline static std::unique_ptr<T> s_Provider;
};

// Every service as at the start of the program.
void ResetServices();

} // namespace engine
