#pragma once

#include "engine/async/Subject.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// What happens to a scene object, as streams that end with it.

// In each frame in which the object is active.
Observable<> EveryFrame(Ref<SceneObject> of);
// In the frame with this number, counted from subscribing, and then in every period-th one.
Observable<> EveryFrames(Ref<SceneObject> of, int first, int period);
// At the destruction point. The object's own components override OnDestroy, since their subscriptions are over by then.
Observable<> Destroyed(Ref<SceneObject> of);
// It or an object above it got another parent.
Observable<> ParentChanged(Ref<SceneObject> of);

// The value of get() at once, and whenever a frame finds it changed.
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
