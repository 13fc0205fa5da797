#pragma once

#include "design/events/EventSearchEventData.h"
#include "puzzle/results/WinEntries.h"
#include "save/events/EventSearchEventSave.h"

namespace tavro_App_API {
struct GetSearchEventStatusResponse;
struct PutSearchEventStatusRequest;
} // namespace tavro_App_API

// The ruins of the running event: how far they are, and what is found in them. Whatever is found is the player's, and
// saved, before the screen shows it.
class Ruins {
public:
    using Record = Data::User::EventSearchEventSave::RuinsData;

    // A new event has none yet. The first visit makes them.
    Ruins(Shared<EventSearchEventData> design, Shared<Data::User::EventSearchEventSave> reached);

    const List<Shared<Record>>& All() const { return m_Reached->RuinsList; }
    const EventSearchEventData::RuinsDataModel& Row(int32_t id) const { return *m_Design->RuinsDataDict[id]; }
    Record& Of(int32_t id) const { return *m_Reached->RuinsDataDict[id]; }
    bool IsOpen(int32_t id) const { return m_Reached->RuindStep >= Row(id).Step; }
    int32_t Damage(int32_t id) const;       // up to what the ruin withstands
    int32_t DamageBefore(int32_t id) const; // as the player has seen it last
    void SetSeen(int32_t id) const;
    int32_t Needs(int32_t id) const; // pickaxes, of those that the player has

    struct Share {
        int32_t Done = 0, All = 0;
        int32_t Percent() const { return All > 0 ? 100 * Done / All : 0; }
    };
    Share OfStep() const; // the ruins that opened last
    bool AreAllDone() const;
    int32_t Pickaxes() const;
    bool IsOver() const { return m_Reached->GetInvalidRemainTime() < 1; }

    // What the server knows, with the digs of friends. False when it knows less than the player's save; it is to be
    // told then.
    bool Accept(const tavro_App_API::GetSearchEventStatusResponse& answer, int32_t friends) const;
    tavro_App_API::PutSearchEventStatusRequest Told() const;
    // Friends have finished them.
    List<int32_t> DoneByFriends() const;
    // The player sees what has changed. What friends have finished has a show of its own.
    void SeeChanges() const;

    struct Find {
        List<WinEntry> Dug;  // each pickaxe finds something
        List<WinEntry> Held; // in the ruin itself, once it is done
        bool IsDone = false;
    };
    Find Dig(int32_t id, int32_t pickaxes) const; // the server knows of it
    Find Finish(int32_t id) const;                // one that friends have finished
    bool OpenStep() const;                        // false without a next one
    List<WinEntry> TakeHonor() const;             // for all of them; the pickaxes go
    // The time is over, and what is left of the pickaxes becomes something else.
    struct Swap {
        int32_t Pickaxes = 0, Id = 0, Num = 0;
    };
    Swap End() const;

private:
    enum class From : uint8_t;
    List<WinEntry> Give(const List<Shared<EventSearchEventData::SearchEventItemDataModel>>& items, From from,
                        int32_t id) const;
    List<WinEntry> GiveHeld(int32_t id) const;
    void TellChange(const Record& ruin) const; // the analytics
    int32_t DoneCount() const;

    const Shared<EventSearchEventData> m_Design;
    const Shared<Data::User::EventSearchEventSave> m_Reached;
};
