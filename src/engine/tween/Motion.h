#pragma once

namespace engine {

// What a tween changes on its way.
class Motion {
public:
    virtual ~Motion() = default;

    // Reads where it starts. The end counts from there when relative.
    virtual void Begin(bool /*relative*/) {}
    // Sets what lies at this share of the way, which eases may lead below 0 and above 1. Each round that counts on
    // begins where the last one ended.
    virtual void Apply(float share, int rounds) = 0;
    // How far it goes, for tweens with a speed.
    virtual float Length(bool /*relative*/) { return 0; }
    // Goes back to the start for another round.
    virtual void Rewind() {}
};

} // namespace engine
