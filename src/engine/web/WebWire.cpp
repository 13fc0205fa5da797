/*
 * Carries the outcome of a request from the thread that transfers it back to the main thread.
 * Answer and Fail both lead to End, which lets only the first outcome through and posts it to the
 * request. Progress takes its own path, where many reports may share one posted call.
 */
#include "engine/web/WebWire.h"

#include "engine/frame/MainQueue.h"
#include "engine/web/CurlWire.h"
#include "engine/web/Gzip.h"

namespace engine {

namespace {

WebWire* s_Replacement = nullptr;

} // namespace

WebExchange::WebExchange(WebCall call, std::shared_ptr<WebRequest> request)
    : Call(std::move(call)), m_Request(request), m_ProgressTo(request) {}

void WebExchange::Answer(WebAnswer answer) {
    try {
        // The body is unpacked only if the call itself asked for gzip. If Gunzip throws, the
        // exchange ends as Failed instead.
        if (Call.Headers.Get("accept-encoding").Contains("gzip") &&
            answer.Headers.Get("content-encoding").Contains("gzip") && !answer.Body.IsEmpty())
            answer.Body = Gunzip(answer.Body, Call.LongestAnswer);
        End(WebEnd::Answered, New<WebAnswer>(std::move(answer)), nullptr);
    } catch (const std::exception& error) {
        Fail(WebEnd::Failed, error.what());
    }
}

void WebExchange::Fail(WebEnd end, const Text& error) { End(end, nullptr, error); }

void WebExchange::End(WebEnd end, Shared<WebAnswer> answer, const Text& error) {
    // The atomic swap lets one thread pass, so m_Request is moved out only once.
    if (m_Ended.exchange(true)) return;
    PostToMain([request = std::move(m_Request), end, answer, error] { request->Finish(end, answer, error); });
}

void WebExchange::ReportProgress(int64_t received, int64_t total) {
    m_Received = received;
    m_Total = total;
    if (m_ProgressPosted.exchange(true)) return;
    PostToMain([self = shared_from_this()] {
        // Cleared before OnProgress, so that a report arriving meanwhile posts again.
        self->m_ProgressPosted = false;
        const std::shared_ptr<WebRequest> request = self->m_ProgressTo.lock();
        // Skips the report if the request belongs to another exchange by now.
        if (request && request->m_Exchange == self) request->OnProgress(*request);
    });
}

float WebExchange::Progress() const {
    const int64_t total = m_Total;
    return total > 0 ? std::min(1.0f, static_cast<float>(m_Received) / static_cast<float>(total)) : 0.0f;
}

WebWire& WebWire::Current() {
    if (s_Replacement) return *s_Replacement;
    static CurlWire network;
    return network;
}

void WebWire::Replace(WebWire* wire) { s_Replacement = wire; }

} // namespace engine
