#pragma once

#include "engine/async/Wait.h"
#include "engine/objects/Ref.h"

#include <exception>
#include <utility>

namespace engine {

class Strand;

// A reference-counted pointer to a strand.
template <class T = Strand>
class StrandHold {
public:
    StrandHold() = default;
    explicit StrandHold(T* strand) : m_Strand(strand) {
        if (m_Strand) m_Strand->Hold();
    }
    StrandHold(const StrandHold& other) : StrandHold(other.m_Strand) {}
    StrandHold(StrandHold&& other) noexcept : m_Strand(std::exchange(other.m_Strand, nullptr)) {}
    StrandHold& operator=(StrandHold other) noexcept {
        std::swap(m_Strand, other.m_Strand);
        return *this;
    }
    ~StrandHold() {
        if (m_Strand) m_Strand->Release();
    }
    T* Get() const { return m_Strand; }
    T* operator->() const { return m_Strand; }
    explicit operator bool() const { return m_Strand != nullptr; }

private:
    T* m_Strand = nullptr;
};

// One coroutine and its state. A routine or task that was started is the root of a chain of strands, each awaiting the
// next; the innermost one, the leaf, is running or waiting. The reference count isn't thread-safe: only the main thread
// changes it.
class Strand {
public:
    enum class Status : uint8_t { Made, Running, Stopped, Ended, Cancelled };

    Strand(std::coroutine_handle<> frame, Ref<Object> self) : m_Frame(frame), m_Self(self) {}
    virtual ~Strand();
    Strand(const Strand&) = delete;
    Strand& operator=(const Strand&) = delete;

    Status GetStatus() const { return m_Status; }
    // True if the coroutine should have returned a value but hasn't. A coroutine that awaits it can't continue then.
    virtual bool LacksResult() const { return false; }
    void SetError(std::exception_ptr error) { m_Error = std::move(error); }
    // Rethrows the error that ended the coroutine, if there was one.
    void TakeError();
    // Called by the coroutine that starts waiting for this one.
    void AwaitedBy(Strand& parent, std::source_location place);

    void Hold() { ++m_Holds; }
    void Release() {
        if (--m_Holds == 0) delete this;
    }

private:
    friend class Strands;
    friend void detail::BeginWait(Strand& strand, WaitState& wait);
    friend void detail::EndWait(Strand& strand);

    std::coroutine_handle<> m_Frame; // null when the coroutine has ended
    Ref<Object> m_Self;              // the object whose method this is, or null
    int m_Holds = 0;
    Status m_Status = Status::Made;
    bool m_StopAsked = false;
    bool m_ErrorTaken = false;
    std::exception_ptr m_Error;
    Strand* m_Parent = nullptr;
    Strand* m_Root = this;

    // The other members are used by root strands only.
    bool m_IsTask = false;
    bool m_Executing = false;
    bool m_IsAway = false; // true while it runs on a worker thread
    enum class Row : uint8_t { None, Routines, Tasks, Stopped } m_Row = Row::None;
    int m_Place = -1; // its index in the list of running strands
    Strand* m_Leaf = nullptr;
    WaitState* m_Wait = nullptr;
    std::exception_ptr m_ConditionError; // an error thrown by the condition that the strand waits for
    Ref<Object> m_Owner;
    CancelToken m_Token;
    StrandHold<Strand> m_Awaited; // another root strand that this one waits for
    WaitState m_AwaitedWait;
};

} // namespace engine
