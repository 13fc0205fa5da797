/*
 * Shows the message for the first reward on enabling if the saved total of master quests is
 * exactly 1, and hides it otherwise.
 */
#include "events/ranking/MasterGiftNote.h"

#include "save/UserData.h"
#include "save/player/PlayerMasterQuestData.h"

COMPONENT(MasterGiftNote, FIELD(FirstRewardMessageObject));

void MasterGiftNote::OnEnable() {
    FirstRewardMessageObject->SetActive(
        Data::UserData::Instance()->mPlayer->MasterQuestSaveData->MasterQuestTotalCount == 1);
}
