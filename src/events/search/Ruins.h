#pragma once

#include "design/events/EventSearchEventData.h"
#include "puzzle/results/WinEntries.h"
#include "save/events/EventSearchEventSave.h"

namespace tavro_App_API {
struct GetSearchEventStatusResponse;
struct PutSearchEventStatusRequest;
} // namespace tavro_App_API

// The rules of the ruins: their progress, and what is found in them. Finds are granted and saved before the screen
// shows them.
class Ruins {
public:
    using Record = Data::User::EventSearchEventSave::RuinsData;

    // Creates the ruins, if the event is new.
    Ruins(Shared<EventSearchEventData> design, Shared<Data::User::EventSearchEventSave> reached);

    const List<Shared<Record>>& All() const { return m_Reached->RuinsList; }
    const EventSearchEventData::RuinsDataModel& Row(int32_t id) const { return *m_Design->RuinsDataDict[id]; }
    Record& Of(int32_t id) const { return *m_Reached->RuinsDataDict[id]; }
    bool IsOpen(int32_t id) const { return m_Reached->RuindStep >= Row(id).Step; }
    int32_t Damage(int32_t id) const;       // limited to the ruin's hit points
    int32_t DamageBefore(int32_t id) const; // as the player has last seen it
    void SetSeen(int32_t id) const;
    int32_t Needs(int32_t id) const; // the pickaxes needed, at most as many as the player has

    struct Share {
        int32_t Done = 0, All = 0;
        int32_t Percent() const { return All > 0 ? 100 * Done / All : 0; }
    };
    Share OfStep() const; // the group of ruins that opened last
    bool AreAllDone() const;
    int32_t Pickaxes() const;
    bool IsOver() const { return m_Reached->GetInvalidRemainTime() < 1; }

    // Updates the ruins with the server's data, which include friends' digs. Returns false if the server has less
    // progress than the player's save, which must then be sent to it.
    bool Accept(const tavro_App_API::GetSearchEventStatusResponse& answer, int32_t friends) const;
    tavro_App_API::PutSearchEventStatusRequest Told() const;
    // The ruins that friends have finished.
    List<int32_t> DoneByFriends() const;
    // Marks all changes as seen, except ruins that friends have finished, which get their own animation.
    void SeeChanges() const;

    struct Find {
        List<WinEntry> Dug;  // a find for each pickaxe
        List<WinEntry> Held; // the content of the ruin, once it is finished
        bool IsDone = false;
    };
    Find Dig(int32_t id, int32_t pickaxes) const; // call this after the server has confirmed the dig
    Find Finish(int32_t id) const;                // for a ruin that friends have finished
    bool OpenStep() const;                        // returns false if there is no next group
    List<WinEntry> TakeHonor() const;             // the prize for all ruins; the remaining pickaxes are removed
    // After the end, the remaining pickaxes are exchanged for something else.
    struct Swap {
        int32_t Pickaxes = 0, Id = 0, Num = 0;
    };
    Swap End() const;

private:
    enum class From : uint8_t;
    List<WinEntry> Give(const List<Shared<EventSearchEventData::SearchEventItemDataModel>>& items, From from,
                        int32_t id) const;
    List<WinEntry> GiveHeld(int32_t id) const;
    void TellChange(const Record& ruin) const; // sends the analytics record
    int32_t DoneCount() const;

    const Shared<EventSearchEventData> m_Design;
    const Shared<Data::User::EventSearchEventSave> m_Reached;
};
