/*
 * Draws the creek and moves the cat across it. Init puts logs and cat in the places it is given;
 * after that, Jump and Sink each play one move as a task. OnUpdate bobs the logs in each frame and
 * writes the cat's height, and the two tasks use m_Below and m_IsMoving to keep it from
 * overwriting their tweens. Lines are counted in two ways: for StandAt, Jump and Init's own line,
 * 0 is the near bank and 1 the first logs, while Choose, PositionOf and hasLog take 0 as the first
 * logs.
 */
#include "events/logtrial/LogTrialRender.h"

#include "characters/AvatarController.h"
#include "core/RaisedFlag.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "island/field/LogTrialMewkinSoundEvent.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"

#include <cmath>

DESCRIBE(LogTrialRender::Line, FIELD(Logs));
// The member has an underscore because the class already has a constant named FarBank; its
// description keeps the plain name.
COMPONENT(LogTrialRender, FIELD(Eye), FIELD(Avatar), FIELD(Cat), FIELD(Sounds), FIELD(Ducks), FIELD(NearBank),
          FIELD_AS(FarBank_, "FarBank"), FIELD(Shut), FIELD(Open), FIELD(Friends), FIELD_AS(LogList, "LogList"));

namespace {

constexpr float Deck = 0.32f;   // the height of a log above the water
constexpr float Flight = 0.45f; // seconds

void ShowPart(const Ref<Transform>& log, const char* part, bool isShown) {
    if (const Ref<Transform> found = log->Find(part)) found->GetSceneObject()->SetActive(isShown);
}

} // namespace

// Can be called again after a move: it undoes what Sink leaves behind, which is a rolled "Wood", a
// hidden "Wash" and an inactive log.
void LogTrialRender::Init(const std::function<bool(int32_t line, int32_t row)>& hasLog, int32_t line, int32_t row) {
    if (!Avatar->IsInitEnd() && !Avatar->IsBusy()) Avatar->Setup(*Data::UserData::Instance()->mDressUp);
    for (int32_t i = 0; i < LogList.Count(); ++i)
        for (int32_t j = 0; j < LogList[i].Logs.Count(); ++j) {
            const Ref<Transform>& log = LogList[i].Logs[j];
            log->GetSceneObject()->SetActive(hasLog(i, j));
            log->Find("Wood")->SetLocalEulerAngles(Vector3::Zero);
            ShowPart(log, "Wash", true);
        }
    m_Below = line > 0 && line <= LogList.Count() ? LogList[line - 1].Logs[row] : nullptr;
    Cat->SetLocalPosition(StandAt(line, row));
    Choose(-1);
}

// Adds up local positions instead of using world ones, so the cat must share its parent with the
// lines and the banks. The row matters only between the banks.
Vector3 LogTrialRender::StandAt(int32_t line, int32_t row) const {
    if (line <= 0) return NearBank->LocalPosition();
    if (line > LogList.Count()) return FarBank_->LocalPosition();
    const Ref<Transform>& log = LogList[line - 1].Logs[row];
    return log->Parent()->LocalPosition() + log->LocalPosition() + Vector3(0, Deck, -0.1f);
}

Vector3 LogTrialRender::PositionOf(int32_t line, int32_t row) const {
    return LogList[line].Logs[row]->Position() + Vector3(0, Deck, 0);
}

void LogTrialRender::Choose(int32_t line) {
    for (int32_t i = 0; i < LogList.Count(); ++i)
        for (const Ref<Transform>& log : LogList[i].Logs) ShowPart(log, "Chosen", i == line);
}

void LogTrialRender::AvatarAnimationPlay(const Text& animName, const Text& nextAnimNamne) {
    if (nextAnimNamne.IsEmpty()) Avatar->PlayAnimation(animName);
    else Avatar->PlayEventAnimation(animName, nextAnimNamne);
}

void LogTrialRender::Cheer(const char* motion) const {
    for (const Ref<Animator>& cat : Friends) cat->CrossFade(motion, 0.2f, 0);
}

void LogTrialRender::SetChestAnimator(bool isOpen) {
    Shut->SetActive(!isOpen);
    Open->SetActive(isOpen);
    Cheer(isOpen ? "dance" : "idle01");
    if (isOpen) TweenPunchScale(Open->GetTransform(), {0.1f, 0.2f, 0.1f}, 0.5f, 5);
}

