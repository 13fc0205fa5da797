/*
 * Asks the player about a download of assets, follows it and returns the choice. Show resets the
 * dialog, waits until it is closed and reads m_Choice, which Choose sets before closing. m_State
 * guides the rest: a question is shown while Asking, the progress while Downloading, and an OK
 * button when Finished, with Checking in between to see whether anything is missing. OnUpdate
 * polls the DownloadManager for this, since a download can also start or end outside the dialog.
 */
#include "ui/dialogs/AssetsDLPopup.h"

#include "analytics/MenuLogs.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"

COMPONENT(AssetsDLPopup, BASE(PopupBase), FIELD(OKButton), FIELD(DLButton), FIELD(ChoiceDlPlaying), FIELD(TitleButton),
          FIELD(CloseButton), FIELD(Attention), FIELD(Progress), FIELD(Message), FIELD(ProgressText), FIELD(Gauge),
          OPERATION(OnClick_DL), OPERATION(OnClick_ChoiceDlPlaying), OPERATION(OnClick_Title), OPERATION(OnClick_OK),
          OPERATION(OnClick_Close));

namespace {

// Returns the size in megabytes, with the decimal separator of the player's language.
Text Megabytes(int64_t bytes, const char* format) {
    // 1572864 bytes give "1.50" with {0:F2}, or "1,50" where the language has a decimal comma.
    const Text number = Format(format, static_cast<float>(bytes) / (1 << 20));
    return LocalizeManager::HasDecimalComma() ? number.Replace(".", ",") : number;
}

} // namespace

Task<AssetsDLPopup::SELECT> AssetsDLPopup::Show(CloseType closeType, std::function<void(AssetsDLPopup& popup)> fill) {
    const auto open = [fill](const Ref<AssetsDLPopup>& popup) {
        // The default answer, for a dialog that closes without a choice.
        popup->m_Choice = SELECT::CANCEL;
        popup->m_Labels = {};
        popup->m_IsOwnDownload = false;
        fill(*popup);
    };
    const Ref<AssetsDLPopup> closed = co_await PopupManager::Instance()->ShowAndWait<AssetsDLPopup>(closeType, open);
    co_return closed ? closed->m_Choice : SELECT::CANCEL;
}

Task<AssetsDLPopup::SELECT> AssetsDLPopup::ShowDownload(List<Text> labels, Text question, bool isForced, bool isAuto,
                                                        CloseType closeType) {
    // Fetched before the dialog opens, because fill can't wait.
    const int64_t size = co_await AddressablePseudo::Instance()->GetDownloadSizeAsync(labels);
    const auto fill = [=](AssetsDLPopup& popup) {
        popup.m_Labels = labels;
        popup.Ask(question, size, isForced, {popup.DLButton, popup.Attention});
        // Replaces the question by the progress without waiting for DLButton. It needs m_Labels,
        // which is set above.
        if (isAuto) popup.StartDownload();
    };
    co_return co_await Show(closeType, fill);
}

Task<AssetsDLPopup::SELECT> AssetsDLPopup::ShowChoiceDownloadMethod(List<Text> labels, Text question, int64_t size,
                                                                    bool isForced) {
    return Show(CloseType::Close, [=](AssetsDLPopup& popup) {
        popup.m_Labels = labels;
        popup.Ask(question, size, isForced, {popup.DLButton, popup.ChoiceDlPlaying, popup.Attention});
    });
}

Task<AssetsDLPopup::SELECT> AssetsDLPopup::ShowGotoTitle(int64_t size, bool isForced) {
    return Show(CloseType::Close, [=](AssetsDLPopup& popup) {
        const Text question = isForced ? "RESOURCEDL_NEED_GOTO_TITLE" : "RESOURCEDL_NEED_GOTO_TITLE_FIRST";
        popup.Ask(question, size, isForced, {popup.TitleButton});
    });
}

