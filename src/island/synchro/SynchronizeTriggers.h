#pragma once

#include "core/Prelude.h"

#include <functional>

// Decides when a group of animators restarts together. Check() returns true once for each restart.
class SynchronizeTriggerBase {
public:
    virtual ~SynchronizeTriggerBase() = default;
    virtual bool Check() { return std::exchange(isFirst, false); } // true for the first call only

protected:
    bool isFirst = true;
};

// Restarts the group when a number has changed, such as that of the dancers on a floor.
class SynchronizeNumTrigger : public SynchronizeTriggerBase {
public:
    explicit SynchronizeNumTrigger(std::function<int32_t()> number) : check(std::move(number)) {}
    bool Check() override;

    int32_t Num = 0;

private:
    std::function<int32_t()> check;
};

// Restarts the group when a parent has begun to play.
class SynchronizeParentTrigger : public SynchronizeTriggerBase {
public:
    explicit SynchronizeParentTrigger(std::function<bool()> isPlaying) : IsParentPlay(std::move(isPlaying)) {}
    bool Check() override;

private:
    std::function<bool()> IsParentPlay;
    bool isSync = false;
};

// Restarts the group if somebody has asked for it since the last check.
class SynchronizePostTrigger : public SynchronizeTriggerBase {
public:
    void Call() { trigger = true; }
    bool Check() override { return std::exchange(trigger, false); }

private:
    bool trigger = false;
};
