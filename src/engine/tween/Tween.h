#pragma once

#include "engine/async/HandlerList.h"
#include "engine/async/Wait.h"
#include "engine/objects/SceneObject.h"
#include "engine/tween/Ease.h"
#include "engine/values/Curve.h"

namespace engine {

class Motion;
namespace detail {
class TweenCore;
}

// What happens in further rounds: restart, go back and forth, or continue from the end value.
ENUM(Loops, int32_t, Restart = 0, YoYo = 1, Incremental = 2);

// A key for finding running tweens: the object that they change, or a number or text given with SetId.
struct TweenKey {
    enum class Kind : uint8_t { None, Target, Number, Name };

    TweenKey() = default;
    TweenKey(int id) : Of(Kind::Number), Number(id) {}
    TweenKey(Text id) : Of(Kind::Name), Name(std::move(id)) {}
    TweenKey(const char* id) : TweenKey(Text(id)) {}
    template <class T>
    requires std::is_convertible_v<const T&, Owner> TweenKey(const T& target)
        : Of(Kind::Target), Number(static_cast<int>(Owner(target).Id())) {}
    friend bool operator==(const TweenKey&, const TweenKey&) = default;

    Kind Of = Kind::None;
    int Number = 0;
    Text Name;
};

// An animation of a value, and the handle to it:
//     m_Fade = TweenAlpha(m_Group, 0, 0.25f).SetEase(Ease::Linear).OnComplete(this, [this] { Hide(); });
// It starts in the next tween step, reads its start value then, and ends without an error when its target is destroyed.
// In routines and tasks, co_await waits for its end, whatever the reason. Calls on an empty handle do nothing.
class Tween {
public:
    Tween() = default;
    // "target" is the object by which the tween can be found.
    Tween(const Owner& target, std::unique_ptr<Motion> motion, float seconds);

    explicit operator bool() const { return m_Core != nullptr; }
    // True while it moves or waits for its delay.
    bool IsRunning() const;
    // True if it has reached its end, by itself or through Complete().
    bool IsComplete() const;

    Tween& SetDelay(float seconds);
    Tween& SetEase(Ease ease);
    Tween& SetEase(Curve ease);
    // The default is game time.
    Tween& SetClock(Clock clock);
    // The speed of the tween's own time. May be changed while it runs.
    Tween& SetTimeScale(float scale);
    // The number of rounds; -1 for an endless tween.
    Tween& SetLoops(int count, Loops kind = Loops::Restart);
    // Adds the end value to the start value.
    Tween& SetRelative();
    // Interprets the duration as a speed in units per second.
    Tween& SetBySpeed();
    // Sets a key by which the tween can be found.
    Tween& SetId(TweenKey id);

    // Ends the tween when this object is destroyed, in addition to its target.
    Tween& BindTo(const Owner& owner);
    // Completes the tween as soon as the object becomes inactive.
    Tween& CompleteOnDisable(Ref<SceneObject> object);

    // Called when the tween first moves.
    template <class O, class F>
    Tween& OnStart(O owner, F handler) {
        return Add(Moment::Start, owner, detail::Closure::Of<>(owner, std::move(handler)));
    }
    // Called after each change.
    template <class O, class F>
    Tween& OnUpdate(O owner, F handler) {
        return Add(Moment::Update, owner, detail::Closure::Of<>(owner, std::move(handler)));
    }
    // Called after each round.
    template <class O, class F>
    Tween& OnLoop(O owner, F handler) {
        return Add(Moment::Loop, owner, detail::Closure::Of<>(owner, std::move(handler)));
    }
    template <class O, class F>
    Tween& OnComplete(O owner, F handler) {
        return Add(Moment::Complete, owner, detail::Closure::Of<>(owner, std::move(handler)));
    }

    // Sets the end value and runs the callbacks, before this returns. Endless tweens are unaffected.
    void Complete();
    // Stops at the current value, without callbacks.
    void Kill();
    // Starts again from the start value, after this delay. A tween that has ended stays ended.
    void Restart(float delay);

    auto operator co_await() const {
        return TestWait([tween = *this] { return !tween.IsRunning(); }, true);
    }

private:
    friend class Sequence;
    enum class Moment { Start, Update, Loop, Complete };
    Tween& Add(Moment moment, const Owner& owner, detail::Closure&& handler);

    std::shared_ptr<detail::TweenCore> m_Core;
};

} // namespace engine
