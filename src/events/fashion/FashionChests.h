#pragma once

#include "events/fashion/FashionDresses.h"

// The rules of the boxes on the attic's shelves, three for each grade. The content of a box is granted and saved before
// the screen shows it. Boxes are identified by their index in the design.
class FashionChests {
public:
    static constexpr int32_t InRow = 3;

    // Prepares the order of the boxes and the clothes, if the event is new.
    FashionChests(Shared<EventFashionFortuneData> design, Shared<Data::User::EventFashionFortuneSave> reached);

    const FashionDresses Dresses;

    int32_t Count() const { return m_Design->RewardDataList.Count(); }
    const EventFashionFortuneData::RewardDataModel& Row(int32_t chest) const {
        return *m_Design->RewardDataList[chest];
    }
    int32_t At(int32_t place) const; // the box at this place on the shelves, counted from the highest
    bool IsOpened(int32_t chest) const;
    bool IsPeeked(int32_t chest) const;
    bool IsUnlocked(int32_t chest) const;
    bool CanPay(int32_t chest) const { return Points() >= Row(chest).Cost; }
    EventItems::Prize PrizeOf(int32_t chest) const;
    List<int32_t> ColorsOfGrades() const; // the grades' colours, with grade 1 at index 0; neighbours differ if possible

    int32_t Points() const;
    int32_t Loupes() const;
    int32_t OpenedCount() const;
    int32_t OpenGrade() const; // the highest grade that is open
    bool HasSecrets() const;   // true if there is a closed box that the player hasn't peeked into
    bool HasNewKeys() const;

    List<WinEntry> Open(int32_t chest) const; // pays with points
    void Peek(int32_t chest) const;           // pays with a magnifying glass
    void DropLoupes() const;                  // removes magnifying glasses that have no use any more
    void UseKeys() const;
    bool IsHonorDue() const;
    List<WinEntry> TakeHonor() const; // the prize for opening all boxes; the remaining points are lost

    // After the end: whether the remaining points are enough for another box, and opening all boxes that they pay for,
    // from the lowest one.
    bool CanOpenRest() const;
    List<WinEntry> OpenRest() const;
    // True if another box can still be opened. Otherwise, the attic no longer sells what only a box could give.
    bool CanOpenMore() const;

    void AddLoupe() const; // adds one that was bought

private:
    enum class How : uint8_t { ByTap, AtEnd };
    void Arrange() const;
    void Pay(int32_t chest) const;
    void TellOpened(int32_t chest, const EventItems::Prize& prize, How how) const;
    void TellPaid(int32_t chest) const;
    void TellUnlocked() const;
    void TellLoupe(int32_t chest, int32_t type) const;
    List<int32_t> Closed() const; // the closed boxes, from the lowest grade

    const Shared<EventFashionFortuneData> m_Design;
    const Shared<Data::User::EventFashionFortuneSave> m_Reached;
};
