#pragma once

namespace engine {

// For tests and measurements: while it lives, the disk takes this time for every flush.
class SlowDisk {
public:
    explicit SlowDisk(double seconds);
    ~SlowDisk();
    SlowDisk(const SlowDisk&) = delete;

    // How often the thread that made it has waited.
    int Waits() const;
};

namespace detail {

// Runs before each flush.
void AwaitSlowDisk();

} // namespace detail
} // namespace engine
