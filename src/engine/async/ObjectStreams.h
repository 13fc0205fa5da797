#pragma once

#include "engine/async/Subject.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// Events of a scene object, as streams that end with it.

// Fires in each frame in which the object is active.
Observable<> EveryFrame(Ref<SceneObject> of);
// Fires in the frame with this number, counted from the subscription, and then in every period-th frame.
Observable<> EveryFrames(Ref<SceneObject> of, int first, int period);
// Fires when the object is about to be destroyed, if it was ever active. Its own components must override OnDestroy
// instead, since their subscriptions have ended by then.
Observable<> Destroyed(Ref<SceneObject> of);
// Fires when the object, or one above it, has got another parent.
Observable<> ParentChanged(Ref<SceneObject> of);

// Sends the value of get() at once, and again whenever a frame finds it changed.
//     Watch(GetSceneObject(), [] { return Data::Hearts(); }).Subscribe(this, [this](int hearts) { Show(hearts); });
template <class F>
auto Watch(Ref<SceneObject> of, F get) {
    using T = std::decay_t<std::invoke_result_t<F&>>;
    return Observable<T>::From([of, get](Subscriber<T> to) {
        T last = get();
        to.Next(last);
        const auto test = [to, get, last = std::move(last)]() mutable {
            T now = get();
            if (now == last) return;
            last = now;
            to.Next(std::move(now));
        };
        const Subscription frames =
            EveryFrame(of).Subscribe(to.GetOwner(), test, [to](std::exception_ptr) { to.Complete(); });
        to.WhenOver([frames] { frames.Dispose(); });
    });
}

} // namespace engine
