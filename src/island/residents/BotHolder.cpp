/*
 * Loads one cat at a time and gives it to its owner when it arrives, unless DropBot was called
 * meanwhile.
 */
#include "island/residents/BotHolder.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinBaseController.h"
#include "island/residents/IslandResidents.h"

void BotHolder::LoadBot(const Ref<Component>& owner, int32_t mewkinId, int32_t areaGroup, const Ref<Transform>& place,
                        const Arrived& arrived) {
    m_IsLoading = true;
    // Remembers the count at the request. If loading starts at 0 and DropBot raises it to 1, the
    // late body still carries 0 and is destroyed, without touching the state of a newer request.
    const auto take = [=, this, number = m_Number](const Ref<SceneObject>& body,
                                                   const IslandResidents::Record& record) {
        if (number != m_Number) {
            if (body) Destroy(body);
            return;
        }
        m_IsLoading = false;
        // A failed load leaves HasBot false, so the owner can try again.
        if (!body) return;
        BotMewkin = MewkinBaseController::As<MewkinBaseController>(body);
        BotMewkin->Init(record, areaGroup);
        arrived(body->GetComponent<NavigationAgent>());
        IslandManager::Instance()->Residents->AddBot(BotMewkin);
    };
    IslandManager::Instance()->Companions->LoadBody(mewkinId, place, {owner, take});
}

void BotHolder::DropBot() {
    ++m_Number;
    m_IsLoading = false;
    if (const Ref<MewkinBaseController> cat = std::exchange(BotMewkin, nullptr)) Destroy(cat->GetSceneObject());
}
