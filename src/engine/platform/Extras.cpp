/*
 * Serves vibration, achievements and analytics while no provider has replaced them: each call
 * writes one line to the verbose log and returns, and no id, property or trace is kept.
 */
#include "engine/platform/Extras.h"

#include "engine/files/Log.h"

namespace engine {

void Vibration::Vibrate(int64_t milliseconds) { Log::Verbose("vibration for " + std::to_string(milliseconds) + " ms"); }

void Achievements::Unlock(const Text& id) { Log::Verbose("achievement " + id.Str()); }

void Analytics::SetProperty(const Text& name, const Text& value) {
    Log::Verbose("analytics: " + name.Str() + " = " + value.Str());
}
void Analytics::StartTrace(const Text& name) { Log::Verbose("analytics: start of " + name.Str()); }
void Analytics::StopTrace(const Text& name) { Log::Verbose("analytics: end of " + name.Str()); }

} // namespace engine
