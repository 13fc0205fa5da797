/*
 * Takes the game from launch to the title as one coroutine, which awaits its parts in a fixed
 * order. Start waits for the asset layer, has OpenUIRoot create the screen, shows the splash,
 * preloads the shared assets and then decides whether downloads must be offered. The built-in
 * tables, the country and the language follow, and hiding the loading screen is the last step.
 * What comes after OpenUIRoot uses mUIRoot without checking it again, so the start ends early if
 * it is null. Loads run in parallel through Preload, whose two counters give both the progress and
 * the end of the wait.
 */
#include "app/GameMain.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "app/title/Splash.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "assets/ODRManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "assets/VibrationManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/device/ZUNBridge.h"
#include "design/DesignTables.h"
#include "design/player/PlayerCountryDatas.h"
#include "design/puzzle/CustomCurves.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/files/Log.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/platform/Extras.h"
#include "engine/sound/SoundClip.h"
#include "engine/ui/Canvas.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/ConnectingPanel.h"
#include "session/MasterDataLoader.h"
#include "session/PuzzleObjects.h"
#include "session/ServiceState.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/PopupManager.h"

namespace {

using Priority = ResManager::CachePriority;
using Define::Common::DownloadResourceMode;

// Each atlas is one step of the loading progress and is cached with permanent priority.
constexpr const char* Atlases[] = {"LoadingAtlas",
                                   "HudAtlas",
                                   "PuzzleBoardAtlas",
                                   "PuzzleBoardGimmik1Atlas",
                                   "PuzzleBoardGimmik2Atlas",
                                   "PuzzleBoardBgAtlas",
                                   "PuzzleBoardOverlayAtlas",
                                   "PuzzleBoardOverlay2Atlas",
                                   "PuzzleBoardUnderlay1Atlas",
                                   "PuzzleBoardUnderlay2Atlas",
                                   "IconGeneratorAtlas",
                                   "IconObjectSelectAtlas",
                                   "HelpAtlas"};
// Ranges of sound keys: the buttons and dialogs, and the puzzle.
constexpr int Sounds[][2] = {{1278, 1280}, {1282, 1283}, {1290, 1290}, {1316, 1316}, {1354, 1376}, {1378, 1392}};
constexpr int MostLoads = 5; // sounds that are loaded at the same time

// Loads the assets that every screen needs. Failures are logged and otherwise ignored.
struct Preload {
    // InFlight rises with each request and falls when it ends. Done only grows and includes
    // failures, so Done + InFlight is the number of requests begun so far.
    int InFlight = 0, Done = 0;

    // The callbacks hold "self", so the counters outlive the routine that began the load. "take"
    // runs only on success.
    template <class T>
    void Begin(const std::shared_ptr<Preload>& self, const Text& address,
               std::function<void(const Shared<T>&)> take = {}) {
        ++InFlight;
        const auto end = [self] {
            --self->InFlight;
            ++self->Done;
        };
        const auto arrive = [take = std::move(take), end](const Shared<T>& asset) {
            end(); // before an error in "take", since the start waits for it
            if (take) take(asset);
        };
        const auto fail = [address, end] {
            Log::Warning("The start does without " + address);
            end();
        };
        // Both kinds of failure get the same handler. A failed load must lower InFlight too, or
        // the final wait in PrepareAssets would never end.
        ResManager::Instance()->AddressableLoadAsset<T>(address, {Process, arrive}, Priority::Permanent,
                                                        {Process, fail}, {Process, fail});
    }
};

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// Does nothing while there is no ConnectingPanel.
void HoldIndicator(bool holds) {
    if (const Ref<ConnectingPanel> panel = ConnectingPanel::Find()) panel->ShowManual(holds, false);
}

} // namespace

Routine GameStateManager::Start() {
    tavro_App_API::ApiRequest::RebootFinished();
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    // OpenUIRoot loads through this layer, so it must be ready first.
    co_await Until([&] { return layer->IsInitialised(); });
    co_await OpenUIRoot();
    if (!mUIRoot) {
        GameMain::EndIncomplete();
        co_return;
    }
    VibrationManager::Instance()->Init();
    ODRManager::Instance()->Init();
    const Ref<Splash> splash = mUIRoot->GetSplash();
    co_await splash->Prepare();
    splash->Show();
    // A splash that has been destroyed also ends the wait, otherwise the start would hang here.
    co_await Until([&] { return !splash || splash->IsEnoughStorage(); });
    co_await Until([]() -> bool { return GameMain::IsLoaded; });
    GameMain::Instance()->InitGame();

    co_await PrepareAssets();
    HoldIndicator(false);
    if (!ZUNBridge::checkPermission_NOTIFICATION()) {
        // Shared with the callback, which may still be called after this routine has gone. It
        // carries no result, so the start goes on whatever the player answers.
        const auto answered = std::make_shared<bool>(false);
        ZUNBridge::requestPermission_NOTIFICATION({this, [answered] { *answered = true; }});
        co_await Until([&] { return *answered; });
    }
    UserDataManager::Instance()->Save();
    ThePlayer().LatestStartUpTime = static_cast<int64_t>(DateTimeUtil::realtimeSinceStartup());
    // Set before the remaining steps, so true doesn't mean that the tables, the language or the
    // fade are ready.
    IsInitilized = true;
    // Must run before the country is filled in below, because CheckDownloads takes a country of -1
    // as the sign of a new player.
    co_await CheckDownloads();

    // The game is offline until the title has logged in.
    GetService().OfflineMode = true;
    GetService().HasToldOfServer = false;
    co_await MasterDataLoader::LoadBuiltIn();
    if (ThePlayer().Country == -1 && GetTables().mPlayerCountryDatas)
        ThePlayer().Country = GetTables().mPlayerCountryDatas->GetIndexFromCountryCode(ZUNBridge::getCountryCode());
    LocalizeManager::SetLanguage("");
    Analytics::Get().SetProperty("DeviceCountry", ZUNBridge::getCountryCode());
    Analytics::Get().SetProperty("AppLanguage", LocalizeManager::GetLanguageSettingString());
    Analytics::Get().SetProperty("AppVersion", Define::Common::VersionStr());
    // Puts the fader into the state after a finished fade-out, although none has run here.
    IsFadeout = IsFadeFinished = true;
    mUIRoot->HideLoading();
}

