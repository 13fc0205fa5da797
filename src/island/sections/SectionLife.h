#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/SceneObject.h"
#include "island/synchro/AnimatorSynchronizer.h"

namespace AStarAlgorithm {
class WayPoint;
}
class IslandSectionBaseController;
class MewkinBotCreater;

// What a step of the rebuilding changes in a section: cats that come or go, ways that open, and cats on their rounds.
struct SectionProgressData {
    struct SectionMewkinData {
        bool IsCreate = true; // false removes the cat with this step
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

    Ref<SceneObject> ProgressObject; // has the name of the step; null for always
    List<SectionMewkinData> MewkinData = List<SectionMewkinData>::Empty();
    List<WayPointData> WayPointDataList = List<WayPointData>::Empty();
    List<BotMewkinData> BotMewkinDataList = List<BotMewkinData>::Empty();

    bool IsPassed() const;
    DESCRIBED(SectionProgressData);
};

// Returns the last change that steps have made to the cat that the player helps in this section, or null before it
// comes. With isOnlyCreateMewkin, ignores its removal.
const SectionProgressData::SectionMewkinData* GetSectionMewkinData(const IslandSectionBaseController& section,
                                                                   bool isOnlyCreateMewkin);

// Animators of a section that play in step.
struct AnimatorSynchroGroup {
    struct SynchroObject {
        Ref<Transform> parentObject; // parent of the object, which may come and go
        Text objectName = "";
        int32_t mewkinId = -1; // the object is this resident instead; -1 for none
        bool forceSync = true;
        eSynchroType synchroType = eSynchroType::None;
        Text synchroAnimStateName = "", idleAnimStateName = "";

        Ref<Animator> Find() const;
        DESCRIBED(SynchroObject);
    };
    int32_t groupId = 0;
    List<SynchroObject> SynchroObjectList = List<SynchroObject>::Empty();

    // Adds the object to the group whenever it exists, and never ends.
    static Routine Keep(int32_t group, int32_t receiver, SynchroObject object);
    DESCRIBED(AnimatorSynchroGroup);
};
