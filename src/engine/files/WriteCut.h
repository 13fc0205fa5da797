#pragma once

namespace engine {

// For tests: ends all writing in the middle, as if the process had been killed there. Of the changes to files that
// begin from now on the first ones are made, the next one is cut off halfway, and it and all later ones throw.
class WriteCut {
public:
    explicit WriteCut(int changes);
    ~WriteCut();
    WriteCut(const WriteCut&) = delete;

    static bool WasReached();
};

namespace detail {

// Whether the change that begins now may be made.
bool MayChangeFiles();

} // namespace detail
} // namespace engine
