/*
 * Keeps the shared server state, which callers change through the returned reference, and the
 * separate review flag.
 */
#include "session/ServiceState.h"

#include "engine/values/Static.h"

namespace {

Static<ServiceState> s_Service;
Static<bool> s_IsReview{false};

} // namespace

ServiceState& GetService() { return s_Service; }

bool IsReview() { return s_IsReview; }
void SetReview(bool isReview) { s_IsReview = isReview; }
