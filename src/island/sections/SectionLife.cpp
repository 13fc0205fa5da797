/*
 * Works out from the island's table and the save which steps of a section are done and which entry
 * for its cat holds now. IsPassed turns the name of a step's object into an id and asks the save
 * about it, and GetSectionMewkinData relies on it to skip steps that are still to come. Apart from
 * that, Keep holds an animator in its synchro group, using Find to look for it again whenever it
 * has gone.
 */
#include "island/sections/SectionLife.h"

#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "island/IslandSectionBaseController.h"
#include "island/companions/AStarWayPointList.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinBotCreater.h"
#include "island/residents/MewkinResidentController.h"
#include "island/synchro/AnimatorSynchroGroupSetter.h"
#include "save/UserData.h"
#include "save/island/Island.h"

DESCRIBE(SectionProgressData::SectionMewkinData, FIELD(IsCreate), FIELD(MewkinId), FIELD(MewkinTransform),
         FIELD(AnimationName), FIELD(EmotionName));
DESCRIBE(SectionProgressData::WayPointData, FIELD(WayPoint), FIELD(IsOpenFirst));
DESCRIBE(SectionProgressData::BotMewkinData, FIELD(BotCreater), FIELD(IsOpenFirst));
DESCRIBE(SectionProgressData, FIELD(ProgressObject), FIELD(MewkinData), FIELD(WayPointDataList),
         FIELD(BotMewkinDataList));
DESCRIBE(AnimatorSynchroGroup::SynchroObject, FIELD(parentObject), FIELD(objectName), FIELD(mewkinId), FIELD(forceSync),
         FIELD(synchroType), FIELD(synchroAnimStateName), FIELD(idleAnimStateName));
DESCRIBE(AnimatorSynchroGroup, FIELD(groupId), FIELD(SynchroObjectList));

// A step without an object counts as passed. A missing table or a name that the table lacks gives
// -1, which counts as not passed.
bool SectionProgressData::IsPassed() const {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (!ProgressObject) return true;
    const int32_t id = table ? table->GetProgressIdFromObjectName(ProgressObject->Name()) : -1;
    return id >= 0 && Data::UserData::Instance()->mIsland->IsPassedProgressId(id);
}

// Goes from the last step to the first, so the first match is the latest change. If step 0 creates
// the cat and step 3 removes it, and both are passed, the result is the entry of step 3, or that
// of step 0 with isOnlyCreateMewkin. The pointer leads into the section's own list, so don't keep
// it beyond a change of that list.
const SectionProgressData::SectionMewkinData* GetSectionMewkinData(const IslandSectionBaseController& section,
                                                                   bool isOnlyCreateMewkin) {
    for (int32_t i = section.SectionProgressList.Count() - 1; i >= 0; --i) {
        const SectionProgressData& step = *section.SectionProgressList[i];
        const auto* found = step.IsPassed() ? step.MewkinData.Find([&](const auto& who) {
            return (who.MewkinId == section.MewkinIcon || who.MewkinId == section.DirtyMewkinIcon) &&
                   (who.IsCreate || !isOnlyCreateMewkin);
        })
                                            : nullptr;
        if (found) return found;
    }
    return nullptr;
}

// A parent with an object name takes precedence over mewkinId. If that object is not there at the
// moment, the result is null and the resident is not tried.
Ref<Animator> AnimatorSynchroGroup::SynchroObject::Find() const {
    if (parentObject && !objectName.IsEmpty()) {
        const Ref<Transform> found = parentObject->Find(objectName);
        return found ? found->GetSceneObject()->GetComponent<Animator>(Search::Below) : nullptr;
    }
    const auto cat = mewkinId >= 0 && IslandManager::IsExist()
                         ? IslandManager::Instance()->Residents->GetMewkinResidentFromMewkinId(mewkinId)
                         : nullptr;
    return cat ? cat->mAnimator : nullptr;
}

Routine AnimatorSynchroGroup::Keep(int32_t group, int32_t receiver, SynchroObject object) {
    while (true) {
        // Gives up control in every round, since the loop would otherwise spin without end while
        // the object is missing.
        co_await Seconds(0);
        const Ref<Animator> who = object.Find();
        if (!who) continue;
        // Only objects that are not residents are put at the start of their idle state; a resident
        // goes on with what it is playing.
        if (!object.idleAnimStateName.IsEmpty() && object.mewkinId < 0) who->Play(object.idleAnimStateName, 0, 0);
        const auto setter = who->GetSceneObject()->AddComponent<AnimatorSynchroGroupSetter>();
        setter->setSynchroAnimStateName(object.synchroAnimStateName, object.idleAnimStateName);
        setter->Init(group, receiver, who, object.forceSync, object.synchroType);
        // Sleeps until the setter is gone, for instance together with its object, and then looks
        // for the object again. Without this wait, each round would add one more setter.
        co_await Until([=] { return !setter; });
    }
}
