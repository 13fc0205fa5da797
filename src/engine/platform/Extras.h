#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

// Small services. These base classes only log each call, at the most detailed level.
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
    // Measures the time between both calls.
    virtual void StartTrace(const Text& name);
    virtual void StopTrace(const Text& name);
};

} // namespace engine
