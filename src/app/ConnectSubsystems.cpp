/*
 * Fills the hooks through which other code reaches the save, the island, the shop, the dialogs and
 * more without including their managers. ConnectSubsystems runs one function per area, which
 * assigns lambdas or function addresses to the global hooks; the work is done later, when a hook
 * is called. So the hooks look up their manager at each call, and many first ask whether it
 * exists. Where a manager works with coroutines, the hook starts a task and reports the result
 * through a callback. A hook must not be used before it has been connected here.
 */
#include "app/ConnectSubsystems.h"

#include "analytics/ConnectAnalytics.h"
#include "app/states/GameState.h"
#include "app/states/GameStateManager.h"
#include "app/states/GameStateTransition.h"
#include "assets/AssetHooks.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "characters/AvatarPicture.h"
#include "characters/CompanionPicture.h"
#include "core/define/LocalSettingFlag.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "core/hooks/IslandHooks.h"
#include "core/hooks/MissionHooks.h"
#include "core/hooks/PlayerHooks.h"
#include "core/hooks/ShopHooks.h"
#include "core/hooks/StageHooks.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/Schedule.h"
#include "design/events/SettingManifest.h"
#include "design/island/IslandData.h"
#include "design/items/ItemHelper.h"
#include "development/StageViewer.h"
#include "engine/files/Setting.h"
#include "engine/text/Parse.h"
#include "events/ABTests.h"
#include "events/MissionManager.h"
#include "events/ScheduleHooks.h"
#include "events/ScheduleManager.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeHud.h"
#include "home/companions/HomeSpeech.h"
#include "home/island/HomeTapEvents.h"
#include "home/items/HomeLoginBonus.h"
#include "home/missions/HomeMaterialTour.h"
#include "home/player/HomeProfiles.h"
#include "home/player/NameTag.h"
#include "home/puzzle/HomeStages.h"
#include "home/shop/HomeOffers.h"
#include "island/IslandManager.h"
#include "island/IslandMusic.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressMaking.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "island/designs/IslandDesigns.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "platform/NotificationManager.h"
#include "popups/companions/PreviewDressPopup.h"
#include "popups/shop/AdMovieChancePopup.h"
#include "popups/shop/AdvertPicturePopup.h"
#include "popups/shop/JemBoxPopup.h"
#include "popups/shop/JemStorePopup.h"
#include "popups/shop/SpecialOfferPopup.h"
#include "puzzle/PuzzleUtil.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Option.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/ServerHooks.h"
#include "session/LoadWatch.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"
#include "shop/adverts/VideoAdsManager.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleOffers.h"
#include "shop/sales/SpendSegments.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/AppUpdatePopup.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/MaintenancePopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using namespace tavro_App_API;
using CloseType = PopupManager::CloseType;

Shared<Data::UserData> TheSave() { return Data::UserData::Instance(); }
// Follows mPlayer without a test, so it may be called only once the save has a player. The
// reference leads into the save, so changes are made there directly.
Data::User::Player& ThePlayer() { return *TheSave()->mPlayer; }

void ConnectCore() {
    TextHooks::Language = [] { return LocalizeManager::Language(); };
    TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
    StageHooks::PuzzleRandom = [](int min, int end) { return PuzzleUtil::Random(min, end); };
    StageHooks::IsTestPlay = &StageViewer::IsOpen;
    StageHooks::TellOfDiagonalsNext = [] {
        // Without a GameStateManager there is nothing to hold the flag, so the call does nothing.
        if (GameStateManager::HasInstance()) GameStateManager::Instance()->SetScreenNanameTutorialFlag();
    };
    StageHooks::TellOfMonstersNext = [] {
        if (GameStateManager::HasInstance()) GameStateManager::Instance()->SetScreenFirstFlarnoxButtleFlag();
    };
}

