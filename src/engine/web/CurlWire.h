#pragma once

#include "engine/web/WebWire.h"

#include <mutex>
#include <thread>

namespace engine {

// The network. A single thread carries out all transfers.
class CurlWire : public WebWire {
public:
    CurlWire();
    ~CurlWire() override;

    void Send(std::shared_ptr<WebExchange> exchange) override;
    void Abort() override;

private:
    struct Transfer;
    using Transfers = std::vector<std::unique_ptr<Transfer>>;

    void Run();
    void TakeNew(Transfers& transfers);
    void TakeFinished();
    // Ends transfers that were aborted or have timed out, removes all that have ended, and returns how long the thread
    // may sleep.
    int DropEnded(Transfers& transfers);

    void* m_Multi;
    std::mutex m_Lock;
    std::vector<std::shared_ptr<WebExchange>> m_New;
    bool m_Closing = false;
    std::thread m_Thread;
};

} // namespace engine
