#pragma once

#include "engine/async/Callback.h"
#include "engine/values/ByteView.h"
#include "engine/values/Shared.h"
#include "engine/web/HeaderList.h"

namespace engine {

class WebExchange;

enum class WebMethod { Get, Post, Put };

// How a request ended. Any status of the server counts as an answer.
enum class WebEnd { None, Answered, Failed, Aborted, ConnectTimedOut, TimedOut };

struct WebAnswer {
    int Status = 0;
    HeaderList Headers;
    Bytes Body;

    // The body as UTF-8, without a byte-order mark.
    Text BodyText() const;
};

// A request that can be sent any number of times. Each sending ends exactly once, on the main thread and in a later
// frame, whatever happens; the request lives until then.
//     auto request = New<WebRequest>(WebMethod::Get, address);
//     request->Headers.Set("accept-encoding", "gzip");
//     request->OnFinished.Set(this, [this](WebRequest& request) { Show(request.Answer()); });
//     request->Send();
// An answer in gzip is decoded if the headers ask for gzip. Without a method other than Get, "file://" addresses
// and those inside the application's package ("jar:file://…!/…") are read from the disk.
class WebRequest : public std::enable_shared_from_this<WebRequest> {
public:
    WebRequest(WebMethod method, Text address);
    // A key or value of a query, or a part of a path, as it stands in an address: all but letters, digits and "-._~"
    // percent-encoded.
    static Text Escape(std::string_view text);
    static Text Unescape(std::string_view text); // a "%" without two digits stays

    // Sent as they are, and none besides those that carry the connection. Only headers that name formats follow
    // a redirection.
    HeaderList Headers;
    Bytes Body;
    void SetBody(ByteView content) { Body = content.Copy(); }

    // In seconds. The second one counts from the connection; with 0 only a connection that stands still ends it.
    double ConnectTimeout = DefaultTimeout();
    double Timeout = DefaultTimeout();
    // Ends a connection that carries nothing for so long, however much time is left. With 0 only that without a
    // timeout.
    double Standstill = 0;
    // In bytes, also when it is packed. A longer answer is a failure.
    size_t LongestAnswer = 512 << 20;
    // For requests made from now on.
    static void SetDefaultTimeout(double seconds);
    static double DefaultTimeout();

    Callback<WebRequest&> OnFinished;
    Callback<WebRequest&> OnProgress;

    // Not while it is working.
    void Send();
    // Does nothing unless it is working.
    void Abort();

    bool IsWorking() const { return m_Exchange != nullptr; }
    // These tell of the latest sending.
    WebEnd End() const { return m_End; }
    const Shared<WebAnswer>& Answer() const { return m_Answer; }
    // Why there is no answer. It names neither address nor content.
    const Text& ErrorText() const { return m_ErrorText; }
    // From 0 to 1, and 0 as long as the length of the answer is unknown.
    float Progress() const;

private:
    friend class WebExchange;

    void Finish(WebEnd end, Shared<WebAnswer> answer, const Text& error);

    WebMethod m_Method;
    Text m_Address;
    std::shared_ptr<WebExchange> m_Exchange; // while it is working
    bool m_AbortAsked = false;
    WebEnd m_End = WebEnd::None;
    Shared<WebAnswer> m_Answer;
    Text m_ErrorText;
};

} // namespace engine
