#pragma once

#include "island/IslandSectionBaseController.h"
#include "island/sections/FishingStory.h"
#include "island/sections/SectionObject.h"

// The part of the island with the sushi counter. A table that turns and what lies on it come with its steps, and the
// characters of its stories fish there.
class IslandSection0015Controller : public IslandSectionBaseController {
public:
    ENUM(UniqueObjectType, int32_t, None = -1, Table, Sushi1, Sushi2, Sushi3);
    ENUM(UniqueTypeStory, int32_t, CHANGE_TABLE_ROTATE = 4, SAKURA_OFF); // and before them those of FishingStory

    struct UniqueObjectInfo0015 : UniqueProgressObjectInfo {
        IslandSection0015Controller::UniqueObjectType ObjectType = UniqueObjectType::None;
        DESCRIBED(UniqueObjectInfo0015);
    };

    void Init() override;
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> ipc) override;
    Task<> UniquePerformForStory(StoryLine line) override;
    void SakuraOff(); // the figures at the counter go, and leave their places to visitors
    void Clear();     // all is as after the story

private:
    void ChangeTableRotate();

    List<Shared<UniqueObjectInfo0015>> UniqueSectionObjectInfoList = List<Shared<UniqueObjectInfo0015>>::Empty();
    Ref<SceneObject> RotateTableOff2OnObject, RotateTableOn2OffObject; // the one that turns, and the one that does not
    Shared<Fishing> m_Fishing;
    FishingStory m_Story;
    DESCRIBED(IslandSection0015Controller);
};
