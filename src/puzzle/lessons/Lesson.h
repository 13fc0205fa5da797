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

// The words in which lessons are written. Each waits until it is done, and none for ever: what can't be shown is left
// out, and a move that nobody can see or make ends the lesson.
//     co_await lesson.Begin(Kind::Horn);
//     co_await lesson.Say("TUTORIAL_PUZZLE_HORN_001", {0, 300});
//     co_await lesson.Mark({{4, 6}, {5, 2}});
//     co_await lesson.Move("TutorialHandSwipeDown", {6, 6});
class Lesson {
public:
    using Kind = StageLessons::STutorialKind;
    using Look = TutorialPanel::Look;

    // The uppermost left cell, and how many they are. A box is a tenth larger, unless it has a scale of its own.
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
    // A text beside the middle of the board, or of a display; a hundred units are a cell.
    Routine Say(Text key, Vector2 at, Look look = {}, Ref<SceneObject> display = {}, float size = 1);
    Routine SayMore(Text key); // in the same window
    Routine Mark(Area area);
    Routine Mark(Ref<SceneObject> display, Vector2 scale = {1.1f, 1.1f});
    Routine Circle(Ref<SceneObject> display, float scale = 1);
    Routine Cover(Ref<SceneObject> display, int32_t mask); // in place of the circle
    Routine Darken();
    Routine Point(Text hand, Vector2Int cell);
    Routine Grow(float from, float height); // an arrow, down from the box
    Routine Show(Text picture, Vector2 at); // of the help
    Routine Announce(Text key);             // large, and gone by itself
    // Until the player has tapped; at once where there is nothing to read.
    Routine Tap();
    // Until he has done what the step asks for. Then everything is taken away.
    Routine Move();
    Routine Move(Text hand, Vector2Int cell);
    Routine Settle(); // until the board has come to rest
    // Until the gauge of the combos shows what the move has brought, and nothing falls or flies any more.
    Routine Rolled();
    Routine Shown(Shared<bool> isShown);
    Routine End(); // of a lesson that can't go on

    void Freeze();
    void Thaw();
    void Lock(bool isLocked);
    void Close(); // everything that is shown
    // However the lesson ends.
    void AtEnd(std::function<void()> then) { m_AtEnd.push_back(std::move(then)); }

    // Of this kind on the board: the first one, or the one in the lowest row. None if there is none.
    PuzzleObject* Find(Define::Puzzle::PO_KIND kind) const;
    PuzzleObject* FindLowest(Define::Puzzle::PO_KIND kind) const;

    PuzzleHudView* View() const; // none without a picture
    Ref<SceneObject> Goals() const, MoveNum() const, ComboGauge() const, SkillLabel() const;
    Ref<SceneObject> BoosterIcon(Define::Item::BoosterId booster) const;

private:
    Ref<Transform> Layer(int32_t number);
    bool IsAllAtRest() const; // the board, and copies of pieces that fly over it
    float CellSize() const;   // in hundreds of the canvas's units

    Ref<SceneObject> m_OwnCanvas; // where the game has none
    List<Ref<SceneObject>> m_Layers = List<Ref<SceneObject>>::Empty();
    std::vector<std::function<void()>> m_AtEnd;
    bool m_IsFrozen = false, m_IsOver = false;
};
