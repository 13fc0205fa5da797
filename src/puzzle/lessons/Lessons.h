#pragma once

#include "engine/async/Routine.h"

class Lesson;
namespace Define::ActionLog {
enum class STEP : int32_t;
}
namespace Define::TutorialFlag {
enum class Id : int32_t;
}

// The contents of the lessons, with one source file for each subject. Lessons that only show texts are rows in
// TextLessons.cpp.
namespace Lessons {

using Id = Define::TutorialFlag::Id;

Routine FirstTap(Lesson&lesson), Missile(Lesson&lesson), BombWoodbox(Lesson&lesson), Boomerang(Lesson&lesson),
    Horn(Lesson&lesson), NumOfMove(Lesson&lesson), SlashMove(Lesson&lesson), SlashMove2(Lesson&lesson);
Routine Hunny(Lesson&lesson), Compass(Lesson&lesson), Carpet(Lesson&lesson), DollSmall(Lesson&lesson),
    DollLarge(Lesson&lesson), WoodBox(Lesson&lesson), Warp(Lesson&lesson), Ballista(Lesson&lesson),
    NekoCannon(Lesson&lesson), WaterVortex(Lesson&lesson);
Routine RireRireRush(Lesson&lesson), RireRireRushGauge(Lesson&lesson), RireRireRushLimit(Lesson&lesson);
Routine BoosterPointCrash(Lesson&lesson), BoosterCrossCrash(Lesson&lesson), BoosterSwap(Lesson&lesson),
    BoosterBoomerang(Lesson&lesson), BeginnerEventBoomerang(Lesson&lesson), BeginnerEventSwap(Lesson&lesson),
    Skill(Lesson&lesson);
Routine MonsterQuest(Lesson&lesson), Repel(Lesson&lesson), RageTonic(Lesson&lesson), SkarnTimer(Lesson&lesson),
    DragonBug(Lesson&lesson), AttackToMonster1(Lesson&lesson), AttackToMonster2(Lesson&lesson),
    AttackToMonster3(Lesson&lesson);

// Plays the text lesson with this id. Returns an empty routine if there is none.
Routine TextLesson(Lesson& lesson, Id id);

struct Script {
    Id Number;
    Routine (*Play)(Lesson& lesson); // null for text lessons
    Define::ActionLog::STEP Step;    // the step that is reported to analytics at the end of the lesson, or 0
    bool IsOndemand = false;
};
// Returns null for ids without a lesson.
const Script* Find(Id id);

} // namespace Lessons
