/*
 * Starts HTTP requests and holds their results. Send() makes a new exchange and passes it to a
 * worker for local files or to the current wire for the network; errors on the way become failures
 * of the exchange. The exchange later calls Finish(), which stores the outcome and notifies the
 * listener. A set m_Exchange marks the request as running.
 */
#include "engine/web/WebRequest.h"

#include "engine/async/WorkerPool.h"
#include "engine/files/Files.h"
#include "engine/values/Static.h"
#include "engine/web/WebWire.h"

#include <charconv>

namespace engine {

namespace {

Static<double> s_DefaultTimeout{60};

// Returns the path of a file for a local address, or null for a network address. Addresses inside the application's
// package have the form "jar:file://<package>!/<path>"; the package is a folder here.
Text LocalPath(const Text& address) {
    if (address.StartsWith("file://")) return address.View().substr(7);
    if (!address.StartsWith("jar:file://")) return nullptr;
    return Text(address.View().substr(11)).Replace("!/", "/");
}

void ReadLocal(WebExchange& exchange, const Text& path) {
    if (exchange.Call.Method != WebMethod::Get) return exchange.Fail(WebEnd::Failed, "a file can only be read");
    try {
        exchange.Answer({.Status = 200, .Body = Files::Read(path)});
    } catch (const Error&) {
        exchange.Fail(WebEnd::Failed, "the file cannot be read");
    }
}

// A line break in a header would start another header.
bool HasUnsafeHeader(const HeaderList& headers) {
    // The unsigned parameter matters: bytes of UTF-8 from 0x80 on would be negative as signed char
    // and count as control characters.
    const auto isControl = [](unsigned char c) { return (c < ' ' && c != '\t') || c == 0x7F; };
    for (const HeaderList::Header& header : headers.All())
        if (header.Name.IsEmpty() || header.Name.View().find_first_of(" :") != std::string_view::npos ||
            std::ranges::any_of(header.Name.View(), isControl) || std::ranges::any_of(header.Value.View(), isControl))
            return true;
    return false;
}

} // namespace

Text WebAnswer::BodyText() const {
    std::string_view text = ByteView(Body).View();
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    return text;
}

WebRequest::WebRequest(WebMethod method, Text address) : m_Method(method), m_Address(std::move(address)) {}

void WebRequest::SetDefaultTimeout(double seconds) { s_DefaultTimeout = seconds; }
double WebRequest::DefaultTimeout() { return s_DefaultTimeout; }

void WebRequest::Send() {
    if (IsWorking()) ThrowError(ErrorKind::State, "a web request was sent while it is working");
    m_End = WebEnd::None;
    m_Answer = nullptr;
    m_ErrorText = nullptr;
    // The request must be owned by a shared_ptr, or shared_from_this() throws.
    m_Exchange = std::make_shared<WebExchange>(
        WebCall{m_Method, m_Address, Headers, Body, ConnectTimeout, Timeout, Standstill, LongestAnswer},
        shared_from_this());
    try {
        if (const Text path = LocalPath(m_Address); !path.IsAbsent()) {
            // The worker holds the exchange and the path, not this request.
            RunOnWorker([exchange = m_Exchange, path] { ReadLocal(*exchange, path); });
        } else if (HasUnsafeHeader(Headers)) {
            m_Exchange->Fail(WebEnd::Failed, "a header has characters that are not allowed");
        } else {
            WebWire::Current().Send(m_Exchange);
        }
    } catch (const std::exception& error) {
        m_Exchange->Fail(WebEnd::Failed, error.what());
    }
}

void WebRequest::Abort() {
    if (!IsWorking()) return;
    // Remembered separately, because the exchange may already have its answer; Finish() then
    // discards that answer.
    m_AbortAsked = true;
    m_Exchange->Fail(WebEnd::Aborted, "aborted");
    WebWire::Current().Abort();
}

Text WebRequest::Escape(std::string_view text) {
    std::string escaped;
    // Unsigned, so that c >> 4 is a valid index. A space becomes "%20", and "é" in UTF-8 becomes
    // "%C3%A9".
    for (const unsigned char c : text) {
        const bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' ||
                           c == '.' || c == '_' || c == '~';
        if (plain) escaped += static_cast<char>(c);
        else escaped.append({'%', "0123456789ABCDEF"[c >> 4], "0123456789ABCDEF"[c & 15]});
    }
    return escaped;
}

Text WebRequest::Unescape(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        uint8_t byte = 0;
        const char *digits = text.data() + i + 1, *end = digits + 2;
        // Both digits must be present and used up: "%2F" gives "/", while "100%" and "%4G" stay as
        // they are. A "+" is not turned into a space.
        if (text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, end, byte, 16).ptr == end) {
            plain += static_cast<char>(byte);
            i += 2;
        } else {
            plain += text[i];
        }
    }
    return plain;
}

float WebRequest::Progress() const {
    if (m_Exchange) return m_Exchange->Progress();
    return m_Answer ? 1 : 0;
}

void WebRequest::Finish(WebEnd end, Shared<WebAnswer> answer, const Text& error) {
    // Cleared before the callback, so that a listener can call Send() again from OnFinished.
    m_Exchange = nullptr;
    // The response may have arrived before the abort, and only waited for this frame.
    const bool aborted = std::exchange(m_AbortAsked, false);
    m_End = aborted ? WebEnd::Aborted : end;
    m_Answer = aborted ? nullptr : std::move(answer);
    m_ErrorText = aborted ? "aborted" : error;
    OnFinished(*this);
}

} // namespace engine
