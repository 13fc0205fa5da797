#pragma once

#include "engine/values/Text.h"

namespace engine {

// Allows only one instance per home folder, because two would write to the same saves. A later instance sends its link
// to the first one, and exits.
class OnlyRun {
public:
    OnlyRun() = default;
    OnlyRun(const OnlyRun&) = delete;
    ~OnlyRun();

    // Returns false if the program is running already.
    bool Begin(const Text& link);
    // Called in each frame: reports the links of later instances as if the device had opened them. Returns true if
    // there was such an instance.
    bool TakeLinks() const;

private:
    int m_Lock = -1, m_Socket = -1;
    bool m_IsFirst = false; // this instance holds the lock, and receives links
};

} // namespace engine