Task<> LogTrialRender::Jump(int32_t line, int32_t row) {
    constexpr float Crouch = 0.15f, High = 0.9f, Dip = 0.14f, Tremble = 0.4f;
    const RaisedFlag moving(m_IsMoving);
    AvatarAnimationPlay("jump", "idle01");
    co_await Seconds(Crouch);
    // From here to the landing no log counts as below, so OnUpdate bobs the old one again and
    // leaves the cat's height to the jump tween.
    m_Below = nullptr;
    Sounds->PlaySe_Jump();
    co_await TweenLocalJump(Cat, StandAt(line, row), High, 1, Flight);
    Sounds->PlaySe_Grounding();
    if (line < 1 || line > LogList.Count()) co_return;
    m_Below = LogList[line - 1].Logs[row];
    co_await TweenPunchPosition(m_Below->Find("Wood"), {0, -Dip, 0}, Tremble, 5);
}

Task<> LogTrialRender::Sink() {
    constexpr float Roll = 0.35f, Deep = -0.75f, Wet = 1.5f;
    // A copy, since m_Below is cleared at the end while the log is still needed until then.
    const Ref<Transform> log = m_Below;
    if (!log) co_return;
    const RaisedFlag moving(m_IsMoving);
    ShowPart(log, "Wash", false);
    // Neither of the log's tweens is awaited, so they run beside the cat's, which takes the same
    // 0.35 s.
    TweenLocalRotation(log->Find("Wood"), {-120, 0, 12}, Roll);
    TweenLocalY(log->Find("Wood"), Deep, Roll);
    AvatarAnimationPlay("miss");
    co_await TweenLocalY(Cat, -0.35f, Roll);
    Sounds->PlaySe_SprashWater();
    co_await Seconds(Wet);
    log->GetSceneObject()->SetActive(false);
    m_Below = nullptr; // OnUpdate would lift the cat again
}

Task<> LogTrialRender::SetAvatarBlink(int32_t blinkNum) {
    AvatarAnimationPlay("idle01");
    for (int32_t i = 0; i < blinkNum; ++i) {
        Avatar->HideMewkin();
        co_await Seconds(0.1f);
        Avatar->ShowMewkin();
        co_await Seconds(0.1f);
    }
}

// Logs bob at different times, and the cat moves with its log.
void LogTrialRender::OnUpdate() {
    constexpr float High = 0.04f, Period = 2.4f, Crossing = 40, Pond = 9;
    constexpr float HalfHeight = 3.7f, HalfWidth = 3.8f, Flat = 35, Steep = 47;
    const float aspect = std::max(Eye->Aspect(), 0.1f);
    // Shows at least 3.7 units up and down and 3.8 to each side. With an aspect of 0.5 the width
    // decides: 3.8 / 0.5 = 7.6.
    Eye->SetOrthographicSize(std::max(HalfHeight, HalfWidth / aspect));
    const Ref<Transform> eye = Eye->GetTransform();
    const bool isTall = aspect < 1;
    eye->SetLocalEulerAngles({isTall ? Steep : Flat, 0, 0});
    // Stepping back along the view direction doesn't change the size of an orthographic picture;
    // it only keeps the scene in front of the camera.
    eye->SetLocalPosition(Vector3(0, 0.4f, isTall ? 2.5f : 2.6f) - eye->Forward() * 40.0f);

    m_Time += Time::Delta();
    for (int32_t i = 0; i < LogList.Count(); ++i)
        for (int32_t j = 0; j < LogList[i].Logs.Count(); ++j) {
            const Ref<Transform>& log = LogList[i].Logs[j];
            // During a move, the log under the cat belongs to the tweens of Jump or Sink.
            if (m_IsMoving && log == m_Below) continue;
            const float at = High * std::sin(m_Time * 6.2831853f / Period + static_cast<float>(i * 5 + j * 2));
            log->Find("Wood")->SetLocalPosition({0, at, 0});
            // Leaves out the heights of line and log, which StandAt does add, so the two agree
            // only while those are 0.
            if (log == m_Below) Cat->SetLocalPosition({Cat->LocalPosition().x, at + Deck, Cat->LocalPosition().z});
        }
    if (Ducks) {
        // The ducks start at 0.3 of their way, x = -9 + 18 * 0.3 = -3.6, and begin again on the
        // left after reaching 9.
        const float share = std::fmod(m_Time / Crossing + 0.3f, 1.0f);
        Ducks->SetLocalPosition({-Pond + 2 * Pond * share, 0, 0.88f});
    }
}