void ConnectPlayer() {
    using namespace PlayerHooks;
    PlayerLanguage = [] {
        // A save without a player counts as no choice, like a negative number: -1 gives an empty
        // result, while 0 is already passed on as a language.
        const int32_t language = TheSave()->mPlayer ? ThePlayer().Language : -1;
        return language < 0 ? Nullable<LANGUAGE>() : static_cast<LANGUAGE>(language);
    };
    SaveLanguage = [](LANGUAGE language) {
        // Returns before the write, so that choosing the current language doesn't save again.
        if (ThePlayer().Language == static_cast<int32_t>(language)) return;
        ThePlayer().Language = static_cast<int32_t>(language);
        TheSave()->SavePlayerData();
    };
    OtherFlag = [](Define::OtherFlag::Id flag) { return ThePlayer().OtherFlag.IsOn(flag); };
    Option = [](Define::LocalSettingFlag::Id setting) {
        // The options can be asked for before their save exists; then OptionWithoutSave answers.
        const Shared<Data::User::Option> option = TheSave()->mOption;
        return option ? option->GetSettingFlag(setting) : OptionWithoutSave(setting);
    };
    SupportId = [] { return ThePlayer().SupportID; };
    UserName = [] { return ThePlayer().UserName; };
    CountryCode = [] { return ThePlayer().CountryCode(); };
}

void ConnectAssets() {
    AssetHooks::SettingManifest = [] {
        // Reads the table at each call, so a newly loaded one is used at once. While there is
        // none, the empty result lets the caller tell missing settings from settings with zeros.
        const Shared<SettingManifest> settings = GetTables().mSettingManifest;
        if (!settings) return Nullable<AssetHooks::ServerSettings>();
        return Nullable<AssetHooks::ServerSettings>(
            {settings->asset_bundle_version, settings->loadErrorImmediateGuidance});
    };
    AssetHooks::Player = [] {
        Data::User::Player& player = ThePlayer();
        // The values are matched by position, so their order must be the one that PlayerFields
        // expects.
        return AssetHooks::PlayerFields{player.OtherFlag, player.DLResMode, player.CatalogChanged,
                                        player.AssetBundleVersion, player.CanOfflineMode};
    };
    AssetHooks::SavePlayerData = [] { TheSave()->SavePlayerData(); };
    AssetHooks::OnSaveLoaded = [] { return TheSave()->OnLoadFinished(); };
    AssetHooks::ActionLog = [] {
        Data::User::ActiionLogSaves& logs = *TheSave()->mActionLogSaves;
        return AssetHooks::DownloadLog{logs.mResourceLoadID,      logs.mResourceDLType,
                                       logs.mResourceDLSize,      logs.mResourceDLErrorCount,
                                       logs.mResourceDLStartTime, logs.mResourceDLFinishTime};
    };
    AssetHooks::IsOffline = [] { return GetService().OfflineMode; };
    AssetHooks::IsSaveLoaded = [] { return UserDataManager::Instance()->IsInitilized; };
    // The written return type turns the field into a plain bool, whatever its own type is.
    AssetHooks::IsRemoteDataLoaded = []() -> bool { return MasterDataLoader::IsRemoteDataLoaded; };
    AssetHooks::SetDownloadedAtlasAddress = ItemHelper::SetDownloadedAtlasAddress;
    AssetHooks::StartLoadRemoteMasterDatas = [](const Callback<>& loaded, const Callback<>& failed) {
        // The coroutine is a lambda without captures that gets all it needs as parameters.
        // Parameters are copied into the coroutine's frame, while captures would live in the
        // lambda object, which is gone at the end of this statement, so they would dangle after
        // the first suspension. The other hooks that start such a lambda follow the same rule.
        StartProcessTask([](Callback<> loaded, Callback<> failed) -> Task<> {
            // Only a whole download counts as loaded; otherwise failed is called. One of the two
            // runs, not both.
            const bool isWhole = co_await MasterDataLoader::LoadDownloaded();
            (isWhole ? loaded : failed)();
        }(loaded, failed));
    };
    AssetHooks::ShowDownloadError = [](const Text& title, const Text& message, const Callback<>& retry,
                                       const Callback<>& cancel) {
        // Copies the texts and callbacks, since the caller's arguments are references that needn't
        // live until the dialog is filled and answered.
        const auto fill = [=](const Ref<CommonPopup>& popup) {
            popup->InitPopup(CommonPopup::ButtonType::Custom, title, message);
            popup->SetCustomButtonText(LocalizeManager::GetWording("NETWORKERROR_REBOOT_BTN"),
                                       LocalizeManager::GetWording("NETWORKERROR_RETRY_BTN"));
            popup->OnOK.Append(Process, [retry] { retry(); });
            popup->OnCancel.Append(Process, [cancel] { cancel(); });
        };
        PopupManager::Instance()->Show<CommonPopup>("NetworkResErrorPopup", CloseType::Back, {Process, fill}, cancel);
    };
    AssetHooks::ReturnToTitle = [] { GameStateTransition::Restart(); };
    AssetHooks::Watch = [] {
        LoadWatch& watch = GetLoadWatch();
        return AssetHooks::LoadWatch{watch.ResearchBugCounter, watch.ResearchBugSendLogCounter,
                                     watch.IsShowPopupForLoadStageTimeout, watch.IsLoadingStage()};
    };
    AssetHooks::OpenPopupAllDataDelete = [](AssetHooks::LoadTimeoutType type) {
        // The cast relies on both enums having the same numbers, so a new type must be added to
        // both.
        GetLoadWatch().OpenPopupAllDataDelete(static_cast<LoadWatch::eLoadTimeoutType>(type));
    };
}

