#include "puzzle/stage/StageClock.h"

void StageClock::AddPuzzleInvoke(float delay, const Callback<>& action, const std::function<bool()>& finished) {
    m_Invokers.Add({delay, action, finished});
}

void StageClock::UpdatePuzzleInvokers(float deltatime) {
    for (PuzzleInvoker& invoker : m_Invokers) invoker.delaytime -= deltatime;
    // An action may add others, which wait at least for the next frame.
    for (int32_t i = 0, count = m_Invokers.Count(); i < count && i < m_Invokers.Count();) {
        const PuzzleInvoker& invoker = m_Invokers[i];
        if (invoker.delaytime > 0 && !(invoker.finishjudgefunc && invoker.finishjudgefunc())) {
            ++i;
            continue;
        }
        const Callback<> action = invoker.action;
        m_Invokers.RemoveAt(i);
        --count;
        action();
    }
}
