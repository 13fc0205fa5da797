#pragma once

#include "engine/async/AuthoredCall.h"
#include "engine/async/Callback.h"

namespace engine {

namespace detail {

struct AuthoredCalls {
    // The calls that the template binds. Copies of the template get them, too.
    List<AuthoredCall> Authored;

protected:
    void CallAuthored(const OperationValue& event) const;
};

template <class T>
OperationValue ToOperationValue(const T& argument) {
    if constexpr (std::is_same_v<T, bool>) return {.Flag = argument};
    else if constexpr (std::is_integral_v<T>) return {.Integer = static_cast<int32_t>(argument)};
    else if constexpr (std::is_floating_point_v<T>) return {.Float = static_cast<float>(argument)};
    else if constexpr (std::is_convertible_v<T, Text>) return {.String = argument};
    else return {};
}

} // namespace detail

// An event of a widget: calls that its template binds, and listeners that code adds while the game runs.
//     m_ButtonClose->OnClick.Append(this, &Dialog::Close);
template <class... Arguments>
class UiEvent : public detail::AuthoredCalls, private Callback<Arguments...> {
    using Listeners = Callback<Arguments...>;

public:
    using Listeners::Append;
    using Listeners::AppendOnce;
    using Listeners::Contains;
    using Listeners::Remove;
    // Replaces all listeners. The calls of the template stay.
    using Listeners::Set;

    // Removes the listeners. The calls of the template stay.
    void RemoveListeners() { Listeners::Clear(); }
    // Removes the listeners and the calls of the template.
    void Clear() {
        Authored.Clear();
        RemoveListeners();
    }

    // True if there is anything to call.
    bool IsHeard() const { return !Authored.IsEmpty() || Listeners::operator bool(); }

    void operator()(Arguments... arguments) const {
        // Works on copies, since the template's calls may destroy this event.
        const Listeners listeners = *this;
        if constexpr (sizeof...(Arguments) == 1) CallAuthored(detail::ToOperationValue(arguments...));
        else CallAuthored({});
        listeners(arguments...);
    }
};

// In templates, an event is the list of its calls.
template <class... Arguments>
struct detail::TypeMaker<UiEvent<Arguments...>> : detail::TypeMaker<List<AuthoredCall>> {};

} // namespace engine