// Connects the hooks of the island and the home screen. They return harmless defaults while there is no island.
void ConnectIsland() {
    // The hooks below capture this lambda by copy, not the island, so they stay valid after this
    // function has returned and follow an island that is made or removed later. A capture by
    // reference would dangle.
    const auto island = [] { return IslandManager::HasInstance() ? IslandManager::Instance() : nullptr; };
    IslandHooks::HasIsland = [=] { return static_cast<bool>(island()); };
    // A player who couldn't take the first step would wait for it forever.
    IslandHooks::CanMakeProgress = [=] {
        // && stops at the first thing missing, so neither a null island nor a null table is
        // followed. The last part is true if the island has a controller for the step named here.
        const Shared<IslandData> steps = GetTables().IslandMasterData;
        return island() && steps &&
               island()->Progress->GetProgressController(steps->GetProgressIdFromObjectName("S0000_02"));
    };
    IslandHooks::IslandCamera = [=] { return island() ? island()->Camera : nullptr; };
    IslandHooks::SetIslandCameras = [=](Ref<Camera> camera, Ref<Camera>) {
        if (island()) island()->Camera = camera;
    };
    IslandHooks::SectionCompletedBy = [=](int32_t step) {
        return island() ? island()->Sections->GetSectionIdIfEndProgress(step) : -1;
    };
    IslandHooks::IsSectionProgressing = [=] { return island() && island()->Sections->IsSectionProgressing(); };
    IslandHooks::UpdateIslandProgress = [=](int32_t) {
        if (island()) island()->Markers->UpdateProgressUI();
    };
    // Empty means that there is no island to ask, which differs from a count of 0. The return type
    // is written out because return {} has none to deduce.
    IslandHooks::SavedMewkinCount = [=]() -> Nullable<int32_t> {
        if (!island()) return {};
        return island()->Sections->GetNumSavedMewkin();
    };
    IslandHooks::FindIslandSection = [=](int32_t step, int32_t& section, int32_t& area) {
        const auto found = island() ? island()->Sections->GetSectionData(step) : nullptr;
        // Leaves section and area as they were, so the caller must set them before the call to
        // notice that nothing was found.
        if (!found) return;
        section = found->SectionId;
        area = found->AreaId;
    };
    // The counterpart of island for the home screen, asked anew in each hook for the same reason.
    const auto home = [] { return HomeGame::IsExist() ? HomeGame::Instance() : nullptr; };
    IslandHooks::IsHomeBusy = [=] { return home() && home()->IsBusy(); };
    IslandHooks::ShowPlayerInfo = [] { StartProcessTask(HomeProfiles::ShowPlayerInfo()); };
    IslandHooks::CounterOf = [=](int32_t item) { return home() ? home()->Hud->CounterOf(item) : Nullable<Vector2>(); };
    IslandHooks::MenuButton = [=] { return home() ? home()->Hud->MenuButton() : Nullable<Vector2>(); };
    IslandHooks::HasOffer = &HomeOffers::HasOffer;
    IslandHooks::ShowOffer = &HomeOffers::ShowOffer;
    IslandHooks::CreateFriendNameTag = &NameTag::Create;
    IslandHooks::MoveJoyStick = [=] { return home() ? home()->MoveJoyStick : nullptr; };
    IslandHooks::OpenWardrobe = [=] {
        // Does nothing while the home is busy, so that a running step isn't cut off by the change
        // of state.
        if (home() && !home()->IsBusy()) home()->ChangeState(HomeGame::STATE::DressUpMenuPopup);
    };
    // False while a callback is registered. PlaySubQuestStory below registers one, so callers
    // should ask this first, or a waiting callback could be replaced.
    IslandHooks::CanPlaySubQuestStory = [=] { return home() && !home()->IsRegisterCallbackOnEnterCBForSubQuest(); };
    IslandHooks::PlaySubQuestStory = [=](int32_t section, int32_t) {
        // The section is written into the stage context only when the home runs the callback, not
        // now.
        if (home())
            home()->SetCallbackOnEnterCBForSubQuest({home(), [=] { GetStageContext().SubQuestSectionId = section; }});
    };
    IslandHooks::PlayStage = [=] {
        if (home()) home()->Stages->OpenNormalPlayPopup();
    };
    IslandHooks::UpdateIslandEditor = [] {
        if (IslandManager::HasInstance()) IslandManager::Instance()->Designs->UpdateEditUI();
    };
    IslandHooks::BeginStage = [=] {
        if (!home()) return;
        home()->Hud->HideHeaderFooter();
        home()->ChangeState(HomeGame::STATE::GoToPuzzle);
    };
    IslandHooks::SearchMaterial = [=](int32_t material) {
        if (!home()) return;
        // The tour is left to the home as a callback for its idle state instead of being started
        // in the midst of another state.
        home()->SetCallbackToIdle(
            {home(), [=] { HomeMaterialTour::OnClick_GoToMaterialTourButton(*home(), material); }});
    };
    IslandHooks::IsGivenByEvent = &HomeMaterialTour::IsGivenByEvent;
    IslandHooks::MakingProgress = [=](bool isMaking) {
        if (!home()) return;
        // true hides the bars and enters Progress; false shows them again and goes to Enter. Each
        // true must be followed by a false, since this hook otherwise leaves the bars hidden.
        isMaking ? home()->Hud->HideHeaderFooter() : home()->Hud->ShowHeaderFooter();
        home()->ChangeState(isMaking ? HomeGame::STATE::Progress : HomeGame::STATE::Enter);
        if (!isMaking) StartTask(home(), HomeLoginBonus::FollowProgress(*home()));
    };
    IslandHooks::SpeechMewkin = [=](Ref<SceneObject> who, const Text& line, const Text& name, bool hasVoice,
                                    float seconds) {
        if (home()) home()->Speech->SpeechMewkin(who, line, name, hasVoice, seconds);
    };
    IslandHooks::ShowFlavorText = [=](Ref<SceneObject> place, const Text& line, float seconds, bool hidesForProgress) {
        if (home()) home()->Speech->ShowFlavorText(place, line, "", seconds, hidesForProgress);
    };
    IslandHooks::TouchTapEvent = &HomeTapEvents::OnClick_TapEvent;
    IslandHooks::RequestedTapEvent = [] {
        return IslandTapEventManager::HasInstance() ? IslandTapEventManager::Instance()->RequestTapEventId : 0;
    };
    IslandHooks::PlayProgressMusic = [=] {
        if (island()) island()->Music->PlayBGM_Progress();
    };
}

