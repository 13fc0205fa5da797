#pragma once

namespace engine {

// For tests and measurements: while it exists, each flush to the disk takes this long.
class SlowDisk {
public:
    explicit SlowDisk(double seconds);
    ~SlowDisk();
    SlowDisk(const SlowDisk&) = delete;

    // How often the thread that created it has waited.
    int Waits() const;
};

namespace detail {

// Called before each flush.
void AwaitSlowDisk();

} // namespace detail
} // namespace engine
