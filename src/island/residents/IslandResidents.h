#pragma once

#include "island/IslandManager.h"
#include "island/sections/SectionLife.h"
#include "save/island/Island.h"

class MewkinBaseController;
class MewkinResidentController;

// The cats that belong to a place of the island: those whom the player helps, and those who go their rounds.
class IslandResidents : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    using Resident = Ref<MewkinResidentController>;
    using Bot = Ref<MewkinBaseController>;
    using Record = Shared<Data::User::Island::PurrletData>;

    // It comes as soon as its body is there, and replaces the one that has been there.
    void CreateMewkinResident(int32_t mewkinId, const Ref<Transform>& pos, Vector3 angles, const Text& animationName,
                              const Ref<Transform>& nextUi, const Text& emotionName);
    // It is there, and does what it does there from this step on. One at work is left alone, unless it is forced.
    void Settle(const SectionProgressData::SectionMewkinData& who, bool isForce);
    bool IsComing(int32_t mewkinId) const { return m_Coming.Contains(mewkinId); } // its body is being loaded
    void RemoveMewkinResidentFromMewkinId(int32_t mewkinId);
    void RemoveMewkinResidentAll();
    Resident GetMewkinResidentFromMewkinId(int32_t mewkinId) const; // or none
    // Whom the player helps in this section, and who works there afterwards; none while it is not there.
    Resident HostOf(int32_t sectionId) const;

    Bot Find(int32_t mewkinId) const; // also one that goes its rounds; or none

    void InitResidentMewkinBot(); // those whom the player has won are at home
    bool HasHome(int32_t mewkinId) const;
    void AddBot(const Bot& bot);  // it is hidden with the others
    const List<Resident>& All() const { return MewkinResidentList; }
    const List<Bot>& Bots() const { return MewkinBotList; }
    void SetHidden(bool isHidden);

private:
    List<Resident> MewkinResidentList = List<Resident>::Empty();
    List<Bot> MewkinBotList = List<Bot>::Empty();
    // By companion, with the number of the call: whoever arrives after a later one, or is no longer wanted, goes again.
    Dict<int32_t, int32_t> m_Coming = Dict<int32_t, int32_t>::Empty();
    int32_t m_Number = 0;
};