void ConnectStories() {
    StageHooks::PlayStory = [](int32_t story, int32_t progress, const Callback<bool>& ended) {
        StartProcessTask([](int32_t story, int32_t progress, Callback<bool> ended) -> Task<> {
            // ended is called after Show has finished and gets its result.
            ended(co_await StoryDemoManager::Show(story, progress));
        }(story, progress, ended));
    };
    IslandHooks::IsStoryPlaying = [] {
        return StoryDemoManager::IsExist() && StoryDemoManager::Instance()->IsPlaying();
    };
}

// Shows connection errors above everything else.
void ShowErrorDialog(FailedDialogType type, int32_t retries, const Text& message, const std::function<void()>& retry,
                     const std::function<void()>& restart) {
    const Ref<PopupManager> popups = PopupManager::Instance();
    const Callback<> instead(Process, restart);
    // An update or maintenance can't be got over by trying again, so these two dialogs get restart
    // alone; retry and the message are left unused.
    if (type == FailedDialogType::VersionUp) {
        AppUpdatePopup::ShowOverAll(instead); // waits until the dialog is closed
    } else if (type == FailedDialogType::Maintenance) {
        MaintenancePopup::ShowOverAll(instead);
    } else {
        const bool isKnown = ThePlayer().OtherFlag.IsOn(static_cast<int32_t>(Define::OtherFlag::Id::FirstLogined));
        // Known players get the ordinary dialog until retries reaches ShowRebootRetryCount; at
        // exactly that number the reboot dialog takes over.
        const char* address = !isKnown                                     ? "NetworkErrorFirstPopup"
                              : retries < ApiRequest::ShowRebootRetryCount ? "NetworkErrorPopup"
                                                                           : "NetworkErrorRebootPopup";
        // Before the first log-in there is nothing to return to, so the first dialog is shown again after each attempt.
        const int32_t counted = isKnown ? retries : 0;
        // counted, not retries, goes to the dialog, so before the first log-in it gets 0 even
        // after five attempts.
        const auto fill = [=](const Ref<NetworkErrorPopup>& popup) {
            popup->InitPopup(counted, message, retry, restart);
        };
        popups->ShowOverAll<NetworkErrorPopup>(address, CloseType::Back, {Process, fill}, instead);
    }
}

