#include "engine/platform/OnlyRun.h"

#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/platform/Device.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>
#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstdio>
#include <thread>

namespace engine {

namespace {

constexpr size_t LongestLink = 16 * 1024;
constexpr int TrialsToTell = 100;
constexpr std::chrono::milliseconds BetweenTrials(10);

// The address of a socket must be short, but the path of a folder may be long.
struct Address {
    Address() : Folder(open(Folders::Device().Str().c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC)) {
        std::snprintf(Name.sun_path, sizeof(Name.sun_path), "/proc/self/fd/%d/links", Folder);
    }
    ~Address() { close(Folder); }
    const sockaddr* At() const { return reinterpret_cast<const sockaddr*>(&Name); }

    int Folder;
    sockaddr_un Name{.sun_family = AF_UNIX};
};

} // namespace

// The lock decides which instance is the first, even if two start in the same moment. The socket only transfers links.
bool OnlyRun::Begin(const Text& link) {
    m_Lock = open((Folders::Device() + "/running").Str().c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    const bool isFree = flock(m_Lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
    m_Socket = socket(AF_UNIX, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const Address address;
    if (!isFree) {
        const size_t size = std::min(link.Size(), LongestLink);
        // The other instance may be busy, or still starting.
        for (int i = 0; i < TrialsToTell; ++i) {
            if (sendto(m_Socket, link.Str().data(), size, 0, address.At(), sizeof(address.Name)) >= 0) break;
            std::this_thread::sleep_for(BetweenTrials);
        }
        return false;
    }
    unlink(address.Name.sun_path); // left over by a run that was killed
    m_IsFirst = bind(m_Socket, address.At(), sizeof(address.Name)) == 0;
    if (!m_IsFirst) Log::Warning("No links can be opened while the program runs: " + Folders::Device().Str() + "/links");
    return true;
}

OnlyRun::~OnlyRun() {
    if (m_IsFirst) unlink(Address().Name.sun_path);
    close(m_Socket);
    close(m_Lock); // closed last, so that the socket of a new instance isn't deleted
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
