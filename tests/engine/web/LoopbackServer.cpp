#include "engine/web/LoopbackServer.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>

namespace engine {

LoopbackServer::LoopbackServer(Handler handler) : m_Handler(std::move(handler)) {
    // Clients that heed this variable reach the server directly even if a proxy is set. It stays
    // set for the whole process.
    setenv("no_proxy", "127.0.0.1", 1);
    m_Socket = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(address);
    // The port in the address is 0, so the system picks a free one, and getsockname reads which.
    if (bind(m_Socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(m_Socket, 100) != 0 ||
        getsockname(m_Socket, reinterpret_cast<sockaddr*>(&address), &size) != 0)
        ThrowError(ErrorKind::Io, "the test server has no port");
    m_Port = ntohs(address.sin_port);
    m_Accepting = std::thread([this] { Accept(); });
}

LoopbackServer::~LoopbackServer() {
    // Wakes the blocked accept. Once that thread is joined, the lists no longer change and need no
    // lock.
    shutdown(m_Socket, SHUT_RDWR);
    m_Accepting.join();
    for (const int connection : m_Connections) shutdown(connection, SHUT_RDWR);
    for (std::thread& thread : m_Threads) thread.join();
    // Closed only after the threads have ended, so that none of them can use a number that the
    // system has already given to something else.
    for (const int connection : m_Connections) close(connection);
    close(m_Socket);
}

Text LoopbackServer::Address(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(m_Port) + path;
}

int LoopbackServer::Connections() const {
    const std::lock_guard guard(m_Lock);
    return static_cast<int>(m_Connections.size());
}

std::string LoopbackServer::Answer(std::string_view body, std::string_view headers, std::string_view status) {
    return "HTTP/1.1 " + std::string(status) + "\r\n" + std::string(headers) +
           "Content-Length: " + std::to_string(body.size()) + "\r\n\r\n" + std::string(body);
}

void LoopbackServer::Accept() {
    int connection;
    while ((connection = accept(m_Socket, nullptr, nullptr)) >= 0) {
        const int on = 1;
        setsockopt(connection, IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on));
        const std::lock_guard guard(m_Lock);
        m_Connections.push_back(connection);
        m_Threads.emplace_back([this, connection] { Serve(connection); });
    }
}

void LoopbackServer::Serve(int connection) {
    std::string received;
    char buffer[4096];
    // A request may arrive in pieces, and bytes beyond its end stay in received for the next turn.
    while (true) {
        const size_t head = received.find("\r\n\r\n");
        const size_t length = received.find("Content-Length: ");
        // Without the header, or with the text found only in the body, length is not below head
        // and the body counts as empty. 16 is the length of "Content-Length: ".
        const size_t body = length < head ? std::strtoul(&received[length + 16], nullptr, 10) : 0;
        if (head == std::string::npos || received.size() < head + 4 + body) {
            const ssize_t count = recv(connection, buffer, sizeof(buffer), 0);
            if (count <= 0) return;
            received.append(buffer, count);
            continue;
        }
        const std::string answer = m_Handler(received.substr(0, head + 4 + body));
        received.erase(0, head + 4 + body);
        // MSG_NOSIGNAL turns a vanished client into an error instead of a signal that ends the
        // process.
        if (answer.empty() || send(connection, answer.data(), answer.size(), MSG_NOSIGNAL) < 0) {
            // Only shut down here, because the destructor still closes the descriptor.
            shutdown(connection, SHUT_RDWR);
            return;
        }
    }
}

} // namespace engine
