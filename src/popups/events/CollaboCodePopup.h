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

// Shows a campaign that gives a code for a partner's product: the player's progress, the message that all is done, or
// the code itself.
//     if (co_await CollaboCodePopup::Show(scheduleId, CollaboCodePopup::Mode::Clear)) ShowCode();
class CollaboCodePopup : public PopupBase {
public:
    ENUM(Mode, int32_t, Progress, Code, Clear);
    using Campaign = Shared<EventCollaboCodeManifest>;

    // These return true if the player wants to see the code now.
    static Task<bool> Show(Campaign campaign); // shows the code, or the progress if the player hasn't earned it yet
    static Task<bool> Show(Campaign campaign, Mode mode, bool isAuto = false);
    // Opens automatically, without a tap by the player. Shows nothing if the campaign has ended.
    static Task<bool> Show(Text scheduleId, Mode mode);
    static Campaign FindCurrent(const Text& scheduleId); // null if the campaign isn't running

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
    List<Ref<SceneObject>> displayMode; // the layouts without and with a chosen platform
    Ref<WebviewAreaRect> Page;

    Campaign mManifest;
    Mode mMode = Mode::Progress;
    bool mAuto = false;
    bool m_IsBusy = false;    // a request is running, or a notice is shown
    bool m_WantsCode = false; // the result of Show
    DESCRIBED(CollaboCodePopup);
};
