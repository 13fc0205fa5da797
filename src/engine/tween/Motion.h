#pragma once

namespace engine {

// Applies the value of a tween to its target.
class Motion {
public:
    virtual ~Motion() = default;

    // Reads the start value. If relative, the end value is added to it.
    virtual void Begin(bool /*relative*/) {}
    // Applies the value at this progress, which some easing functions lead below 0 and above 1. With incremental loops,
    // each round starts where the last one ended.
    virtual void Apply(float share, int rounds) = 0;
    // Returns the distance, for tweens with a speed.
    virtual float Length(bool /*relative*/) { return 0; }
    // Returns to the start value for another round.
    virtual void Rewind() {}
};

} // namespace engine
