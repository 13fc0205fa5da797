/*
 * Turns events of a scene object into streams by means of small trigger components. StreamOf adds
 * the trigger when it is first asked for and afterwards returns the Subject of the one present, so
 * all subscribers share it.
 */
#include "engine/async/ObjectStreams.h"

#include "engine/objects/Transform.h"

namespace engine {

namespace {

// Components that are added to the observed object, at most one of each kind.
struct FrameTrigger : Component {
    Subject<> Stream;
    void OnUpdate() override { Stream.Next(); }
};

struct DestroyTrigger : Component {
    Subject<> Stream;
    void OnDestroy() override { Stream.Next(); }
};

struct ParentTrigger : Component {
    Subject<> Stream;
    static void Tell(Transform& moved) {
        // Handlers may destroy objects further down, so each trigger is tested again before its
        // turn.
        for (const Ref<ParentTrigger>& trigger :
             moved.GetSceneObject()->GetComponents<ParentTrigger>(Search::Below, true))
            if (trigger) trigger->Stream.Next();
    }
};

template <class Trigger>
Observable<> StreamOf(const Ref<SceneObject>& of) {
    const Ref<Trigger> present = of->GetComponent<Trigger>();
    return present ? present->Stream : of->AddComponent<Trigger>()->Stream;
}

} // namespace

Observable<> EveryFrame(Ref<SceneObject> of) { return StreamOf<FrameTrigger>(of); }

Observable<> EveryFrames(Ref<SceneObject> of, int first, int period) {
    return Observable<>::From([of, first, period](Subscriber<> to) {
        // With first 3 and period 5, left reaches 0 in frame 3 and is set to 5, so the next values
        // come in frames 8 and 13.
        const auto count = [to, left = first, period]() mutable {
            if (--left > 0) return;
            left = period;
            to.Next();
        };
        const Subscription frames =
            EveryFrame(of).Subscribe(to.GetOwner(), count, [to](std::exception_ptr) { to.Complete(); });
        to.WhenOver([frames] { frames.Dispose(); });
    });
}

Observable<> Destroyed(Ref<SceneObject> of) { return StreamOf<DestroyTrigger>(of); }

Observable<> ParentChanged(Ref<SceneObject> of) {
    // Transforms report a new parent through this pointer, which is set here when the stream is
    // requested.
    Transform::s_WhenReparented = &ParentTrigger::Tell;
    return StreamOf<ParentTrigger>(of);
}

} // namespace engine
