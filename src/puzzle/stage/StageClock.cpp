#include "puzzle/stage/StageClock.h"

#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"

void StageClock::AddPuzzleInvoke(float delay, const Callback<>& action, const std::function<bool()>& finished) {
    m_Invokers.Add({delay, action, finished});
}

void StageClock::UpdatePuzzleInvokers(float deltatime) {
    UpdateCourses(deltatime);
    for (PuzzleInvoker& invoker : m_Invokers) invoker.delaytime -= deltatime;
    // Actions that are added by other actions wait at least until the next frame.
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

void StageClock::Reset() {
    m_Invokers.Clear();
    m_Courses.clear();
    ++m_Resets;
}

void StageClock::Run(Steps<float> course) { GoOn(std::move(course)); }

// Runs the coroutine up to its next wait. It isn't in m_Courses meanwhile, since it may end the stage.
void StageClock::GoOn(Steps<float> course) {
    const int32_t stage = m_Resets;
    try {
        if (!course.Next() || stage != m_Resets) return;
        const float wait = course.Value();
        m_Courses.push_back({std::move(course), wait});
    } catch (const std::exception&) {
        // In these states, this only disturbs a move, or the board behind a dialog.
        if (mPG.Flow->IsPuzzlePlaying() || mPG.Flow->IsPlayersTurn()) throw;
        mPG.End->OnError(); // otherwise the stage waits for the coroutine
    }
}

void StageClock::UpdateCourses(float deltatime) {
    for (Course& course : m_Courses) course.Wait -= deltatime;
    for (size_t i = 0, count = m_Courses.size(); i < count && i < m_Courses.size();) {
        if (m_Courses[i].Wait > 0) {
            ++i;
            continue;
        }
        Steps<float> course = std::move(m_Courses[i].Actions);
        m_Courses.erase(m_Courses.begin() + static_cast<ptrdiff_t>(i));
        --count;
        GoOn(std::move(course));
    }
}
