#pragma once

#include "core/define/Event.h"
#include "puzzle/results/WinEntries.h"

struct EventBingoData;
namespace Data::User {
class EventBingoSave;
}

// Uses all of the player's tickets at once. The results are granted and saved before they are shown.
//     const BingoRoll roll = BingoRoll::Play(*design, *save);
struct BingoRoll {
    using SpaceID = Define::Event::SpaceID;
    using BingoID = Define::Event::BingoID;

    struct Space {
        SpaceID Place;
        int32_t ItemId = 0, ItemNum = 0;
        int32_t TicketsLeft = 0;
    };
    struct Sheet {
        List<Space> Opened = List<Space>::Empty();
        // The lines that the player completes: first rows, then columns, then diagonals.
        List<BingoID> Rows = List<BingoID>::Empty(), Columns = List<BingoID>::Empty(),
                      Diagonals = List<BingoID>::Empty();
        bool IsFull = false; // the next sheet follows
    };
    List<Sheet> Sheets = List<Sheet>::Empty();
    List<WinEntry> Won = List<WinEntry>::Empty(); // rewards for spaces and lines so far

    static BingoRoll Play(const EventBingoData& design, Data::User::EventBingoSave& save);
    // Adds tickets that the player got elsewhere.
    static void TakeTickets(Data::User::EventBingoSave& save);

private:
    void Open(const EventBingoData& design, Data::User::EventBingoSave& save);
    void Pay(const EventBingoData& design, Data::User::EventBingoSave& save);
    void Tell(const Data::User::EventBingoSave& save, int32_t tickets) const; // sends the analytics records
};
