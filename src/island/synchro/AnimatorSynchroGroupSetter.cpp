/*
 * Registers animators under a pair of group number and receiver id, in two lists that all setters
 * share. Init creates the group on first use through AnimatorSynchronizeManager and adds a
 * receiver to it. Leave and RemoveSetter both end in Drop, which takes the member out and releases
 * the group with its last member. The static getters only look things up, while the GetReceiver of
 * an object joins first if it has to.
 */
#include "island/synchro/AnimatorSynchroGroupSetter.h"

#include "engine/anim/Animator.h"
#include "island/synchro/AnimatorSynchronizeManager.h"

COMPONENT(AnimatorSynchroGroupSetter, FIELD(groupId), FIELD(receiverId), FIELD(animator), FIELD(autoInit),
          FIELD(forceSynchro), FIELD(synchroType), FIELD(synchroStateName), FIELD(idleStateName));

namespace {

// Ties a receiver to the setter that added it, so that RemoveSetter can find the component from
// the two numbers alone.
struct Member {
    int32_t Group = 0, Id = 0;
    Shared<AnimatorSyncReceiver> Receiver;
    Ref<AnimatorSynchroGroupSetter> Setter;
};
struct Group {
    int32_t Id = 0;
    Shared<AnimatorSynchronizer> All;
};
Static<List<Member>> s_Members{List<Member>::Empty()};
Static<List<Group>> s_Groups{List<Group>::Empty()};

Member* Find(int32_t group, int32_t id) {
    return s_Members.Find([=](const Member& one) { return one.Group == group && one.Id == id; });
}

void Drop(int32_t group, int32_t id) {
    const Member* member = Find(group, id);
    if (!member) return;
    const Shared<AnimatorSynchronizer> all = AnimatorSynchroGroupSetter::GetGroup(group);
    // The receiver has to leave the group before its entry goes, since the entry is what leads to
    // it.
    if (all) all->RemoveReceiver(member->Receiver);
    s_Members.RemoveIf([=](const Member& one) { return one.Group == group && one.Id == id; });
    // The group stays as long as another member carries its number.
    if (!all || s_Members.Find([=](const Member& one) { return one.Group == group; })) return;
    AnimatorSynchronizeManager::Release(all);
    s_Groups.RemoveIf([=](const Group& one) { return one.Id == group; });
}

} // namespace

void AnimatorSynchroGroupSetter::OnEnable() {
    if (autoInit && animator) Init();
}

void AnimatorSynchroGroupSetter::OnDestroy() { Leave(); }

void AnimatorSynchroGroupSetter::Leave() {
    // RemoveSetter calls this and then destroys the setter, which brings OnDestroy here again. The
    // flag makes the second call do nothing, or it could drop a new member that has taken the same
    // numbers since.
    if (!std::exchange(m_HasLeft, true)) Drop(groupId, receiverId);
}

// Joins the group. Its first member decides what kind of group it is.
void AnimatorSynchroGroupSetter::Init() {
    const bool isFamily = synchroType != eSynchroType::None;
    Shared<AnimatorSynchronizer> group = GetGroup(groupId);
    if (!group) {
        group = isFamily ? AnimatorSynchronizeManager::CreateSynchronizerParentChildren()
                         : AnimatorSynchronizeManager::CreateSynchronizer();
        s_Groups.Add({groupId, group});
    }
    Member* member = Find(groupId, receiverId);
    // A receiver that has lost its animator is replaced by a new one. One that still has its
    // animator is kept, together with the setter that added it.
    if (member && !member->Receiver->animator) {
        group->RemoveReceiver(member->Receiver);
        s_Members.RemoveIf([this](const Member& one) { return one.Group == groupId && one.Id == receiverId; });
        // The entry that it pointed to is gone, and the null makes the next step add a new one.
        member = nullptr;
    }
    if (!member)
        member = &s_Members.Add(
            {groupId, receiverId, group->SetSyncReceiver(animator, forceSynchro, "", synchroType), this});
    // Without a family the name stays the empty one from above, and a trigger then only calls the
    // receiver's event without changing the state.
    if (isFamily) member->Receiver->triggerStateName = synchroStateName;
    // Keeps OnEnable from joining again each time the object is switched off and on.
    autoInit = false;
}

void AnimatorSynchroGroupSetter::Init(int32_t group, int32_t receiver, const Ref<Animator>& who, bool isForced,
                                      eSynchroType type) {
    groupId = group;
    receiverId = receiver;
    animator = who;
    forceSynchro = isForced;
    synchroType = type;
    Init();
}

// Call this before Init, which hands the name to the receiver; a receiver that has joined already
// keeps its old one.
void AnimatorSynchroGroupSetter::setSynchroAnimStateName(const Text& synchro, const Text& idle) {
    synchroStateName = synchro;
    idleStateName = idle;
}

Shared<AnimatorSyncReceiver> AnimatorSynchroGroupSetter::GetReceiver() {
    // Joins even if autoInit is off, so a caller needn't wait for OnEnable.
    if (!Find(groupId, receiverId)) Init();
    return GetReceiver(groupId, receiverId);
}

Shared<AnimatorSynchronizer> AnimatorSynchroGroupSetter::GetGroup(int32_t groupId) {
    const Group* group = s_Groups.Find([=](const Group& one) { return one.Id == groupId; });
    return group ? group->All : nullptr;
}

Shared<AnimatorSyncReceiver> AnimatorSynchroGroupSetter::GetReceiver(int32_t groupId, int32_t receiverId) {
    const Member* member = Find(groupId, receiverId);
    return member ? member->Receiver : nullptr;
}

List<Shared<AnimatorSyncReceiver>> AnimatorSynchroGroupSetter::GetAllReceiver(int32_t groupId) {
    auto all = List<Shared<AnimatorSyncReceiver>>::Empty();
    // Goes backwards, so the member that joined last comes first in the result.
    for (int32_t i = s_Members.Count() - 1; i >= 0; --i)
        if (s_Members[i].Group == groupId) all.Add(s_Members[i].Receiver);
    return all;
}

void AnimatorSynchroGroupSetter::RemoveSetter(int32_t groupId, int32_t receiverId) {
    const Member* member = Find(groupId, receiverId);
    if (!member) return;
    if (const Ref<AnimatorSynchroGroupSetter> setter = member->Setter) {
        // Leaves before it is destroyed, so that the numbers are free as soon as this returns,
        // whenever OnDestroy runs.
        setter->Leave();
        Destroy(setter);
    } else Drop(groupId, receiverId);
}

void AnimatorSynchroGroupSetter::RemoveSetter(int32_t groupId) {
    // Goes backwards, since each removal shortens the list. The index is checked again in case a
    // removal took out more than one entry.
    for (int32_t i = s_Members.Count() - 1; i >= 0; --i)
        if (i < s_Members.Count() && s_Members[i].Group == groupId) RemoveSetter(groupId, s_Members[i].Id);
}