// Returns the manager of released features, which is initialized on first use.
Ref<FunctionReleaseManager> Features() {
    const Ref<FunctionReleaseManager> features = FunctionReleaseManager::Instance();
    // Runs at each call of a hook that uses this function, so Init must stay cheap and do no harm
    // when repeated.
    features->Init();
    return features;
}

void ConnectTutorials() {
    using Feature = FunctionReleaseManager::eFunction;
    UiHooks::IsReleased = [](int32_t function) {
        // The hook takes a plain number so that callers needn't know the manager's enum. It must
        // be a value of eFunction, since the cast doesn't check.
        return Features()->IsReleaseFunction(static_cast<Feature>(function));
    };
    UiHooks::SetObjectToDictionary = [](int32_t function, const Ref<TavroButton>& button) {
        Features()->SetObjectToDictionary(static_cast<Feature>(function), button);
    };
    UiHooks::IsTutorialProcessing = [] {
        // HasInstance comes first, so that a game without a tutorial manager answers false.
        return TutorialUIManager::HasInstance() && TutorialUIManager::Instance()->IsRequestProcessing;
    };
    UiHooks::AllowCancelDressupTutorial = [] { TutorialUIManager::Instance()->IsCancelTutorialDressup = false; };
    UiHooks::IsTutorialUseBeforeBooster = [] {
        return TutorialUIManager::HasInstance() && TutorialUIManager::Instance()->IsTutorialUseBeforeBooster;
    };
}

void ConnectHome() {
    UiHooks::CloseNextProgressUI3D = [] {
        if (IslandManager::HasInstance()) IslandManager::Instance()->Markers->CloseNextProgressUI3D();
    };
    UiHooks::ShowMewkin = &CompanionPicture::ShowMewkin;
    UiHooks::ShowEnvironmentBiology = &CompanionPicture::ShowEnvironmentBiology;
    UiHooks::ShowMyMewkin = &AvatarPicture::ShowMyMewkin;
    UiHooks::PreviewDress = &PreviewDressPopup::Show;
    // Also false while there is no home, so false doesn't mean that the home is busy.
    UiHooks::IsHomeIdle = [] { return HomeGame::IsExist() && HomeGame::Instance()->State() == HomeGame::STATE::Idle; };
}

