#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}
class AvatarController;

// The river with its logs, and the player's cat on them. It shows what the dialog has decided.
class LogTrialRender : public Component {
public:
    static constexpr int32_t FarBank = 4; // as a line to stand on; 0 is this bank, and the logs lie between

    // Which logs there are tells the function.
    void Init(const std::function<bool(int32_t line, int32_t row)>& hasLog, int32_t line, int32_t row);
    void AvatarAnimationPlay(const Text& animName, const Text& nextAnimNamne = {});
    void SetChestAnimator(bool isOpen);
    void SetJumpAnimatorParameter(int32_t line, int32_t row, bool jumtTrg);
    bool IsJumpAnimationFinished() const;
    void SetBallecAnimation(const char* stateName); // of the log that the cat stands on
    Routine SetAvatarBlink(int32_t blinkNum);

    void OnUpdate() override;

private:
    struct LogAnimators {
        List<Ref<Animator>> Animators; // by row
        DESCRIBED(LogAnimators);
    };
    Routine ShowAvatar();
    Ref<Animator> LogBelow() const;

    Ref<AvatarController> Avatar;
    Ref<Animator> MewkinJumpAnimator, ChestAnimator;
    List<LogAnimators> LogAnimatorList; // by line
    Ref<Transform> seaTransform;
    int32_t mewkinLinePosition = 0, mewkinRowPosition = 1;
    DESCRIBED(LogTrialRender);
};
