#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Nullable.h"
#include "engine/values/Text.h"

namespace engine {

enum class Network { None = 0, Mobile = 1, Local = 2 };

// The machine on which the program runs. Tests set its members.
class Device : public Service<Device> {
public:
    Device();

    Text Language; // "ja", "en", "zh"
    Text Script;   // "Hant" or "Hans" for Chinese, else empty
    Text Country;  // "JP"
    Text Model;
    Text Machine;    // a hash that identifies the machine
    Text SystemName; // from the settings: part of the addresses on the server
    Text SystemVersion;

    // Returns how the server at this address can be reached, without contacting it. A server on this machine needs no
    // network.
    Network Reachability(const Text& server);
    Nullable<Network> FixedReachability; // if set, it is returned instead

    // True if the host of a web address is this machine.
    static bool IsThisMachine(const Text& address);

    // Returns how many bytes can still be stored in the folder.
    int64_t FreeSpace(std::string_view folder) const;
    Nullable<int64_t> FixedFreeSpace;

    int64_t UsedMemory() const; // of this program, in bytes
    int64_t SystemUsedMemory() const;

    // Returns the installation's id. It is created on first use, and kept until it is deleted.
    Text InstallationId();
    bool HasInstallationId() const;
    void SetInstallationId(const Text& id);
    void DeleteInstallationId();
    // True if the id was copied here together with the files of another machine, where it may still be in use.
    bool IsInstallationCopied() const;

    // The link with which the program was started, or an empty text. Links that arrive later are reported by a
    // callback.
    Text StartLink;
    Callback<Text> OnLink;

private:
    Network m_Reachability = Network::None;
    bool m_ReachesItself = false;
    int64_t m_AskAgain = 0;
};

} // namespace engine