// Leaves mUIRoot null on failure, which Start checks. A second call changes nothing.
Routine GameStateManager::OpenUIRoot() {
    if (mUIRoot) co_return;
    // Without the UIRoot nothing can be shown, not even an error message.
    Shared<Template> root;
    try {
        root = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("UIRoot");
    } catch (const std::exception& error) {
        Log::Warning(std::string("The screen can't be loaded: ") + error.what());
    }
    if (!root) co_return;
    mUIRoot = Instantiate(root->Get<UIRoot>());
    mUIRoot->GetSceneObject()->SetName("UIRoot");
    PopupManager::Instance()->ChangeCanvas(mUIRoot->NormalCanvas->GetTransform());
}

Routine GameStateManager::PrepareAssets() {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    try {
        // Both steps share one "try", so an error in the first skips the second as well. The
        // preload follows in either case.
        if (layer->HasCleanUpResource) co_await layer->CleanUpResources();
        if (layer->HasVerifyDamagedResource) co_await layer->VerifyDamagedResources();
    } catch (const Error& error) { // the next start tries again
        Log::Warning(std::string("The downloads can't be looked through: ") + error.what());
    }

    const auto preload = std::make_shared<Preload>();
    for (const char* atlas : Atlases) preload->Begin<SpriteAtlas>(preload, atlas);
    preload->Begin<CustomCurves>(preload, "CustomCurveData", [](const Shared<CustomCurves>& curves) {
        // Comes before the table is set, so that no reader of the tables gets curves that aren't
        // initialised.
        curves->Initialize();
        GetTables().mCustomCurves = curves;
    });
    preload->Begin<PuzzleObjectDatas>(preload, "BLTIN_PuzzleObjectData", &PuzzleObjects::SetTable);
    List<Text> sounds;
    for (const auto& [first, last] : Sounds)
        for (int key = first; key <= last; ++key) sounds.Add(SoundManager::GetKeyName(key));
    // Taken before the first sound is requested, so nothing is counted twice. 13 atlases, 2 tables
    // and 45 sounds make 60, and 30 finished loads then show as 0.5. It is a float to avoid an
    // integer division.
    const float all = preload->Done + preload->InFlight + sounds.Count();
    for (const Text& sound : sounds) {
        preload->Begin<SoundClip>(preload, sound);
        // Atlases and tables count towards the limit as well. If all 15 are still pending, the
        // first sound makes 16, and the second is requested once only 4 remain.
        while (preload->InFlight >= MostLoads) {
            co_await Seconds(0);
            mUIRoot->SetLoaded(preload->Done / all);
        }
    }
    co_await Until([&] { return preload->InFlight == 0; });
    mUIRoot->SetLoaded(1);
}

// Makes the title ask for missing downloads, according to the player's choice of downloads. New players are asked
// elsewhere.
Routine GameStateManager::CheckDownloads() {
    Data::User::Player& player = ThePlayer();
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const bool isFull = player.DLResMode == DownloadResourceMode::Full;
    const bool isChecked = isFull || player.DLResMode == DownloadResourceMode::Compact;
    const bool isNew = player.Country == -1 || player.mTermsOfServiceVersion < 1 || player.mGDPRAgreeDict.IsEmpty();
    // Returning here keeps AutoTitleResCheck as it was saved, for example true after
    // GameStateTransition has deleted the downloads.
    if (isNew || !isChecked || !layer->HasExternalCatalog() || UserDataManager::Instance()->IsCrush()) co_return;
    const List<Text> labels = isFull ? layer->GetAllLabels() : layer->FirstDownloadLabels;
    // GameStateTitle::Idle reads this flag and starts the download check by itself. A size of 0
    // clears it.
    player.AutoTitleResCheck = co_await layer->GetDownloadSizeAsync(labels) > 0;
}
