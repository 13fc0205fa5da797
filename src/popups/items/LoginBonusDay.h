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
    bool IsCheck = false; // the player has had it
    bool IsNext = false;
};

// A day in the calendar of a log-in bonus, with what the player gets on it. Each calendar has its own way of showing
// that the player has had it.
class LoginBonusDay : public TableViewCellBase<LoginBonusDayData> {
public:
    void UpdateItemData(const Shared<LoginBonusDayData>& day) override { Show(*day); }
    virtual void Show(const LoginBonusDayData& day);
    void SetHighlight(bool isHighlighted) const { Highlight->SetActive(isHighlighted); }
    virtual void SetReceived(bool isReceived);
    virtual Routine Receive(); // now
    virtual void Cheer() {}    // the last day has come

protected:
    const List<Ref<RewardUnit>>& Units() const { return m_Units; }

    Ref<SceneObject> Highlight, Cover, CheckMark;

private:
    Text DayText = "LOGINBONUSROOKIE_DAY"; // a wording, or the title itself
    Ref<Label> Title;
    Ref<Transform> Items;
    Ref<RewardUnit> Item; // one of them
    List<Ref<RewardUnit>> m_Units;
    DESCRIBED(LoginBonusDay);
};
