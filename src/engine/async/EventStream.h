#pragma once

#include "engine/async/Observable.h"

#include <tuple>

namespace engine {

// Returns the calls of a Callback or UiEvent, which is a member of holder, as a stream. A task can await the next call:
//     co_await EventStream(popup, popup->OnClose);
// The wait also ends when the callback is replaced or destroyed; other subscribers aren't told.
template <template <class...> class Event, class... Arguments>
auto EventStream(Ref<Object> holder, Event<Arguments...>& event) {
    static_assert(sizeof...(Arguments) <= 1, "a stream has one value at a time");
    using T = std::tuple_element_t<0, std::tuple<Arguments..., Nothing>>;
    return Observable<T>::From([holder, &event](Subscriber<T> to) {
        if (holder.IsNull()) return to.Complete();
        const auto pass = [to](const Arguments&... value) { to.Next(value...); };
        const Subscription heard = event.Append(to.GetOwner(), pass);
        to.WhenOver([heard] { heard.Dispose(); });
    });
}

} // namespace engine
