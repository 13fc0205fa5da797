#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Nullable.h"
#include "engine/values/Text.h"

namespace engine {

enum class Network { None = 0, Mobile = 1, Local = 2 };

// What the program runs on. Tests write to the members.
class Device : public Service<Device> {
public:
    Device();

    Text Language; // "ja", "en", "zh"
    Text Script;   // "Hant" or "Hans" for Chinese, else empty
    Text Country;  // "JP"
    Text Model;
    Text Machine;    // tells it from all others
    Text SystemName; // from the settings: servers know their paths by it
    Text SystemVersion;

    // How the server at this address is reached; cheap to ask. One on this machine needs no network.
    Network Reachability(const Text& server);
    Nullable<Network> FixedReachability; // answers instead when it is set

    // Whether the host of a web address is this machine itself.
    static bool IsThisMachine(const Text& address);

    // Bytes that can still be stored in the folder.
    int64_t FreeSpace(std::string_view folder) const;
    Nullable<int64_t> FixedFreeSpace;

    int64_t UsedMemory() const; // by this program, in bytes
    int64_t SystemUsedMemory() const;

    // Made when it is first asked for, and lasts until it is deleted.
    Text InstallationId();
    bool HasInstallationId() const;
    void SetInstallationId(const Text& id);
    void DeleteInstallationId();
    // Whether it has come here with a copy of another machine's files, where it may still be in use.
    bool IsInstallationCopied() const;

    // The link that started the program, or none; those that come while it runs are raised.
    Text StartLink;
    Callback<Text> OnLink;

private:
    Network m_Reachability = Network::None;
    bool m_ReachesItself = false;
    int64_t m_AskAgain = 0;
};

} // namespace engine
