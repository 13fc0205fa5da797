#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/SceneObject.h"
#include "island/synchro/AnimatorSynchronizer.h"

namespace AStarAlgorithm {
class WayPoint;
}
class IslandSectionBaseController;
class MewkinBotCreater;

// What lives in a section from a step of the island on.
struct SectionProgressData {
    struct SectionMewkinData {
        bool IsCreate = true; // otherwise it is gone from then on
        int32_t MewkinId = 0;
        Ref<Transform> MewkinTransform;
        Text AnimationName = "", EmotionName = "";
        DESCRIBED(SectionMewkinData);
    };
    struct WayPointData {
        Ref<AStarAlgorithm::WayPoint> WayPoint;
        bool IsOpenFirst = false; // before the step is shown
        DESCRIBED(WayPointData);
    };
    struct BotMewkinData {
        Ref<MewkinBotCreater> BotCreater;
        bool IsOpenFirst = false;
        DESCRIBED(BotMewkinData);
    };

    Ref<SceneObject> ProgressObject; // has the name of the step; none for always
    List<SectionMewkinData> MewkinData = List<SectionMewkinData>::Empty();
    List<WayPointData> WayPointDataList = List<WayPointData>::Empty();
    List<BotMewkinData> BotMewkinDataList = List<BotMewkinData>::Empty();

    bool IsPassed() const;
    DESCRIBED(SectionProgressData);
};

// Where the cat of this section is, whom the player helps there: as it is now, or as it last was; none before it comes.
const SectionProgressData::SectionMewkinData* GetSectionMewkinData(const IslandSectionBaseController& section,
                                                                   bool isOnlyCreateMewkin);

// Animators of a section that keep time with each other.
struct AnimatorSynchroGroup {
    struct SynchroObject {
        Ref<Transform> parentObject; // with the object below it, which may come and go
        Text objectName = "";
        int32_t mewkinId = -1; // or a cat that lives there
        bool forceSync = true;
        eSynchroType synchroType = eSynchroType::None;
        Text synchroAnimStateName = "", idleAnimStateName = "";

        Ref<Animator> Find() const;
        DESCRIBED(SynchroObject);
    };
    int32_t groupId = 0;
    List<SynchroObject> SynchroObjectList = List<SynchroObject>::Empty();

    // Each is in the group whenever it is there.
    static Routine Keep(int32_t group, int32_t receiver, SynchroObject object);
    DESCRIBED(AnimatorSynchroGroup);
};
