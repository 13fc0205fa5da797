/*
 * Shows answers on a fixed set of boards and reports the index of the tapped one. Init fills the
 * boards and keeps the callback, which the first tap takes out, so a listener hears of at most one
 * answer for each Init. FocusTalkSelect then puts a separate copy over the chosen board while the
 * boards themselves fade out. The copy stays until Hide is called, and the next Init makes the
 * boards visible and tappable again.
 */
#include "guide/stories/StoryTalkSelectUIController.h"

#include "engine/async/Wait.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "guide/stories/StoryLine.h"

DESCRIBE(StoryTalkSelectUIController::TalkSelectData, FIELD(Root), FIELD(Button), FIELD(Text));
COMPONENT(StoryTalkSelectUIController, FIELD(SelectedTalkSelectData), FIELD(TalkSelectDataList), FIELD(GuideArrow));

using Board = StoryTalkSelectUIController::TalkSelectData;

static void Show(const Board& board, bool isShown) {
    if (!board.Root) return;
    // A fade left over from FocusTalkSelect would otherwise go on and change the opacity set
    // below.
    KillTweens(board.Root);
    board.Root->GetSceneObject()->SetActive(isShown);
    board.Root->SetAlpha(isShown ? 1.0f : 0.0f);
}

void StoryTalkSelectUIController::OnAwake() {
    for (int i = 0; i < TalkSelectDataList.Count(); ++i)
        TalkSelectDataList[i].Button->OnClick.Append(this, [this, i] { OnClickedBoard(i); });
}

void StoryTalkSelectUIController::Hide() {
    for (const Board& board : TalkSelectDataList) Show(board, false);
    Show(SelectedTalkSelectData, false);
    InitGuideArrow();
}

void StoryTalkSelectUIController::Init(const List<Text>& keys, bool hasGuide, const Callback<int32_t>& clicked) {
    for (int i = 0; i < TalkSelectDataList.Count(); ++i) {
        const Board& board = TalkSelectDataList[i];
        // Boards keep the positions of their keys: for {"STORY_YES", "", "STORY_NO"}, boards 0 and
        // 2 are shown, and a tap on the last reports 2. Keys beyond the last board are ignored.
        const bool isShown = i < keys.Count() && !keys[i].IsEmpty();
        Show(board, isShown);
        if (!isShown) continue;
        board.Text->SetText(StoryLine::Words(keys[i]));
        // Needed since FocusTalkSelect disables all buttons.
        board.Button->SetInteractable(true);
    }
    InitGuideArrow();
    if (hasGuide && GuideArrow) GuideArrowRoutine = StartRoutine(ShowGuideArrowRoutine());
    OnClickedCallback = clicked;
}

void StoryTalkSelectUIController::InitGuideArrow() {
    // The routine has to stop first, or one that is still waiting would show the arrow again
    // later.
    GuideArrowRoutine.Stop();
    if (GuideArrow) GuideArrow->SetActive(false);
}

// Init starts this only if there is an arrow, so it isn't checked here. An answer within the two
// seconds stops the routine before the arrow appears.
Routine StoryTalkSelectUIController::ShowGuideArrowRoutine() {
    co_await Seconds(2);
    GuideArrow->SetActive(true);
}

Routine StoryTalkSelectUIController::FocusTalkSelect(int32_t board) {
    constexpr float Fade = 0.15f, Grow = 0.3f, Vanish = 0.5f;
    InitGuideArrow();
    // For an index without a board, such as -1, only the arrow is hidden and the answers stay as
    // they are.
    if (board < 0 || board >= TalkSelectDataList.Count()) co_return;
    const Board& chosen = TalkSelectDataList[board];
    Show(SelectedTalkSelectData, true);
    const Ref<Transform> copy = SelectedTalkSelectData.Root->GetTransform(), place = chosen.Root->GetTransform();
    // The copy takes over the place, size and rotation of the board, which puts it exactly on top
    // only if both have the same parent space.
    copy->SetLocalPosition(place->LocalPosition());
    copy->SetLocalScale(place->LocalScale());
    copy->SetLocalRotation(place->LocalRotation());
    SelectedTalkSelectData.Text->SetText(chosen.Text->GetText());

    for (const Board& each : TalkSelectDataList) {
        // Disabled at once, so that no board can be tapped during the fade.
        each.Button->SetInteractable(false);
        if (each.Root->IsOn()) TweenAlpha(each.Root, 0, Fade).CompleteOnDisable(each.Root->GetSceneObject());
    }
    co_await Seconds(Fade);
    for (const Board& each : TalkSelectDataList) each.Root->GetSceneObject()->SetActive(false);

    // A second copy serves as an effect: it grows to 1.25 in 0.3 s, fades out in 0.5 s and then
    // destroys itself.
    const Ref<CanvasGroup> shine = Instantiate(SelectedTalkSelectData.Root, copy->Parent());
    shine->GetSceneObject()->SetName("StorySelectedClone");
    TweenScale(shine->GetTransform(), 1.25f, Grow).OnComplete(shine, [shine] {
        TweenAlpha(shine, 0, Vanish).OnComplete(shine, [shine] { Destroy(shine->GetSceneObject()); });
    });
    // The routine doesn't wait for the effect: it ends after 0.15 + 0.25 = 0.4 s, while the effect
    // lasts until 0.15 + 0.3 + 0.5 = 0.95 s and overlaps with whatever comes next.
    co_await Seconds(0.25);
}
