#pragma once

#include "engine/async/Observable.h"

namespace engine {

// The calls of a Callback or UiEvent that lies in holder, as a stream.
//     EventStream<>(button, button->OnClick).First().Subscribe(this, [this] { … });
template <class T = Nothing, class Event>
Observable<T> EventStream(Ref<Object> holder, Event& event) {
    return Observable<T>::From([holder, &event](Subscriber<T> to) {
        if (holder.IsNull()) return to.Complete();
        Subscription heard;
        if constexpr (std::is_same_v<T, Nothing>) heard = event.Append(to.GetOwner(), [to] { to.Next(); });
        else heard = event.Append(to.GetOwner(), [to](const T& value) { to.Next(value); });
        to.WhenOver([heard] { heard.Dispose(); });
    });
}

} // namespace engine
