#pragma once

#include "events/GameEvent.h"
#include "home/HomeGame.h"

namespace Define::Stage {
enum class EventType : int32_t;
}

// The events that have screens of their own: when the home offers them, how they start and end for the player, and how
// the player reaches their screens and stages.
namespace HomeEvents {

using Type = Define::Schedule::EVENTTYPE;

// Requests what the player must see of this event: its start or its result. Called when its schedule becomes valid or
// was checked again.
void Announce(HomeGame& home, Type type, const Text& scheduleID);
// Unlocks the kinds of events for which the player has come far enough. Returns true if a contest now invites the
// player, so that the home must check HomeEntrySteps from the top.
bool Unlock(HomeGame& home);
bool FollowLink(HomeGame& home); // opens the event to which a deep link leads; false if nothing opens

// --- States
Task<> Begin(HomeGame& home, Type type);
Task<> Open(HomeGame& home, Type type); // opens the event's screen
Task<> PlayStage(HomeGame& home, Type type);
Task<> SellBox(HomeGame& home, Type type);      // completes a purchase that was interrupted when the game ended
Task<> BeginAndOpen(HomeGame& home, Type type); // for small events, which do both in one state
// Finds the rivals of a contest, and asks the player to take part.
Task<> Invite(HomeGame& home, Type type);
Task<> Show(HomeGame& home, Type type);
Task<> ShowResult(HomeGame& home, Type type); // opens by itself when the contest is over
// Shows the screen of a contest. If the server can't be reached, players who have tapped its button (isAsked) see an
// error. A result that opens by itself is shown again later.
Task<GameEvent::Left> ShowContest(const GameEvent& contest, bool isAsked);
Task<> Remind(HomeGame& home, Type type); // reminds the player of something that is ready there

// Opens the event's screen. Returns false if the event hasn't started. With "counts" the analytics count the visit.
bool GoTo(HomeGame& home, Type type, bool counts);
// Opens the event for which the player has just played a stage, or to which a dialog has sent them. Returns false if
// there is none.
bool Return(HomeGame& home);

} // namespace HomeEvents
