#pragma once

#include "home/HomeGame.h"

namespace Data::User {
class IEventSave;
}

// The power-up challenge at home. Its dialog opens once when the challenge starts, and from links in the news.
namespace HomePowerUp {

Task<> OnShowDialogBeginEventPowerUp_Enter(HomeGame& home);
Task<> OnEventPowerUp_Enter(HomeGame& home);
Task<> Announce(); // explains a new challenge over the screen of another event; null if the player knows it
void OnShowDialogEndEventPowerUp_Enter(HomeGame& home); // only notes that the player knows

void End(const Shared<Data::User::IEventSave>& event); // marks the challenge as over; ignores other events

} // namespace HomePowerUp
