#pragma once

#include "island/IslandManager.h"
#include "island/sections/SectionLife.h"
#include "save/island/Island.h"

class MewkinBaseController;
class MewkinResidentController;

// The cats that belong to a place of the island: those that the player helps, and those that go their rounds.
class IslandResidents : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    using Resident = Ref<MewkinResidentController>;
    using Bot = Ref<MewkinBaseController>;
    using Record = Shared<Data::User::Island::PurrletData>;

    // Removes this cat if it is there already, and loads it anew. It comes as soon as its model is loaded.
    void CreateMewkinResident(int32_t mewkinId, const Ref<Transform>& pos, Vector3 angles, const Text& animationName,
                              const Ref<Transform>& nextUi, const Text& emotionName);
    // Places a cat, and lets it do what this step says. A cat at work is left alone, unless isForce is set.
    void Settle(const SectionProgressData::SectionMewkinData& who, bool isForce);
    bool IsComing(int32_t mewkinId) const { return m_Coming.Contains(mewkinId); } // its body is being loaded
    void RemoveMewkinResidentFromMewkinId(int32_t mewkinId);
    void RemoveMewkinResidentAll();
    Resident GetMewkinResidentFromMewkinId(int32_t mewkinId) const; // null if it isn't there
    // Returns the cat that the player helps in this section, and that works there afterwards. Null while it isn't
    // there.
    Resident HostOf(int32_t sectionId) const;

    Bot Find(int32_t mewkinId) const; // also finds cats on their rounds; null if it isn't there

    void InitResidentMewkinBot(); // brings companions that the player has won to their homes
    bool HasHome(int32_t mewkinId) const;
    void AddBot(const Bot& bot); // hides it if the others are hidden
    const List<Resident>& All() const { return MewkinResidentList; }
    const List<Bot>& Bots() const { return MewkinBotList; }
    void SetHidden(bool isHidden);

private:
    List<Resident> MewkinResidentList = List<Resident>::Empty();
    List<Bot> MewkinBotList = List<Bot>::Empty();
    // The newest request for each companion that is loading. Older ones, and those that are no longer wanted, are
    // dropped.
    Dict<int32_t, int32_t> m_Coming = Dict<int32_t, int32_t>::Empty();
    int32_t m_Number = 0;
};
