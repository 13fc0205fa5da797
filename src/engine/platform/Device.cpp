#include "engine/platform/Device.h"

#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/stat.h>
#include <sys/sysinfo.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>

namespace engine {
namespace {

const Setting s_SystemName("Device.SystemName");

// Returns the player's locale, such as "zh_TW.UTF-8".
std::string_view Locale() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) return value;
    return "";
}

struct Interfaces {
    bool HasNetwork = false, HasLoopback = false;
};
Interfaces AskInterfaces() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return {};
    Interfaces found;
    for (const ifaddrs* each = all; each; each = each->ifa_next) {
        const bool hasAddress =
            each->ifa_addr && (each->ifa_addr->sa_family == AF_INET || each->ifa_addr->sa_family == AF_INET6);
        if (hasAddress && (each->ifa_flags & IFF_RUNNING))
            (each->ifa_flags & IFF_LOOPBACK ? found.HasLoopback : found.HasNetwork) = true;
    }
    freeifaddrs(all);
    return found;
}

} // namespace

Device::Device() : Language("en"), Script(""), Country("US"), Model("PC"), SystemName(s_SystemName.Get()) {
    const std::string_view locale = Locale();
    const std::string_view language = locale.substr(0, locale.find_first_of("_.@"));
    if (language.size() == 2) Language = language; // "C" and "POSIX" aren't languages
    if (locale.size() >= 5 && locale[2] == '_') Country = locale.substr(3, 2);
    if (Language == "zh") Script = Country == "TW" || Country == "HK" || Country == "MO" ? "Hant" : "Hans";
    try {
        const List<Text> lines = Files::ReadLines("/sys/devices/virtual/dmi/id/product_name");
        if (!lines.IsEmpty() && !lines[0].IsEmpty()) Model = lines[0];
    } catch (const Error&) {
        // Not every machine provides this.
    }
    try {
        // Hashed, because the machine id itself is confidential.
        Machine = HexOf(Digest::Sha256(ByteView("tavro" + Files::ReadText("/etc/machine-id"))));
    } catch (const Error&) {
        Machine = "";
    }
    utsname system;
    if (uname(&system) == 0) SystemVersion = system.release;
}

int64_t Device::FreeSpace(std::string_view folder) const {
    return FixedFreeSpace.HasValue() ? FixedFreeSpace.Value() : Files::FreeSpace(folder);
}

bool Device::IsThisMachine(const Text& address) {
    std::string_view host = address;
    if (const size_t scheme = host.find("://"); scheme != host.npos) host.remove_prefix(scheme + 3);
    host = host.substr(0, host.find_first_of("/?#"));
    if (host.find('@') != host.npos) return false; // the address contains a user name, which our servers never have
    if (host.starts_with('[')) return host.substr(0, host.find(']') + 1) == "[::1]";
    host = host.substr(0, host.find(':'));
    return host == "localhost" || (host.starts_with("127.") && host.find_first_not_of("0123456789.") == host.npos);
}

Network Device::Reachability(const Text& server) {
    if (FixedReachability.HasValue()) return FixedReachability.Value();
    const auto now = std::chrono::steady_clock::now().time_since_epoch() / std::chrono::milliseconds(1);
    if (now >= m_AskAgain) {
        const Interfaces interfaces = AskInterfaces();
        m_Reachability = interfaces.HasNetwork ? Network::Local : Network::None;
        m_ReachesItself = interfaces.HasLoopback;
        m_AskAgain = now + 1000;
    }
    return m_ReachesItself && IsThisMachine(server) ? Network::Local : m_Reachability;
}

int64_t Device::UsedMemory() const {
    // The file has the sizes in pages: the whole program, then its resident part.
    const Text pages = Files::ReadText("/proc/self/statm");
    return std::strtoll(pages.Str().c_str() + std::min(pages.Str().find(' '), pages.Size()), nullptr, 10) *
           sysconf(_SC_PAGESIZE);
}

int64_t Device::SystemUsedMemory() const {
    struct sysinfo memory;
    if (sysinfo(&memory) != 0) return 0;
    return static_cast<int64_t>(memory.totalram - memory.freeram - memory.bufferram) * memory.mem_unit;
}

namespace {

Text IdFile() { return Files::Join(Folders::Device(), "installation"); }

// Returns the inode number of the folder. Machines that share the folder see the same number, and a copy has another
// one.
Text NumberOfFolder() {
    struct stat folder;
    return stat(Folders::Device().Str().c_str(), &folder) == 0 ? ToText(static_cast<int64_t>(folder.st_ino)) : Text("");
}

// Reads the id, and the machine and folder in which it was created.
List<Text> ReadId() {
    const Text path = IdFile();
    return Files::IsMissing(path) ? List<Text>::Empty() : Files::ReadLines(path);
}

} // namespace

Text Device::InstallationId() {
    const List<Text> lines = ReadId();
    const Text id = lines.IsEmpty() || lines[0].IsEmpty() ? NewIdentifier() : lines[0];
    // Notes a new disk or a new system, too. Otherwise, the game would seem to be copied when the other one changes
    // later.
    const bool isNoted =
        lines.Count() >= 3 && (Machine.IsEmpty() || (lines[1] == Machine && lines[2] == NumberOfFolder()));
    if (!isNoted && !IsInstallationCopied()) SetInstallationId(id);
    return id;
}

bool Device::HasInstallationId() const { return Files::Exists(IdFile()); }
void Device::SetInstallationId(const Text& id) {
    Files::Write(IdFile(), id + "\n" + Machine + "\n" + NumberOfFolder() + "\n");
}
void Device::DeleteInstallationId() { Files::Delete(IdFile()); }

bool Device::IsInstallationCopied() const {
    const List<Text> lines = ReadId();
    return lines.Count() >= 3 && !Machine.IsEmpty() && lines[1] != Machine && lines[2] != NumberOfFolder();
}

} // namespace engine
