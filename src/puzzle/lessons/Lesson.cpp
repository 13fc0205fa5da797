/*
 * Stages a single lesson: places boxes, hands and texts over the board and the HUD, waits for the
 * player, and cleans up afterwards. A step that loads a graphic waits until TutorialUIManager
 * reports back or a limit in real time has passed, so a missing graphic can't block the game. For
 * a move, the lesson unlocks the board and watches the tutorial state in Lessons, which it shares
 * with the rest of the stage. However the lesson ends, its destructor removes the graphics,
 * restores a frozen time scale and runs the end actions.
 */
#include "puzzle/lessons/Lesson.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/LocalizeManager.h"
#include "core/Attempt.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "guide/tutorials/TutorialWindow.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/POGOEffect.h"
#include "puzzle/hud/BoosterBar.h"
#include "puzzle/hud/MoveCounter.h"
#include "puzzle/hud/NNRComboGauge.h"
#include "puzzle/hud/PuzzleBoosterListItem.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/QuestBoard.h"
#include "puzzle/lessons/LessonAnchor.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageTurns.h"
#include "session/StageContext.h"
#include "ui/companions/RirePowerSkillLabel.h"

using Define::Puzzle::PO_KIND;

namespace {

// The first limits the wait for a graphic, the second the wait for flying pieces in Rolled.
constexpr double LongestLoad = 3, LongestRest = 8; // seconds
// These are indices into m_Layers, so their order must match the names in Layer.
enum Layers : int32_t { Marks, Hands, Words };

// Shared between the waiting routine and the callback. If the graphic arrives after the time limit
// or after the routine is gone, the callback still writes to a living value.
Shared<bool> NotYet() { return New<bool>(false); }

} // namespace

// State is the game's own Lessons object, so what a lesson writes there outlasts it. Layers are
// created only when a step first needs one.
Lesson::Lesson(PuzzleGame& game) : Game(game), State(*game.Lessons), Director(TutorialUIManager::Instance()) {}

Lesson::~Lesson() {
    // Close goes first, because it walks through the layers that are destroyed below. Each end
    // action has its own Attempt, apart from the others.
    Attempt("The end of a lesson", [this] { Close(); });
    Thaw();
    for (const auto& then : m_AtEnd) Attempt("The end of a lesson", then);
    for (const Ref<SceneObject>& layer : m_Layers) Destroy(layer);
    Destroy(m_OwnCanvas);
}

// Returns the parent for boxes, hands or texts. Texts are in front of hands, and hands in front of boxes.
Ref<Transform> Lesson::Layer(int32_t number) {
    // An empty list means that nothing has been shown yet. All three layers are created together,
    // so later calls only look one up.
    if (m_Layers.IsEmpty()) {
        const Ref<GameStateManager> manager = GameStateManager::HasInstance() ? GameStateManager::Instance() : nullptr;
        Ref<Canvas> canvas = manager && manager->mUIRoot ? manager->mUIRoot->TutorialCanvasPuzzle : nullptr;
        // Without the UI root's canvas, the lesson makes one of its own. Only that one is
        // destroyed at the end, as m_OwnCanvas stays empty when the shared canvas is used.
        if (!canvas) {
            m_OwnCanvas = SceneObject::CreateRect("LessonCanvas");
            canvas = m_OwnCanvas->AddComponent<Canvas>();
            canvas->SetSortingOrder(110);
        }
        for (const char* name : {"Marks", "Hands", "Words"})
            m_Layers.Add(SceneObject::CreateRect(name, canvas->GetTransform()));
    }
    // A layer can be gone before the lesson is, for example together with the shared canvas.
    return m_Layers[number] ? m_Layers[number]->GetTransform() : nullptr;
}

float Lesson::CellSize() const {
    // Measures the board through a temporary anchor over one cell, so that text positions follow
    // its size: at a scale of 0.8, an offset of 300 becomes 240. Before layers exist the result is
    // 1, so callers must create them first. Show does this by giving Parent before Position, as
    // values in braces are evaluated in order.
    if (m_Layers.IsEmpty()) return 1;
    const Ref<LessonAnchor> cell =
        LessonAnchor::OverCells(m_Layers[Marks]->GetTransform(), Ref<PuzzleGame>(&Game), {1, 1}, {1, 1});
    const float size = cell->GetTransform()->LocalScale().x;
    Destroy(cell->GetSceneObject());
    return size;
}

