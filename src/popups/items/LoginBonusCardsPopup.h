#pragma once

#include "engine/async/Task.h"
#include "popups/items/LoginBonusDay.h"
#include "ui/dialogs/PopupManager.h"

// A log-in bonus as a board of cards, one for each day on which the player logs in. Today's card turns around by
// itself, a dialog lists its gifts, and the next card glows. The button skips the animation, and closes the board at
// the end. The gifts must have been granted before.
class LoginBonusCardsPopup : public PopupBase {
public:
    void ScaleFit() override {} // its StageFrame scales it

protected:
    struct Series {
        List<Shared<LoginBonusDayData>> Days;
        int32_t Today = 0;        // the last day that the player has reached
        bool IsReceiving = false; // false to only look at the cards

        template <class Records>
        void Add(const Records& records) {
            for (const auto& record : records) Days.Add(New<LoginBonusDayData>(record.Day, record.ItemSet));
            Days.Sort([](const auto& a, const auto& b) { return a->Day < b->Day; });
        }
    };
    void InitPopup(const Series& series);
    virtual void ShowDays(const List<Shared<LoginBonusDayData>>& days);
    virtual Ref<LoginBonusDay> FindCard(int32_t place) const { return place < Cards.Count() ? Cards[place] : nullptr; }

    List<Ref<LoginBonusDay>> Cards;

private:
    enum class Step : uint8_t { Turning, Listing, Resting, Closing };
    void OnClick_Receive();
    Task<> Receive();
    Ref<LoginBonusDay> FindDay(int32_t day) const;

    Ref<Label> ButtonText;
    Series m_Series;
    Step m_Step = Step::Resting;
    bool m_IsHurried = false;
    DESCRIBED(LoginBonusCardsPopup);
};
