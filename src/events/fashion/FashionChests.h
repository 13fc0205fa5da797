#pragma once

#include "events/fashion/FashionDresses.h"

// The boxes on the shelves of the attic, three for each grade. What a box gives is the player's, and saved, before the
// screen shows it. Boxes go by their place in the design.
class FashionChests {
public:
    static constexpr int32_t InRow = 3;

    // A new event gets its order and its clothes.
    FashionChests(Shared<EventFashionFortuneData> design, Shared<Data::User::EventFashionFortuneSave> reached);

    const FashionDresses Dresses;

    int32_t Count() const { return m_Design->RewardDataList.Count(); }
    const EventFashionFortuneData::RewardDataModel& Row(int32_t chest) const {
        return *m_Design->RewardDataList[chest];
    }
    int32_t At(int32_t place) const; // on the shelves, from the highest one
    bool IsOpened(int32_t chest) const;
    bool IsPeeked(int32_t chest) const;
    bool IsUnlocked(int32_t chest) const;
    bool CanPay(int32_t chest) const { return Points() >= Row(chest).Cost; }
    EventItems::Prize PrizeOf(int32_t chest) const;
    List<int32_t> ColorsOfGrades() const; // by grade, from 1 on at place 0. Neighbours differ where they can.

    int32_t Points() const;
    int32_t Loupes() const;
    int32_t OpenedCount() const;
    int32_t OpenGrade() const; // the highest one
    bool HasSecrets() const;   // a closed box into which the player hasn't peeked yet
    bool HasNewKeys() const;

    List<WinEntry> Open(int32_t chest) const; // for points
    void Peek(int32_t chest) const;           // for a loupe
    void DropLoupes() const;                  // that have nothing to show
    void UseKeys() const;
    bool IsHonorDue() const;
    List<WinEntry> TakeHonor() const; // for opening all. The points go.

    // When the time is over: whether points are left for another box, and all that they pay for, from the lowest one.
    bool CanOpenRest() const;
    List<WinEntry> OpenRest() const;
    // Whether another box can still be opened. Until then the attic sells what only a box could give.
    bool CanOpenMore() const;

    void AddLoupe() const; // that was bought

private:
    enum class How : uint8_t { ByTap, AtEnd };
    void Arrange() const;
    void Pay(int32_t chest) const;
    void TellOpened(int32_t chest, const EventItems::Prize& prize, How how) const;
    void TellPaid(int32_t chest) const;
    void TellUnlocked() const;
    void TellLoupe(int32_t chest, int32_t type) const;
    List<int32_t> Closed() const; // from the lowest grade

    const Shared<EventFashionFortuneData> m_Design;
    const Shared<Data::User::EventFashionFortuneSave> m_Reached;
};
