/*
 * Runs the queued calls to a service one at a time. PushReq numbers and queues a call, Update
 * makes the oldest one current, ReplyEvent stores its response, and a later Update passes that to
 * the handler.
 */
#include "social/accounts/ZUNSNS.h"

#include "engine/objects/Component.h"
#include "engine/text/Format.h"

namespace {

Static<int32_t> s_FireSeqNo; // shared by all services

} // namespace

Text ZUNSNS::Response::ToText() const {
    const Text line = Format("#{0} Result:[{1}] {2}", reqseq, result, message);
    return std::holds_alternative<std::monostate>(detail) ? line : line + "\r\n" + ToDump(detail);
}

void ZUNSNS::Refuse(const char* operation, const Handler& handler) {
    handler({RESULT_ERORR, Text(operation) + " not immplemented"});
}

void ZUNSNS::Init(const Ref<Component>& host) {
    m_Host = host;
    m_Step = STEP::NONE;
}

int32_t ZUNSNS::PushReq(OP_TYPE type, const Handler& handler) {
    if (m_Step == STEP::NONE) return SEQ_INVALID;
    int32_t& last = s_FireSeqNo;
    // Skips 0, which callers take for a refusal.
    if (++last == SEQ_INVALID) ++last;
    m_Queue.push_back({last, type, handler, {}});
    return last;
}

bool ZUNSNS::ReplyEvent(int32_t seqno, Response response) {
    response.reqseq = seqno;
    const auto take = [&](Request& request) {
        if (request.seqno != seqno || request.response) return false;
        request.response = std::move(response);
        return true;
    };
    if (m_Current && take(*m_Current)) {
        m_Step = STEP::COMM_RESULT;
        return true;
    }
    // A call that is still waiting keeps its early response, and Update then skips COMM_WAIT for
    // it.
    return std::ranges::any_of(m_Queue, take);
}

void ZUNSNS::Update() {
    if (m_Step == STEP::IDLE && !m_Queue.empty()) {
        m_Current = std::move(m_Queue.front());
        m_Queue.pop_front();
        m_Step = m_Current->response ? STEP::COMM_RESULT : STEP::COMM_WAIT;
    } else if (m_Step == STEP::COMM_RESULT) {
        const Request done = std::move(*m_Current);
        m_Current.reset(); // later responses to this call are ignored
        // Must precede the handler: set afterwards, the step would undo a Stop that the handler
        // calls.
        m_Step = STEP::IDLE;
        done.handler(*done.response);
    }
}
