/*
 * Shows the length of the current chain and counts up by one per call, so that a jump in the
 * number is seen as a quick count. InitialCrashCounter resets the state for a new start, then
 * UpdateCrashCounter takes the number and lets Show draw it. When the chain falls below five, the
 * last number stays for a second and then fades out.
 */
#include "puzzle/hud/CrashCounter.h"

#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"

COMPONENT(CrashCounter, FIELD(m_Group), FIELD(m_Num), FIELD(m_Text), FIELD(mCrashMedalThr));

void CrashCounter::InitialCrashCounter() {
    // No chain has this length, so the first update counts as a change.
    mCrashNumOld = -1;
    mCrashNumDisp = 0;
    mCrashDispTimer = 0;
    KillTweens(m_Group);
    m_Group->SetAlpha(0);
}

void CrashCounter::Show(int32_t number, bool isRising) {
    constexpr Color Gold(1, 0.92156863f, 0.015686275f);
    const bool isMedal = number >= mCrashMedalThr;
    mCrashNumDisp = number;
    m_Num->SetText(ToText(number));
    for (const Ref<Label>& label : {m_Num, m_Text})
        if (label) label->SetColor(isMedal ? Gold : Color::White);
    const Ref<Transform> place = GetTransform();
    KillTweens(place);
    // A killed tween can leave the counter partly enlarged, and the next bounce has to start from
    // the normal size.
    place->SetLocalScale({1, 1, 1});
    if (isMedal && isRising) TweenScale(place, {1.1f, 1.1f, 1}, 0.15f).SetEase(Ease::OutBack);
}

void CrashCounter::UpdateCrashCounter(int32_t crushed) {
    constexpr int32_t Least = 5;
    constexpr float Staying = 1, Fading = 1;
    const bool isNew = std::exchange(mCrashNumOld, crushed) != crushed;
    if (crushed >= Least) {
        if (isNew) {
            // The last number may still be fading out, which would hide the new chain.
            KillTweens(m_Group);
            m_Group->SetAlpha(1);
        }
        // From 5 to 8, three calls show 6, 7 and 8. A fall from 8 to 6 is shown in one step, and
        // without the bounce.
        if (mCrashNumDisp != crushed) Show(std::min(mCrashNumDisp + 1, crushed), mCrashNumDisp < crushed);
        mCrashDispTimer = Staying;
    } else if (mCrashDispTimer > 0 && (mCrashDispTimer -= Time::Delta()) <= 0) {
        // The next chain counts up from 1 again. The timer is no longer above 0, so the fading is
        // started once.
        mCrashNumDisp = 0;
        TweenAlpha(m_Group, 0, Fading);
    }
}
