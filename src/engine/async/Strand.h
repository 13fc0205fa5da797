#pragma once

#include "engine/async/Wait.h"
#include "engine/objects/Ref.h"

#include <exception>
#include <utility>

namespace engine {

class Strand;

// A counted hold on a strand.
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

// One coroutine and what became of it. A routine or task that is started is the root of a row of strands,
// each awaiting the next as a part of itself; the innermost one, the leaf, executes or waits.
// Holds are counted on the main thread only.
class Strand {
public:
    enum class Status : uint8_t { Made, Running, Stopped, Ended, Cancelled };

    Strand(std::coroutine_handle<> frame, Ref<Object> self) : m_Frame(frame), m_Self(self) {}
    virtual ~Strand();
    Strand(const Strand&) = delete;
    Strand& operator=(const Strand&) = delete;

    Status GetStatus() const { return m_Status; }
    // It was to give a value and has not; then nobody who awaits it can go on.
    virtual bool LacksResult() const { return false; }
    void SetError(std::exception_ptr error) { m_Error = std::move(error); }
    // Throws what ended it, if it was an error.
    void TakeError();
    // Called by a coroutine that waits for this one.
    void AwaitedBy(Strand& parent, std::source_location place);

    void Hold() { ++m_Holds; }
    void Release() {
        if (--m_Holds == 0) delete this;
    }

private:
    friend class Strands;
    friend void detail::BeginWait(Strand& strand, WaitState& wait);
    friend void detail::EndWait(Strand& strand);

    std::coroutine_handle<> m_Frame; // none when the coroutine has ended
    Ref<Object> m_Self;              // the object whose method it is, or none
    int m_Holds = 0;
    Status m_Status = Status::Made;
    bool m_StopAsked = false;
    bool m_ErrorTaken = false;
    std::exception_ptr m_Error;
    Strand* m_Parent = nullptr;
    Strand* m_Root = this;

    // The rest is used by roots.
    bool m_IsTask = false;
    bool m_Executing = false;
    bool m_IsAway = false; // on a worker thread
    enum class Row : uint8_t { None, Routines, Tasks, Stopped } m_Row = Row::None;
    int m_Place = -1; // in that row
    Strand* m_Leaf = nullptr;
    WaitState* m_Wait = nullptr;
    std::exception_ptr m_TestError; // thrown by the condition it waited for
    Ref<Object> m_Owner;
    CancelToken m_Token;
    StrandHold<Strand> m_Awaited; // another root, and the wait for it
    WaitState m_AwaitedWait;
};

} // namespace engine
