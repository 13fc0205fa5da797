/*
 * Fills in the texts of the title, fades the play button and turns taps into actions. Play, the
 * menu and the emergency notice first pass through Ready, which refuses them while something else
 * is going on; help and the other apps go to the title as callbacks. Play asks the questions of
 * SetUpAgreement, then lets the title check the downloads, and only then hands over to it.
 */
#include "app/title/TitleScreen.h"

#include "app/states/GameStateManager.h"
#include "app/states/GameStateTransition.h"
#include "app/title/FirstSteps.h"
#include "app/title/GameStateTitle.h"
#include "app/title/InviteCodeButton.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/ActionLog.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/anim/Animator.h"
#include "engine/async/Reply.h"
#include "engine/files/Setting.h"
#include "engine/platform/Desktop.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "popups/player/MigrateManager.h"
#include "popups/player/TitleMenuPopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(TitleScreen, FIELD(Flash), FIELD(Play), FIELD(Invitation), FIELD(EmergencyNotice), FIELD(Version),
          FIELD(SupportID), FIELD(Rights), OPERATION(OnClick_Play), OPERATION(OnClick_Option), OPERATION(OnClick_Help),
          OPERATION(OnClickOtherAppButton), OPERATION(OnClick_EmergencyNotice));

namespace {

constexpr float FadeSeconds = 0.4f;

const Setting s_Rights("Title.Rights");
const Setting s_OtherApps("Pages.OtherApps");

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

} // namespace

void TitleScreen::InitForFontSet() {
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    const Text version = Format("ver {0}", Define::Common::Ver);
    // Without a setting manifest, only the version of the program is shown.
    Version->SetText(settings ? version + Format("\nData ver {0}", settings->asset_bundle_version) : version);
    Rights->SetText(s_Rights.Get());
    // Forgets the shown id, so that OnUpdate writes the line again with the wording of the current
    // language.
    m_ShownId = {};
}

// Shows the support id, which arrives with the first log-in. Before that, shows the player's country.
void TitleScreen::OnUpdate() {
    const Data::User::Player& player = ThePlayer();
    const Text id = player.SupportID.IsEmpty() ? player.CountryCode() : player.SupportID;
    // Compares first, so that the label isn't rebuilt with each update.
    if (m_ShownId == id) return;
    m_ShownId = id;
    if (player.SupportID.IsEmpty()) {
        SupportID->SetText(id);
        return;
    }
    // With the separator ": ", the id "A1" and the country "JP", the line ends in ": A1 : JP". The
    // last part is left out if the country is unknown.
    const Text line = LocalizeManager::GetWording("COMMON_SUPPORTID") +
                      (IsReview()                        ? " - "
                       : LocalizeManager::HasWideSigns() ? "："
                                                         : ": ") +
                      id;
    SupportID->SetText(player.CountryCode().IsEmpty() ? line : line + " : " + player.CountryCode());
}

void TitleScreen::PlayFlashAnim() {
    if (Flash) Flash->Play("flash");
}

// Without an animator the flash counts as finished, so that a caller waiting for its end isn't
// held up.
bool TitleScreen::IsFinishFlashAnim() const { return !Flash || Flash->HasEnded(); }

void TitleScreen::InitPlayBtn() {
    // A fade that is still running would go on changing the alpha that is set below.
    m_Fading.Kill();
    Play->SetInteractable(false);
    Play->SetAlpha(0);
    Play->GetSceneObject()->SetActive(false);
}

void TitleScreen::FadeInPlayBtn() {
    // Replaces a fade-out that is still running, whose completion would deactivate the button
    // again. The alpha isn't reset here; InitPlayBtn sets it to 0.
    m_Fading.Kill();
    Play->GetSceneObject()->SetActive(true);
    Play->SetInteractable(true);
    m_Fading = TweenAlpha(Play, 1, FadeSeconds);
}

void TitleScreen::FadeOutPlayBtn() {
    m_Fading.Kill();
    // Refuses taps at once, while the object stays active until the fade has ended; otherwise the
    // fade couldn't be seen.
    Play->SetInteractable(false);
    m_Fading = TweenAlpha(Play, 0, FadeSeconds).OnComplete(this, [this] { Play->GetSceneObject()->SetActive(false); });
}

