#include "server/BriefCalls.h"

#include "engine/values/Static.h"

namespace BriefCalls {
namespace {

constexpr double PauseSeconds = 180;

Dict<Text, double>& Pauses() { // the end of each pause, by kind of request
    static Static<Dict<Text, double>> s_Pauses{Dict<Text, double>::Empty()};
    return s_Pauses;
}

} // namespace

bool IsPaused(const char* call) { return Time::RealSeconds() < Pauses().Get(call, 0); }
void Pause(const char* call) { Pauses().Put(call, Time::RealSeconds() + PauseSeconds); }
void EndPause(const char* call) { Pauses().Remove(call); }
void EndPauses() { Pauses().Clear(); }

} // namespace BriefCalls
