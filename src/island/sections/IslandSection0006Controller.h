/*
 * Declares a section that finds its spits by seat number, where a seat is an index into the list
 * of section objects. Its overrides lead to the two private methods that set the meat and the
 * building in motion.
 */
#pragma once

#include "island/IslandSectionBaseController.h"
#include "island/sections/SectionObject.h"

namespace engine {
class Animator;
}

// The grill, with the spits that its visitors turn.
class IslandSection0006Controller : public IslandSectionBaseController {
public:
    ENUM(UniqueObjectType, int32_t, None = -1, BigMeat = 0, SmallMeat);
    struct UniqueObjectInfo0006 : UniqueSectionObjectInfo {
        // An entry without a type stays None, and InitMeat passes over it.
        UniqueObjectType ObjectType = UniqueObjectType::None;
        DESCRIBED(UniqueObjectInfo0006);
    };

    void OnEnable() override;
    void Init() override;
    void UpdateFacilityEventController() override;
    void ReloadEditSectionObject(int32_t building, bool isPreview) override;
    Ref<engine::Animator> GetMeat(int32_t seat) const; // null if there is none

private:
    void InitMeat();
    Routine InitMainObjectRoutine() const;

    // The order matters: moving an entry gives its spit another seat in GetMeat.
    List<Shared<UniqueObjectInfo0006>> UniqueSectionObjectInfoList = List<Shared<UniqueObjectInfo0006>>::Empty();
    Text SmallMeatIdleAnimationName = "";
    DESCRIBED(IslandSection0006Controller);
};
