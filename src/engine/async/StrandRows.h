#pragma once

#include "engine/async/Strands.h"

#include <vector>

namespace engine {

// All strands that were started. Only for the sources of Strands.
struct Strands::Rows {
    std::vector<Strand*> Routines;                  // in the order of starting, with gaps
    std::vector<Strand*> Tasks;                     // in the order in which they began to wait, with gaps
    std::vector<Strand*> Stopped;                   // in any order; holds no references
    std::vector<std::pair<uint64_t, Strand*>> Away; // on worker threads, by ticket
    std::vector<StrandHold<>> Failed;
    bool SomeEnded = false;
};

} // namespace engine
