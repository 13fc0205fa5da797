/*
 * Shows the maintenance message of the server and leads the player to the title, to offline play
 * or to more information. The static methods open one of two layouts and run InitPopup, which
 * fills the dialog from the service state and hides the choices that aren't available. The click
 * handlers then close the dialog, restart the game or open a page. Offline play is passed on
 * through a flag in the shared service state, not as a result of Show.
 */
#include "ui/dialogs/MaintenancePopup.h"

#include "app/states/GameStateTransition.h"
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "engine/platform/Desktop.h"
#include "engine/text/Dates.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(MaintenancePopup, BASE(PopupBase), FIELD(OfflineMode), FIELD(Info), FIELD(Body),
          OPERATION(OnClick_OfficialSite), OPERATION(OnClick_Reboot), OPERATION(OnClick_OfflineMode),
          OPERATION(OnClick_Info));

namespace {

// Returns the part of the server's message in the player's language, or an empty text. The server joins all languages
// with "|".
Text InPlayersLanguage(const Text& joined) {
    // The parts must be in the order of the language values. For "a|b", language 1 gets "b", and
    // language 2 gets an empty text instead of an access beyond the end.
    const List<Text> parts = Split(joined, "|");
    const int language = static_cast<int>(LocalizeManager::Language());
    return language < parts.Count() ? parts[language] : Text("");
}

// Returns a line with the end of the maintenance in local time. The server sends Japanese time, or nothing if the end
// isn't known.
Text TellEnd() {
    const Nullable<DateTime> end = ParseDate(GetService().MaintenanceFinishedTime.View(), "yyyy/MM/dd HH:mm");
    if (!end.HasValue()) return "";
    // Japan is 9 hours ahead of UTC and has no summer time. An end at 15:00 there is 06:00 UTC,
    // which a player at UTC+2 sees as 08:00.
    const DateTime local = end.Value().AddHours(-9).WithKind(DateKind::Utc).ToLocal();
    return "\n" + LocalizeManager::GetWording("MAINTENANCE_FINISHTIME") + Format("{0:yyyy/MM/dd HH:mm}", local);
}

bool CanPlayOffline() {
    using Flag = Define::OtherFlag::Id;
    const Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    const auto has = [&](Flag flag) { return player.OtherFlag.IsOn(static_cast<int32_t>(flag)); };
    // A save with the first flag counts as old until the second one is set as well, and an old
    // save rules out offline play whatever the other conditions say.
    const bool isOldSave = has(Flag::BeforeV2000User) && !has(Flag::ConvertV2000);
    return player.CanOfflineMode && has(Flag::IsInitScheduleSetting) && !isOldSave;
}

constexpr const char* Elsewhere = "GotoTitleMaintenancePopup";

} // namespace

Task<> MaintenancePopup::Show(bool isTitle) {
    const auto fill = [](const Ref<MaintenancePopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<MaintenancePopup>(isTitle ? "MaintenancePopup" : Elsewhere,
                                                                     PopupManager::CloseType::Close, fill);
}

// The current dialog stays open below, since closing it would continue whatever is waiting for it.
Task<> MaintenancePopup::LeadToTitle() {
    const auto fill = [](const Ref<MaintenancePopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<MaintenancePopup>(Elsewhere, PopupManager::CloseType::Back, fill);
    // Runs after the player has closed the dialog, so that the message can be read before the
    // restart.
    GameStateTransition::Restart();
}

void MaintenancePopup::ShowOverAll(const Callback<>& opened) {
    const auto fill = [opened](const Ref<MaintenancePopup>& popup) {
        popup->InitPopup();
        opened();
    };
    // "opened" is passed twice: inside fill for a dialog that appears, and directly for one that
    // can't be shown. Whoever waits for it would otherwise hang in one of the two cases.
    PopupManager::Instance()->ShowOverAll<MaintenancePopup>(Elsewhere, PopupManager::CloseType::Back, {Process, fill},
                                                            opened);
}

void MaintenancePopup::InitPopup(const Callback<>& close, const Callback<>& reboot) {
    m_Close = close;
    m_Reboot = reboot;
    const ServiceState& service = GetService();
    const Text message = InPlayersLanguage(service.MaintenanceMessage);
    // The server's text replaces the general wording if there is one for this language. TellEnd
    // brings its own line break, so nothing is left over when the end is unknown.
    Body->SetText((message.IsEmpty() ? LocalizeManager::GetWording("MAINTENANCE_CONTENT") : message) + TellEnd());
    m_Address = InPlayersLanguage(service.MaintenanceURL);
    // Both objects are optional, since the two layouts don't need to have the same buttons.
    // Without an address, the info button is hidden, so OnClick_Info has a page to open.
    if (Info) Info->SetActive(!m_Address.IsEmpty());
    if (OfflineMode) OfflineMode->SetActive(CanPlayOffline());
}

void MaintenancePopup::OnClick_OfficialSite() {
    const bool isJapanese = LocalizeManager::Language() == LANGUAGE::JAPANESE;
    Desktop::Get().Browse(isJapanese ? Define::Common::OFFICIALSITE_URL_JP() : Define::Common::OFFICIALSITE_URL_EN());
}

void MaintenancePopup::OnClick_Info() {
    WebViewDialog::Show(m_Address, LocalizeManager::GetWording("MAINTENANCE_INFO"));
}

void MaintenancePopup::OnClick_Reboot() {
    Close();
    GameStateTransition::Restart();
    m_Close();
    m_Reboot();
}

void MaintenancePopup::OnClick_OfflineMode() {
    // Set before closing, so that the code waiting for Show already finds it when it continues.
    GetService().OfflineMode = true;
    Close();
    m_Close();
}
