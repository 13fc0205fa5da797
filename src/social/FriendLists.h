#pragma once

#include "engine/async/Task.h"

struct TableFriendListViewData;

// The lists of players in the friends' dialog, in the order in which they are shown. A list is null if the server
// hasn't sent it.
namespace FriendLists {

using Row = Shared<TableFriendListViewData>;
using Rows = List<Row>;

Task<Rows> Friends();
Task<Rows> Received();           // players who have sent a friend request
Task<Rows> Sent();               // players who have got a friend request from the player
Task<Row> Search(Text friendId); // returns null if nobody has this id

// Returns the players that the server suggests. They are requested at most every two hours, and kept in the save
// meanwhile.
Task<Rows> Suggested();
int64_t SecondsUntilSuggestions(); // the time until new suggestions can be requested
void Drop(const Text& friendId);   // removes a suggested player who can't get a request
void NoteRequest(const Text& friendId);

} // namespace FriendLists
