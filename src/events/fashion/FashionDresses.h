#pragma once

#include "design/events/EventFashionFortuneData.h"
#include "events/frame/EventItems.h"

namespace Data::User {
class EventFashionFortuneSave;
}

// The clothes that wait in the boxes: one for each grade that has some, drawn for this player. He may have them changed
// as long as there are enough others that he lacks.
class FashionDresses {
public:
    FashionDresses(Shared<EventFashionFortuneData> design, Shared<Data::User::EventFashionFortuneSave> reached);

    void Draw() const;                              // for a new event
    void SetDressReward(int32_t grade) const;       // gives the grade what was offered for it, or something new
    void SetChangeDressReward(int32_t grade) const; // offers the grade something else, for a while
    void RenewOffers() const;                       // of all grades
    void Take(int32_t grade) const;                 // the player has them now
    void Close() const;                             // nothing can be changed any more

    List<int32_t> Grades() const; // that have clothes, from the lowest one
    EventItems::Prize PrizeOf(int32_t grade) const;
    struct Offer {
        int32_t ItemId = 0; // 0 for none
        int64_t Until = 0;
    };
    Offer OfferOf(int32_t grade) const;
    bool IsChangeable(int32_t grade) const;
    int32_t DrawCount(int32_t grade) const;

    bool CanRedraw(int32_t grade) const;
    int32_t GetUnownedDressRewardCount(int32_t grade) const;
    // Offers end at 11 and at 23 o'clock in Japan.
    static int64_t GetDressChangeNearestTime(int64_t now);

    void TellDialog(int32_t grade, bool isChanged) const; // the analytics

private:
    int32_t DrawDressReward(int32_t grade, bool isFirstDraw) const;

    const Shared<EventFashionFortuneData> m_Design;
    const Shared<Data::User::EventFashionFortuneSave> m_Reached;
};
