/*
 * Simulates a server inside the process. Send() records the call, lets the newest fitting rule
 * produce the answer, and keeps the exchange open until its frames and seconds have passed. Open
 * exchanges advance by one step per posted callback on the main queue, which renews itself while
 * any remain.
 */
#include "engine/web/ScriptedWeb.h"

#include "engine/frame/MainQueue.h"
#include "engine/frame/Time.h"
#include "engine/web/Gzip.h"

namespace engine {

namespace {

// The limits of the simulated network for requests that set none.
constexpr double c_LongestConnecting = 300, c_LongestStandstill = 60;

WebAnswer Pack(const ScriptedAnswer& scripted) {
    WebAnswer answer;
    answer.Status = scripted.Status;
    answer.Headers = scripted.Headers;
    answer.Body.Resize(scripted.Body.size());
    std::ranges::copy(scripted.Body, answer.Body.Data());
    if (scripted.Gzip) {
        answer.Body = Gzip(answer.Body);
        answer.Headers.Set("Content-Encoding", "gzip");
    }
    // Applied after compression, so it harms the packed data. With 10 bytes, byte 5 changes, for
    // example from 0x41 to 0x51.
    if (scripted.Damaged && !answer.Body.IsEmpty()) answer.Body[answer.Body.Count() / 2] ^= 0x10;
    return answer;
}

} // namespace

ScriptedWeb::ScriptedWeb() { Replace(this); }

ScriptedWeb::~ScriptedWeb() {
    Replace(nullptr);
    for (const Open& open : m_Open) open.Exchange->Fail(WebEnd::Aborted, "the scripted server ended");
}

void ScriptedWeb::DropOpen() {
    // Releases the exchanges without failing them, unlike the destructor.
    m_Open.Clear();
    m_StepPosted = false;
}

void ScriptedWeb::On(const Text& part, Script script) { m_Rules.Add({part, std::move(script)}); }

void ScriptedWeb::On(const Text& part, ScriptedAnswer answer) {
    On(part, [answer = std::move(answer)](const WebCall&) { return answer; });
}

void ScriptedWeb::Send(std::shared_ptr<WebExchange> exchange) {
    const WebCall& call = exchange->Call;
    m_Calls.Add(call);
    // Stays in force if no rule fits.
    ScriptedAnswer answer{.Dropped = true};
    for (int i = m_Rules.Count() - 1; i >= 0; --i) {
        if (!call.Address.Contains(m_Rules[i].Part)) continue;
        answer = Script(m_Rules[i].Answer)(call); // works on a copy, since the script may add rules
        break;
    }
    Open open{std::move(exchange), std::move(answer), Time::RealSeconds()};
    // This step counts as the first frame: an answer with Frames = 1 and no seconds ends here, one
    // with Frames = 3 needs two more steps.
    if (Step(open)) return;
    m_Open.Add(std::move(open));
    StepNextFrame();
}

bool ScriptedWeb::Step(Open& open) {
    WebExchange& exchange = *open.Exchange;
    const ScriptedAnswer& answer = open.Answer;
    if (exchange.HasEnded()) return true;
    const double seconds = Time::RealSeconds() - open.Start;
    ++open.FramesPassed;
    if (answer.Unreachable) {
        const double limit = exchange.Call.ConnectTimeout;
        if (seconds < (limit > 0 ? limit : c_LongestConnecting)) return false;
        exchange.Fail(WebEnd::ConnectTimedOut, "no connection in time");
        return true;
    }
    double limit = exchange.Call.Timeout > 0 ? exchange.Call.Timeout : c_LongestStandstill;
    // The simulated server sends nothing before its response.
    if (exchange.Call.Standstill > 0) limit = std::min(limit, exchange.Call.Standstill);
    // With Timeout 60, Standstill 5 and an answer after 10 seconds, the call fails at 5. If the
    // answer is due after 3 seconds but the step comes only at 6, it still counts as received in
    // time.
    if (seconds >= limit && seconds < answer.Seconds) {
        exchange.Fail(WebEnd::TimedOut, "no full answer in time");
        return true;
    }
    if (seconds < answer.Seconds || open.FramesPassed < answer.Frames) return false;
    if (answer.Dropped) {
        exchange.Fail(WebEnd::Failed, "the connection broke");
    } else {
        exchange.ReportProgress(answer.Body.size(), answer.Body.size());
        exchange.Answer(Pack(answer));
    }
    return true;
}

void ScriptedWeb::StepAll() {
    // Step() counts frames in the entry, while the predicate gets it as const.
    m_Open.RemoveIf([this](const Open& open) { return Step(const_cast<Open&>(open)); });
    if (!m_Open.IsEmpty()) StepNextFrame();
}

void ScriptedWeb::StepNextFrame() {
    // Allows one posted step at a time; several would count a frame more than once.
    if (std::exchange(m_StepPosted, true)) return;
    // m_Self dies with this object, so a step that is still queued then finds nothing and returns.
    PostToMain([self = std::weak_ptr(m_Self)] {
        const auto web = self.lock();
        if (!web) return;
        (*web)->m_StepPosted = false;
        (*web)->StepAll();
    });
}

} // namespace engine
