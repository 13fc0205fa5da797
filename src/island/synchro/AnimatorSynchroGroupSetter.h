#pragma once

#include "engine/objects/Component.h"
#include "island/synchro/AnimatorSynchronizer.h"

// Adds the animator of an object to the group with this number, as long as the object exists.
class AnimatorSynchroGroupSetter : public Component {
public:
    void OnEnable() override;
    void OnDestroy() override;

    void Init();
    void Init(int32_t group, int32_t receiver, const Ref<Animator>& who, bool isForced, eSynchroType type);
    void setSynchroAnimStateName(const Text& synchro, const Text& idle);
    int32_t GetGroupId() const { return groupId; }
    Shared<AnimatorSyncReceiver> GetReceiver();

    static Shared<AnimatorSynchronizer> GetGroup(int32_t groupId); // null for an unknown group
    // Null for an unknown receiver.
    static Shared<AnimatorSyncReceiver> GetReceiver(int32_t groupId, int32_t receiverId);
    static List<Shared<AnimatorSyncReceiver>> GetAllReceiver(int32_t groupId);
    static void RemoveSetter(int32_t groupId, int32_t receiverId);
    static void RemoveSetter(int32_t groupId);

protected:
    int32_t groupId = 0, receiverId = 0;
    Ref<Animator> animator;
    bool autoInit = true, forceSynchro = true;
    eSynchroType synchroType = eSynchroType::None;
    Text synchroStateName = "", idleStateName = "";

private:
    void Leave();
    bool m_HasLeft = false;
    DESCRIBED(AnimatorSynchroGroupSetter);
};
