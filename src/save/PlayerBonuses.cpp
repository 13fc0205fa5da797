/*
 * Keeps a list of login bonuses by ActiveID, adding an id only if it isn't there yet.
 */
#include "save/Player.h"

// The bonuses for logging in.
namespace Data::User {

bool Player::LoginBonusIndividualListCheck(int32_t id) const {
    return LoginBonusIndividualList.Find([&](const LoginBonusIndividual& bonus) { return bonus.ActiveID == id; });
}

void Player::LoginBonusIndividualListAdd(int32_t id) {
    if (!LoginBonusIndividualListCheck(id)) LoginBonusIndividualList.Add({id});
}

// The argument names the bonuses to keep: with {3, 5}, bonus 4 is removed. An empty list removes
// them all.
void Player::LoginBonusIndividualListSub(const List<int32_t>& list) {
    LoginBonusIndividualList.RemoveIf(
        [&](const LoginBonusIndividual& bonus) { return !list.Contains(bonus.ActiveID); });
}

} // namespace Data::User
