#pragma once

#include "engine/async/Routine.h"
#include "server/records/LoginBonusRecords.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Label;
}
class RewardUnit;

struct LoginBonusDayData {
    int32_t Day = 0;
    List<tavro_App_API::LoginBonusItem> Items;
    bool IsCheck = false; // the player has received it
    bool IsNext = false;
};

// A day in the calendar of a log-in bonus, with its gifts. Each calendar derives a class that shows in its own way that
// the player has received them.
class LoginBonusDay : public TableViewCellBase<LoginBonusDayData> {
public:
    void UpdateItemData(const Shared<LoginBonusDayData>& day) override { Show(*day); }
    virtual void Show(const LoginBonusDayData& day);
    void SetHighlight(bool isHighlighted) const { Highlight->SetActive(isHighlighted); }
    virtual void SetReceived(bool isReceived);
    virtual Routine Receive(); // plays the animation of receiving this day's gifts
    virtual void Cheer() {}    // called after the last day's gifts were received

protected:
    const List<Ref<RewardUnit>>& Units() const { return m_Units; }

    Ref<SceneObject> Highlight, Cover, CheckMark;

private:
    Text DayText = "LOGINBONUSROOKIE_DAY"; // a localization key, or the title itself
    Ref<Label> Title;
    Ref<Transform> Items;
    Ref<RewardUnit> Item; // the template of the gifts
    List<Ref<RewardUnit>> m_Units;
    float m_Room = 0; // the width of the row of gifts in the template
    DESCRIBED(LoginBonusDay);
};
