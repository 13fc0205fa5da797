/*
 * Shows a booster's picture, number, time and lock, and celebrates a gain. SetData comes first: it
 * chooses the booster and resets m_LastNum, then UpdateDisplay requests the picture and writes the
 * number. From then on OnUpdate calls ShowTime, which changes objects only when m_ShownSeconds
 * does. Celebrate keeps the caller's callback until DisableNumEffect runs it, either when the
 * tween completes or when the icon is disabled. In a beginner event stage m_LastNum stays -1 after
 * SetData, which keeps the number and the clock away.
 */
#include "ui/items/BoosterIcon.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

COMPONENT(BoosterIcon, FIELD(Icon), FIELD(Timer), FIELD(Num), FIELD(InfinityTime), FIELD(Lock), FIELD(NumBack),
          FIELD(Plus), FIELD(Infinity), FIELD(CheckMark), FIELD(NumEffect), OPERATION(OnClick_Btn));

namespace {

constexpr int32_t MostShown = 99;
// Must differ from -1, which forces an update, or ShowTime would take the first state as already
// shown.
constexpr int64_t NotEndless = -2;
constexpr Color Grey{0.5f, 0.5f, 0.5f, 1};

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

void Show(const Ref<SceneObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

} // namespace

void BoosterIcon::SetData(BoosterId booster, const Clicked& clicked, bool showsTimer) {
    mBoosterId = booster;
    mOnClickCb = clicked;
    m_ShowsTimer = showsTimer;
    // With no earlier number to compare, the first one doesn't count as a gain.
    m_LastNum = -1;
    Icon->SetColor(Color::White);
    UpdateDisplay(false);
}

// The lock object itself holds the state, so an icon without one is never locked.
bool BoosterIcon::IsLocked() const { return Lock && Lock->IsActive(); }

void BoosterIcon::SetLock(bool isLocked) {
    Show(Lock, isLocked);
    Icon->SetColor(isLocked ? Grey : Color::White);
}

void BoosterIcon::SetTutorialDisable() {
    // With the lock hidden, IsLocked() is false, so the number and the clock can still be shown on
    // the grey icon.
    Show(Lock, false);
    Icon->SetColor(Grey);
}

void BoosterIcon::SetChosen(bool isChosen) { Show(CheckMark, isChosen); }

void BoosterIcon::UpdateDisplay(bool animates, bool isForced, const Callback<>& finished) {
    const auto show = [this](const Shared<Sprite>& sprite) { Icon->SetSprite(sprite); };
    ItemHelper::GetIconSprite(Items().GetBoosterItemId(mBoosterId), {this, show});
    if (GetStageContext().IsBeginnerEventStage()) { // this event lends its own boosters
        for (const Ref<SceneObject>& own : {NumBack, Plus, Infinity}) Show(own, false);
        if (Timer) Timer->GetSceneObject()->SetActive(false);
        return finished();
    }
    const int32_t count = Items().GetBooster(mBoosterId);
    // Must come before ShowTime, which reads m_LastNum to decide whether to show Plus.
    const int32_t before = std::exchange(m_LastNum, count);
    Num->SetText(count > MostShown ? Text("99+") : Format("{0}", count));
    // The number may have changed while the seconds have not, so ShowTime is made to run in full.
    m_ShownSeconds = -1;
    ShowTime();
    // Going from 2 to 3 is a gain. Going from -1 to 3 isn't, since -1 means that nothing was shown
    // before.
    const bool isMore = before >= 0 && before < count;
    if (!IsLocked() && (isForced || (animates && isMore))) Celebrate(finished);
    else finished();
}

// Shows the time of an unlimited booster in place of the number and the clock. If the time ends during a stage, the
// booster stays free until the end of the stage, and keeps its sign.
void BoosterIcon::ShowTime() {
    const Data::User::Item& items = Items();
    const int32_t id = items.GetBoosterItemId(mBoosterId);
    const int64_t left = items.GetInfinityBoosterRemineSec(id);
    const bool isEndless = !IsLocked() && (left > 0 || items.IsInfinityBoosterState(id));
    const int64_t seconds = isEndless ? left : NotEndless;
    // Without unlimited time the value is NotEndless each time, so repeated calls end here until
    // the state changes or m_ShownSeconds is reset.
    if (std::exchange(m_ShownSeconds, seconds) == seconds) return;
    Show(Infinity, isEndless);
    // An icon that has no Infinity object keeps its number even while the booster is unlimited.
    const bool hasNumber = !IsLocked() && (!isEndless || !Infinity);
    Show(NumBack, hasNumber);
    Show(Plus, hasNumber && m_LastNum == 0);
    if (isEndless && InfinityTime)
        InfinityTime->SetText(left > 0 ? DateTimeUtil::RemainTimeMsg(left).Message : Text("<size=170%>∞</size>"));
    if (!Timer) return;
    // The status is used as a number of thirds: 2 fills two thirds of the clock, and 0 hides it.
    const int32_t thirds = static_cast<int32_t>(items.GetEarliestItemDeadlineIconTimerStatus(id));
    Timer->GetSceneObject()->SetActive(m_ShowsTimer && thirds > 0 && !isEndless && !IsLocked());
    Timer->SetFillAmount(thirds / 3.0f);
}

void BoosterIcon::OnUpdate() {
    if (m_LastNum >= 0) ShowTime();
}

void BoosterIcon::OnDisable() { DisableNumEffect(); }

void BoosterIcon::Celebrate(const Callback<>& finished) {
    // If no celebration can start, the callback runs at once so that the caller isn't left
    // waiting. During a running celebration this also keeps m_Celebrated from being overwritten.
    if (m_IsCelebrating || !NumEffect || !GetSceneObject()->IsActiveInHierarchy()) return finished();
    m_IsCelebrating = true;
    m_Celebrated = finished;
    NumEffect->SetActive(true);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018);
    NumEffect->GetTransform()->SetLocalScale(Vector3::Zero);
    m_Effect = TweenScale(NumEffect->GetTransform(), 1, 0.4f).SetEase(Ease::OutBack).OnComplete(this, [this] {
        DisableNumEffect();
    });
}

void BoosterIcon::DisableNumEffect() {
    Show(NumEffect, false); // comes first, since a copy of a celebrating icon shows it, too
    // Clearing the flag here lets the callback run once per celebration: when OnDisable follows a
    // completed tween, it stops at this line.
    if (!std::exchange(m_IsCelebrating, false)) return;
    m_Effect.Kill();
    // The callback is taken out of the member before it runs, so it can start another celebration
    // without losing that one's callback.
    std::exchange(m_Celebrated, {})();
}

bool BoosterIcon::StartTimerBirthAnimation(float delay) {
    if (m_LastNum < 0) return false; // the event lends its own boosters, without a number or a clock
    m_ShowsTimer = true;
    // ShowTime has to judge the clock again now that m_ShowsTimer is set. The clock stays hidden
    // for a locked or unlimited booster, or one without a deadline status, and the result is then
    // false.
    m_ShownSeconds = -1;
    ShowTime();
    if (!Timer || !Timer->GetSceneObject()->IsActive()) return false;
    const Ref<Transform> clock = Timer->GetTransform();
    // Scale zero keeps the clock invisible during the delay, although its object is already
    // active.
    clock->SetLocalScale(Vector3::Zero);
    CallAfter(this, delay, [clock] {
        clock->SetLocalScale({2, 2, 1});
        TweenScale(clock, 1, 0.4f).SetEase(Ease::OutBounce);
    });
    return true;
}
