#pragma once

#include "engine/async/Callback.h"
#include "engine/values/ByteView.h"
#include "engine/values/Shared.h"
#include "engine/web/HeaderList.h"

namespace engine {

class WebExchange;

enum class WebMethod { Get, Post, Put };

// How a request ended. Answered means that there was a response, whatever its status.
enum class WebEnd { None, Answered, Failed, Aborted, ConnectTimedOut, TimedOut };

struct WebAnswer {
    int Status = 0;
    HeaderList Headers;
    Bytes Body;

    // The body as UTF-8, without a byte-order mark.
    Text BodyText() const;
};

// An HTTP request, which can be sent repeatedly. Each sending ends exactly once, on the main thread in a later frame,
// whatever happens. The request is kept alive until then.
//     auto request = New<WebRequest>(WebMethod::Get, address);
//     request->Headers.Set("accept-encoding", "gzip");
//     request->OnFinished.Set(this, [this](WebRequest& request) { Show(request.Answer()); });
//     request->Send();
// A gzip response is decompressed if the headers ask for gzip. Get requests to "file://" addresses, and to addresses
// inside the application's package ("jar:file://…!/…"), read files from the disk.
class WebRequest : public std::enable_shared_from_this<WebRequest> {
public:
    WebRequest(WebMethod method, Text address);
    // Percent-encodes a key or value of a query, or a part of a path. Keeps letters, digits and "-._~".
    static Text Escape(std::string_view text);
    static Text Unescape(std::string_view text); // a "%" without two digits is kept

    // Sent unchanged, in addition to those that the connection requires. After a redirection, only headers about
    // formats are sent.
    HeaderList Headers;
    Bytes Body;
    void SetBody(ByteView content) { Body = content.Copy(); }

    // In seconds. Timeout is counted from the connection; with 0, only a connection without any traffic ends the
    // request.
    double ConnectTimeout = DefaultTimeout();
    double Timeout = DefaultTimeout();
    // Ends the request if the connection has carried no data for this long, in seconds. With 0 that only happens to
    // requests without a Timeout.
    double Standstill = 0;
    // In bytes, compressed and decompressed. A longer response is an error.
    size_t LongestAnswer = 512 << 20;
    // The default for requests created from now on.
    static void SetDefaultTimeout(double seconds);
    static double DefaultTimeout();

    Callback<WebRequest&> OnFinished;
    Callback<WebRequest&> OnProgress;

    // Must not be called while the request is running.
    void Send();
    // Does nothing unless the request is running.
    void Abort();

    bool IsWorking() const { return m_Exchange != nullptr; }
    // The results of the latest sending.
    WebEnd End() const { return m_End; }
    const Shared<WebAnswer>& Answer() const { return m_Answer; }
    // The reason if there is no response. It contains neither the address nor any content.
    const Text& ErrorText() const { return m_ErrorText; }
    // From 0 to 1; 0 while the length of the response is unknown.
    float Progress() const;

private:
    friend class WebExchange;

    void Finish(WebEnd end, Shared<WebAnswer> answer, const Text& error);

    WebMethod m_Method;
    Text m_Address;
    std::shared_ptr<WebExchange> m_Exchange; // set while the request is running
    bool m_AbortAsked = false;
    WebEnd m_End = WebEnd::None;
    Shared<WebAnswer> m_Answer;
    Text m_ErrorText;
};

} // namespace engine
