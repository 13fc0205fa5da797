#include "app/ConnectSubsystems.h"

#include "analytics/ConnectAnalytics.h"
#include "app/ServiceState.h"
#include "app/StageContext.h"
#include "app/loading/LoadWatch.h"
#include "app/loading/MasterDataLoader.h"
#include "app/states/GameState.h"
#include "app/states/GameStateManager.h"
#include "app/states/GameStateTransition.h"
#include "assets/AssetHooks.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "core/Hooks.h"
#include "core/define/LocalSettingFlag.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "platform/NotificationManager.h"
#include "popups/system/AppUpdatePopup.h"
#include "popups/system/CommonPopup.h"
#include "popups/system/MaintenancePopup.h"
#include "popups/system/NetworkErrorPopup.h"
#include "puzzle/PuzzleUtil.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Option.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "server/ApiRequest.h"
#include "server/ServerHooks.h"
#include "server/records/SessionRecords.h"
#include "social/FriendManager.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/PopupManager.h"

namespace {

using namespace tavro_App_API;
using CloseType = PopupManager::CloseType;

Shared<Data::UserData> TheSave() { return Data::UserData::Instance(); }
Data::User::Player& ThePlayer() { return *TheSave()->mPlayer; }

void ConnectCore() {
    Hooks& hooks = GetHooks();
    hooks.Language = [] { return LocalizeManager::Language(); };
    hooks.PlayerLanguage = [] {
        const int32_t language = TheSave()->mPlayer ? ThePlayer().Language : -1;
        return language < 0 ? Nullable<LANGUAGE>() : static_cast<LANGUAGE>(language);
    };
    hooks.SaveLanguage = [](LANGUAGE language) {
        if (ThePlayer().Language == static_cast<int32_t>(language)) return;
        ThePlayer().Language = static_cast<int32_t>(language);
        TheSave()->SavePlayerData();
    };
    hooks.IsRemoteDataLoaded = []() -> bool { return MasterDataLoader::IsRemoteDataLoaded; };
    hooks.GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
    hooks.OtherFlag = [](Define::OtherFlag::Id flag) { return ThePlayer().OtherFlag.IsOn(static_cast<int32_t>(flag)); };
    hooks.Option = [](Define::LocalSettingFlag::Id setting) { // as without a save until there is one
        const Shared<Data::User::Option> option = TheSave()->mOption;
        return option ? option->GetSettingFlag(setting) : Hooks().Option(setting);
    };
    hooks.SupportId = [] { return ThePlayer().SupportID; };
    hooks.UserName = [] { return ThePlayer().UserName; };
    hooks.CountryCode = [] { return ThePlayer().CountryCode(); };
    hooks.RirePowerMasterData = [] { return GetTables().RirePowerMasterData; };
    hooks.RirePowerRank = [] { return TheSave()->RirePower->CurrentRank(); };
    hooks.LivesToShow = [] { return UserDataManager::Instance()->mGainHeartRemain; };
    hooks.PutActionLog = [](const Text& uuid, const List<std::pair<Text, Text>>& logs, const Callback<bool>& answered) {
        PutActionLogRequest request{.UUID = uuid};
        for (const auto& [name, body] : logs) request.Logs.Add({.FlagBody = body, .FlagName = name});
        return ApiRequest::PutActionLog(request, {Process, [answered] { answered(true); }},
                                        {Process, [answered] { answered(false); }}, {.Mute = true});
    };
}

void ConnectStages() {
    Hooks& hooks = GetHooks();
    hooks.PlayedStageType = [] { return GetStageContext().mStageType; };
    hooks.PlayedEvent = [] { return GetStageContext().mEventType; };
    hooks.PlayedSubQuestSection = [] { return GetStageContext().SubQuestSectionId; };
    hooks.PuzzleRandom = [](int min, int end) { return PuzzleUtil::Random(min, end); };
    hooks.IsMasterQuestStage = [] { return GetStageContext().IsMasterQuestStage; };
    hooks.PlayedStageNumber = [] {
        const Shared<Stage> stage = GetStageContext().mStage;
        return stage ? stage->displayid : 0;
    };
    hooks.IsPlayedStageHard = [] {
        const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
        return stage && stage->Difficulty == PuzzleStageData::eDifficluty::HARD;
    };
}

void ConnectAssets() {
    AssetHooks& hooks = GetAssetHooks();
    hooks.SettingManifest = [] {
        const Shared<SettingManifest> settings = GetTables().mSettingManifest;
        if (!settings) return Nullable<AssetHooks::ServerSettings>();
        return Nullable<AssetHooks::ServerSettings>(
            {settings->asset_bundle_version, settings->loadErrorImmediateGuidance});
    };
    hooks.Player = [] {
        Data::User::Player& player = ThePlayer();
        return AssetHooks::PlayerFields{player.OtherFlag, player.DLResMode, player.CatalogChanged,
                                        player.AssetBundleVersion, player.CanOfflineMode};
    };
    hooks.SavePlayerData = [] { TheSave()->SavePlayerData(); };
    hooks.OnSaveLoaded = [] { return TheSave()->OnLoadFinished(); };
    hooks.ActionLog = [] {
        Data::User::ActiionLogSaves& logs = *TheSave()->mActionLogSaves;
        return AssetHooks::DownloadLog{logs.mResourceLoadID,      logs.mResourceDLType,
                                       logs.mResourceDLSize,      logs.mResourceDLErrorCount,
                                       logs.mResourceDLStartTime, logs.mResourceDLFinishTime};
    };
    hooks.IsOffline = [] { return GetService().OfflineMode; };
    hooks.IsSaveLoaded = [] { return UserDataManager::Instance()->IsInitilized; };
    hooks.SetDownloadedAtlasAddress = ItemHelper::SetDownloadedAtlasAddress;
    hooks.StartLoadRemoteMasterDatas = [](const Callback<>& loaded, const Callback<>& failed) {
        StartProcessTask([](Callback<> loaded, Callback<> failed) -> Task<> {
            const bool isWhole = co_await MasterDataLoader::LoadDownloaded();
            (isWhole ? loaded : failed)();
        }(loaded, failed));
    };
    hooks.ShowDownloadError = [](const Text& title, const Text& message, const Callback<>& retry,
                                 const Callback<>& cancel) {
        const auto fill = [=](const Ref<CommonPopup>& popup) {
            popup->InitPopup(CommonPopup::ButtonType::Custom, title, message);
            popup->SetCustomButtonText(LocalizeManager::GetWording("NETWORKERROR_REBOOT_BTN"),
                                       LocalizeManager::GetWording("NETWORKERROR_RETRY_BTN"));
            popup->OnOK.Append(Process, [retry] { retry(); });
            popup->OnCancel.Append(Process, [cancel] { cancel(); });
        };
        PopupManager::Instance()->Show<CommonPopup>("NetworkResErrorPopup", CloseType::Back, {Process, fill}, cancel);
    };
    hooks.ReturnToTitle = [] { GameStateTransition::Restart(); };
    hooks.Watch = [] {
        LoadWatch& watch = GetLoadWatch();
        return AssetHooks::LoadWatch{watch.ResearchBugCounter, watch.ResearchBugSendLogCounter,
                                     watch.IsShowPopupForLoadStageTimeout, watch.IsLoadingStage()};
    };
    hooks.OpenPopupAllDataDelete = [](AssetHooks::LoadTimeoutType type) {
        GetLoadWatch().OpenPopupAllDataDelete(static_cast<LoadWatch::eLoadTimeoutType>(type));
    };
}

// Lost connections lie over everything, whatever the game is showing.
void ShowErrorDialog(FailedDialogType type, int32_t retries, const Text& message, const std::function<void()>& retry,
                     const std::function<void()>& restart) {
    const Ref<PopupManager> popups = PopupManager::Instance();
    const Callback<> instead(Process, restart);
    if (type == FailedDialogType::VersionUp) {
        const auto fill = [restart](const Ref<AppUpdatePopup>& popup) {
            popup->InitPopup(AppUpdatePopup::TYPE::NotSupportVersion);
            restart(); // when it has closed
        };
        popups->ShowOverAll<AppUpdatePopup>("AppUpdatePopup", CloseType::Back, {Process, fill}, instead);
    } else if (type == FailedDialogType::Maintenance) {
        const auto fill = [restart](const Ref<MaintenancePopup>& popup) {
            popup->InitPopup();
            restart(); // when it has closed
        };
        popups->ShowOverAll<MaintenancePopup>("GotoTitleMaintenancePopup", CloseType::Back, {Process, fill}, instead);
    } else {
        const bool isKnown = ThePlayer().OtherFlag.IsOn(static_cast<int32_t>(Define::OtherFlag::Id::FirstLogined));
        const char* address = !isKnown                                     ? "NetworkErrorFirstPopup"
                              : retries < ApiRequest::ShowRebootRetryCount ? "NetworkErrorPopup"
                                                                           : "NetworkErrorRebootPopup";
        const auto fill = [=](const Ref<NetworkErrorPopup>& popup) {
            popup->InitPopup(retries, message, retry, restart);
        };
        popups->ShowOverAll<NetworkErrorPopup>(address, CloseType::Back, {Process, fill}, instead);
    }
}

void ConnectServer() {
    ServerHooks& hooks = GetServerHooks();
    hooks.GameState = [] { return EnumName(GameStateManager::Instance()->CurrentState); };
    hooks.IsErrorDialogOpen = [] { return PopupManager::Instance()->IsDisplayConnectionErrorPopup(); };
    hooks.ShowErrorDialog = ShowErrorDialog;
    hooks.RestartGame = [] { GameStateTransition::Restart(); };
    hooks.NotificationToken = NotificationManager::NotificationToken;
}

void ConnectFriends() {
    Hooks& hooks = GetHooks();
    hooks.FriendCount = [] {
        if (!FriendManager::IsExist()) return Nullable<int32_t>();
        return Nullable<int32_t>(FriendManager::Instance()->GetFriendInfoDataDic_FriendCount());
    };
    hooks.IsFriendMode = [] { return FriendManager::IsExist() && FriendManager::Instance()->IsFriendMode; };
    hooks.IsPassedByFriend = [](int32_t step) {
        const Shared<VisitIslandData> island = FriendManager::Instance()->GetFriendVisitIslandDataVisiting();
        return island && island->ProgressList.Contains(step);
    };
    hooks.BuildingsOfFriend = [] {
        const Shared<VisitIslandData> island = FriendManager::Instance()->GetFriendVisitIslandDataVisiting();
        Dict<int32_t, Dict<int32_t, int32_t>> buildings;
        if (!island) return buildings;
        for (const auto& [section, choices] : *island->ChoiceInfoPerSectionDic.Dictionary())
            buildings.Add(section, *choices.ChoiceInfoDic.Dictionary());
        return buildings;
    };
}

} // namespace

void ConnectSubsystems() {
    ConnectAnalytics();
    ConnectCore();
    ConnectStages();
    ConnectAssets();
    ConnectServer();
    ConnectFriends();
    ConnectSchedules();
}
