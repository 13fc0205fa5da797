#pragma once

#include "core/define/Item.h"
#include "engine/async/Routine.h"
#include "guide/tutorials/TutorialPanel.h"
#include "puzzle/stage/StageLessons.h"

#include <functional>
#include <vector>

class LessonAnchor;
class PuzzleHudView;
class TutorialUIManager;

// The commands for writing lessons. Each command waits until it is done, but never forever: it skips what can't be
// shown, and if the player can't see or make a move, the lesson ends.
//     co_await lesson.Begin(Kind::Horn);
//     co_await lesson.Say("TUTORIAL_PUZZLE_HORN_001", {0, 300});
//     co_await lesson.Mark({{4, 6}, {5, 2}});
//     co_await lesson.Move("TutorialHandSwipeDown", {6, 6});
class Lesson {
public:
    using Kind = StageLessons::STutorialKind;
    using Look = TutorialPanel::Look;

    // The upper left cell of an area, and its size in cells. The box around it is 10% larger, unless Scale is set.
    struct Area {
        Vector2Int Cell, Size{1, 1};
        Vector2 Scale, Offset;
    };

    explicit Lesson(PuzzleGame& game);
    ~Lesson();
    Lesson(const Lesson&) = delete;

    PuzzleGame& Game;
    StageLessons& State;
    const Ref<TutorialUIManager> Director;
    bool IsOver() const { return m_IsOver; }

    Routine Begin(Kind kind, float seconds = 1);
    // Shows a text, relative to the centre of the board or of a HUD element. 100 units are one cell.
    Routine Say(Text key, Vector2 at, Look look = {}, Ref<SceneObject> display = {}, float size = 1);
    Routine SayMore(Text key); // replaces the text in the same window
    Routine Mark(Area area);
    Routine Mark(Ref<SceneObject> display, Vector2 scale = {1.1f, 1.1f});
    Routine Circle(Ref<SceneObject> display, float scale = 1);
    Routine Cover(Ref<SceneObject> display, int32_t mask); // replaces the circle by a mask over a HUD element
    Routine Darken();
    Routine Point(Text hand, Vector2Int cell);
    Routine Grow(float from, float height); // shows an arrow that grows down from the box
    Routine Show(Text picture, Vector2 at); // shows a picture from the help
    Routine Announce(Text key);             // shows a large text, which disappears by itself
    // Waits for a tap, unless no text is shown.
    Routine Tap();
    // Waits until the player has made the move of this step, then removes everything that is shown.
    Routine Move();
    Routine Move(Text hand, Vector2Int cell);
    Routine Settle(); // waits until the board is at rest
    // Waits until the combo gauge shows the result of the move, and nothing falls or flies any more.
    Routine Rolled();
    Routine Shown(Shared<bool> isShown);
    Routine End(); // ends a lesson that can't continue

    void Freeze();
    void Thaw();
    void Lock(bool isLocked);
    void Close(); // removes everything that is shown
    // Adds a function that is called when the lesson ends, for whatever reason.
    void AtEnd(std::function<void()> then) { m_AtEnd.push_back(std::move(then)); }

    // Returns a piece of this kind: the first one, or the one in the lowest row. Returns null if there is none.
    PuzzleObject* Find(Define::Puzzle::PO_KIND kind) const;
    PuzzleObject* FindLowest(Define::Puzzle::PO_KIND kind) const;

    PuzzleHudView* View() const; // null while the stage runs without graphics
    Ref<SceneObject> Goals() const, MoveNum() const, ComboGauge() const, SkillLabel() const;
    Ref<SceneObject> BoosterIcon(Define::Item::BoosterId booster) const;

private:
    Ref<Transform> Layer(int32_t number);
    bool IsAllAtRest() const; // includes copies of pieces that fly over the board
    float CellSize() const;   // in hundreds of canvas units

    Ref<SceneObject> m_OwnCanvas; // used if the game has no canvas for lessons
    List<Ref<SceneObject>> m_Layers = List<Ref<SceneObject>>::Empty();
    std::vector<std::function<void()>> m_AtEnd;
    bool m_IsFrozen = false, m_IsOver = false;
};
