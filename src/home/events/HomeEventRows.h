#pragma once

#include "core/define/IslandTutorialData.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "home/HomeGame.h"
#include "home/HomeRequests.h"

#include <span>

// What the home knows of each event that has a screen.
namespace HomeEventRows {

using Type = Define::Schedule::EVENTTYPE;
using Lesson = Define::IslandTutorialData::Id;
using Request = bool HomeRequests::*;
using S = HomeGame::STATE;

struct Row {
    Type Event;
    S Start, Screen;
    S Play = S::None; // the dialog of its own stages, if it has some
    Define::OtherFlag::Id Unlocked;
    Request StartDue, ResultDue = nullptr;
    Lesson Lessons[2] = {}; // that each new one brings again
};

std::span<const Row> All();
const Row* Find(Type type);

// A contest has neither stories nor stages of its own.
struct Contest {
    Type Event;
    S Screen;
    Request ResultDue;
};
const Contest* FindContest(Type type);

} // namespace HomeEventRows
