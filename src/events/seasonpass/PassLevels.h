#pragma once

#include "events/frame/EventItems.h"

struct EventSeasonPassESData;
namespace Define::Item {
enum class Id : int32_t;
}
namespace Data::User {
class EventSeasonPassESSave;
}

// The levels of a season's pass, and what hangs on them: a present for all, and one for those with a ticket. Whatever
// is taken is the player's, and saved, before it is shown.
class PassLevels {
public:
    enum class Track : uint8_t { Free, Ticket };
    using Design = Shared<EventSeasonPassESData>;
    using Save = Shared<Data::User::EventSeasonPassESSave>;

    PassLevels(Design design, Save save) : m_Design(std::move(design)), m_Save(std::move(save)) {}

    int32_t Last() const;
    int32_t LevelAt(int32_t points) const; // -1 below the first one

    bool IsTaken(int32_t level, Track track) const;
    bool IsOpen(int32_t level, Track track) const; // it can be taken now
    bool IsBest(int32_t level, Track track) const;
    bool IsSwapped(int32_t level, Track track) const; // the player has it, and gets something else
    WinEntry Look(int32_t level, Track track) const;  // the first of its things; nothing is 0

    // What a ticket would bring at once, for the levels that were reached.
    struct Owed {
        int32_t Presents = 0;
        List<WinEntry> Items;
    };
    Owed OwedForTicket() const;
    List<WinEntry> AllForTicket() const; // up to the last level

    List<WinEntry> Take(int32_t level, Track track) { return Take(List<Present>{{level, track}}); }
    List<WinEntry> TakeAll();                // that is open
    void TakeTokens(Define::Item::Id token); // which the player got elsewhere
    void Reach();                            // the level of all points, which the player has seen now

private:
    struct Present {
        int32_t Level;
        Track Of;
    };
    List<WinEntry> Take(const List<Present>& presents);
    List<EventItems::Prize> Items(const Present& present) const;
    Owed OwedUpTo(int32_t last) const;

    const Design m_Design;
    const Save m_Save;
};