void ConnectAdverts() {
    static const Setting s_Provider("Shop.Adverts");
    // The setting chooses who provides the adverts. With "pictures", PictureAdverts shows them by
    // AdvertPicturePopup; any other value leaves the provider as it is. The choice is made here
    // when connecting, not at each advert.
    if (s_Provider.Get() == "pictures") Adverts::Use<PictureAdverts>(&AdvertPicturePopup::Show);
    const auto adverts = [] { return VideoAdsManager::Instance(); };
    // Turns a task with a yes or no into a callback: waits for the task, then passes on its
    // result. The task is taken by value and moved on, so that the coroutine owns it until it
    // ends.
    const auto tell = [](Task<bool> watching, const Callback<bool>& watched) {
        StartProcessTask([](Task<bool> task, Callback<bool> answer) -> Task<> { answer(co_await task); }(
                                                                        std::move(watching), watched));
    };
    UiHooks::ShowAdConsent = [](const Callback<bool>& shown) {
        StartProcessTask([](Callback<bool> answer) -> Task<> {
            // Passes on whether the question was shown, not what the player answered.
            answer((co_await VideoAdsManager::ShowGDPRAgreement()).WasShown);
        }(shown));
    };
    UiHooks::UpdateAds = [=] { adverts()->UpdateConfigure(); };
    UiHooks::StartAdverts = [=] { StartTask(adverts(), adverts()->Begin()); };
    UiHooks::CanPlayAdvert = [=](Define::Ad::UseType use) { return adverts()->CanPlay(use); };
    UiHooks::PlayAdvert = [=](Define::Ad::UseType use, const Callback<bool>& watched) {
        tell(adverts()->Play(use), watched);
    };
    UiHooks::OfferAdvert = [=](Define::Ad::UseType use, const Callback<bool>& watched) {
        tell(AdMovieChancePopup::Show(use), watched);
    };
    UiHooks::AdvertMedia = &VideoAdsManager::AdsTypeToActionLogMediaID;
}

// Makes a hook out of a method of SaleCatalog: the returned lambda keeps the pointer to the
// method, fetches the shop at each call and drops the schedule, which these methods don't take.
// Manifest is deduced from the method, so the method must take one const Shared reference and its
// name must not be ambiguous among overloads.
template <class Manifest>
auto Sell(void (SaleCatalog::*take)(const Shared<Manifest>& manifest)) {
    return [take](const Shared<Manifest>& manifest, const Shared<tavro_App_API::Schedule>&) {
        (*ShopManager::Instance()->Catalog.*take)(manifest);
    };
}

