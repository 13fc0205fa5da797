#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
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

// The component at the root of every dialog. PopupManager opens it; it leaves by its own Close, OK or Cancel.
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
// An opener hears, in this order: OnActive, its own loaded callback, OnOpen, OnOpend; then OnOK or OnCancel, OnClose
// and OnHide. Handlers last for one showing.
class PopupBase : public Component {
public:
    using Event = Callback<Ref<PopupBase>>;

    Event OnOK, OnCancel;
    Event OnHide;          // it is off the screen
    Event OnClose;         // it has closed; the dialog under it is back
    Event OnActive;        // it has become the front one, also again
    Event OnOpen, OnOpend; // its motion begins and ends

    virtual void OK();
    virtual void Cancel();
    // What buttons call. A dialog that overrides one of the two adds "using PopupBase::Close;" for the other.
    virtual void Close() { Close(false); }
    // What every close comes to, also when another dialog takes the place of this one.
    virtual void Close(bool muteSe);

    bool IsShowing() const { return m_IsShowing; }
    bool IsTweenig() const { return m_IsMoving; }
    bool isPause() const { return m_Holds > 0 || !m_Paused.IsEmpty(); }
    bool IsPlayable() const { return m_IsShowing && !m_IsMoving && !isPause(); }
    const Text& Id() const { return m_Address; }
    // Ask after each wait, and show nothing more once the player has left. A dialog that still waits isn't lent to the
    // next opener, so this never tells of a later showing.
    bool HasClosed() const { return m_IsClosing || m_HasClosed; }

    // What the back key does. Until it is set here or in the template, it presses the button "Close".
    void SetBackKeyEvent(Callback<> handler);
    virtual void PushBackKey();

    // Takes all buttons away from the player, and gives them back.
    void Pause();
    void Resume();
    void Rest(); // for as long as the second half of a double tap could take
    // Keeps the player in the dialog while he pays or receives: no button and no back key until it goes.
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

    float OpenDelay() const { return m_OpenDelay; }
    void SetOpenDelay(float seconds);
    // The scale of the dialog that holds the object, or 1.
    static Vector3 GetIfPopupBaseScale(Ref<SceneObject> object);

    // For the buttons "OK", "Cancel" and "Close".
    void OnClick_OK() { OK(); }
    void OnClick_Cancel() { Cancel(); }
    void OnClick_Close() { Close(); }

    static bool CanShowBtnLow(); // the law asks for a page where things are sold to this player

    // For the manager.
    virtual void Initialize(const Text& id);
    virtual void EventInitialize();
    virtual void ScaleFit();
    void FitAnew(); // into a window of another shape
    void CoverTitle(const PopupBase& below);
    virtual void Open(bool autoLock, bool muteSe);
    virtual void Hide(std::function<void()> callback, bool muteSe);
    void ForceShow();

    bool IsSortBlackFilterOnClose = true; // the filter moves under the dialog that comes back
    bool IsBlackFilterCloseCheck = true;  // it dims what lies behind it

    void OnEnable() override;

protected:
    // Wires the button to the page that the law asks for where something is sold for yen. Dialogs that sell call it
    // while they are filled; it lasts until they close.
    virtual void InitBtnLow();
    virtual void OnClick_SCTBtn();

    virtual Tween Move(bool isOpening); // the motion by which it comes or goes; none when it is there at once
    float FullScale() const { return m_Scale; }

    PopupTween TweenType = PopupTween::Scale;
    PopupSounds SEType = PopupSounds::All;
    bool IsRealTime = false; // its motion ignores the time scale

private:
    friend class PopupManager;

    // An animator that starts in this state each time the dialog comes.
    struct AnimatorStart {
        Ref<Animator> Of;
        Text State;
        bool KeepsState = false;
        DESCRIBED(AnimatorStart);
    };

    void Play(int32_t sound, int32_t priority) const;
    void CoverScreen(bool covers) const;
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
    Nullable<Vector2> m_Place; // as it is drawn

    DESCRIBED(PopupBase);
};