Routine Lesson::Shown(Shared<bool> isShown) {
    // Uses real time, because a frozen game would otherwise never reach the limit. After it, the
    // lesson goes on as if the graphic were there.
    const double latest = Time::RealSeconds() + LongestLoad;
    co_await Until([&] { return *isShown || Time::RealSeconds() > latest; });
}

Routine Lesson::Begin(Kind kind, float seconds) {
    // Kind and state are set before the delay, so the rest of the stage sees the new lesson at
    // once. The state must be reset, or it would carry over from the lesson before.
    State.mSTutorialKind = kind;
    State.mSTutorialState = 0;
    if (seconds > 0) co_await engine::Seconds(seconds);
}

Routine Lesson::Say(Text key, Vector2 at, Look look, Ref<SceneObject> display, float size) {
    const Ref<Transform> words = Layer(Words);
    // With a display, the position counts from that display, otherwise from the layer itself.
    const Ref<Transform> parent = display ? LessonAnchor::OverDisplay(words, display)->GetTransform() : words;
    const Shared<bool> isShown = NotYet();
    Director->SetTutorialWindow(
        {.Parent = parent->GetSceneObject(), .Position = Vector3(at * CellSize()), .Scale = {size, size}},
        LocalizeManager::GetWording(key), look, {&Game, [isShown] { *isShown = true; }});
    co_await Shown(isShown);
}

Routine Lesson::SayMore(Text key) {
    // Needs the window that Say opened. No new graphic is loaded, so one frame is enough.
    Director->SetTutorialWindowText(LocalizeManager::GetWording(key));
    co_await Frame();
}

Routine Lesson::Mark(Area area) {
    const Ref<LessonAnchor> anchor =
        LessonAnchor::OverCells(Layer(Marks), Ref<PuzzleGame>(&Game), area.Cell, area.Size);
    // A zero scale means that none was given. The box is then a tenth larger than its cells: 3 by
    // 2 cells give 3.3 by 2.2.
    const Vector2 scale = area.Scale == Vector2() ? Vector2(area.Size) * 1.1f : area.Scale;
    const Shared<bool> isShown = NotYet();
    Director->DisplayTutorialBox({.Parent = anchor->GetSceneObject(), .Position = Vector3(area.Offset), .Scale = scale},
                                 {&Game, [isShown] { *isShown = true; }});
    co_await Shown(isShown);
}

Routine Lesson::Mark(Ref<SceneObject> display, Vector2 scale) {
    // A missing display is skipped without an error. If there is no hand either, a later Move then
    // ends the lesson.
    if (!display) co_return;
    const Ref<LessonAnchor> anchor = LessonAnchor::OverDisplay(Layer(Marks), display);
    // The box has a scale of 1 per 100 units: a display of 200 by 50 with a scale of 1.2 gives 2.4
    // by 0.6.
    const Vector2 size(anchor->Size().x * scale.x, anchor->Size().y * scale.y);
    const Shared<bool> isShown = NotYet();
    Director->DisplayTutorialBox({.Parent = anchor->GetSceneObject(), .Scale = size / 100},
                                 {&Game, [isShown] { *isShown = true; }});
    co_await Shown(isShown);
}

Routine Lesson::Circle(Ref<SceneObject> display, float scale) {
    if (!display) co_return;
    const Ref<LessonAnchor> anchor = LessonAnchor::OverDisplay(Layer(Marks), display);
    // Takes the longer side for both axes, so the circle stays round: 120 by 80 gives 1.2 by 1.2.
    const float size = std::max(anchor->Size().x, anchor->Size().y) * scale / 100;
    const Shared<bool> isShown = NotYet();
    Director->DisplayTutorialCircle({.Parent = anchor->GetSceneObject(), .Scale = {size, size}},
                                    {&Game, [isShown] { *isShown = true; }});
    co_await Shown(isShown);
}

Routine Lesson::Cover(Ref<SceneObject> display, int32_t mask) {
    if (!display) co_return;
    // The circle is removed before the mask is loaded, so the two aren't shown together.
    Director->DestroyTutorialCircle();
    const Ref<LessonAnchor> anchor = LessonAnchor::OverDisplay(Layer(Marks), display);
    const Shared<bool> isShown = NotYet();
    Director->DisplayTutorialGeneralMask(mask, {.Parent = anchor->GetSceneObject()},
                                         {&Game, [isShown] { *isShown = true; }});
    co_await Shown(isShown);
}

