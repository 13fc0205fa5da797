#pragma once

#include "engine/tween/Ease.h"
#include "island/facilities/FacilityBaseController.h"

namespace engine {
class SoundSource;
}
class MewkinAnimationEvent;

// A dance around a drum. The circle turns a little with each beat; figures hold every second place of it, and visitors
// join in between them wherever a place comes by, until it has turned on.
class Facility0013Controller : public FacilityBaseController {
public:
    void OnAwake() override;
    void Init() override;
    void SetOpen() override;
    void EventChangeTarget(Tourist tourist) override; // it dances at once
    void PlayTaikoSE();
    void StopTaikoSE();

protected:
    bool CheckExecutePositionReserved(const Tourist& tourist, int32_t index) const override;
    int32_t DummiesOf(int32_t /*places*/) const override { return 0; }
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    float AngleOf(int32_t index) const; // it falls while the circle turns, from 360 on
    void FollowBeat();
    void Turn();
    Routine Dance(Tourist tourist, int32_t index) const;
    Routine PerformanceMewkinAction(Tourist tourist, int32_t index);
    Routine TaikoSeUpdateRoutine() const;

    Ease bonodoriEase = Ease::InOutSine;
    float intervalRotateY = 11.25f;
    Ref<Transform> bonodoriCenter;
    Ref<MewkinAnimationEvent> bonodoriWalkEvent; // who beats the time
    Ref<SoundSource> taikoAudioSource;
    float m_Volume = 1; // as authored
    Routine mTaikoSeUpdateRoutine;
    bool m_IsPlaced = false; // somebody is put there, wherever the place is
    DESCRIBED(Facility0013Controller);
};
