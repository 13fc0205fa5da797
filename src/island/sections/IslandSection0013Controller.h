/*
 * Declares a section whose lanterns follow the island's progress when it is set up or enabled
 * again, and can be lit by a step.
 */
#pragma once

#include "island/IslandSectionBaseController.h"
#include "island/sections/SectionObject.h"

// The part of the island with the drum, and its lanterns, which are lit between two steps.
class IslandSection0013Controller : public IslandSectionBaseController {
public:
    ENUM(UniqueProgressType, int32_t, None = -1, Tyotin);
    ENUM(UniquePerformType, int32_t, Tyotin_LightOn);

    struct UniqueProgressInfo0013 : UniqueProgressObjectInfo {
        IslandSection0013Controller::UniqueProgressType ObjectType = UniqueProgressType::None;
        DESCRIBED(UniqueProgressInfo0013);
    };

    void OnEnable() override;
    void Init() override;
    void BetweenTimelineEvent() override;
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> ipc) override;

private:
    // Can be called repeatedly, as it only replays the state that fits the progress.
    void LightUp();

    List<Shared<UniqueProgressInfo0013>> UniqueProgressList = List<Shared<UniqueProgressInfo0013>>::Empty();
    // Turns true at the end of Init and is never reset.
    bool isInit = false;
    DESCRIBED(IslandSection0013Controller);
};