Routine Lesson::Darken() {
    const Shared<bool> isShown = NotYet();
    Director->DisplayTutorialFilter(Layer(Marks)->GetSceneObject(), {&Game, [isShown] { *isShown = true; }});
    co_await Shown(isShown);
}

Routine Lesson::Point(Text hand, Vector2Int cell) {
    const Ref<LessonAnchor> anchor = LessonAnchor::OverCells(Layer(Hands), Ref<PuzzleGame>(&Game), cell, {1, 1});
    const Shared<bool> isShown = NotYet();
    Director->DisplayTutorialCursor({.Parent = anchor->GetSceneObject()}, hand,
                                    {&Game, [isShown] { *isShown = true; }});
    co_await Shown(isShown);
}

Routine Lesson::Grow(float from, float height) {
    // The pointer is attached to the box, so there is nothing to do without one.
    if (!Director->mTutorialBox) co_return;
    const Shared<bool> isShown = NotYet();
    Director->DisplayTutorialFallPointerOnBox({0, from, 0}, {&Game, [isShown] { *isShown = true; }});
    co_await Shown(isShown);
    // Starts only after the pointer has been shown or its limit has passed, and the lesson waits
    // for the animation.
    co_await Director->FallPointerTweenAnimationRoutine(height, 0.5f);
}

Routine Lesson::Show(Text picture, Vector2 at) {
    const Shared<bool> isShown = NotYet();
    Director->SetTutorialImage(
        AddressableKeyEnum::HelpAtlas, picture,
        {.Parent = Layer(Words)->GetSceneObject(), .Position = Vector3(at * CellSize()), .Scale = {1.5f, 1.5f}},
        {.Open = TutorialPanel::OpenType::Scale}, {&Game, [isShown] { *isShown = true; }});
    co_await Shown(isShown);
}

Routine Lesson::Announce(Text key) {
    // Longer than the limit for loading, because the callback here is awaited as the end of the
    // whole effect.
    constexpr float LongestShow = 6;
    const Shared<bool> isOver = NotYet();
    Director->DisplayTutorialEffect({.Parent = Layer(Words)->GetSceneObject()}, LocalizeManager::GetWording(key),
                                    {&Game, [isOver] { *isOver = true; }});
    const double latest = Time::RealSeconds() + LongestShow;
    co_await Until([&] { return *isOver || Time::RealSeconds() > latest; });
}

Routine Lesson::Tap() {
    // Without a window there is no text to confirm, so the lesson goes on at once.
    if (Director->mTutorialWindow) co_await Director->TapWait();
}

Routine Lesson::Move() {
    // With neither a box nor a hand, the player couldn't tell which move is wanted, so the lesson
    // ends. End doesn't return, so the board isn't unlocked here.
    if (!Director->mTutorialBox && !Director->mTutorialCursor) co_await End();
    const int32_t step = State.mSTutorialState;
    // The move is over when the state differs from the remembered one, or when the board has
    // settled and the move has become impossible. An unsettled board doesn't count as impossible,
    // since it may still change.
    const auto isOver = [&] {
        return State.mSTutorialState != step || (Game.Flow->IsBoardSettled() && State.IsImpossible());
    };
    if (Director->mTutorialWindow)
        Ref<SceneObject>(Director->mTutorialWindow)->GetComponent<TutorialWindow>()->TextArrowFinish();
    Game.Turns->mTurnProcessCheckRequest = false; // the lesson also ends the turn
    // The board is open only during this wait and is locked again before the result is examined.
    Lock(false);
    co_await Until(isOver);
    Lock(true);
    // An unchanged state means that the wait ended because the move is impossible. Close is then
    // left to the destructor.
    if (State.mSTutorialState == step) co_await End();
    Close();
}

Routine Lesson::Move(Text hand, Vector2Int cell) {
    co_await Point(hand, cell);
    co_await Move();
}

Routine Lesson::Settle() {
    // Lets one frame pass first, so that a change made just now can show up before the board is
    // tested. Rolled does the same.
    co_await Frame();
    co_await Until([this] { return Game.Flow->IsBoardSettled() && !Game.Placement->mBoardDirty; });
}

Routine Lesson::Rolled() {
    co_await Frame();
    const auto isOver = [this] {
        // Looks up the gauge at each test, since the view may come or go during the wait. A
        // settled board also ends it, in case the gauge isn't showing at all.
        const NNRComboGauge* gauge = View() && View()->ComboGauge ? View()->ComboGauge.Get() : nullptr;
        return (gauge && gauge->IsShowing() && gauge->IsIdle()) || Game.Flow->IsBoardSettled();
    };
    co_await Until(isOver);
    // Waits for flying pieces too, since they would hang in the air if the game is paused next.
    const double latest = Time::RealSeconds() + LongestRest;
    co_await Until([&] { return IsAllAtRest() || Time::RealSeconds() > latest; });
}

