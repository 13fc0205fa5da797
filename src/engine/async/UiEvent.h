#pragma once

#include "engine/async/Callback.h"

namespace engine {

// An event of a widget: handlers that its template binds, and listeners that code adds while the game runs.
//     m_ButtonClose->OnClick.Append(this, &Dialog::Close);
template <class... Arguments>
class UiEvent : private Callback<Arguments...> {
    using Listeners = Callback<Arguments...>;

public:
    using Listeners::Append;
    using Listeners::AppendOnce;
    using Listeners::Contains;
    using Listeners::Remove;
    // Takes the place of all other listeners; the authored handlers stay.
    using Listeners::Set;

    // The listeners go, the authored handlers stay.
    void RemoveListeners() { Listeners::Clear(); }
    // Everything goes.
    void Clear() {
        m_Authored.Clear();
        m_AuthoredCount = 0;
        RemoveListeners();
    }

    // For what the template binds.
    template <class O, class F>
    void Author(O owner, F handler) {
        m_Authored.Append(owner, std::move(handler));
        ++m_AuthoredCount;
    }
    int AuthoredCount() const { return m_AuthoredCount; }

    void operator()(Arguments... arguments) const {
        // The authored ones may free this event.
        const Listeners listeners = *this;
        m_Authored(arguments...);
        listeners(arguments...);
    }

private:
    Listeners m_Authored;
    int m_AuthoredCount = 0;
};

} // namespace engine