void ConnectShop() {
    const auto shop = [] { return ShopManager::Instance(); };
    ScheduleHooks::BeginSales = [=] { shop()->Catalog->UpdateServerSaleSettingStart(); };
    ScheduleHooks::AddSale = [=](const auto& manifest, const auto& schedule) {
        // Not made with Sell because the catalog also needs the schedule's ID here. It is text:
        // "12" gives 12, while text that is no number gives -1.
        shop()->Catalog->UpdateServerSaleSetting(manifest, ParseOr<int32_t>(schedule->ScheduleID, -1));
    };
    ScheduleHooks::AddClothesSale = Sell(&SaleCatalog::UpdateServerSaleDressupSetting);
    ScheduleHooks::AddOrder = Sell(&SaleCatalog::UpdateServerOrderSetting);
    ScheduleHooks::AddOfferOrder = Sell(&SaleCatalog::UpdateServerOfferOrderSetting);
    ScheduleHooks::SetDailySale = Sell(&SaleCatalog::UpdateServerDailySetting);
    ScheduleHooks::EndSales = [=] { shop()->Catalog->UpdateServerSaleSettingEnd(); };
    ScheduleHooks::ForgetSales = [=] {
        // Both are cleared, since the lists would otherwise still offer what the catalog has
        // dropped.
        shop()->Catalog->ClearServerSaleSetting();
        shop()->Lists->ClearOnSaleDict();
    };
    ScheduleHooks::ListSales = [=] {
        // The lists are made offline too, but buying is opened only with a connection.
        shop()->Lists->CreateOnSaleDict();
        if (!GetService().OfflineMode) shop()->Buying->Open();
    };
    ScheduleHooks::AnnounceSales = [=] { shop()->Offers->AnnounceSales(); };
    ShopHooks::LoadPurchases = [] { PurchaseManager::Instance()->LoadPurchaseData(); };
    UiHooks::IsOfferOnSale = [=](int32_t id) { return shop()->Offers->IsValidSpecialOfferItemByShopId(id); };
    UiHooks::SpendingSegments = [] {
        // The order matters: SendAdvertEnd and SendSaleDialog take the first as the charge rank
        // and the second as the ARPPU rank.
        return std::pair(SpendSegments::GetMySegment(), SpendSegments::GetMySegmentARPPU());
    };
    UiHooks::IsJapaneseYenPayment = [] { return PurchaseManager::Instance()->IsJapaneseYenPayment(); };
    ShopHooks::StorePrice = [](const Text& productId) -> Nullable<double> {
        const Shared<PItem> item = PurchaseManager::Instance()->GetItem(productId);
        // An unknown product and one without storeInfo both give an empty result, so that Cost
        // isn't taken for a price before the store's data is there.
        if (!item || !item->storeInfo) return {};
        return item->Cost;
    };
    ShopHooks::IsEventTicketPending = [=](auto type, int32_t eventId) {
        using Define::Schedule::EVENTTYPE;
        using OfSale = SaleSettingDatas::EventType;
        // Any type other than SEASONPASS_NS is treated as the ES pass, so the hook is meant for
        // these two alone.
        const OfSale event = type == EVENTTYPE::SEASONPASS_NS ? OfSale::SeasonPassNS : OfSale::SeasonPassES;
        return shop()->Buying->IsPayingForEvent(event, eventId);
    };
    ShopHooks::ContentOfRewardBox = [](int32_t box) -> Nullable<int32_t> {
        const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
        // The auto parameter lets one lambda serve both battles, whatever their types. A null
        // battle or one without base data gives an empty result.
        const auto contentOf = [](const auto& battle) -> Nullable<int32_t> {
            if (!battle || !battle->BaseData) return {};
            return battle->BaseData->RewardBoxItemId;
        };
        // Any box but the ES one is looked up in the NS battle.
        return box == static_cast<int32_t>(Define::Item::Id::CoopMonsterBattleESRewardBox)
                   ? contentOf(schedules->mCurrentSchedule_CoopMonsterBattleESData)
                   : contentOf(schedules->mCurrentSchedule_CoopMonsterBattleNSData);
    };
    ShopHooks::HasJewelStore = [] { return PaymentStore::Current() != nullptr; };
    ShopHooks::OpenJewelStore = [](Define::ActionLog::CHARGE_LIST_TYPE purpose, const Callback<>& closed) {
        StartProcessTask([](auto wanted, Callback<> tell) -> Task<> {
            // closed is told only after the popup has finished.
            co_await JemStorePopup::Show(wanted);
            tell();
        }(purpose, closed));
    };
    ShopHooks::SubscriptionPrice = [] { // also valid while it isn't on sale, since subscribers still get tickets
        const auto pass = ShopManager::Find(static_cast<int32_t>(Define::ShopItem::ID::Vip));
        // A price of 0 means that the pass wasn't found, not that it is free.
        return pass ? pass->doller : 0;
    };
}

