/*
 * Returns the platform services to their initial state by dropping their providers.
 */
#include "engine/platform/Service.h"

#include "engine/draw/Gpu.h"
#include "engine/platform/Adverts.h"
#include "engine/platform/Consent.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Device.h"
#include "engine/platform/Extras.h"
#include "engine/platform/Notifications.h"
#include "engine/platform/Permissions.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Sharing.h"
#include "engine/platform/SocialLogin.h"
#include "engine/platform/Store.h"
#include "engine/platform/WebViews.h"

namespace engine {

namespace {
// The fold calls each Reset from left to right. The next Get creates the plain base class again,
// so references from an earlier Get or Use must not be kept.
template <class... Services>
void Reset() {
    (Services::Reset(), ...);
}
} // namespace

void ResetServices() {
    // A service that is missing here would keep its provider and state.
    Reset<Achievements, Adverts, Analytics, Consent, Desktop, Device, Gallery, Gpu, Notifications, Permissions, Screen,
          Sharing, SocialLogin, Store, Vibration, WebViews>();
}

} // namespace engine
