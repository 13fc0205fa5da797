#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

// Services of a call or two. Here the log takes a note of each call at its most detailed level.
namespace engine {

class Vibration : public Service<Vibration> {
public:
    virtual bool IsThere() const { return false; }
    virtual void Vibrate(int64_t milliseconds);
};

class Achievements : public Service<Achievements> {
public:
    virtual void Unlock(const Text& id);
};

class Analytics : public Service<Analytics> {
public:
    virtual void SetProperty(const Text& name, const Text& value);
    // Measures the time between the two.
    virtual void StartTrace(const Text& name);
    virtual void StopTrace(const Text& name);
};

} // namespace engine
