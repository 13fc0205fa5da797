#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"

#include <functional>

namespace Define::ActionLog {
enum class GET_SPOT : int32_t;
}

// What events promise and give.
namespace EventItems {

struct Prize {
    int32_t Id = 0, Num = 0;
};
// From a list of a design, whose records name the two in different ways.
template <class Record>
List<Prize> Of(const List<Shared<Record>>& records) {
    List<Prize> prizes;
    for (const Shared<Record>& record : records) {
        if constexpr (requires { record->ItemID; }) prizes.Add({record->ItemID, record->ItemNum});
        else prizes.Add({record->ItemId, record->ItemNum});
    }
    return prizes;
}

// As the player would get it: something else for what he already has, and can have only once. What he has taken shows
// as it was.
WinEntry Look(const Prize& prize, bool isTaken = false);
List<WinEntry> Expect(const Prize& prize); // with all that comes in its place
// So that the icons come while the screen that shows them is still loading.
void AskForIcons(const List<Prize>& prizes);

// Adds them to what the player has, and tells what to show. Some of them save a section by themselves, so whoever gives
// holds everything together until it is kept:
//     const Data::UserData::Together together;
//     save.TicketNum = 0;
//     const List<WinEntry> won = EventItems::Give(prizes, GET_SPOT::LogTrial, save.ScheduleId);
//     EventItems::Keep();
// The analytics hear of each gain; what an event has to say of it besides follows at once.
using Tell = std::function<void(const WinEntry& item)>;
List<WinEntry> Give(const List<Prize>& prizes, Define::ActionLog::GET_SPOT source, int64_t id1, int64_t id2 = 0,
                    const Tell& tell = {});
// The player has what comes later, too, but the counters don't know of it yet.
Task<> Show(List<WinEntry> items, Text title, List<WinEntry> later = {});

void Merge(List<WinEntry>& all, const WinEntry& item); // what comes several times shows once, with all of it

// Whatever happened is safe now: at once on this device, and soon on the server.
void Keep();

} // namespace EventItems