void ConnectOffers() {
    using Tab = SaleLists::Tab;
    using Purpose = Define::ActionLog::CHARGE_LIST_TYPE;
    const auto shop = [] { return ShopManager::Instance(); };
    // The result is the offer's own offerid, not the product number asked for; it is empty for a
    // product without a special offer.
    ShopHooks::SpecialOffer = [=](int32_t product) -> Nullable<int32_t> {
        const Shared<SaleItem> sale = shop()->Offers->GetSpecialOfferItemByShopId(product);
        if (!sale) return {};
        return sale->mSaleSetting->offerid;
    };
    ShopHooks::HasOffers = [=](int32_t tab) { return shop()->Lists->IsOnSale(static_cast<Tab>(tab)); };
    ShopHooks::OpenOffers = [](int32_t tab, Purpose purpose, const Callback<>& closed) {
        StartProcessTask([](Tab wanted, Purpose why, Callback<> tell) -> Task<> {
            co_await SpecialOfferPopup::Show(wanted, why);
            // The tab's list is rebuilt after the popup, as a purchase there can change what is on
            // sale, and before tell, so that a caller who then asks HasOffers gets the new state.
            // ShopManager is named here because the lambda must not capture shop.
            ShopManager::Instance()->Lists->CreateOnSaleDict(wanted);
            tell();
        }(static_cast<Tab>(tab), purpose, closed));
    };
    ShopHooks::IsOnSaleJemBox = [=] { return shop()->Lists->IsOnSale(Tab::JemBox); };
    ShopHooks::OpenJemBox = [](Purpose purpose, const Callback<int32_t>& closed) {
        StartProcessTask([](Purpose why, Callback<int32_t> tell) -> Task<> {
            const JemBoxPopup::Visit visit = co_await JemBoxPopup::Show(why);
            tell(visit.Jewels);
        }(purpose, closed));
    };
}

void ConnectEvents() {
    ScheduleHooks::AddTestGroup = ABTestManager::AddManifest;
    ScheduleHooks::JudgeTests = ABTestManager::JudgeABTestGroup;
    ScheduleHooks::GetOpeningSkipState = ABTestManager::GetOpeningSkipState;
    ScheduleHooks::EnableOpeningSkip = ABTestManager::EnableOpeningSkip;
    ScheduleHooks::IsIslandUndecided = [] {
        return IslandManager::HasInstance() && IslandManager::Instance()->Making->IsUndecided;
    };
    MissionHooks::DailyMissions = [](int32_t groupId) { return MissionManager::Instance()->GetMissionDatas(groupId); };
    MissionHooks::IsDailyScreenOpen = [] {
        const auto isDaily = [](const Ref<PopupBase>& popup) { return popup->Id() == "DailyChallengePopup"; };
        // Compares IDs, so changing the popup's ID without the text above would make this hook
        // answer false even while the screen is open.
        return PopupManager::IsExist() && PopupManager::Instance()->ActivePopup().Find(isDaily);
    };
    MissionHooks::IsMissionGroupCleared = [](int32_t groupId) {
        return MissionManager::Instance()->IsGroupCleared(groupId);
    };
}

void ConnectServer() {
    ServerHooks::GameState = [] { return EnumName(GameStateManager::Instance()->CurrentState); };
    ServerHooks::IsErrorDialogOpen = [] {
        // Answers false while there is no PopupManager, so that the question can be asked early.
        return PopupManager::IsExist() && PopupManager::Instance()->IsDisplayConnectionErrorPopup();
    };
    ServerHooks::ShowErrorDialog = ShowErrorDialog;
    ServerHooks::RestartGame = [] { GameStateTransition::Restart(); };
    ServerHooks::HasLoggedInAgain = [] { ScheduleManager::Instance()->ClearResponce(); };
    ServerHooks::NotificationToken = NotificationManager::NotificationToken;
    ServerHooks::IsStoreConnecting = [] {
        return PurchaseManager::IsExist() && PurchaseManager::Instance()->isConnectingStore();
    };
}

} // namespace

// Call this before anything uses a hook. One group can be filled by several functions, as UiHooks
// is by those for the shop, adverts, tutorials and home, but none of the functions above sets a
// hook that another has set, so they don't overwrite each other.
void ConnectSubsystems() {
    ConnectAnalytics();
    ConnectCore();
    ConnectPlayer();
    ConnectAssets();
    ConnectShop();
    ConnectAdverts();
    ConnectOffers();
    ConnectEvents();
    ConnectTutorials();
    ConnectIsland();
    ConnectStories();
    ConnectHome();
    ConnectServer();
}
