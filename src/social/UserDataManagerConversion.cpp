/*
 * Brings old saves up to date in two conversions, each guarded by a pair of flags: one marks an
 * old save, the other a finished conversion. Both tell the server first and change the save only
 * after it has answered. The conversion to 2000 builds a fresh save beside the old one, carries
 * over selected parts, adds free jewels for the rest and swaps it in, before it is written,
 * uploaded and reported to the player. The conversion to 2120 only sets its flag and saves the
 * player's section.
 */
#include "analytics/AccountLogs.h"
#include "analytics/ItemLogs.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/ItemGetLog.h"
#include "core/StringUtils.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "design/puzzle/StageIDHelper.h"
#include "popups/player/SaveDataConvertResultPopup.h"
#include "save/TransferSave.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/companions/Mewkin.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/missions/SubQuest.h"
#include "save/player/Option.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "save/shop/Shop.h"
#include "server/ApiRequest.h"
#include "server/records/LoginBonusRecords.h"
#include "server/records/SessionRecords.h"
#include "session/LoginBonusState.h"
#include "social/UserDataManager.h"

// Converts the saves of players who started with a much older version of the game.

namespace {

using namespace Data::User;
using Flag = Define::OtherFlag::Id;
using ItemId = Define::Item::Id;

// The pause after a failed request or upload, so that neither loop repeats without a break.
constexpr float SecondsBetweenAttempts = 5;

// Assigns just the members that are listed. Everything else in the target keeps the value it got
// from Init, so a field that should survive the conversion has to be named in a call.
template <class T, class... Fields>
void Copy(const T& from, T& to, Fields... fields) {
    ((to.*fields = from.*fields), ...);
}

// The caller passes the counts before and after, since nothing is looked up here. GetId is the
// current time in seconds, so entries written within the same second share it.
void Log(int32_t item, int32_t num, int32_t before, int32_t after) {
    ActionLog::Send_item_gets({.ItemId = item,
                               .Num = num,
                               .NumBefore = before,
                               .NumAfter = after,
                               .Source = Define::ActionLog::GET_SPOT::UpdateConvert,
                               .GetId = DateTimeUtil::NowSeconds(),
                               .IsSentAtOnce = true});
}
// For items of which the new save had none: 5 units are logged as a change from 0 to 5. Use the
// longer form if the item may already be there.
void Log(ItemId item, int32_t num) { Log(static_cast<int32_t>(item), num, 0, num); }

// Keeps what the player has paid for, and items that are no longer available.
void KeepItems(const Item& from, Item& to) {
    // Copies the count, too, since it may include units that were granted without a purchase.
    Copy(from, to, &Item::mPaidJewel, &Item::mPaidJewelList, &Item::mPaidVipTicketList);
    // The paid jewels have been copied with the fields above, so they are only logged here.
    Log(ItemId::PaidJewel, from.PaidJewel());
    // Carries over the old free jewels. The compensation is added to them later, in BeginAnew.
    to.AddFreeJewel(from.FreeJewel());
    Log(ItemId::FreeJewel, from.FreeJewel());
    for (const ItemId id : {ItemId::JewelBox, ItemId::VipTicket, ItemId::FreeVipTicket}) {
        to.PutItemInventry(id, from.GetItemInventry(id));
        Log(id, from.GetItemInventry(id));
    }
    // Both ranges include their last id. Ids that the old save doesn't contain are skipped, so
    // that they get neither an entry nor a log.
    for (const auto& [first, last] : {std::pair(10001, 10014), std::pair(10201, 10214)}) {
        for (int32_t id = first; id <= last; ++id) {
            if (!from.mItemInventry.Contains(id)) continue;
            to.PutItemInventry(id, from.GetItemInventry(id));
            Log(id, from.GetItemInventry(id), 0, from.GetItemInventry(id));
        }
    }
    // Pairs of the old id and the id to be given now. Four keep their id, while 150003 becomes
    // 140060 and 150007 becomes 140061. None of the old ids is paid for in Compensation, so a
    // garment is either kept or compensated.
    constexpr std::pair<int32_t, int32_t> NewClothes[] = {{110045, 110045}, {130057, 130057}, {150003, 140060},
                                                          {110054, 110054}, {130064, 130064}, {150007, 140061}};
    for (const auto& [before, now] : NewClothes) {
        if (!from.HasDressUpItem(before)) continue;
        to.AddDressUpItem(now);
        Log(now, from.GetItemInventry(before), 0, 1);
    }
}

// Carries over these two ids only. Any others in the old save are dropped.
void KeepMewkins(const Mewkin& from, Mewkin& to) {
    for (const int32_t id : {6000, 6001}) {
        if (!from.IsPossesionMewkin(id)) continue;
        to.AddPossessionMewkinIdList(id, false);
        Log(id, 1, 0, 1);
    }
}

// Keeps who the player is and what has been agreed to or set, but not the progress:
// mCurrentStageID isn't listed, and Compensation pays for it instead.
void KeepAccount(const Player& from, Player& to) {
    Copy(from, to, &Player::Uuid, &Player::SupportID, &Player::FriendCode, &Player::InviteCode, &Player::AppName,
         &Player::MigratePassCode, &Player::mTermsOfServiceVersion, &Player::Country, &Player::Language,
         &Player::StartTime, &Player::mTotalPlayNum, &Player::MigrateOperation, &Player::mGoodSignNum,
         &Player::mGoodSignNextSendableTime, &Player::mGoodSignToFriendList, &Player::DLResMode,
         &Player::CatalogChanged, &Player::LatestLoginTime, &Player::mGDPRAgreeDict, &Player::MasterQuestSaveData,
         &Player::LoginBonusDailyDispDataList, &Player::LoginBonusDailyDispTodayDataList, &Player::LoginBonusDailyToday,
         &Player::ABTestInfoDic);
    // Flags are only switched on here, so those that are off in the old save stay as Init left
    // them. BeforeV2000User, BeforeV2120 and ConvertV2000 aren't in the list; BeginAnew sets the
    // last one itself.
    for (const Flag flag :
         {Flag::FirstLogined, Flag::FirstTitlePlayPushed, Flag::FirstResourceDownloaded, Flag::VerifyDownloadResource,
          Flag::CompleteDownloadResource, Flag::NormalNoticeMode, Flag::FirstStartUp,
          Flag::FirstResourceDownloadedAfterReloaded, Flag::FirstResourceDownloadingInTheBack,
          Flag::FirstResourceDownloadSelect, Flag::FirstTermsOfService, Flag::FirstGDPRCheck, Flag::FirstSplash,
          Flag::IsInitScheduleSetting, Flag::FirstResourceDownloadCoercion, Flag::OfflineAPIRequest,
          Flag::ForceDownloadAfterVersionUp})
        if (from.OtherFlag.IsOn(flag)) to.OtherFlag.On(flag);
}

void KeepStatistics(const ActiionLogSaves& from, ActiionLogSaves& to) {
    using Logs = ActiionLogSaves;
    Copy(from, to, &Logs::mLastSettionTime, &Logs::mTotalPlayDays, &Logs::mContinuousDays, &Logs::mIntervalDays,
         &Logs::mTotalPlayTime, &Logs::mTakePhotoNum, &Logs::mLastTimeSuspendResumeLogSent,
         &Logs::m_Store_CountryCode_Google, &Logs::mAgeDialogPopCount, &Logs::m_Store_CurrencyCode_Google,
         &Logs::m_Store_CountryCode_iOS, &Logs::m_Store_CurrencyCode_iOS, &Logs::mShopEntryNum, &Logs::mLastLoginDate,
         &Logs::mActionLogList, &Logs::mActionLogCertaintySendList);
}

// Returns the number of free jewels that the player gets for the lost progress.
int32_t Compensation(const TransferSave& save) {
    // The base amount doesn't depend on the progress; everything below is added to it.
    int32_t jewels = 10000;
    // The current stage isn't cleared yet, so it doesn't count: display number 51 gives 50 * 200 =
    // 10000 jewels. An id of 0 has no stage to convert and is skipped.
    if (save.mPlayer->mCurrentStageID != 0)
        jewels += 200 * std::max(StageIDHelper::StageIDToDisplayID(save.mPlayer->mCurrentStageID) - 1, 0);
    // Each entry gives 200 jewels per StageIndex and a bonus that depends on Index. With
    // StageIndex 4 and Index 2, that is 800 + 1400 = 2200.
    for (const auto& [section, quest] : save.mSubQuest->ClearedInfos) {
        jewels += 200 * quest->UnitPerIndex->StageIndex;
        if (quest->Index > 0) jewels += quest->Index == 1 ? 600 : 1400;
    }
    // Steps through ten pairs of ids: 70001 and 70002, 70005 and 70006, up to 70037 and 70038. A
    // pair counts only if the player has both. The first is worth 100 and the others 2000, so all
    // of them together give 18100.
    constexpr int32_t FirstBuilding = 70001, LastBuilding = 70037;
    for (int32_t id = FirstBuilding; id <= LastBuilding; id += 4)
        if (save.mItem->HasIslandSelectBuilding(id) && save.mItem->HasIslandSelectBuilding(id + 1))
            jewels += id == FirstBuilding ? 100 : 2000;
    // Garments of this list give 300 jewels each, those of the next one 600. No id is in both
    // lists, so none is paid twice.
    for (const int32_t id :
         {100001, 100002, 100004, 100005, 100006, 100008, 100009, 100012, 100018, 100021, 120003, 120004,
          120006, 120008, 120009, 120010, 120011, 120013, 140012, 140018, 170031, 170035, 150002, 150005})
        if (save.mItem->HasDressUpItem(id)) jewels += 300;
    for (const int32_t id : {110020, 110021, 110022, 130007, 130018, 130019, 130020, 130021, 130022, 130024, 130025,
                             130026, 130027, 130028, 130029, 130030})
        if (save.mItem->HasDressUpItem(id)) jewels += 600;
    return jewels;
}

// Replaces the save by a new one, and returns the compensation that was added to it.
int32_t BeginAnew() {
    // The old sections stay available as the source until the end, while the new save is filled
    // separately.
    const Shared<TransferSave> old = TransferSave::GetTransferSaveFromNowSaves(), save = New<TransferSave>();
    save->Init();
    KeepItems(*old->mItem, *save->mItem);
    KeepMewkins(*old->mMewkin, *save->mMewkin);
    KeepAccount(*old->mPlayer, *save->mPlayer);
    // These sections are taken over whole, unlike the ones above, where single fields are picked.
    Copy(*old, *save, &TransferSave::mOption, &TransferSave::mShop, &TransferSave::mActRecord, &TransferSave::mPresent,
         &TransferSave::mQuestionnaire);
    // These three logs describe the progress that is being given up, so they start empty again.
    save->mActRecord->mStagePlayLog.Clear();
    save->mActRecord->mProgressLog.Clear();
    save->mActRecord->mGetPartnerLog.Clear();
    // The compensation is calculated from the old save, because the new one has no progress. The
    // count before is read after KeepItems, so that it includes the free jewels carried over: with
    // 300 of them and 12000 granted, the log shows 300 and 12300.
    const int32_t jewels = Compensation(*old), before = save->mItem->FreeJewel();
    save->mItem->AddFreeJewel(jewels);
    Log(static_cast<int32_t>(ItemId::FreeJewel), jewels, before, save->mItem->FreeJewel());
    KeepStatistics(*old->mActionLogSaves, *save->mActionLogSaves); // includes the logs of this conversion

    // From here on the new sections are the current ones, so the remaining changes go through
    // UserData.
    save->SetTransferSaveToNowSaves();
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mStages->mStageSaveDict.Clear();
    // Set on the new player, after the swap; on the old one it would be lost. It must be on before
    // the caller saves, or the conversion would be due again at the next start.
    data->mPlayer->OtherFlag.On(Flag::ConvertV2000);
    return jewels;
}

// Resets the beginners' bonus, as for a new player.
void RestartBeginnerBonus() {
    LoginBonusState& bonus = GetLoginBonus();
    if (!bonus.mLoginBonusResponse || !bonus.mLoginBonusResponse->Beginner) return;
    // The state refers to the beginners' bonus in two places, and both must show the same fresh
    // start. The second may be null.
    for (const auto& master : {bonus.mLoginBonusResponse->Beginner, bonus.mLoginBonusBeginnerResponse}) {
        if (!master) continue;
        *master = {.ABTestDivision = 1, .BeginnerRecords = {}, .Status = 3, .TotalLoginDay = 0};
        master->BeginnerRecords = List<tavro_App_API::LoginBonusBeginnerRecord>::Empty();
    }
    bonus.mLoginBonusBeginnerOpenRequest = false;
}

// Repeats the request until the server has received it. Its failures show dialogs, with which the player can leave.
Task<> TellServer(int32_t version) {
    // Returns only after an answer, so that the callers can rely on the server knowing about the
    // conversion before they touch the save.
    const tavro_App_API::VersionUpdateConvertRequest request{.ApplicationVersion = version};
    for (;;) {
        const auto heard = co_await tavro_App_API::ApiRequest::PostVersionUpdateConvert.Ask(request);
        if (heard) co_return;
        co_await RealSeconds(SecondsBetweenAttempts);
    }
}

// A save without the old flag is not due, whatever the other flag says.
bool IsDue(Flag old, Flag converted) {
    const BigBitFlag& flags = Data::UserData::Instance()->mPlayer->OtherFlag;
    return flags.IsOn(old) && !flags.IsOn(converted);
}

} // namespace

