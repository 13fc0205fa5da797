#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"

#include <functional>

namespace Define::ActionLog {
enum class GET_SPOT : int32_t;
}

// Functions for the prizes of events.
namespace EventItems {

struct Prize {
    int32_t Id = 0, Num = 0;
};
// Reads the prizes of a design, whose records use different field names.
template <class Record>
List<Prize> Of(const List<Shared<Record>>& records) {
    List<Prize> prizes;
    for (const Shared<Record>& record : records) {
        if constexpr (requires { record->ItemID; }) prizes.Add({record->ItemID, record->ItemNum});
        else prizes.Add({record->ItemId, record->ItemNum});
    }
    return prizes;
}

// Returns how the prize appears to this player: unique items that the player has already are replaced, unless the prize
// was taken.
WinEntry Look(const Prize& prize, bool isTaken = false);
List<WinEntry> Expect(const Prize& prize); // includes everything that replaces it
// Loads the icons in advance, while the screen is still being loaded.
void AskForIcons(const List<Prize>& prizes);

// Grants prizes and returns what to show. Some items save their section immediately, so the caller groups everything
// that belongs together:
//     const Data::UserData::Together together;
//     save.TicketNum = 0;
//     const List<WinEntry> won = EventItems::Give(prizes, GET_SPOT::LogTrial, save.ScheduleId);
//     EventItems::Keep();
// An analytics record is sent for each item. "Tell" can add another one for the event.
using Tell = std::function<void(const WinEntry& item)>;
List<WinEntry> Give(const List<Prize>& prizes, Define::ActionLog::GET_SPOT source, int64_t id1, int64_t id2 = 0,
                    const Tell& tell = {});
// "later" are items that the player has already, but that the counters shouldn't include yet.
Task<> Show(List<WinEntry> items, Text title, List<WinEntry> later = {});

void Merge(List<WinEntry>& all, const WinEntry& item); // combines equal items into one entry

// Saves everything at once on this device, and soon on the server.
void Keep();

} // namespace EventItems