Task<AssetsDLPopup::SELECT> AssetsDLPopup::ShowDownloadProgress(bool isForced) {
    // m_Labels stays empty here, so Check has nothing to look up and finishes once the manager is
    // idle.
    return Show(CloseType::Close, [=](AssetsDLPopup& popup) { popup.Follow(isForced); });
}

Task<> AssetsDLPopup::RefuseForStorage(int64_t size) {
    const Text format = LocalizeManager::GetWording("RESOURCEDL_NOT_ENOUGH_STORAGE");
    const Text text = Format(format.View(), DownloadManager::MegabytesNeeded(size));
    co_await CommonPopup::Ask("CommonPopup", CommonPopup::ButtonType::Ok, "", text);
}

void AssetsDLPopup::Ask(const Text& question, int64_t size, bool isForced,
                        std::initializer_list<Ref<SceneObject>> parts) {
    m_State = State::Asking;
    m_Question = question;
    m_IsForced = isForced;
    WriteQuestion(size);
    ShowOnly(parts);
    // The lists of the callers don't name the message, so ShowOnly has just hidden it.
    Message->GetSceneObject()->SetActive(true);
}

void AssetsDLPopup::WriteQuestion(int64_t size) {
    // This is 10486 bytes, just over a hundredth of a megabyte, so a size of 0 is displayed as
    // 0.01.
    constexpr int64_t Least = (1 << 20) / 100 + 1; // the smallest size that isn't displayed as 0.00 MB
    // Keeps the true size, which OnClick_DL checks against the storage.
    m_Size = size;
    Message->SetText(
        StringUtils::SafeFormat(LocalizeManager::GetWording(m_Question), Megabytes(std::max(size, Least), "{0:F2}")));
}

// Hides the parts that aren't listed, so a caller must name all it wants to show. The close button
// follows m_IsForced instead, which has to be set before.
void AssetsDLPopup::ShowOnly(std::initializer_list<Ref<SceneObject>> parts) {
    const Ref<SceneObject> all[] = {OKButton,  DLButton, ChoiceDlPlaying,          TitleButton,
                                    Attention, Progress, Message->GetSceneObject()};
    for (const Ref<SceneObject>& part : all)
        part->SetActive(std::find(parts.begin(), parts.end(), part) != parts.end());
    CloseButton->SetActive(!m_IsForced);
}

void AssetsDLPopup::StartDownload() {
    const Ref<DownloadManager> downloads = DownloadManager::instance;
    // A download that is already running is joined, not requested again. The flag is then false,
    // which makes Check look whether m_Labels are still missing.
    m_IsOwnDownload = !downloads->IsDownloading();
    if (m_IsOwnDownload) downloads->RequestDownload(DownloadManager::Mode::NORMAL, m_Labels);
    Follow(true);
}

// Checks whether all assets are there. If not, the download that has ended was another one, such as that of the fonts.
Routine AssetsDLPopup::Check() {
    // Noted before the state changes, as it decides below between asking again and downloading.
    const bool isAsking = m_State == State::Asking;
    m_State = State::Checking;
    co_await Until([] { return !DownloadManager::instance->IsBusy(); });
    int64_t missing = 0;
    // The dialog's own download was requested with these labels, so it needs no second look.
    if (!m_Labels.IsEmpty() && !m_IsOwnDownload) {
        // The other download may have changed what is missing, so the size is determined anew.
        AddressablePseudo::Instance()->ClearDownloadSize();
        missing = co_await AddressablePseudo::Instance()->GetDownloadSizeAsync(m_Labels);
    }
    if (m_State != State::Checking) co_return; // the player has pressed a button meanwhile
    if (missing <= 0) {
        Finish();
    } else if (isAsking) {
        // The player hasn't agreed to anything yet, so the question returns with the size that is
        // left.
        m_State = State::Asking;
        WriteQuestion(missing);
    } else {
        // The dialog was already following a download, so the rest is fetched without another
        // question.
        StartDownload();
    }
}

