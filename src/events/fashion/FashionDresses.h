#pragma once

#include "design/events/EventFashionFortuneData.h"
#include "events/frame/EventItems.h"

namespace Data::User {
class EventFashionFortuneSave;
}

// The clothes in the boxes: for some grades one piece, drawn for this player. Players can change it as long as there
// are enough other clothes that they don't have.
class FashionDresses {
public:
    FashionDresses(Shared<EventFashionFortuneData> design, Shared<Data::User::EventFashionFortuneSave> reached);

    void Draw() const;                              // draws the clothes of a new event
    void SetDressReward(int32_t grade) const;       // puts the offered clothes into the grade, or draws new ones
    void SetChangeDressReward(int32_t grade) const; // makes a temporary offer for the grade
    void RenewOffers() const;                       // for all grades
    void Take(int32_t grade) const;                 // marks the clothes as received
    void Close() const;                             // ends all offers

    List<int32_t> Grades() const; // the grades with clothes, from the lowest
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
    // Returns the end of the current offers: they change at 11:00 and 23:00 in Japan.
    static int64_t GetDressChangeNearestTime(int64_t now);

    void TellDialog(int32_t grade, bool isChanged) const; // sends the analytics record

private:
    int32_t DrawDressReward(int32_t grade, bool isFirstDraw) const;

    const Shared<EventFashionFortuneData> m_Design;
    const Shared<Data::User::EventFashionFortuneSave> m_Reached;
};
