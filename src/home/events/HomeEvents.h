#pragma once

#include "events/GameEvent.h"
#include "home/HomeGame.h"

namespace Define::Stage {
enum class EventType : int32_t;
}

// The events that players go through on screens of their own: when one is offered, how it begins and ends with the
// player, and the ways to its screen and its stages.
namespace HomeEvents {

using Type = Define::Schedule::EVENTTYPE;

// Its schedule has come into force, or was looked at again.
void Announce(HomeGame& home, Type type, const Text& scheduleID);
// Kinds that the player has come far enough for. True when the home has to look again for what it shows first.
bool Unlock(HomeGame& home);
bool FollowLink(HomeGame& home); // to the event for which a link has opened the game

// States
Task<> Begin(HomeGame& home, Type type);
Task<> Open(HomeGame& home, Type type); // its screen
Task<> PlayStage(HomeGame& home, Type type);
Task<> SellBox(HomeGame& home, Type type);      // somebody has paid for it, and the game ended in between
Task<> BeginAndOpen(HomeGame& home, Type type); // in one, for a small one
// For a contest, which finds its rivals first, and has neither stories nor stages of its own.
Task<> Invite(HomeGame& home, Type type);
Task<> Show(HomeGame& home, Type type);
Task<> ShowResult(HomeGame& home, Type type); // by itself
// Who has tapped its button is told when there is nothing to see. What comes by itself comes again.
Task<GameEvent::Left> ShowContest(const GameEvent& contest, bool isAsked);
Task<> Remind(HomeGame& home, Type type); // of what is ready there

// To its screen, if it runs. Whoever taps a button for it is counted.
bool GoTo(HomeGame& home, Type type, bool counts);
// The player has come home from a stage that counts for an event, or wants to go to one.
bool Return(HomeGame& home);

} // namespace HomeEvents
