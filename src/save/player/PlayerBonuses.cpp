/*
 * Keeps two lists about log-in bonuses: what to show for the days, rebuilt from each response, and
 * the ids of individual bonuses, held without duplicates by checking before adding.
 */
#include "save/player/Player.h"
#include "server/records/LoginBonusRecords.h"

// The log-in bonuses.
namespace Data::User {

void Player::ClearLoginBonusDailyDispData(tavro_App_API::LoginBonusResponse& res) {
    using Day = tavro_App_API::DailyLoginBonusItem;
    // Emptied before the check, so a response without daily bonuses leaves no old days behind.
    LoginBonusDailyDispDataList.Clear();
    if (!res.Daily) return;
    res.Daily->DailyItemList.Sort([](const Day& a, const Day& b) { return a.Day < b.Day; });
    // Only the first item of a day is kept, and a day without items adds no entry. If day 2 of
    // three is empty, the list holds days 1 and 3.
    for (const Day& day : res.Daily->DailyItemList)
        if (!day.ItemList.IsEmpty())
            LoginBonusDailyDispDataList.Add({day.ItemList.First().ItemID, day.ItemList.First().ItemNum});
}

bool Player::LoginBonusIndividualListCheck(int32_t id) const {
    return LoginBonusIndividualList.Find([&](const LoginBonusIndividual& bonus) { return bonus.ActiveID == id; });
}

void Player::LoginBonusIndividualListAdd(int32_t id) {
    if (!LoginBonusIndividualListCheck(id)) LoginBonusIndividualList.Add({id});
}

void Player::LoginBonusIndividualListSub(const List<int32_t>& list) {
    LoginBonusIndividualList.RemoveIf(
        [&](const LoginBonusIndividual& bonus) { return !list.Contains(bonus.ActiveID); });
}

} // namespace Data::User
