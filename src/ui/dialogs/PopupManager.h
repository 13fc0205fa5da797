#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Subject.h"
#include "engine/async/Task.h"
#include "engine/values/Color.h"
#include "engine/values/Vector2.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class CanvasGroup;
class Template;
} // namespace engine

// Opens all dialogs, each by the address of its template, and keeps those that were closed for the next time. Only a
// dialog's own Show asks for it:
//     const auto fill = [&](const Ref<RenamePopup>& popup) { popup->InitPopup(name); };
//     const auto closed = co_await PopupManager::Instance()->ShowAndWait<RenamePopup>(CloseType::Back, fill);
// The front one has the back key, and the black filter lies under it.
class PopupManager : public SceneSingleton<PopupManager> {
public:
    // What becomes of the present dialog: it closes, it hides until the new one has closed, or it stays behind that
    // one.
    ENUM(CloseType, int32_t, Close, Hide, Back);

    // The opener fills the dialog in the callback, before it is seen. One that can't be shown leads to the other call.
    template <class T = PopupBase>
    void Show(const Text& popupId, CloseType currentcloseType, const Callback<Ref<T>>& loaded = {},
              const Callback<>& failed = {}) {
        Request(popupId, currentcloseType, true, Taking(loaded), failed);
    }
    template <class T = PopupBase>
    void Show(int32_t popupIdKey, CloseType currentcloseType, const Callback<Ref<T>>& loaded = {},
              const Callback<>& failed = {}) {
        Show(AddressOf(popupIdKey), currentcloseType, loaded, failed);
    }
    // Over everything, whatever the game is showing, and also while it covers the screen.
    template <class T = PopupBase>
    void ShowOverAll(const Text& popupId, CloseType currentcloseType, const Callback<Ref<T>>& loaded = {},
                     const Callback<>& failed = {}) {
        OpenOverAll(popupId, currentcloseType, Taking(loaded), failed);
    }
    // For a coroutine: waits until the dialog has closed, and gives it with what the player has chosen there. None when
    // it can't be shown.
    template <class T = PopupBase, class Fill>
    Task<Ref<T>> ShowAndWait(Text popupId, CloseType currentcloseType, Fill fill) {
        const Take take = [fill](const Ref<PopupBase>& popup) { fill(popup.As<T>()); };
        const Ref<PopupBase> closed = co_await ShowUntilClosed(popupId, currentcloseType, take);
        co_return closed.As<T>();
    }
    // One whose template has its own name.
    template <class T, class Fill>
    Task<Ref<T>> ShowAndWait(CloseType currentcloseType, Fill fill) {
        return ShowAndWait<T>(Text(engine::ClassName(typeid(T))), currentcloseType, fill);
    }
    // On top of the present one, which is left alone, and without dimming it.
    template <class T = PopupBase>
    void ShowSimple(int32_t popupIdKey, const Callback<Ref<T>>& loaded = {}, const Callback<>& failed = {}) {
        Request(AddressOf(popupIdKey), CloseType::Back, false, Taking(loaded), failed);
    }

    Ref<PopupBase> CurrentPopup() const { return m_Front; }
    const List<Ref<PopupBase>>& ActivePopup() const { return m_Open; } // the oldest first
    int GetActivePopupCount() const { return m_Open.Count(); }
    bool IsBusy() const { return !m_Loading.IsEmpty(); }
    // One of the dialogs about a lost connection is there or on its way.
    bool IsDisplayConnectionErrorPopup() const;

    void Back();
    void Close();
    void CloseAll();
    // Without closing it. It stays the front one.
    void RemoveActivePopup(const Ref<PopupBase>& popup);
    // Frees what is kept, open ones as soon as they have closed.
    void DeletePopups(const Text& id);
    void DeletePopups(int32_t _idkey) { DeletePopups(AddressOf(_idkey)); }
    void DeleteAll();

    // Requests are counted, so that the filter goes with the last of them.
    void EnableBlackFilter(bool enable, float waittime = 0, bool isDoFade = false);
    void SetBlackFilterColor(Color color); // until it goes
    void SetBlackFilterColorDefault();
    void EnableBlurPostEffect(bool enable);

    // All dialogs lie on another canvas from now on. False when there is none of this name.
    bool ChangeCanvas(std::string_view canvasName, int32_t siblingIndex = 100);
    void ChangeCanvas(Ref<Transform> canvasTransform, int32_t siblingIndex = 100);
    void ChangeLastCanvas();
    Observable<Ref<Transform>> PreChangeCanvas() const { return m_PreChangeCanvas; }

    bool MuteSe = false;

    // Assets of the game could not be loaded. Gives the number of tries after the player has chosen to try again; where
    // the game starts over instead, it never ends, and the caller goes with its screen.
    //     tries = co_await PopupManager::Instance()->ShowRemoteABDLError(tries);
    static Task<int32_t> ShowRemoteABDLError(int32_t _input_retrycount);

    // Tells the server how many of these the player has. What fails is sent again when the home screen next opens.
    void SendHonorRewards(const List<int32_t>& honorRewards);

    // What the subscription shop shows behind its dialogs.
    void SetVipShopBG(const Shared<Template>& background);
    void ShowVipShopBG(bool _isShow);
    void DeleteVipShopBG();

    bool IsNoChangeStateReturnFromInterstitial() const; // a dialog of the eating contest is open

    void LateAwake() override { AutoDestroy = false; }
    void OnStart() override;
    void OnUpdate() override;

private:
    using Take = std::function<void(const Ref<PopupBase>&)>;

    template <class T>
    static Take Taking(const Callback<Ref<T>>& loaded) {
        return [loaded](const Ref<PopupBase>& popup) { loaded(popup.As<T>()); };
    }
    static Text AddressOf(int32_t key);

    void OpenOverAll(const Text& address, CloseType closeType, const Take& take, const Callback<>& failed);
    Task<Ref<PopupBase>> ShowUntilClosed(const Text& address, CloseType closeType, const Take& take);
    void Request(const Text& address, CloseType closeType, bool dims, Take take, const Callback<>& failed);
    // None when the template has no dialog at its root.
    Ref<PopupBase> Make(const Text& address, const Shared<Template>& original, bool dims);
    void Open(const Text& address, const Ref<PopupBase>& popup, const Take& take, bool sortsFilter);
    void FitWindow();
    void AfterClose(const Ref<PopupBase>& popup);
    static void CloseHidden(PopupBase& popup);
    void Release(const Ref<PopupBase>& popup);
    void SortToFront(const Ref<PopupBase>& popup, bool withFilter);
    void CoverTitleBelow(PopupBase& popup) const; // which another dialog shows
    void ShowFilter(bool shows, float seconds);
    Task<> SendHonors();

    Vector2 m_Window; // into which the open ones fit
    Ref<PopupBase> m_Front;
    List<Ref<PopupBase>> m_Open;
    Dict<Text, List<Ref<PopupBase>>> m_Kept; // all that were made, by address
    List<Text> m_Loading;
    int m_OverAll = 0; // how many lie over everything

    Ref<CanvasGroup> m_BlackFilter;
    int m_FilterRequests = 0, m_BlurRequests = 0;
    bool m_IsFiltering = false;
    Ref<SceneObject> m_VipShopBackground;
    List<int32_t> m_Honors; // that are still to be sent
    bool m_IsSendingHonors = false;
    Subject<Ref<Transform>> m_PreChangeCanvas;
    Ref<Transform> m_LastCanvas;
    int32_t m_LastSiblingIndex = 100;

    DESCRIBED(PopupManager);
};
