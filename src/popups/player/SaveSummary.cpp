/*
 * Writes the key figures of one save into labels, with the play time split into hours and minutes.
 */
#include "popups/player/SaveSummary.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

COMPONENT(SaveSummary, FIELD(UserName), FIELD(SupportId), FIELD(PlayTime), FIELD(StageLevel), FIELD(MasterQuestLevel),
          FIELD(JewelNum));

void SaveSummary::Show(const Define::Migrate::MigrateDataInfo& save) {
    // PlayTime is in seconds: 7384 gives 123 minutes, shown as 2 and 3, and the remaining 4
    // seconds are dropped.
    const int32_t minutes = save.PlayTime / 60;
    UserName->SetText(save.UserName);
    SupportId->SetText(save.SupportID);
    PlayTime->SetText(
        StringUtils::SafeFormat(LocalizeManager::GetWording("COMMON_REMAIN_TIME_002"), minutes / 60, minutes % 60));
    StageLevel->SetText(ToText(save.Level));
    MasterQuestLevel->SetText(ToText(save.MasterQuestLevel));
    JewelNum->SetText(ToText(save.CurrencyCount));
}
