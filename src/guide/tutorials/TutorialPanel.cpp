/*
 * Plays the entrance and exit of a panel in real time, and switches its optional filter. Opening
 * activates the object and starts at most one tween; closing ends in the destruction of the whole
 * object, so a panel can be closed only once. The callbacks run when the tween is complete, or at
 * once if there is none.
 */
#include "guide/tutorials/TutorialPanel.h"

#include "assets/SoundManager.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"

COMPONENT(TutorialPanel, FIELD(mWindow), FIELD(mFilter));

namespace {

constexpr float Duration = 0.25f, Aside = 1000;

} // namespace

void TutorialPanel::Open(const Look& look, const Callback<>& opened) {
    if (look.Sound) SoundManager::Instance()->Play(look.Sound, {.Port = Define::Common::Port::SE1});
    GetSceneObject()->SetActive(true);
    SetFilter(look.HasFilter);
    const Ref<Transform> place = GetTransform();
    Tween way;
    if (look.Open == OpenType::Scale && mWindow) {
        mWindow->GetTransform()->SetLocalScale({0.05f, 0.05f, 1});
        way = TweenScale(mWindow->GetTransform(), 1, Duration);
    } else if (look.Open == OpenType::FromRight) {
        // The panel jumps aside first and then slides back by the same distance, so it ends where
        // it stood: from x = 40 it starts at 1040 and returns to 40.
        place->SetLocalPosition(place->LocalPosition() + Vector3(Aside, 0, 0));
        way = TweenLocalX(place, -Aside, Duration).SetRelative();
    }
    if (way) way.SetClock(Clock::Real).OnComplete(this, [opened] { opened(); });
    else opened();
}

void TutorialPanel::CloseWindow(CloseType type, const Callback<>& closed) {
    GetSceneObject()->SetActive(true);
    // The callback runs before the object is destroyed, so it can still use the panel.
    const auto leave = [this, closed] {
        closed();
        Destroy(GetSceneObject());
    };
    if (type == CloseType::None) return leave();
    // An entrance that still moves this transform would work against the exit.
    KillTweens(GetTransform());
    Tween way = type == CloseType::Scale ? TweenScale(GetTransform(), 0, Duration)
                                         : TweenLocalX(GetTransform(), -Aside, Duration).SetRelative();
    way.SetClock(Clock::Real).OnComplete(this, leave);
}

void TutorialPanel::SetFilter(bool isOn) {
    if (mFilter) mFilter->GetSceneObject()->SetActive(isOn);
}
void TutorialPanel::SetFilterColor(Color color) {
    if (mFilter) mFilter->SetColor(color);
}
void TutorialPanel::SetFilterColorDefault() { SetFilterColor({0, 0, 0, 0.5f}); }
