#pragma once

#include "engine/values/Text.h"

namespace engine {

// Lets the program run once for each home folder, since two would write to the same saves. A later start hands the
// link that it was given to the one that runs, and ends.
class OnlyRun {
public:
    OnlyRun() = default;
    OnlyRun(const OnlyRun&) = delete;
    ~OnlyRun();

    // False when the program runs already.
    bool Begin(const Text& link);
    // In each frame: raises the links of later starts as those of the device. Whether there was such a start.
    bool TakeLinks() const;

private:
    int m_Lock = -1, m_Socket = -1;
    bool m_IsFirst = false; // and listens
};

} // namespace engine
