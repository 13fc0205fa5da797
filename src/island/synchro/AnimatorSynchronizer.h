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
    Ref<Animator> animator, backupAnimator; // the second one takes over where the first has gone
    Text triggerStateName = "";             // what it does when the group begins anew; empty for nothing
    Callback<AnimatorSyncReceiver*> OnTriggerReceive;
    bool ForceSync = false;
    eSynchroType synchroType = eSynchroType::None;

    void ChangeAnimator(const Ref<Animator>& to, bool useBackup);
    void SetBackupAnimator();
    void TriggerAction();
    bool IsPlaying() const; // where it can be seen
};

// Animators that keep time with each other, and begin anew together when all triggers say so. Who only wants some cats
// of a section to move in step names them in its AnimatorSynchroGroupList; a facility makes a group of its own:
//     m_Dance = AnimatorSynchronizeManager::CreateSynchronizer();
//     m_Dance->SetSyncReceiver(cat->mAnimator, true, "dance");
//     m_Dance->SetTrigger(New<SynchronizeNumTrigger>([this] { return CountDancers(); }));
class AnimatorSynchronizer {
public:
    using Receiver = Shared<AnimatorSyncReceiver>;
    virtual ~AnimatorSynchronizer() = default;

    Receiver SetSyncReceiver(const Ref<Animator>& animator, bool forceSynchro, const Text& stateName = "",
                             eSynchroType type = eSynchroType::None);
    Receiver GetSyncReceiver(const Ref<Animator>& animator); // or none
    void Remove(const Ref<Animator>& animator);
    void RemoveReceiver(const Receiver& receiver);
    void RemoveReceiverAll() { receivers.Clear(); }
    const List<Receiver>& GetAllReceiver() const { return receivers; }

    void SetTrigger(const Shared<SynchronizeTriggerBase>& trigger) { triggers.Add(trigger); }
    void ClearTrigger() { triggers.Clear(); }
    const List<Shared<SynchronizeTriggerBase>>& GetTriggers() const { return triggers; }
    bool CheckTrigger(bool callSyncReceiver);
    void CallTriggerAction();
    void SetCheckTriggerIgnoreTime(float seconds); // until then neither triggers nor time count

    void SetStateAllReceivers(const Text& stateName);
    void SetStateAllReceivers(const Text& stateName, float seconds); // all from the same moment of it on
    virtual void SynchroControl();                                   // brings them into step

    bool AutoCheckTrigger = true;
    Callback<AnimatorSynchronizer*> OnCallTriggerAction;

protected:
    bool IsIgnoring();
    void DropGone();

    List<Receiver> receivers = List<Receiver>::Empty(); // in the order of their coming

private:
    List<Shared<SynchronizeTriggerBase>> triggers = List<Shared<SynchronizeTriggerBase>>::Empty();
    double ignoreSynchroTime = 0;
};

// Children do their part of what the parents do, at the same second of it.
class AnimatorSynchronizerParentChildren : public AnimatorSynchronizer {
public:
    void SynchroControl() override;
};