void TitleScreen::SetActiveEmergencyButton(bool isThere) { EmergencyNotice->SetActive(isThere); }

Ref<GameStateTitle> TitleScreen::Ready() const {
    const Ref<GameStateTitle> title = GameStateManager::Instance()->GetGameState<GameStateTitle>();
    // The order matters: the last two calls may start something of their own, so they are reached
    // only if there is a title and neither it, the set-up nor a migration is busy.
    const bool isReady = title && !m_IsSettingUp && !title->isBusy() && !MigrateManager::Instance()->IsBusy() &&
                         !title->RetryTermsAgreement() && !title->IsAppRestored();
    return isReady ? title : nullptr;
}

void TitleScreen::OnClick_Play() {
    const Ref<GameStateTitle> title = Ready();
    if (!title) return;
    SoundManager::Instance()->Play("RC_SE_047", {.Priority = 50});
    NoteFirstStep(Define::OtherFlag::Id::FirstTitlePlayPushed, Define::ActionLog::STEP::SYSTEM_TITLE_PLAY);
    StartRoutine(GoToPlay(title));
}

// Takes the reference by value, because the routine goes on after OnClick_Play has returned and
// its local variable is gone.
Routine TitleScreen::GoToPlay(Ref<GameStateTitle> title) {
    const bool mayGoOn = co_await SetUpAgreement(false);
    // False stands for a refusal, an error or another call that is still running. In each case the
    // player stays on the title and can tap again.
    if (!mayGoOn) co_return;
    title->OnPlay_Enter();
    // The button fades out only when the title calls back, so it stays usable if the check doesn't
    // lead on to play.
    title->CheckDownload({this, [this, title] {
                              FadeOutPlayBtn();
                              CallAfter(this, 0, [title] { title->OnClick_TitlePlay(); });
                          }});
}

void TitleScreen::OnClick_Option() {
    if (Ready()) StartRoutine(ShowMenu());
}

Routine TitleScreen::ShowMenu() {
    using Item = TitleMenuPopup::SelectedItem;
    const Ref<MigrateManager> migrate = MigrateManager::Instance();
    // Shows the menu again after saving, or after a migration that moved nothing. Other choices,
    // and a refusal of the terms, end the loop. The menu is told from the second round on that the
    // player is returning.
    for (bool isReturn = false;; isReturn = true) {
        const Item item = co_await TitleMenuPopup::Show(isReturn);
        // Each round needs its own reply, so that the answer of an earlier dialog isn't taken for
        // that of the next.
        const Reply<> ended;
        if (item == Item::SAVE) {
            migrate->ShowMigratePrerarePopup(ended);
            co_await ended.Get();
        } else if (item == Item::LOAD) {
            // Asks only for the agreements; codes and the choice of download are left for the play
            // button.
            const bool hasAgreed = co_await SetUpAgreement(true);
            if (!hasAgreed) co_return;
            migrate->ShowMigratePopup(ended);
            const bool hasMoved = co_await ended.Get();
            if (hasMoved) {
                // The player's data has been replaced, so the game starts anew instead of
                // returning to the menu.
                GameStateTransition::Restart();
                co_return;
            }
        } else {
            co_return;
        }
    }
}

void TitleScreen::OnClick_EmergencyNotice() {
    if (const Ref<GameStateTitle> title = Ready()) title->OnClick_TitleEmergencyButton();
}

void TitleScreen::OnClick_Help() {
    // Doesn't use Ready, so the checks for a running set-up or migration aren't made here. Without
    // a title, the tap does nothing.
    if (const Ref<GameStateTitle> title = GameStateManager::Instance()->GetGameState<GameStateTitle>())
        title->OnClick_AnyButton({this, [] {
                                      WebViewDialog::Show(Define::Common::HelpURL(IsReview(), 0),
                                                          LocalizeManager::GetWording("COMMON_HELP"));
                                  }});
}

void TitleScreen::OnClickOtherAppButton() {
    if (const Ref<GameStateTitle> title = GameStateManager::Instance()->GetGameState<GameStateTitle>())
        title->OnClick_AnyButton({this, [] { Desktop::Get().Browse(s_OtherApps.Get().View()); }});
}
