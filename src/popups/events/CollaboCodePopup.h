#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class TavroButton;
class WebviewAreaRect;
struct EventCollaboCodeManifest;

// A campaign that gives a code for a partner's product: how far the player is, that all is done, or the code itself.
//     if (co_await CollaboCodePopup::Show(scheduleId, CollaboCodePopup::Mode::Clear)) ShowCode();
class CollaboCodePopup : public PopupBase {
public:
    ENUM(Mode, int32_t, Progress, Code, Clear);
    using Campaign = Shared<EventCollaboCodeManifest>;

    // True when the player wants to see the code now.
    static Task<bool> Show(Campaign campaign); // the code, or what is still to be done for it
    static Task<bool> Show(Campaign campaign, Mode mode, bool isAuto = false);
    // By itself, without the player's wish. Nothing is shown when the campaign is not on any more.
    static Task<bool> Show(Text scheduleId, Mode mode);
    static Campaign FindCurrent(const Text& scheduleId); // or none

private:
    void InitPopup(const Campaign& campaign, Mode mode, bool isAuto);
    void ShowClear();
    void ShowCode();
    void ShowProgress();
    void ShowCodeBlock(const Text& code);
    Task<> ShowBanner(Text address);
    Task<> CheckStock(Text project);
    Task<> FetchCode(Text project);
    void KeepCode(const Text& code);
    void ShowRunOut();
    void Log(bool result) const;

    void OnClick_Copy();
    void OnClick_ShowCode();
    void OnClick_Close();
    Task<> Copy();

    Ref<Label> Title, Explanation, Period, CodeText, RunOutText, PlatformText;
    Ref<SceneObject> CodeBlock, CodeTitle, Gift;
    Ref<Image> Banner;
    Ref<TavroButton> CopyButton, ShowCodeButton, OKButton;
    List<Ref<SceneObject>> displayMode; // without and with a platform that the player has chosen
    Ref<WebviewAreaRect> Page;

    Campaign mManifest;
    Mode mMode = Mode::Progress;
    bool mAuto = false;
    bool m_IsBusy = false;    // a call is on its way, or a notice is shown
    bool m_WantsCode = false; // the answer
    DESCRIBED(CollaboCodePopup);
};
