#pragma once

#include "engine/web/WebRequest.h"

#include <atomic>

namespace engine {

// What goes out, copied when the request is sent.
struct WebCall {
    WebMethod Method = WebMethod::Get;
    Text Address;
    HeaderList Headers;
    Bytes Body;
    double ConnectTimeout = 0;
    double Timeout = 0;
    double Standstill = 0;
    size_t LongestAnswer = 0;
};

// One sending of a request, as the wire sees it. Any thread.
class WebExchange : public std::enable_shared_from_this<WebExchange> {
public:
    WebExchange(WebCall call, std::shared_ptr<WebRequest> request);

    const WebCall Call;

    // The first of these ends it, the others do nothing.
    void Answer(WebAnswer answer);
    void Fail(WebEnd end, const Text& error);
    bool HasEnded() const { return m_Ended; }

    // A total of 0 is an unknown one.
    void ReportProgress(int64_t received, int64_t total);
    float Progress() const;

private:
    void End(WebEnd end, Shared<WebAnswer> answer, const Text& error);

    std::atomic<bool> m_Ended = false;
    // Given to the main thread with the end, since the request must not be destroyed on another one.
    std::shared_ptr<WebRequest> m_Request;
    const std::weak_ptr<WebRequest> m_ProgressTo;
    std::atomic<bool> m_ProgressPosted = false;
    std::atomic<int64_t> m_Received = 0, m_Total = 0;
};

// What carries requests to servers.
class WebWire {
public:
    virtual ~WebWire() = default;
    // Must end the exchange in every case.
    virtual void Send(std::shared_ptr<WebExchange> exchange) = 0;
    // One that is under way has ended early, so that its connection can be closed.
    virtual void Abort() {}

    static WebWire& Current();
    // Puts another wire in the place of the network's, or that one back for none.
    static void Replace(WebWire* wire);
};

} // namespace engine
