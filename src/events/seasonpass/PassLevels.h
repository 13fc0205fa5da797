#pragma once

#include "events/frame/EventItems.h"

struct EventSeasonPassESData;
namespace Define::Item {
enum class Id : int32_t;
}
namespace Data::User {
class EventSeasonPassESSave;
}

// The levels of a season's pass with their presents: one for all players, and one for those with a ticket. Presents are
// granted and saved before they are shown.
class PassLevels {
public:
    enum class Track : uint8_t { Free, Ticket };
    using Design = Shared<EventSeasonPassESData>;
    using Save = Shared<Data::User::EventSeasonPassESSave>;

    PassLevels(Design design, Save save) : m_Design(std::move(design)), m_Save(std::move(save)) {}

    int32_t Last() const;
    int32_t LevelAt(int32_t points) const; // -1 below the first level

    bool IsTaken(int32_t level, Track track) const;
    bool IsOpen(int32_t level, Track track) const; // true if the present can be taken now
    bool IsBest(int32_t level, Track track) const;
    bool IsSwapped(int32_t level, Track track) const; // true if the player has it already, and gets something else
    WinEntry Look(int32_t level, Track track) const;  // the first item of the present; id 0 if there is none

    // What a ticket would give at once, for the levels that were reached.
    struct Owed {
        int32_t Presents = 0;
        List<WinEntry> Items;
    };
    Owed OwedForTicket() const;
    List<WinEntry> AllForTicket() const; // all presents up to the last level

    List<WinEntry> Take(int32_t level, Track track) { return Take(List<Present>{{level, track}}); }
    List<WinEntry> TakeAll();                // takes all presents that are available
    void TakeTokens(Define::Item::Id token); // converts tokens that the player got elsewhere
    void Reach();                            // marks all points as seen, and sets their level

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
