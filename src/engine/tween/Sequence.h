#pragma once

#include "engine/tween/Tweens.h"

namespace engine {

// Combines tweens, one after another or in parallel, into one tween:
//     Sequence()
//         .Append(TweenScale(m_Icon, 1.2f, 0.1f))
//         .Append(TweenScale(m_Icon, 1, 0.1f))
//         .Join(TweenAlpha(m_Label, 1, 0.1f))
//         .AppendAction(this, [this] { Next(); });
// The sequence controls its parts: their own clocks, time scales and ids no longer apply. It must be complete before it
// starts, and no part may be endless.
class Sequence : public Tween {
public:
    Sequence();

    // Starts the part after all others have ended.
    Sequence& Append(const Tween& part);
    // Starts the part together with the last added one.
    Sequence& Join(const Tween& part);
    Sequence& Insert(double second, const Tween& part);
    Sequence& AppendPause(float seconds);
    template <class O, class F>
    Sequence& AppendAction(O owner, F action) {
        return Append(CallAfter(owner, 0, std::move(action)));
    }
    template <class O, class F>
    Sequence& InsertAction(double second, O owner, F action) {
        return Insert(second, CallAfter(owner, 0, std::move(action)));
    }

private:
    class Parts;
    explicit Sequence(Parts* parts);

    Parts* m_Parts; // owned by the tween
};

} // namespace engine
