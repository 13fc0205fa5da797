#pragma once

#include "engine/web/WebRequest.h"

#include <atomic>

namespace engine {

// A copy of the request's data at the time of sending.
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

// A single sending of a request. Thread-safe.
class WebExchange : public std::enable_shared_from_this<WebExchange> {
public:
    WebExchange(WebCall call, std::shared_ptr<WebRequest> request);

    const WebCall Call;

    // The first call of one of these ends the exchange; later ones are ignored.
    void Answer(WebAnswer answer);
    void Fail(WebEnd end, const Text& error);
    bool HasEnded() const { return m_Ended; }

    // A total of 0 means that it is unknown.
    void ReportProgress(int64_t received, int64_t total);
    float Progress() const;

private:
    void End(WebEnd end, Shared<WebAnswer> answer, const Text& error);

    std::atomic<bool> m_Ended = false;
    // Released on the main thread, since the request must not be destroyed on another one.
    std::shared_ptr<WebRequest> m_Request;
    const std::weak_ptr<WebRequest> m_ProgressTo;
    std::atomic<bool> m_ProgressPosted = false;
    std::atomic<int64_t> m_Received = 0, m_Total = 0;
};

// Transfers requests to servers.
class WebWire {
public:
    virtual ~WebWire() = default;
    // Must end the exchange in every case.
    virtual void Send(std::shared_ptr<WebExchange> exchange) = 0;
    // Called after a request was aborted, so that its connection can be closed.
    virtual void Abort() {}

    static WebWire& Current();
    // Replaces the network, or restores it if null.
    static void Replace(WebWire* wire);
};

} // namespace engine
