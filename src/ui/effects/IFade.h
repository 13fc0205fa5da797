#pragma once

// Covers a part of the screen, from 0 for none to 1 for all of it. Controlled by Fade.
class IFade {
public:
    virtual float Range() const = 0;
    virtual void SetRange(float range) = 0;

protected:
    ~IFade() = default;
};
