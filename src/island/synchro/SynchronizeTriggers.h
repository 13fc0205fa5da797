#pragma once

#include "core/Prelude.h"

#include <functional>

// Says when a group of animators begins anew together. True once for each time that it happens.
class SynchronizeTriggerBase {
public:
    virtual ~SynchronizeTriggerBase() = default;
    virtual bool Check() { return std::exchange(isFirst, false); } // at the beginning alone

protected:
    bool isFirst = true;
};

// A number has changed: dancers on a floor, for example.
class SynchronizeNumTrigger : public SynchronizeTriggerBase {
public:
    explicit SynchronizeNumTrigger(std::function<int32_t()> number) : check(std::move(number)) {}
    bool Check() override;

    int32_t Num = 0;

private:
    std::function<int32_t()> check;
};

// Somebody has begun to play.
class SynchronizeParentTrigger : public SynchronizeTriggerBase {
public:
    explicit SynchronizeParentTrigger(std::function<bool()> isPlaying) : IsParentPlay(std::move(isPlaying)) {}
    bool Check() override;

private:
    std::function<bool()> IsParentPlay;
    bool isSync = false;
};

// Whoever wants it has called since it was last asked.
class SynchronizePostTrigger : public SynchronizeTriggerBase {
public:
    void Call() { trigger = true; }
    bool Check() override { return std::exchange(trigger, false); }

private:
    bool trigger = false;
};
