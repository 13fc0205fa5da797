#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Ref.h"

namespace engine {
class Animator;
}
class SynchronizeTriggerBase;

ENUM(eSynchroType, int32_t, None, Parent, Children); // the time of a parent leads that of its children

// One animator of a group.
class AnimatorSyncReceiver {
public:
    Ref<Animator> animator, backupAnimator; // backupAnimator takes over when animator is gone
    Text triggerStateName = "";             // the state that it plays when the group restarts; empty for none
    Callback<AnimatorSyncReceiver*> OnTriggerReceive;
    bool ForceSync = false;
    eSynchroType synchroType = eSynchroType::None;

    void ChangeAnimator(const Ref<Animator>& to, bool useBackup);
    void SetBackupAnimator();
    void TriggerAction();
    bool IsPlaying() const; // whether the animator is active
};

// Animators that play in step, and restart together when all triggers say so. To synchronise some cats of a section,
// name them in its AnimatorSynchroGroupList. A facility creates a group of its own:
//     m_Dance = AnimatorSynchronizeManager::CreateSynchronizer();
//     m_Dance->SetSyncReceiver(cat->mAnimator, true, "dance");
//     m_Dance->SetTrigger(New<SynchronizeNumTrigger>([this] { return CountDancers(); }));
class AnimatorSynchronizer {
public:
    using Receiver = Shared<AnimatorSyncReceiver>;
    virtual ~AnimatorSynchronizer() = default;

    Receiver SetSyncReceiver(const Ref<Animator>& animator, bool forceSynchro, const Text& stateName = "",
                             eSynchroType type = eSynchroType::None);
    Receiver GetSyncReceiver(const Ref<Animator>& animator); // null for an unknown animator
    void Remove(const Ref<Animator>& animator);
    void RemoveReceiver(const Receiver& receiver);
    void RemoveReceiverAll() { receivers.Clear(); }
    const List<Receiver>& GetAllReceiver() const { return receivers; }

    void SetTrigger(const Shared<SynchronizeTriggerBase>& trigger) { triggers.Add(trigger); }
    void ClearTrigger() { triggers.Clear(); }
    const List<Shared<SynchronizeTriggerBase>>& GetTriggers() const { return triggers; }
    bool CheckTrigger(bool callSyncReceiver);
    void CallTriggerAction();
    void SetCheckTriggerIgnoreTime(float seconds); // pauses the triggers and the synchronisation

    void SetStateAllReceivers(const Text& stateName);
    // Blends all of them over, to the same moment of the state.
    void SetStateAllReceivers(const Text& stateName, float seconds);
    virtual void SynchroControl(); // brings them into step

    bool AutoCheckTrigger = true;
    Callback<AnimatorSynchronizer*> OnCallTriggerAction;

protected:
    bool IsIgnoring();
    void DropGone();

    List<Receiver> receivers = List<Receiver>::Empty(); // in the order in which they joined

private:
    List<Shared<SynchronizeTriggerBase>> triggers = List<Shared<SynchronizeTriggerBase>>::Empty();
    double ignoreSynchroTime = 0;
};

// Children play their part of what the parents do, at the same second of the animation.
class AnimatorSynchronizerParentChildren : public AnimatorSynchronizer {
public:
    void SynchroControl() override;
};
