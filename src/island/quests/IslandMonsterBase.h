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

// The body of a monster that stands in a scene, and not beside a board. It blinks, and its clips play its sounds. Its
// lids are the meshes with "lid" in their names.
class IslandMonsterBase : public Component {
public:
    List<Ref<ParticleSystem>> AttackEffectList = List<Ref<ParticleSystem>>::Empty();

    void Play(const Text& stateName, bool force);
    // Also when another state was asked for meanwhile.
    bool IsPlayFinish(const Text& stateName, float finishNormalTime = 1) const;
    void SetAnimatorSpeed(float val);
    float GetAnimatorSpeed() const;
    Vector3 GetCenterPosition() const;
    Vector3 GetHeadPosition() const; // the origin without a head

    void SetKeepBlink(bool isKeepBlink);
    void StopBlink(bool isClose); // the eyes stay closed or open
    void PuaseBlink();            // the lids stay as they are

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    // Parts of the model that don't belong to its common form.
    virtual bool IsHidden(const Text& mesh) const;

private:
    void BlinkInit();
    void StartBlink();
    Routine Blink();
    void ShowLids(bool isShown);
    void PlaySE2(const OperationValue& sound) const; // called by clips: its place, its priority and maybe a port

    Ref<engine::Animator> Animator;
    Ref<Transform> headTransform;
    List<Shared<SoundClip>> SE = List<Shared<SoundClip>>::Empty();
    List<Ref<SceneObject>> m_Lids = List<Ref<SceneObject>>::Empty();
    bool m_KeepsBlinking = true;
    Text m_State;
    DESCRIBED(IslandMonsterBase);
};
