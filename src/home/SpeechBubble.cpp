/*
 * Shows a text beside a target and keeps it there until it ends. Init sets the text, sizes the
 * window through Fit and places it. From then on OnUpdate counts down and ends the bubble, while
 * OnLateUpdate decides whether it can be seen and has Place position it. Hiding doesn't stop the
 * countdown, so a bubble can end without having been seen.
 */
#include "home/SpeechBubble.h"

#include "core/hooks/IslandHooks.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"
#include "island/NextProgressMarkers.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(SpeechBubble, FIELD(Window), FIELD(WindowName), FIELD(Spout), FIELD(TextSpeech), FIELD(TextName),
          FIELD(Height), FIELD(Widest), FIELD(OffsetY), FIELD(IsFlavor));

namespace {

constexpr Vector2 Border{72, 52}; // around the text

void SetShown(const Ref<RectTransform>& part, bool isShown) {
    if (part->GetSceneObject()->IsActive() != isShown) part->GetSceneObject()->SetActive(isShown);
}

} // namespace

void SpeechBubble::Init(const Ref<SceneObject>& target, const Text& lines, const Text& name, float timeSelfKill,
                        bool isCheckProgress) {
    Target = target;
    IsCheckProgress = isCheckProgress;
    TimeSelfKill = timeSelfKill;
    TextSpeech->SetText(lines);
    Fit(name);
    GetTransform()->SetLocalScale({0.5f, 0.5f, 1});
    TweenScale(GetTransform(), 1, 0.2f).SetEase(Ease::OutBack);
    // Places the bubble at once, so that it doesn't first appear where the template was.
    OnLateUpdate();
}

// Fits the bubble to its text, which is wrapped if it is too long.
void SpeechBubble::Fit(const Text& name) {
    const Ref<RectTransform> line = TextSpeech->GetTransform()->AsRect();
    // With Widest at 460, a text that needs 300 gets 301, and one that needs 800 gets 460 and is
    // wrapped.
    const float width = std::min(TextSpeech->Measure(Axis::Horizontal).Preferred + 1, Widest);
    // The width must be set before the height is measured, as it decides how many lines there are.
    // The height of 1000 is just room for measuring.
    line->SetSize({width, 1000});
    const float height = TextSpeech->Measure(Axis::Vertical).Preferred;
    line->SetSize({width, height});
    Window->SetSize(Vector2{width, height} + Border);
    SetShown(WindowName, !name.IsEmpty());
    TextName->SetText(name);
    const float nameWidth = TextName->Measure(Axis::Horizontal).Preferred + 48;
    WindowName->SetSize({nameWidth, WindowName->Size().y});
    // With both parts centred on their origins, the name starts 14 units right of the window's
    // left edge, however long it is. A window of 372 and a name plate of 100 give x = -122, so the
    // edges are at -186 and -172.
    WindowName->SetLocalPosition({(nameWidth - Window->Size().x) / 2 + 14, Window->Size().y / 2 + 6, 0});
}

void SpeechBubble::OnUpdate() {
    TimeSelfKill -= Time::Delta();
    const bool isThere = Target && (IsFlavor || Target->IsActiveInHierarchy());
    // CompleteRequest sets the time to 0, so the bubble ends here in the next update and still
    // calls mFinishCB.
    if (TimeSelfKill > 0 && isThere && !IslandHooks::IsStoryPlaying()) return;
    // Empties the field before the call, so the callback can't run a second time if it leads back
    // here.
    std::exchange(mFinishCB, {})();
    Destroy(GetSceneObject());
}

// Returns whether a dialog hides the bubble. Cats may keep talking beside the monster battle.
bool SpeechBubble::IsBehindDialog() const {
    const List<Ref<PopupBase>>& open = PopupManager::Instance()->ActivePopup();
    if (open.IsEmpty()) return false;
    // The battle has to be the only dialog. Another one on top of it hides the bubble again.
    const bool isBattle =
        open.Count() == 1 && open[0] && open[0]->GetSceneObject()->Name().StartsWith("CoopMonsterBattlePopup_");
    return IsFlavor || !isBattle;
}

bool SpeechBubble::IsInTheWay() const {
    if (View) return false;
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    // Without a View, a missing island hides the bubble. OnLateUpdate relies on this when it takes
    // the island's camera.
    return !island || (IsCheckProgress && island->mIsMakeProgress) ||
           island->Markers->IsOpenNextProgressUI() || // its price would be covered
           IsBehindDialog() || !island->CameraController->CheckCameraState(IslandCameraController::CameraState::NORMAL);
}

void SpeechBubble::OnLateUpdate() {
    if (!Target) return;
    const bool isShown = m_IsVisible && !IsInTheWay();
    SetShown(Window, isShown);
    SetShown(Spout, isShown);
    if (!isShown) return;
    const Ref<Camera> camera = View ? View : IslandManager::Instance()->Camera;
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    const auto find = [&](float height) {
        Vector3 at = camera->WorldToScreen(Target->GetTransform()->Position() + Vector3{0, height, 0});
        // Behind the camera the projection is mirrored.
        if (at.z < 0) at = camera->ViewportToScreen({1, 1, 0}) - at;
        return canvas->FromScreen(Vector2(at), GetTransform()->Parent());
    };
    Place(find(Height), find(0));
}

// Places the bubble above the speaker, or below if there is no room.
void SpeechBubble::Place(Vector2 head, Vector2 feet) {
    const Rect area = GetTransform()->Parent()->AsRect()->GetRect();
    const Vector2 half = Window->Size() / 2;
    const float spout = Spout->Size().y - 8; // its end overlaps the window
    const auto clamp = [](float value, float low, float high) {
        // A window larger than the area makes low exceed high, which std::clamp doesn't allow. It
        // is centred then: 230 and 170 give 200.
        return low > high ? (low + high) / 2 : std::clamp(value, low, high);
    };
    // With the upper edge at 400, a spout of 20 and a window 100 high, a head at 300 would need
    // 420, so the bubble goes below the feet.
    const bool isBelow = head.y + spout + half.y * 2 > area.y + area.height;
    const Vector2 speaker = isBelow ? feet : head;
    const float side = isBelow ? -1 : 1;
    const Vector2 at{
        clamp(speaker.x, area.x + half.x, area.x + area.width - half.x),
        clamp(speaker.y + OffsetY + side * (spout + half.y), area.y + half.y, area.y + area.height - half.y)};
    GetTransform()->SetLocalPosition({at.x, at.y, 0});
    constexpr float Corner = 44;
    // The window may have been stopped at the edge of the screen, so the spout moves along it
    // towards the speaker, but stays 44 from the corners. In a window 300 wide, a speaker 200 to
    // the right gets the spout at 106.
    Spout->SetLocalPosition(
        {clamp(speaker.x - at.x, Corner - half.x, half.x - Corner), -side * (half.y + spout / 2), 0});
    // Turns the spout upside down when the bubble is below the speaker.
    Spout->SetLocalScale({1, side, 1});
}
