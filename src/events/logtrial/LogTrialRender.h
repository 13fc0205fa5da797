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

// The creek with its logs, and the player's cat on them, before a camera of its own. It shows what the dialog has
// decided.
class LogTrialRender : public Component {
public:
    static constexpr int32_t FarBank = 4; // as a line to stand on; 0 is this bank, and the logs lie between

    // Which logs there are tells the function.
    void Init(const std::function<bool(int32_t line, int32_t row)>& hasLog, int32_t line, int32_t row);
    void AvatarAnimationPlay(const Text& animName, const Text& nextAnimNamne = {});
    void SetChestAnimator(bool isOpen); // and the friends beside it are glad
    void Choose(int32_t line);          // its logs can be tapped; below 0 for none
    Task<> Jump(int32_t line, int32_t row);
    Task<> Sink(); // the log below the cat, and the cat with it
    Task<> SetAvatarBlink(int32_t blinkNum);

    const Ref<Camera>& View() const { return Eye; }
    Vector3 PositionOf(int32_t line, int32_t row) const; // of the line's log, the first line being 0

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
    Ref<Transform> m_Below; // the log that the cat stands on
    float m_Time = 0;
    bool m_IsMoving = false;
    DESCRIBED(LogTrialRender);
};
