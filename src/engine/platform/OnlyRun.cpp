#include "engine/platform/OnlyRun.h"

#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/platform/Device.h"

#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>
#include <algorithm>
#include <cerrno>
#include <cstring>

namespace engine {

namespace {

constexpr size_t LongestLink = 16 * 1024;

sockaddr_un Address() {
    sockaddr_un address{.sun_family = AF_UNIX};
    const Text path = Folders::Device() + "/links";
    if (path.Size() < sizeof(address.sun_path)) std::memcpy(address.sun_path, path.Str().c_str(), path.Size() + 1);
    return address;
}

} // namespace

bool OnlyRun::Begin(const Text& link) {
    const sockaddr_un address = Address();
    const auto* at = reinterpret_cast<const sockaddr*>(&address);
    m_Socket = socket(AF_UNIX, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const size_t size = std::min(link.Size(), LongestLink);
    const bool isHeard = sendto(m_Socket, link.Str().data(), size, 0, at, sizeof(address)) >= 0;
    if (isHeard || errno == EAGAIN) return false; // the other one may be too busy to listen
    unlink(address.sun_path);                     // of a run that was killed
    if (bind(m_Socket, at, sizeof(address)) != 0)
        Log::Warning("No links can be opened while the program runs: " + Folders::Device().Str() + "/links");
    return true;
}

OnlyRun::~OnlyRun() {
    sockaddr_un own{};
    socklen_t size = sizeof(own);
    if (getsockname(m_Socket, reinterpret_cast<sockaddr*>(&own), &size) == 0 && *own.sun_path) unlink(own.sun_path);
    close(m_Socket);
}

bool OnlyRun::TakeLinks() const {
    bool hasStarted = false;
    char link[LongestLink];
    for (ssize_t size; (size = recv(m_Socket, link, sizeof(link), 0)) >= 0;) {
        hasStarted = true;
        if (size > 0) Device::Get().OnLink(Text(std::string_view(link, size)));
    }
    return hasStarted;
}

} // namespace engine
