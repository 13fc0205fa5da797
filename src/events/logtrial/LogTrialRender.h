#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
class Camera;
} // namespace engine
class AvatarController;
class LogTrialMewkinSoundEvent;

// The 3D scene of the creek with its logs and the player's cat, with its own camera. It shows what the dialog has
// decided.
class LogTrialRender : public Component {
public:
    // The line number of the far bank. 0 is the near bank, and the logs are between both.
    static constexpr int32_t FarBank = 4;

    // hasLog tells where logs are.
    void Init(const std::function<bool(int32_t line, int32_t row)>& hasLog, int32_t line, int32_t row);
    void AvatarAnimationPlay(const Text& animName, const Text& nextAnimNamne = {});
    void SetChestAnimator(bool isOpen); // the friends beside the chest are glad, too
    void Choose(int32_t line);          // marks the logs that can be tapped; below 0 for none
    Task<> Jump(int32_t line, int32_t row);
    Task<> Sink(); // the cat's log sinks together with the cat
    Task<> SetAvatarBlink(int32_t blinkNum);

    const Ref<Camera>& View() const { return Eye; }
    Vector3 PositionOf(int32_t line, int32_t row) const; // the place of a log; the first line is 0

    void OnUpdate() override;

private:
    struct Line {
        List<Ref<Transform>> Logs; // by row
        DESCRIBED(Line);
    };
    Vector3 StandAt(int32_t line, int32_t row) const;
    void Cheer(const char* motion) const;

    Ref<Camera> Eye;
    Ref<AvatarController> Avatar;
    Ref<LogTrialMewkinSoundEvent> Sounds;
    Ref<Transform> Cat, Ducks, NearBank, FarBank_;
    Ref<SceneObject> Shut, Open;
    List<Ref<Animator>> Friends;
    List<Line> LogList;
    Ref<Transform> m_Below; // the log on which the cat stands
    float m_Time = 0;
    bool m_IsMoving = false;
    DESCRIBED(LogTrialRender);
};
