#pragma once

#include "core/define/IslandTutorialData.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "home/HomeGame.h"
#include "home/HomeRequests.h"

#include <span>

// The table of the events that have a screen at home.
namespace HomeEventRows {

using Type = Define::Schedule::EVENTTYPE;
using Lesson = Define::IslandTutorialData::Id;
using Request = bool HomeRequests::*;
using S = HomeGame::STATE;

struct Row {
    Type Event;
    S Start, Screen;
    S Play = S::None; // the state that offers the event's own stages; None if it has none
    Define::OtherFlag::Id Unlocked;
    Request StartDue, ResultDue = nullptr;
    Lesson Lessons[2] = {}; // the tutorials that each new event shows again
};

std::span<const Row> All();
const Row* Find(Type type);

// An event in which players compete for a place. It has neither stories nor stages of its own.
struct Contest {
    Type Event;
    S Screen;
    Request ResultDue;
};
const Contest* FindContest(Type type);

} // namespace HomeEventRows
