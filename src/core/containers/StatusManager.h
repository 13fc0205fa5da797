#pragma once

#include "core/Prelude.h"
#include "engine/frame/Time.h"

// The status of a machine that is handled frame by frame. Its owner calls Update() once a frame, which applies the
// last change that was asked for; for the whole frame after it IsChanged() is true.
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
    // Jumps at once. The change is announced only if asked for, and then by the next Update() once more.
    void Reset(T aStatus, bool aReset = false) {
        prevStatus = nowStatus;
        nowStatus = nextStatus = aStatus;
        bCheckTrg = true;
        m_Since = nullptr;
        bChange = resetChanged = aReset;
    }

    bool IsChanged() const { return bChange; }
    T GetStatus() const { return nowStatus; }
    // The next Update() does not announce a Reset again.
    T GetStatusAndMarkUsed() {
        resetChanged = false;
        return nowStatus;
    }
    T GetPreStatus() const { return prevStatus; }
    T GetNextStatus() const { return nextStatus; }
    // Whole milliseconds of real time since the last change; 0 after a Reset.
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
