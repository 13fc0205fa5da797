#pragma once

#include "engine/tween/Ease.h"
#include "island/facilities/FacilityBaseController.h"

namespace engine {
class SoundSource;
}
class MewkinAnimationEvent;

// A dance around a drum. The circle turns a little with each beat. Figures hold every second place, and visitors join
// in between them when a free place comes by. They dance until their place has gone round.
class Facility0013Controller : public FacilityBaseController {
public:
    void OnAwake() override;
    void Init() override;
    void SetOpen() override;
    void EventChangeTarget(Tourist tourist) override; // the visitor dances at once
    void PlayTaikoSE();
    void StopTaikoSE();

protected:
    bool CheckExecutePositionReserved(const Tourist& tourist, int32_t index) const override;
    int32_t DummiesOf(int32_t /*places*/) const override { return 0; }
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    float AngleOf(int32_t index) const; // in degrees, from 0 to 360; decreases while the circle turns
    void FollowBeat();
    void Turn();
    Routine Dance(Tourist tourist, int32_t index) const;
    Routine PerformanceMewkinAction(Tourist tourist, int32_t index);
    Routine TaikoSeUpdateRoutine() const;

    Ease bonodoriEase = Ease::InOutSine;
    float intervalRotateY = 11.25f;
    Ref<Transform> bonodoriCenter;
    Ref<MewkinAnimationEvent> bonodoriWalkEvent; // gives the beat
    Ref<SoundSource> taikoAudioSource;
    float m_Volume = 1; // the volume that the scene sets
    Routine mTaikoSeUpdateRoutine;
    bool m_IsPlaced = false; // a visitor is being placed, which may use any free place
    DESCRIBED(Facility0013Controller);
};
