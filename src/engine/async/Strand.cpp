/*
 * Links a coroutine to the one that awaits it, and turns calls on routine handles into calls to
 * Strands. A strand that hasn't started joins the awaiting chain as its new leaf, while one
 * already started makes the root of that chain wait for it. Destroying a strand takes it off its
 * row and destroys its frames.
 */
#include "engine/async/Strand.h"

#include "engine/async/Routine.h"
#include "engine/async/Strands.h"
#include "engine/async/Task.h"

namespace engine {

Strand::~Strand() {
    Strands::Delist(*this);
    Strands::DropFrames(*this, m_Status);
}

void Strand::AwaitedBy(Strand& parent, std::source_location place) {
    Strand& root = *parent.m_Root;
    if (m_Status == Status::Made) {
        // The strand becomes a part of the one that awaits it, and starts at once.
        m_Parent = &parent;
        m_Root = &root;
        m_Status = Status::Running;
        // No wait is recorded, so the loop in Strands::Advance resumes the new leaf next.
        root.m_Leaf = this;
        return;
    }
    // Strands that await each other in a circle would never end.
    for (const Strand* next = this; next && next->m_Root->m_Status == Status::Running;
         next = next->m_Root->m_Awaited.Get())
        if (next->m_Root == &root) ThrowError(ErrorKind::State, "a routine awaits itself");
    root.m_Awaited = StrandHold<Strand>(this);
    root.m_AwaitedWait = WaitState();
    root.m_AwaitedWait.Kind = WaitKind::Strand;
    root.m_AwaitedWait.Place = place;
    detail::BeginWait(parent, root.m_AwaitedWait);
}

void Strand::TakeError() {
    // Keeps ReportErrors from logging an error that an awaiting coroutine has received.
    m_ErrorTaken = true;
    if (m_Error) std::rethrow_exception(m_Error);
}

Routine Routine::promise_type::get_return_object() {
    // The new strand starts without references; the returned Routine takes the first.
    m_Strand = new Strand(std::coroutine_handle<promise_type>::from_promise(*this), m_Self);
    return Routine(m_Strand);
}

void Routine::Stop() const {
    if (m_Strand) Strands::Stop(*m_Strand.Get());
}

bool Routine::Step() const { return m_Strand && Strands::StepByHand(*m_Strand.Get()); }

Routine::Awaiter Routine::operator co_await() const { return {{m_Strand}}; }

void detail::RunTask(Strand& strand, Ref<Object> owner, CancelToken token) {
    Strands::StartTask(strand, owner, std::move(token));
}

} // namespace engine