bool Lesson::IsAllAtRest() const {
    // Searches for flying effects below the parent of the pieces. Without that parent, there are
    // none to wait for.
    const Ref<SceneObject>& pieces = Game.Views->mPuzzleObjectParent;
    return Game.Flow->IsBoardSettled() && !Game.Placement->mBoardDirty &&
           (!pieces || pieces->GetComponents<POGOEffect>(Search::Below).IsEmpty());
}

// Never returns. The caller that runs the lesson sees IsOver() and destroys it.
Routine Lesson::End() {
    // The flag must be set before the endless wait, because it is how the caller learns that the
    // lesson can be destroyed.
    m_IsOver = true;
    co_await Until([] { return false; });
}

void Lesson::Freeze() {
    // Remembers that this lesson stopped the time, so that Thaw acts only then.
    m_IsFrozen = true;
    Time::SetScale(0);
}

void Lesson::Thaw() {
    // Clears the flag while testing it, so a second call does nothing. A lesson that never froze
    // the game leaves the time scale alone.
    if (!std::exchange(m_IsFrozen, false)) return;
    Time::SetScale(Define::Puzzle::TimeScaleTbl[static_cast<int32_t>(GetStageContext().PuzzleTimeScale)]);
}

void Lesson::Lock(bool isLocked) {
    // Both calls name the same reason, so that the unlock matches the lesson's own lock.
    if (isLocked) Game.Flow->Lock(StageFlow::Tutorial);
    else Game.Flow->Unlock(StageFlow::Tutorial);
}

void Lesson::Close() {
    if (!Director) return; // the app is closing
    Director->DestroyAll();
    // Empties the layers but keeps them, so the next step can use them again. This also removes
    // the anchors, which DestroyAll isn't given.
    for (const Ref<SceneObject>& layer : m_Layers)
        if (layer)
            for (const Ref<Transform>& child : layer->GetTransform()->Children()) Destroy(child->GetSceneObject());
}

PuzzleObject* Lesson::Find(PO_KIND kind) const {
    // Returns the first match in list order, which needn't be the lowest on the board, or null if
    // there is none.
    for (PuzzleObject* piece : Game.Cells->mPObjList)
        if (piece->GetKind() == kind) return piece;
    return nullptr;
}

PuzzleObject* Lesson::FindLowest(PO_KIND kind) const {
    PuzzleObject* lowest = nullptr;
    // Compares strictly, so among pieces in the same lowest row the first in the list wins: rows
    // 4, 2 and 2 give the second piece.
    for (PuzzleObject* piece : Game.Cells->mPObjList)
        if (piece->GetKind() == kind && (!lowest || piece->mBoardPos.y < lowest->mBoardPos.y)) lowest = piece;
    return lowest;
}

// Null when the HUD has no view, so callers must test the result. They should also ask again after
// a wait instead of keeping the pointer.
PuzzleHudView* Lesson::View() const { return Game.Hud->View() ? Game.Hud->View().Get() : nullptr; }

namespace {

// Turns a missing part into an empty reference, so the getters below need to test only the view.
template <class Part>
Ref<SceneObject> ObjectOf(const Ref<Part>& part) {
    return part ? part->GetSceneObject() : Ref<SceneObject>();
}

} // namespace

// An empty result from these getters can go straight to Mark, Circle or Cover, which then show
// nothing.
Ref<SceneObject> Lesson::Goals() const { return View() ? ObjectOf(View()->Quests) : nullptr; }
Ref<SceneObject> Lesson::MoveNum() const { return View() ? ObjectOf(View()->Moves) : nullptr; }
Ref<SceneObject> Lesson::ComboGauge() const { return View() ? ObjectOf(View()->ComboGauge) : nullptr; }
Ref<SceneObject> Lesson::SkillLabel() const { return View() ? ObjectOf(View()->SkillLabel) : nullptr; }
Ref<SceneObject> Lesson::BoosterIcon(Define::Item::BoosterId booster) const {
    // Tests the bar as well, because it is used to find the icon, while the getters above only
    // pass their part on.
    return View() && View()->Boosters ? ObjectOf(View()->Boosters->GetBoosterIcon(booster)) : nullptr;
}
