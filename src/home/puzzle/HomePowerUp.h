#pragma once

#include "home/HomeGame.h"

namespace Data::User {
class IEventSave;
}

// The power-up challenge at home: its dialog once when it begins, and whenever the news lead there.
namespace HomePowerUp {

Task<> OnShowDialogBeginEventPowerUp_Enter(HomeGame& home);
Task<> OnEventPowerUp_Enter(HomeGame& home);
Task<> Announce(); // over the screen of another event, where the player stays; none when he knows of it
void OnShowDialogEndEventPowerUp_Enter(HomeGame& home); // shows nothing

void End(const Shared<Data::User::IEventSave>& event); // it is over, if it is one

} // namespace HomePowerUp
