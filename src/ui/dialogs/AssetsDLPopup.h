#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Asks the player to download the missing assets with these labels, and shows the progress:
//     const auto choice = co_await AssetsDLPopup::ShowDownload(labels, "RESOURCEDL_NEED_FULL");
// If the dialog is closed, the download continues in the background. The question is a localization key whose text has
// a place for the size in megabytes. With isForced, the player can't decline. With isAuto, the download starts without
// asking.
class AssetsDLPopup : public PopupBase {
public:
    ENUM(SELECT, int32_t, CANCEL, DL, TITLE, DL_PLAYING);
    using CloseType = PopupManager::CloseType;

    static Task<SELECT> ShowDownload(List<Text> labels, Text question, bool isForced = false, bool isAuto = false,
                                     CloseType closeType = CloseType::Close);
    // Also offers to play during the download.
    static Task<SELECT> ShowChoiceDownloadMethod(List<Text> labels, Text question, int64_t size, bool isForced);
    // Says that the new assets can only be downloaded on the title screen, and offers to go there.
    static Task<SELECT> ShowGotoTitle(int64_t size, bool isForced);
    // Shows the progress of the running download.
    static Task<SELECT> ShowDownloadProgress(bool isForced);

    // Tells the player how much free storage the download needs.
    static Task<> RefuseForStorage(int64_t size);

    void OnUpdate() override;
    void PushBackKey() override;

private:
    enum class State { Asking, Downloading, Checking, Finished };

    static Task<SELECT> Show(CloseType closeType, std::function<void(AssetsDLPopup& popup)> fill);
    void Ask(const Text& question, int64_t size, bool isForced, std::initializer_list<Ref<SceneObject>> parts);
    void WriteQuestion(int64_t size);
    void StartDownload();
    Routine Check();
    void Follow(bool isForced);
    void WriteProgress(int64_t done, int64_t all, int percent);
    void Finish();
    void ShowOnly(std::initializer_list<Ref<SceneObject>> parts);
    void Choose(SELECT choice);
    Routine GiveUp();

    void OnClick_DL();
    void OnClick_ChoiceDlPlaying() { Choose(SELECT::DL_PLAYING); }
    void OnClick_Title() { Choose(SELECT::TITLE); }
    void OnClick_OK() { Choose(SELECT::DL); }
    void OnClick_Close() { Choose(m_State == State::Finished ? SELECT::DL : SELECT::CANCEL); }

    Ref<SceneObject> OKButton, DLButton, ChoiceDlPlaying, TitleButton, CloseButton, Attention, Progress;
    Ref<Label> Message, ProgressText;
    Ref<Image> Gauge;

    State m_State = State::Asking;
    List<Text> m_Labels;
    Text m_Question;
    int64_t m_Size = 0;
    bool m_IsForced = false, m_IsOwnDownload = false;
    SELECT m_Choice = SELECT::CANCEL;

    DESCRIBED(AssetsDLPopup);
};
