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

// How further rounds of a tween go: from the start again, there and back, or on from the end.
ENUM(Loops, int32_t, Restart = 0, YoYo = 1, Incremental = 2);

// By what running tweens are found: the object that they change, or a number or text that they were given.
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

// A change over time, and the handle to it:
//     m_Fade = TweenAlpha(m_Group, 0, 0.25f).SetEase(Ease::Linear).OnComplete(this, [this] { Hide(); });
// It begins in the next tween step, reads its start value when it first moves, and ends quietly when what it changes
// is gone. Routines and tasks wait for its end, however it comes, with co_await. Calls on an empty handle do nothing.
class Tween {
public:
    Tween() = default;
    // Changes what belongs to the target, by which the tween can be found.
    Tween(const Owner& target, std::unique_ptr<Motion> motion, float seconds);

    explicit operator bool() const { return m_Core != nullptr; }
    // Still under way or waiting for its delay.
    bool IsRunning() const;
    // It reached its end, by itself or by Complete().
    bool IsComplete() const;

    Tween& SetDelay(float seconds);
    Tween& SetEase(Ease ease);
    Tween& SetEase(Curve ease);
    // Game time at first.
    Tween& SetClock(Clock clock);
    // How fast its own time passes; may change on the way.
    Tween& SetTimeScale(float scale);
    // How many rounds it makes; -1 never ends.
    Tween& SetLoops(int count, Loops kind = Loops::Restart);
    // The end value counts from the start value.
    Tween& SetRelative();
    // Its seconds are units a second.
    Tween& SetBySpeed();
    // By which it can be found in place of its handle.
    Tween& SetId(TweenKey id);

    // Ends with the object, whatever it changes.
    Tween& BindTo(const Owner& owner);
    // Jumps to its end as soon as the object is inactive.
    Tween& CompleteOnDisable(Ref<SceneObject> object);

    // When it first moves.
    template <class O, class F>
    Tween& OnStart(O owner, F handler) {
        return Add(Moment::Start, owner, detail::Closure::Of<>(owner, std::move(handler)));
    }
    // After each change.
    template <class O, class F>
    Tween& OnUpdate(O owner, F handler) {
        return Add(Moment::Update, owner, detail::Closure::Of<>(owner, std::move(handler)));
    }
    // After each round.
    template <class O, class F>
    Tween& OnLoop(O owner, F handler) {
        return Add(Moment::Loop, owner, detail::Closure::Of<>(owner, std::move(handler)));
    }
    template <class O, class F>
    Tween& OnComplete(O owner, F handler) {
        return Add(Moment::Complete, owner, detail::Closure::Of<>(owner, std::move(handler)));
    }

    // Sets the end value and runs the callbacks before it returns. An endless tween is left as it is.
    void Complete();
    // Stops where it is, without callbacks.
    void Kill();
    // Once more from the start value, after this delay. An ended tween stays ended.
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
