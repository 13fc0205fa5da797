#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
class ParticleSystem;
class SoundClip;
struct OperationValue;
} // namespace engine

// A monster that stands in a scene, and not beside a board. It blinks, and its clips play its sounds. The meshes of its
// eyelids have "lid" in their names.
class IslandMonsterBase : public Component {
public:
    List<Ref<ParticleSystem>> AttackEffectList = List<Ref<ParticleSystem>>::Empty();

    void Play(const Text& stateName, bool force);
    // Also true if another state was requested meanwhile.
    bool IsPlayFinish(const Text& stateName, float finishNormalTime = 1) const;
    void SetAnimatorSpeed(float val);
    float GetAnimatorSpeed() const;
    Vector3 GetCenterPosition() const;
    Vector3 GetHeadPosition() const; // the origin if the model has no head

    void SetKeepBlink(bool isKeepBlink);
    void StopBlink(bool isClose); // the eyes stay closed or open
    void PuaseBlink();            // the lids stay as they are

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    // True for meshes that don't belong to the model's common form.
    virtual bool IsHidden(const Text& mesh) const;

private:
    void BlinkInit();
    void StartBlink();
    Routine Blink();
    void ShowLids(bool isShown);
    // Called by clips, with the index of the sound, its priority, and a port or nothing.
    void PlaySE2(const OperationValue& sound) const;

    Ref<engine::Animator> Animator;
    Ref<Transform> headTransform;
    List<Shared<SoundClip>> SE = List<Shared<SoundClip>>::Empty();
    List<Ref<SceneObject>> m_Lids = List<Ref<SceneObject>>::Empty();
    bool m_KeepsBlinking = true;
    Text m_State;
    DESCRIBED(IslandMonsterBase);
};
