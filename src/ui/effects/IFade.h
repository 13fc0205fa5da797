#pragma once

// Covers a part of the screen, from 0 for nothing to 1 for all of it.
class IFade {
public:
    virtual float Range() const = 0;
    virtual void SetRange(float range) = 0;

protected:
    ~IFade() = default;
};
