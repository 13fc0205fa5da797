/*
 * Runs the start of the game as one routine: it prepares the assets, sets up the bridge, waits for
 * the user data, then prepares fonts and wording, and sets IsLoaded near the end. The font step
 * reads a flag of the player, so it comes after the wait for UserDataManager. If assets, fonts or
 * wording fail, the program ends and IsLoaded stays false.
 */
#include "app/GameMain.h"

#include "app/states/GameStateManager.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "assets/ODRManager.h"
#include "assets/TMPFontSetter.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/frame/FrameLoop.h"
#include "engine/platform/Desktop.h"
#include "engine/text/Culture.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ConnectingPanel.h"
#include "social/UserDataManager.h"
#include "social/accounts/SocialManager.h"
#include "ui/dialogs/UiHooks.h"

namespace {

constexpr float SecondsUntilIndicator = 5, LongestFontWait = 20, SecondsUntilAdverts = 6;

bool HasFlag(Define::OtherFlag::Id flag) {
    return Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(static_cast<int32_t>(flag));
}

// Returns the labels of the fonts that a language needs. EAJ contains Latin, Greek, Cyrillic and Japanese.
List<Text> FontLabels(LANGUAGE language) {
    constexpr const char* Common = "dl_font_EAJ";
    switch (language) {
        case LANGUAGE::TRADITIONAL_CHINESE: return {"dl_font_ZHTW", Common};
        case LANGUAGE::SIMPLIFIED_CHINESE: return {"dl_font_ZHCN", Common};
        case LANGUAGE::KOREAN: return {"dl_font_KO", Common};
        default: return {Common};
    }
}

void ShowIndicator(bool shows) {
    if (const Ref<ConnectingPanel> panel = ConnectingPanel::Find()) {
        if (shows) panel->EnableShow();
        panel->ShowManual(shows, true);
    }
}

} // namespace

Routine GameMain::Start() {
    IsLoaded = false;
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    layer->FirstDownloadLabels = {"dl_other", "dl_font_EAJ", "dl_font_KO", "dl_font_ZHCN", "dl_font_ZHTW"};
    try {
        co_await layer->Init();
    } catch (const std::exception& error) { // the message names the file
        // ApplicationQuit only starts a routine that quits later, so co_return must keep the start
        // from going on.
        Desktop::Get().Tell("Tavro can't start", error.what());
        ApplicationQuit();
        co_return;
    }
    // EndIncomplete calculates the megabytes again to choose between its messages about damaged
    // files and a full disk.
    if (!layer->IsInitialised() || MegabytesToUnpack() > 0) {
        EndIncomplete();
        co_return;
    }
    ZUNBridge::setup({this, [] { SocialManager::Instance()->OnSetup(); }});
    co_await Until([] { return UserDataManager::Instance()->IsInitilized; });
    co_await PrepareFonts();
    LocalizeManager::SetLanguage("");
    LocalizeManager::LoadWording();
    co_await Until([] { return LocalizeManager::IsLoaded(); });
    // PrepareFonts also returns after a failure, so the fonts are checked here. An empty text for
    // this key counts as missing wording.
    if (!TMPFontSetter::IsReady() || LocalizeManager::GetWording("COMMON_CLOSE").IsEmpty()) {
        EndIncomplete();
        co_return;
    }
    SetCulture(ZUNBridge::getLanguageCode() == "ja" ? Culture::Japanese : Culture::English);
    ODRManager::Instance()->SetMode(ODRManager::Mode::Other);
    IsLoaded = true;
    StartRoutine(StartAdverts());
}

// Starts the adverts later, so that they don't slow down the start.
Routine GameMain::StartAdverts() {
    co_await RealSeconds(SecondsUntilAdverts);
    co_await Until([] { return GameStateManager::Instance()->IsInitilized; });
    // Checked after both waits, since the program may have quit or lost its connection meanwhile.
    if (!FrameLoop::HasQuit() && ZUNBridge::IsInternetReachable()) UiHooks::StartAdverts();
}

// Waits for the fonts' download only for a limited time: the built-in fonts have the characters of every language.
Routine GameMain::PrepareFonts() {
    if (ZUNBridge::IsInternetReachable() && !HasFlag(Define::OtherFlag::Id::FontDownloaded)) {
        AddressablePseudo::Instance()->FontDownloadLabels = FontLabels(LocalizeManager::Language());
        // Shared, because the callback may come after the time limit, when this routine has ended.
        // Both arguments get the same callback, so either ends the wait.
        const auto answered = std::make_shared<bool>(false);
        const Callback<> end(this, [answered] { *answered = true; });
        DownloadManager::instance->FontDownloadRequest(end, end);
        float waited = 0;
        bool isShown = false;
        while (!*answered && waited < LongestFontWait) {
            co_await Seconds(0);
            waited += Time::RealDelta();
            // An answer after 3 seconds never shows the indicator; with one after 8, it appears
            // once, at about 5, and is hidden below.
            if (waited >= SecondsUntilIndicator && !std::exchange(isShown, true)) ShowIndicator(true);
        }
        if (isShown) ShowIndicator(false);
    }
    // Set alike after a skipped, answered or timed-out download.
    TMPFontSetter::IsDownLoaded = true;
    const auto hasFailed = std::make_shared<bool>(false);
    const Callback<> fail(this, [hasFailed] { *hasFailed = true; });
    TMPFontSetter::Initalize(fail);
    // Without the check for a failure, this would wait forever if the fonts never got ready.
    co_await Until([&] { return *hasFailed || TMPFontSetter::IsReady(); });
}
