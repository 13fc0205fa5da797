#pragma once

#include "engine/async/Task.h"

struct TableFriendListViewData;

// The players in the lists of the friends' dialog, in the order in which they are shown. A list is absent when the
// server has not given it.
namespace FriendLists {

using Row = Shared<TableFriendListViewData>;
using Rows = List<Row>;

Task<Rows> Friends();
Task<Rows> Received();           // who asks the player to be friends
Task<Rows> Sent();               // whom the player has asked
Task<Row> Search(Text friendId); // none when nobody has this id

// Whom the server suggests. It is asked every two hours at most; meanwhile the save keeps them.
Task<Rows> Suggested();
int64_t SecondsUntilSuggestions(); // others than before
void Drop(const Text& friendId);   // one whom the player can't ask
void NoteRequest(const Text& friendId);

} // namespace FriendLists
