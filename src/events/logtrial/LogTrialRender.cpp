#include "events/logtrial/LogTrialRender.h"

#include "characters/AvatarController.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "engine/tween/ValueMotion.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"

DESCRIBE(LogTrialRender::LogAnimators, FIELD(Animators));
COMPONENT(LogTrialRender, FIELD(Avatar), FIELD(MewkinJumpAnimator), FIELD(ChestAnimator), FIELD(LogAnimatorList),
          FIELD(seaTransform));

namespace {

constexpr float RowBlendValues[] = {0, 0.5f, 1}; // of the ways to the left, middle and right logs
constexpr const char* JumpStates[] = {"LogTrialMewkinPositionStartJump", "LogTrialMewkinPosition1stJump",
                                      "LogTrialMewkinPosition2ndJump", "LogTrialMewkinPosition3rdJump"};

} // namespace

void LogTrialRender::Init(const std::function<bool(int32_t line, int32_t row)>& hasLog, int32_t line, int32_t row) {
    for (int32_t i = 0; i < LogAnimatorList.Count(); ++i)
        for (int32_t j = 0; j < LogAnimatorList[i].Animators.Count(); ++j) {
            const Ref<Animator> log = LogAnimatorList[i].Animators[j];
            log->GetSceneObject()->SetActive(true);
            log->Play("Idle", 0, Random::Range(0.0f, 1.0f)); // each bobs in its own time
            log->GetSceneObject()->SetActive(hasLog(i, j));
        }
    StartRoutine(ShowAvatar());
    SetJumpAnimatorParameter(line, row, false);
}

// Its parts bring a layer of their own.
Routine LogTrialRender::ShowAvatar() {
    Data::User::DressUpItems outfit = *Data::UserData::Instance()->mDressUp;
    Avatar->UpdateDressUpData(outfit);
    co_await Until([this] { return !Avatar->IsBusy(); });
    Extensions::SetLayerRecursively(Avatar->GetSceneObject(), GetSceneObject()->Layer());
}

void LogTrialRender::AvatarAnimationPlay(const Text& animName, const Text& nextAnimNamne) {
    Avatar->PlayEventAnimation(animName, nextAnimNamne);
}

void LogTrialRender::SetChestAnimator(bool isOpen) { ChestAnimator->Play(isOpen ? "Open" : "Close"); }

void LogTrialRender::SetJumpAnimatorParameter(int32_t line, int32_t row, bool jumtTrg) {
    const Ref<Animator> jump = MewkinJumpAnimator;
    if (jumtTrg) {
        constexpr float Seconds = 0.45f, Crouching = 0.3f;
        jump->SetTrigger("JumpTrg");
        TweenTo(
            this, RowBlendValues[row], Seconds, [jump] { return jump->GetFloat("RowBlend"); },
            [jump](float blend) { jump->SetFloat("RowBlend", blend); })
            .SetDelay(Crouching);
    } else {
        jump->SetFloat("RowBlend", RowBlendValues[row]);
    }
    jump->SetInteger("Line", line);
    if (line == 0) jump->SetTrigger("ResetTrg");
    mewkinLinePosition = line;
    mewkinRowPosition = row;
}

bool LogTrialRender::IsJumpAnimationFinished() const {
    const AnimatorState state = MewkinJumpAnimator->CurrentState();
    const bool isJump = std::ranges::any_of(JumpStates, [&](const char* name) { return state.Is(name); });
    return !isJump || state.NormalizedTime >= 1;
}

Ref<Animator> LogTrialRender::LogBelow() const {
    const int32_t line = mewkinLinePosition - 1;
    return line >= 0 && line < LogAnimatorList.Count() ? LogAnimatorList[line].Animators[mewkinRowPosition] : nullptr;
}

void LogTrialRender::SetBallecAnimation(const char* stateName) {
    if (const Ref<Animator> log = LogBelow()) log->Play(stateName);
}

Routine LogTrialRender::SetAvatarBlink(int32_t blinkNum) {
    for (int32_t i = 0; i < blinkNum; ++i) {
        Avatar->HideMewkin();
        co_await Seconds(0.1f);
        Avatar->ShowMewkin();
        co_await Seconds(0.1f);
    }
}

// Logs ride on the waves, and the cat on its log, also when that sinks. In the air it has its own way.
void LogTrialRender::OnUpdate() {
    constexpr float HighestStand = 0.61f, Deepest = -2.5f;
    if (!seaTransform) return;
    const float sea = seaTransform->Position().y;
    const auto setHeight = [](const Ref<Transform>& of, float height) {
        Vector3 place = of->LocalPosition();
        place.y = height;
        of->SetLocalPosition(place);
    };
    for (const LogAnimators& line : LogAnimatorList)
        for (const Ref<Animator>& log : line.Animators)
            if (log->GetSceneObject()->IsActive()) setHeight(log->GetTransform()->Parent(), sea);
    const Ref<Animator> below = LogBelow();
    const bool stands = below && MewkinJumpAnimator->GetTransform()->LocalPosition().y <= HighestStand;
    const float height = stands ? sea + std::max(below->GetTransform()->LocalPosition().y, Deepest) : 0;
    setHeight(Avatar->GetTransform(), height);
}
