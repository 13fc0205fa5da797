#pragma once

#include "engine/Prelude.h"

#include <mutex>
#include <thread>

namespace engine {

// A local web server that responds with exactly the bytes that the test provides.
class LoopbackServer {
public:
    // Receives the whole request with header and body, and returns the response. The connection stays open afterwards;
    // an empty response closes it.
    using Handler = std::function<std::string(const std::string& request)>;

    explicit LoopbackServer(Handler handler);
    ~LoopbackServer();

    Text Address(const std::string& path) const;
    int Connections() const;

    static std::string Answer(std::string_view body, std::string_view headers = "", std::string_view status = "200 OK");

private:
    void Accept();
    void Serve(int connection);

    Handler m_Handler;
    int m_Socket;
    int m_Port = 0;
    mutable std::mutex m_Lock;
    std::vector<int> m_Connections;
    std::vector<std::thread> m_Threads;
    std::thread m_Accepting;
};

} // namespace engine
