#pragma once

namespace engine {

// For tests: simulates that the process is killed while writing. The first "changes" writes succeed, the next
// one is cut off halfway, and it and all later ones throw.
class WriteCut {
public:
    explicit WriteCut(int changes);
    ~WriteCut();
    WriteCut(const WriteCut&) = delete;

    static bool WasReached();
};

namespace detail {

// Returns false if the change that starts now must fail.
bool MayChangeFiles();

} // namespace detail
} // namespace engine
