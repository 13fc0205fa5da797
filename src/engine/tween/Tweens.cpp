/*
 * Owns the list of tweens and advances them once per frame through the frame hook. Handlers may
 * add or end tweens while a loop runs, so the loops only visit the entries that were there at the
 * start, and an ended tween is merely marked. StepTweens is the one place that removes entries,
 * after all steps are done.
 */
#include "engine/tween/Tweens.h"

#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"
#include "engine/tween/Motion.h"
#include "engine/tween/TweenCore.h"
#include "engine/values/Static.h"

namespace engine {

namespace {

using Row = std::vector<std::shared_ptr<detail::TweenCore>>;

Static<Row> s_Running; // in the order of their creation

const FrameHook s_Hook(FrameStep::Tweens, &detail::StepTweens);

// Calls a function for each running tween, except those added meanwhile. The function may end any of them.
template <class F>
void ForEach(const TweenKey& key, F act) {
    // Uses an index, because a tween added by the function may reallocate the list. The reference
    // below stays valid, since the list holds pointers.
    for (size_t i = 0, count = s_Running.size(); i < count; ++i) {
        detail::TweenCore& tween = *s_Running[i];
        if (!tween.IsEnded() && !tween.InSequence && tween.IsFoundBy(key)) act(tween);
    }
}

} // namespace

void CompleteTweens(const TweenKey& key) {
    ForEach(key, [](detail::TweenCore& tween) { tween.Complete(); });
}

void KillTweens(const TweenKey& key) {
    ForEach(key, [](detail::TweenCore& tween) { tween.Kill(); });
}

bool IsTweening(const TweenKey& key) {
    bool found = false;
    ForEach(key, [&](detail::TweenCore&) { found = true; });
    return found;
}

namespace detail {

void StepTweens() {
    Row& row = s_Running;
    bool leave = false;
    for (size_t i = 0, count = row.size(); i < count; ++i) {
        TweenCore& tween = *row[i];
        if (!tween.IsEnded() && !tween.InSequence)
            tween.Step(tween.Timed == Clock::Real ? Time::RealDelta() : Time::Delta());
        // Tweens that joined a sequence leave the list too, because the sequence moves them from
        // then on.
        leave |= tween.IsEnded() || tween.InSequence;
    }
    if (!leave) return;
    // Their captures are destroyed last, since that may run code which starts or ends tweens.
    Row ended;
    // Closes the gaps and keeps the order: of A, B and C with B ended, A and C move to places 0
    // and 1 and kept is 2.
    size_t kept = 0;
    for (auto& tween : row) {
        if (tween->IsEnded() || tween->InSequence) ended.push_back(std::move(tween));
        else row[kept++] = std::move(tween);
    }
    row.resize(kept);
    for (const auto& tween : ended)
        if (!tween->InSequence) tween->Release();
}

void CompleteTweensWithout(const SceneObject& object) {
    for (size_t i = 0, count = s_Running.size(); i < count; ++i) {
        TweenCore& tween = *s_Running[i];
        if (tween.IsEnded() || tween.InSequence || tween.CompletedWithout.Id() != object.Id()) continue;
        tween.Complete();
        // Complete does nothing for an endless tween, so it is ended here in any case.
        tween.Kill();
    }
}

// Without a motion, the tween only counts time and calls its handlers.
Tween Delay(const Owner& owner, float seconds, Clock clock) { return Tween(owner, nullptr, seconds).SetClock(clock); }

void AddTween(std::shared_ptr<TweenCore> tween) { s_Running.push_back(std::move(tween)); }

// Includes ended tweens until the next StepTweens removes them.
int CountTweens() { return static_cast<int>(s_Running.size()); }

} // namespace detail
} // namespace engine
