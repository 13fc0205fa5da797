/*
 * Finds a replacement for the present save, lets the player look at it and puts it in place. The
 * mirror on the device is tried first and the server's copy second; both end up in m_Candidate,
 * which stays apart from the running game until TakePlace is called. Reading, renewing and placing
 * a candidate are shared with the steps that move a save from another device, so a change here
 * affects both.
 */
#include "assets/LocalizeManager.h"
#include "design/puzzle/StageIDHelper.h"
#include "popups/player/DataTransferSelectPopup.h"
#include "popups/player/MigrateManager.h"
#include "save/TransferSave.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/companions/Mewkin.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/BackupRecords.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/CommonPopup.h"

// Replaces a damaged save by the copy on this device or by the one on the server.

using namespace tavro_App_API;
using State = MigrateManager::State;

// Level is 0 if no stage has been won, because only positive stage ids are converted to display
// numbers.
MigrateManager::SaveInfo MigrateManager::Describe(const Data::User::TransferSave& save) {
    // The last stage that was won, as in the server's descriptions of other saves.
    const int32_t stage = save.mPlayer->mLatestClearStageID;
    return {.UserName = save.mPlayer->UserName,
            .SupportID = save.mPlayer->SupportID,
            .PlayTime = static_cast<int32_t>(save.mActionLogSaves->mTotalPlayTime),
            .Level = stage > 0 ? StageIDHelper::StageIDToDisplayID(stage) : 0,
            .MasterQuestLevel = save.mPlayer->CurrentMasterQuestID(),
            .CurrencyCount = save.mItem->Jewel(),
            .DictionaryCount = save.mMewkin->PossessionMewkinIdList.Count()};
}

Task<State> MigrateManager::OnBackup() {
    // Drops what an earlier run may have left.
    m_Candidate = {};
    co_return State::LOAD_MIRROR;
}

Task<State> MigrateManager::OnLoadMirror() {
    // The stages are loaded separately from the other sections. If either half is missing, the
    // mirror is of no use and the server is asked instead.
    const auto stages =
        Data::UserData::Instance()->LoadMirror(Data::UserData::IMPORTANTSAVES::STAGE).As<Data::User::StageSaves>();
    m_Candidate.Sections = stages ? Data::User::TransferSave::FromMirror() : nullptr;
    if (!m_Candidate.Sections) co_return State::DOWNLOAD_BACKUP;
    m_Candidate.Stages = stages->mStageSaveDict;
    co_return State::BACKUP_SELECT_DATA;
}

Task<State> MigrateManager::OnDownloadBackup() {
    const Shared<LoadGameDataResponse> answer = co_await ApiRequest::GetGamedataRecover.Ask();
    if (!answer) co_return Fail(4002);
    // The exact code from Read is dropped here; the player gets the same one for each kind of
    // unreadable copy.
    const bool isWhole = Read(answer->Data, m_Candidate) == 0;
    co_return isWhole ? State::BACKUP_SELECT_DATA : Fail(UnreadableBackup);
}

Task<State> MigrateManager::OnBackupSelectData() {
    using Popup = DataTransferSelectPopup;
    const SaveInfo info = Describe(*m_Candidate.Sections);
    const Nullable<bool> isWanted = co_await Popup::Ask(Popup::SelectMode::BACKUP, info);
    // The popup has three outcomes: closed without an answer, yes and no. Only a no leads to the
    // question whether to give the save up, and whoever declines that sees the choice again.
    if (!isWanted.HasValue()) co_return State::ERROR;
    if (isWanted.Value()) co_return m_Candidate.TakePlace() ? Succeed() : State::ERROR;
    m_IsSaveGivenUp = co_await AskToGiveUp();
    co_return m_IsSaveGivenUp ? State::ERROR : State::BACKUP_SELECT_DATA;
}

Task<bool> MigrateManager::AskToGiveUp() {
    const Text title = LocalizeManager::GetWording("COMMON_CONFIRM"),
               text = LocalizeManager::GetWording("BACKUP_CONFIRM_CANCEL");
    return CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, title, text,
                            PopupManager::CloseType::Close);
}

// Requires a candidate whose Sections are set. The order matters: the present records must be
// handed over before the sections replace them.
bool MigrateManager::Candidate::TakePlace() const {
    const Shared<Data::User::ActiionLogSaves> records = Data::UserData::Instance()->mActionLogSaves;
    // The device that made the copy has sent the copy's own records already.
    if (records) records->HandOver(*Sections->mActionLogSaves);
    Sections->SetTransferSaveToNowSaves();
    Data::UserData::Instance()->mStages->mStageSaveDict = Stages;
    // The stages in memory have been replaced by now, even if this returns false. A caller can
    // therefore call again to retry the storing, but can't count on the previous game being there.
    if (!UserDataManager::Instance()->Save(true)) return false;
    Data::UserData::Instance()->MirrorSave(); // otherwise a damaged save would later be replaced by the previous game
    return true;
}

// Only a longer play time wins. If the restored save has 5000 and the copy 4200, the copy is
// outdated; with 5000 on both sides it isn't.
bool MigrateManager::IsOutdated(int64_t playTime) {
    const Ref<UserDataManager> saves = UserDataManager::Instance();
    return saves->IsAppRestored() && saves->AppRestoredPlayTime() > playTime;
}

// Swaps the candidate for the present game if that was restored to this device and has been played
// longer. Call it only after Read has returned 0, since it needs Sections.
void MigrateManager::Candidate::Renew() {
    using Data::User::TransferSave;
    if (!IsOutdated(Sections->mActionLogSaves->mTotalPlayTime)) return;
    // Writing the game out and reading it back gives a separate copy, so the ids set below don't
    // reach the running game.
    const auto present = TransferSave::DeserializeFromString(TransferSave::SerializeNowSaves());
    if (!present) return;
    // The progress comes from this device, but these three ids must remain those of the account
    // that is taken over.
    for (Text Data::User::Player::*const id :
         {&Data::User::Player::SupportID, &Data::User::Player::FriendCode, &Data::User::Player::InviteCode})
        (*present->mPlayer).*id = (*Sections->mPlayer).*id;
    Sections = present;
    Stages = Data::UserData::Instance()->mStages->mStageSaveDict;
}

// Returns 0 or an error code: 2003 without parts, 2004 without a readable MAIN part, 2005 without
// stages. The candidate is emptied first and may be half filled after an error, so it may only be
// used after a 0.
int32_t MigrateManager::Read(const List<GameData>& parts, Candidate& save) {
    save = {};
    if (parts.IsEmpty()) return 2003;
    // Stages can be spread over several parts, so they are gathered first and decoded together.
    List<GameData> stages = List<GameData>::Empty();
    for (const GameData& part : parts) {
        if (part.DataTag == "MAIN") save.Sections = Data::User::TransferSave::DeserializeFromString(part.DataBody);
        else if (part.DataTag.Contains("STAGES")) stages.Add(part);
    }
    if (!save.Sections) return 2004;
    save.Stages = Data::User::StageSaves::LoadServerStageSaveBlocksToSaveDatas(stages);
    return save.Stages.IsAbsent() ? 2005 : 0;
}
