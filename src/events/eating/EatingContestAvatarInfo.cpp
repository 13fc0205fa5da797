/*
 * Writes the score, name and rirePower of one contestant onto a card; the contest screen passes a
 * default user for a seat that nobody holds.
 */
#include "events/eating/EatingContestAvatarInfo.h"

#include "assets/LocalizeManager.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

COMPONENT(EatingContestAvatarInfo, FIELD(pointText), FIELD(userNameText), FIELD(rirePowerText));

void EatingContestAvatarInfo::Show(const Data::User::EventEatingContestSave::EatingContestUser& user) {
    pointText->SetText(Format(LocalizeManager::GetWording("EATINGCONTEST_POINT"), user.Score));
    userNameText->SetText(user.Name);
    rirePowerText->SetText(ToText(user.RirePower));
}
