#pragma once

#include "engine/async/HandlerList.h"

namespace engine {

// A list of handlers to be called later. Each belongs to an owner, and is skipped once its owner is destroyed.
//     popup->OnClose.Append(this, [this] { Refresh(); });
//     popup->OnClose.Append(this, &HomeMenu::OnPopupClosed);
//     Show(id, {this, [this](PopupBase* popup) { Fill(popup); }}); // for a parameter Callback<PopupBase*> filled
// A handler takes all arguments or none. Handlers may remove or replace themselves, or destroy their object or this
// callback, while they are called: a call goes to the handlers that existed when it began. An error in one of them is
// logged. Copies are independent, but a handler that was for one call only, or is disposed, ends in all of them.
template <class... Arguments>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class O, class F>
    requires std::is_convertible_v<O, Owner> Callback(O owner, F handler) { Append(owner, std::move(handler)); }

    // False if there is no handler, or if the owners of all handlers are gone.
    explicit operator bool() const { return !m_Handlers.IsEmpty(); }

    // Returns the owner of the first handler, or null.
    Ref<Object> FirstOwner() const { return m_Handlers.FirstOwner(); }

    // Replaces all handlers by this one.
    template <class O, class F>
    void Set(O owner, F handler) {
        *this = Callback(owner, std::move(handler));
    }
    template <class O, class F>
    Subscription Append(O owner, F handler) {
        return m_Handlers.Add(owner, detail::Closure::Of<Arguments...>(owner, std::move(handler)));
    }
    void Append(const Callback& more) { m_Handlers.AddAll(more.m_Handlers); }
    // Adds a handler for the next call only.
    template <class O, class F>
    Subscription AppendOnce(O owner, F handler) {
        return m_Handlers.Add(owner, detail::Closure::Of<Arguments...>(owner, std::move(handler)), true);
    }
    // Removes the newest handler that is this method.
    template <class T, class Method>
    bool Remove(T* owner, Method method) {
        return m_Handlers.Remove(owner, detail::Closure::Of<Arguments...>(owner, method));
    }
    template <class T, class Method>
    bool Contains(T* owner, Method method) const {
        return m_Handlers.Contains(owner, detail::Closure::Of<Arguments...>(owner, method));
    }
    void Clear() { m_Handlers.Clear(); }

    void operator()(Arguments... arguments) const {
        m_Handlers.Call([&](detail::Handler& handler) { handler.Code.template Call<Arguments...>(arguments...); });
    }

private:
    detail::HandlerList m_Handlers;
};

} // namespace engine
