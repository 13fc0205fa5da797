#pragma once

#include "island/IslandSectionBaseController.h"
#include "island/sections/FishingStory.h"
#include "island/sections/SectionObject.h"

// The part of the island with the sushi counter. A table that turns and what lies on it come with its steps, and the
// characters of its stories fish there.
class IslandSection0015Controller : public IslandSectionBaseController {
public:
    ENUM(UniqueObjectType, int32_t, None = -1, Table, Sushi1, Sushi2, Sushi3);
    ENUM(UniqueTypeStory, int32_t, CHANGE_TABLE_ROTATE = 4, SAKURA_OFF); // these follow the steps of FishingStory

    struct UniqueObjectInfo0015 : UniqueProgressObjectInfo {
        IslandSection0015Controller::UniqueObjectType ObjectType = UniqueObjectType::None;
        DESCRIBED(UniqueObjectInfo0015);
    };

    void Init() override;
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> ipc) override;
    Task<> UniquePerformForStory(StoryLine line) override;
    void SakuraOff(); // removes the figures at the counter, whose places are then free for visitors
    void Clear();     // sets everything as it is after the story

private:
    void ChangeTableRotate();

    List<Shared<UniqueObjectInfo0015>> UniqueSectionObjectInfoList = List<Shared<UniqueObjectInfo0015>>::Empty();
    // The turning table, and the one that stands still.
    Ref<SceneObject> RotateTableOff2OnObject, RotateTableOn2OffObject;
    Shared<Fishing> m_Fishing;
    FishingStory m_Story;
    DESCRIBED(IslandSection0015Controller);
};