// Shows the progress of the download. If the player can't leave, it runs in the foreground.
void AssetsDLPopup::Follow(bool isForced) {
    m_State = State::Downloading;
    m_IsForced = isForced;
    if (isForced) DownloadManager::instance->ChangeMode(DownloadManager::Mode::NORMAL);
    ShowOnly({Progress});
    // Stands until OnUpdate has real numbers.
    WriteProgress(0, 0, 0);
}

void AssetsDLPopup::WriteProgress(int64_t done, int64_t all, int percent) {
    const Text format = LocalizeManager::GetWording("RESOURCEDL_DOWNLOADING");
    ProgressText->SetText(Format(format.View(), Megabytes(done, "{0:F1}"), Megabytes(all, "{0:F1}"), percent));
    Gauge->SetFillAmount(static_cast<float>(percent) / 100);
}

void AssetsDLPopup::OnUpdate() {
    const DownloadManager& downloads = *DownloadManager::instance;
    if (m_State == State::Asking) {
        // Check leaves the Asking state, which keeps later updates from starting it again.
        if (downloads.IsDownloadComplete()) StartRoutine(OrClose(Check())); // a download in the background
    } else if (m_State == State::Finished) {
        // The text may not have been available before the download.
        const Text text = LocalizeManager::GetWording("RESOURCEDL_DOWNLOAD_COMP");
        if (!text.IsEmpty()) Message->SetText(text);
    } else if (m_State == State::Checking) {
        return;
    } else if (downloads.IsDownloading()) {
        const int64_t done = AddressablePseudo::dlSizeCount, all = AddressablePseudo::dlSizeMax;
        // 30 of 120 bytes give 25 percent. An unknown total counts as 100 percent, which also
        // avoids a division by zero. The total displayed is at least the amount done.
        WriteProgress(done, std::max(done, all), all > 0 ? static_cast<int>(done * 100 / all) : 100);
    } else if (!downloads.IsBusy()) {
        if (downloads.GetProgress() < 1) Choose(SELECT::CANCEL); // the download was cancelled elsewhere
        else StartRoutine(OrClose(Check()));
    }
}

void AssetsDLPopup::Finish() {
    m_State = State::Finished;
    Message->SetText(LocalizeManager::GetWording("RESOURCEDL_DOWNLOAD_COMP")); // replaces the question
    // After Follow(true) m_IsForced still holds, so the close button stays hidden and OKButton is
    // the one left.
    ShowOnly({OKButton, Message->GetSceneObject()});
}

void AssetsDLPopup::Choose(SELECT choice) {
    m_Choice = choice;
    Close();
}

void AssetsDLPopup::PushBackKey() {
    // The back key does what the close button would, so it has no effect while that is hidden.
    if (CloseButton->IsActive()) OnClick_Close();
}

void AssetsDLPopup::OnClick_DL() {
    // Offline or without the manifest, the download isn't started and the player is led to the
    // title.
    if (GetService().OfflineMode || !GetTables().mSettingManifest) {
        StartTask(this, NetworkErrorPopup::LeadToTitle());
        return;
    }
    // m_Size comes from the last WriteQuestion, so it may be the rest that Check found.
    if (!DownloadManager::IsEnoughStorageCapacity(m_Size)) {
        StartRoutine(GiveUp());
        return;
    }
    // The step is logged only as long as the flag for the first download isn't set.
    if (!Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::FirstResourceDownloaded))
        ActionLog::Send_step({.step = Define::ActionLog::STEP::SYSTEM_FIRST_DL_OPTION,
                              .place = Define::ActionLog::TutorialPlace::First});
    StartDownload();
}

Routine AssetsDLPopup::GiveUp() {
    // The dialog stays open beneath the notice, and closes as cancelled after it.
    co_await RefuseForStorage(m_Size);
    Choose(SELECT::CANCEL);
}
