#pragma once

#include "engine/async/Task.h"
#include "server/records/LoginBonusRecords.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine
class LoginBonusDay;

// The days of a log-in bonus that gives something on each day of playing. What it gives is the player's already.
class LoginBonusSeriesPopup : public PopupBase {
public:
    struct Day {
        int32_t Number = 0;
        List<tavro_App_API::LoginBonusItem> Items;
    };
    struct Series {
        Text Title;
        List<Day> Days;
        int32_t Today = 0;  // the last day that the player has reached
        int64_t EndsAt = 0; // in Unix seconds, 0 for never

        template <class Records>
        void Add(const Records& records) {
            for (const auto& record : records) Days.Add({record.Day, record.ItemSet});
            Days.Sort([](const Day& a, const Day& b) { return a.Number < b.Number; });
        }
    };
    // To receive what today brings, or to look at it.
    static Task<> Show(Series series, bool isReceiving);

    void OnUpdate() override;

private:
    void InitPopup(const Series& series, bool isReceiving);
    Routine ScrollToToday();
    void OnClick_Receive();
    Task<> Receive();

    Ref<Label> Title, ButtonText, TimeLeft;
    Ref<LoginBonusDay> Original; // what the days are copies of
    Ref<Transform> Contents;
    Ref<ScrollView> Scroll;
    List<Ref<LoginBonusDay>> m_Days;
    Series m_Series;
    bool m_IsReceiving = false, m_IsBusy = false;
    DESCRIBED(LoginBonusSeriesPopup);
};
