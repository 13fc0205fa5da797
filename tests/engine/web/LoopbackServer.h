#pragma once

#include "engine/Prelude.h"

#include <mutex>
#include <thread>

namespace engine {

// A web server on this machine that answers with the very bytes a test gives it.
class LoopbackServer {
public:
    // Gets the request as it came, head and body. The connection stays open after the answer; an empty one closes it.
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
