#pragma once

#include "core/Prelude.h"
#include "engine/frame/Time.h"

// The status of a state machine that is updated in each frame. Its owner calls Update() once a frame, which applies the
// last requested change. IsChanged() is then true for that whole frame.
template <class T>
class StatusManager {
public:
    explicit StatusManager(T aStatus) : nowStatus(aStatus), nextStatus(aStatus), prevStatus(aStatus) {}

    void Update() {
        bChange = (bCheckTrg && nowStatus != nextStatus) || resetChanged;
        if (bChange) {
            resetChanged = false;
            prevStatus = nowStatus;
            nowStatus = nextStatus;
            m_Since = Time::RealSeconds();
        }
        bCheckTrg = false;
    }
    void Change(T aStatus, bool isUpdate = false) {
        nextStatus = aStatus;
        bCheckTrg = true;
        if (isUpdate) Update();
    }
    // Sets the status at once. With aReset, IsChanged() is true now and also after the next Update().
    void Reset(T aStatus, bool aReset = false) {
        prevStatus = nowStatus;
        nowStatus = nextStatus = aStatus;
        bCheckTrg = true;
        m_Since = nullptr;
        bChange = resetChanged = aReset;
    }

    bool IsChanged() const { return bChange; }
    T GetStatus() const { return nowStatus; }
    // Returns the status, and keeps the next Update() from reporting a Reset again.
    T GetStatusAndMarkUsed() {
        resetChanged = false;
        return nowStatus;
    }
    T GetPreStatus() const { return prevStatus; }
    T GetNextStatus() const { return nextStatus; }
    // Returns the real time since the last change in whole milliseconds, or 0 after a Reset.
    float GetStayTime() const {
        return m_Since.HasValue() ? std::floor(static_cast<float>((Time::RealSeconds() - m_Since.Value()) * 1000)) : 0;
    }

private:
    T nowStatus;
    T nextStatus;
    T prevStatus;
    bool bCheckTrg = true;
    bool bChange = false;
    bool resetChanged = false;
    Nullable<double> m_Since = Time::RealSeconds();
};