Task<> UserDataManager::ConvertSaveDataToV2000() {
    if (!IsDue(Flag::BeforeV2000User, Flag::ConvertV2000)) co_return;
    // Comes before any change: if the game is closed while this is waiting, the save is still the
    // old one and the conversion starts over next time.
    co_await TellServer(2000);
    const int32_t jewels = BeginAnew();
    // Forced, because all sections have just been replaced together, and a damaged old one must
    // not keep the new save from being written.
    Save(true);
    // Goes on until the server has the new save. An upload also fails if another one is running,
    // so a failure here may simply mean that it has to be tried again.
    for (bool isUploaded = false; !isUploaded;) {
        const Reply<> answer;
        // Exactly one of the two callbacks answers, which turns the upload into a result to wait
        // for. Each attempt has its own Reply. Force skips the check whether a backup is due.
        UploadSave(answer.Tells(true), answer.Tells(false), {.ShowConnect = true, .Force = true});
        isUploaded = co_await answer.Get();
        if (!isUploaded) co_await RealSeconds(SecondsBetweenAttempts);
    }
    ActionLog::Send_reset_finish();
    const Text title = LocalizeManager::GetWording("COMMON_INFORMATION"),
               text = StringUtils::SafeFormat(LocalizeManager::GetWording("COMMON_CONVERTRESULT_2000"), jewels);
    co_await SaveDataConvertResultPopup::Show(title, text, int32_t(Define::Item::Id::FreeJewel), jewels);
    RestartBeginnerBonus();
}

// Replaces nothing and grants nothing. Once the server has answered, the flag is set and stored,
// so that the server isn't told again at the next start.
Task<> UserDataManager::ConvertDataToV2120() {
    if (!IsDue(Flag::BeforeV2120, Flag::ConvertV2120)) co_return;
    co_await TellServer(2120);
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Flag::ConvertV2120);
    Data::UserData::Instance()->SavePlayerData();
}
