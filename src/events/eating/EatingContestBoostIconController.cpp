/*
 * Switches between the ready icon and the boosting icon, and refreshes the factor and the
 * remaining time on each update. Set updates at once, so the icons don't show an old state until
 * the next frame.
 */
#include "events/eating/EatingContestBoostIconController.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

COMPONENT(EatingContestBoostIconController, FIELD(readylIcon), FIELD(boostingIcon), FIELD(timeLabel),
          FIELD(boostRateText));

void EatingContestBoostIconController::Set(const Shared<Data::User::EventEatingContestSave>& data) {
    saveData = data;
    OnUpdate();
}

void EatingContestBoostIconController::OnUpdate() {
    const bool isBoosting = IsBoosting();
    readylIcon->SetActive(!isBoosting);
    boostingIcon->SetActive(isBoosting);
    // From here on saveData isn't null, because IsBoosting has checked it.
    if (!isBoosting) return;
    boostRateText->SetText(Format(LocalizeManager::GetWording("EATINGCONTEST_DOUBLE_POINTS"), saveData->boostRate));
    timeLabel->SetText(DateTimeUtil::RemainTimeMsg(saveData->GetRemainBoostTime()).Message);
}
