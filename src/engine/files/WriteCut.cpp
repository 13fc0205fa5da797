/*
 * Counts writes down from the limit while a WriteCut lives: with 2, the third call fails and
 * leaves -1 for WasReached.
 */
#include "engine/files/WriteCut.h"

#include <atomic>
#include <climits>

namespace engine {

namespace {

std::atomic<bool> s_Cuts = false;
std::atomic<int> s_Left = INT_MAX;

} // namespace

WriteCut::WriteCut(int changes) {
    s_Left = changes;
    s_Cuts = true;
}

WriteCut::~WriteCut() { s_Cuts = false; }

bool WriteCut::WasReached() { return s_Left < 0; }

bool detail::MayChangeFiles() { return !s_Cuts || s_Left-- > 0; }

} // namespace engine
