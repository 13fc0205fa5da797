/*
 * Prepares the fires of this section and lights or puts one out when a progress step asks for it.
 * Init starts a task for each object marked as Fire, whereas UniquePerform uses just the first one
 * in the list.
 */
#include "island/sections/IslandSection0000Controller.h"

DESCRIBE(IslandSection0000Controller::UniqueObjectInfo0000, BASE(UniqueProgressObjectInfo), FIELD(ObjectType));
COMPONENT(IslandSection0000Controller, BASE(IslandSectionBaseController), FIELD(UniqueObjectList));

void IslandSection0000Controller::Init() {
    IslandSectionBaseController::Init();
    for (const Shared<UniqueObjectInfo0000>& object : UniqueObjectList)
        if (object->ObjectType == UniqueObjectType::Fire) StartTask(this, object->Init());
}

Task<> IslandSection0000Controller::UniquePerform(int32_t param, Ref<IslandProgressController> /*place*/) {
    const auto isFire = [](const auto& object) { return object->ObjectType == UniqueObjectType::Fire; };
    const Shared<UniqueObjectInfo0000>* const found = UniqueObjectList.Find(isFire);
    if (!found) co_return;
    // Holds its own share of the object, because the awaits below may outlast the list entry.
    const Shared<UniqueObjectInfo0000> fire = *found;
    if (param == static_cast<int32_t>(UniquePerformType::OnFire)) co_await fire->CreateCommonEvent(true);
    if (param == static_cast<int32_t>(UniquePerformType::OffFire)) co_await fire->CleanCommonEvent(false);
}
