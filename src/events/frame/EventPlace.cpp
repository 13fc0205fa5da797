/*
 * Creates an event's scene and turns off the island's camera for as long as the object lives. The
 * destructor undoes both and restores the dialogs' filter color.
 */
#include "events/frame/EventPlace.h"

#include "engine/draw/Camera.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "island/IslandManager.h"
#include "island/companions/HiddenCompanions.h"
#include "ui/dialogs/PopupManager.h"

namespace {

void ShowIsland(bool isShown) {
    if (!IslandManager::HasInstance()) return;
    if (const Ref<Camera> island = IslandManager::Instance()->Camera) island->SetEnabled(isShown);
}

} // namespace

EventPlace::EventPlace(const Shared<Template>& place) : m_Root(Instantiate(place->Root())) {
    if (IslandManager::HasInstance()) m_Hidden = std::make_unique<HiddenCompanions>(*IslandManager::Instance());
    ShowIsland(false);
}

EventPlace::~EventPlace() {
    if (m_Root) Destroy(m_Root);
    // The members are destroyed after this body, so m_Hidden is released when the camera is
    // already on again.
    ShowIsland(true);
    if (PopupManager::IsExist()) PopupManager::Instance()->SetBlackFilterColorDefault();
}
