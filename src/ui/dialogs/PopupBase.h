#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/async/UiEvent.h"
#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"
#include "engine/values/Nullable.h"
#include "engine/values/Vector2.h"

namespace engine {
class Animator;
class Button;
} // namespace engine

ENUM(PopupTween, int32_t, Scale, Drop, None, Fade, Slide, Immediate);
ENUM(PopupSounds, int32_t, All, OpenOnly, CloseOnly, None);

// The component at the root of every dialog. PopupManager opens it; it closes with its own Close, OK or Cancel.
//     // RenamePopup.h
//     class RenamePopup : public PopupBase {
//     public:
//         static Task<Text> Show(Text name); // the new one; empty if the player keeps the old one
//         void OK() override;
//     private:
//         Ref<TextField> PlayerName;
//         DESCRIBED(RenamePopup);
//     };
//     // RenamePopup.cpp
//     COMPONENT(RenamePopup, BASE(PopupBase), FIELD(PlayerName));
// The handlers are called in this order: OnActive, the opener's loaded callback, OnOpen, OnOpend; then OnOK or
// OnCancel, OnClose and OnHide. They are removed before the dialog is opened again.
class PopupBase : public Component {
public:
    using Event = Callback<Ref<PopupBase>>;

    Event OnOK, OnCancel;
    Event OnHide;          // the dialog has disappeared from the screen
    Event OnClose;         // the dialog has closed, and the one below it is active again
    Event OnActive;        // the dialog has become the front one, for the first time or again
    Event OnOpen, OnOpend; // the opening animation begins, and ends

    virtual void OK();
    virtual void Cancel();
    // Called by buttons. A dialog that overrides only one of the two needs "using PopupBase::Close;" for the other.
    virtual void Close() { Close(false); }
    // Called whenever the dialog closes, even if another dialog replaces it.
    virtual void Close(bool muteSe);

    bool IsShowing() const { return m_IsShowing; }
    bool IsTweenig() const { return m_IsMoving; }
    bool isPause() const { return m_Holds > 0 || !m_Paused.IsEmpty(); }
    bool IsPlayable() const { return m_IsShowing && !m_IsMoving && !isPause(); }
    const Text& Id() const { return m_Address; }
    // Returns true if the player has left the dialog. Check this after each wait, and show nothing more then. A dialog
    // with running tasks isn't reused, so the result always refers to the present showing.
    bool HasClosed() const { return m_IsClosing || m_HasClosed; }

    // Sets what the back key does. By default, it presses the button "Close".
    void SetBackKeyEvent(Callback<> handler);
    virtual void PushBackKey();

    // Disables all buttons, and enables them again.
    void Pause();
    void Resume();
    void Rest(); // disables them for as long as the second half of a double tap may take
    // Keeps the player in the dialog during a payment or similar: disables all buttons and the back key during its
    // lifetime.
    //     const Hold untilPaid(this);
    class Hold {
    public:
        explicit Hold(const Ref<PopupBase>& popup);
        ~Hold();
        Hold(const Hold&) = delete;
        Hold& operator=(const Hold&) = delete;

    private:
        Ref<PopupBase> m_Popup;
    };

    // Runs a job that ends with closing the dialog, or hides its buttons meanwhile. If the job fails, the dialog
    // closes, since the player couldn't leave it.
    //     StartTask(this, OrClose(Celebrate()));
    template <class Job> // a Task<> or a Routine
    Job OrClose(Job job);

    float OpenDelay() const { return m_OpenDelay; }
    void SetOpenDelay(float seconds);
    // Returns the scale of the dialog that contains the object, or 1.
    static Vector3 GetIfPopupBaseScale(Ref<SceneObject> object);

    // Operations for the buttons "OK", "Cancel" and "Close".
    void OnClick_OK() { OK(); }
    void OnClick_Cancel() { Cancel(); }
    void OnClick_Close() { Close(); }

    // True if the law demands a link to legal information in dialogs that sell something to this player.
    static bool CanShowBtnLow();

    // These are called by PopupManager.
    virtual void Initialize(const Text& id);
    virtual void EventInitialize();
    virtual void ScaleFit();
    void FitAnew(); // adapts the dialog to a changed window size
    void CoverTitle(const PopupBase& below);
    virtual void Open(bool autoLock, bool muteSe);
    virtual void Hide(std::function<void()> callback, bool muteSe);
    void ForceShow();

    bool IsSortBlackFilterOnClose = true; // when the dialog closes, the black filter moves below the next one
    bool IsBlackFilterCloseCheck = true;  // the black filter dims what is behind the dialog

    void OnEnable() override;

protected:
    // Links the button to the legal information that dialogs need where something is sold for yen. Call it while
    // filling a dialog that sells something; it lasts until the dialog closes.
    virtual void InitBtnLow();
    virtual void OnClick_SCTBtn();

    virtual Tween Move(bool isOpening); // the opening or closing animation; empty if there is none
    float FullScale() const { return m_Scale; }

    PopupTween TweenType = PopupTween::Scale;
    PopupSounds SEType = PopupSounds::All;
    bool IsRealTime = false; // the animation ignores the time scale

private:
    friend class PopupManager;

    // An animator that starts in this state whenever the dialog opens.
    struct AnimatorStart {
        Ref<Animator> Of;
        Text State;
        bool KeepsState = false;
        DESCRIBED(AnimatorStart);
    };

    void Play(int32_t sound, int32_t priority) const;
    void CoverScreen(bool covers) const;
    Tween BeginMoving(bool isOpening); // like Move, but empty after an error
    void FinishMoving(Tween tween, std::function<void()> finish);
    void ResumeSoon();
    void GiveBackButtons();
    void FinishBtnLow();

    UiEvent<> OnBackKeyEvent;
    List<AnimatorStart> AnimatorInitParams;
    Ref<SceneObject> BtnLow;
    bool isShowBtnLow = false;

    Text m_Address;
    bool m_IsShowing = false, m_IsMoving = false, m_IsHiding = false, m_IsClosing = false, m_HasClosed = false;
    List<Ref<Button>> m_Paused;
    int m_Holds = 0;
    Tween m_Tween, m_ResumeLater;
    float m_OpenDelay = 0, m_Scale = 1;
    Nullable<Vector2> m_Place; // the position in the template

    DESCRIBED(PopupBase);
};
