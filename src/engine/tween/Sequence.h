#pragma once

#include "engine/tween/Tweens.h"

namespace engine {

// Tweens that follow one another or run side by side, as one tween:
//     Sequence()
//         .Append(TweenScale(m_Icon, 1.2f, 0.1f))
//         .Append(TweenScale(m_Icon, 1, 0.1f))
//         .Join(TweenAlpha(m_Label, 1, 0.1f))
//         .AppendAction(this, [this] { Next(); });
// It drives its parts from now on: their own clocks, ids and ends no longer count. It must be whole before it begins.
class Sequence : public Tween {
public:
    Sequence();

    // When all others are over.
    Sequence& Append(const Tween& part);
    // Together with the last appended one.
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

    Parts* m_Parts; // held by the tween
};

} // namespace engine
