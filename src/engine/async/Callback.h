#pragma once

#include "engine/async/HandlerList.h"

namespace engine {

// Handlers that someone calls later; each belongs to an owner and is skipped once that is gone.
//     popup->OnClose.Append(this, [this] { Refresh(); });
//     popup->OnClose.Append(this, &HomeMenu::OnPopupClosed);
//     Show(id, {this, [this](PopupBase* popup) { Fill(popup); }}); // for a parameter Callback<PopupBase*> filled
// A handler takes all arguments or none. A call goes over the handlers that are there when it begins, so they may
// remove or replace themselves and destroy their object or this callback. One that fails is logged.
// Copies are independent.
template <class... Arguments>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class O, class F>
    requires std::is_convertible_v<O, Owner> Callback(O owner, F handler) { Append(owner, std::move(handler)); }

    // False when there is no handler whose owner lives.
    explicit operator bool() const { return !m_Handlers.IsEmpty(); }

    // To whom the first handler belongs, if there is one.
    Ref<Object> FirstOwner() const { return m_Handlers.FirstOwner(); }

    // Takes the place of all others.
    template <class O, class F>
    void Set(O owner, F handler) {
        *this = Callback(owner, std::move(handler));
    }
    template <class O, class F>
    Subscription Append(O owner, F handler) {
        return m_Handlers.Add(owner, detail::Closure::Of<Arguments...>(owner, std::move(handler)));
    }
    void Append(const Callback& more) { m_Handlers.AddAll(more.m_Handlers); }
    // For the next call alone.
    template <class O, class F>
    Subscription AppendOnce(O owner, F handler) {
        return m_Handlers.Add(owner, detail::Closure::Of<Arguments...>(owner, std::move(handler)), true);
    }
    // Methods can be found again; the newest one goes.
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
