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

// Opens all dialogs by the address of their template, and keeps closed ones for reuse. It should only be called by a
// dialog's own Show:
//     const auto fill = [&](const Ref<RenamePopup>& popup) { popup->InitPopup(name); };
//     const auto closed = co_await PopupManager::Instance()->ShowAndWait<RenamePopup>(CloseType::Back, fill);
// The front dialog gets the back key, and the black filter is right behind it.
class PopupManager : public SceneSingleton<PopupManager> {
public:
    // What happens to the current dialog: it closes, it is hidden until the new one has closed, or it stays visible
    // behind the new one.
    ENUM(CloseType, int32_t, Close, Hide, Back);

    // Opens a dialog. Calls "loaded" to fill it before it is visible, or "failed" if it can't be shown.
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
    // Opens a dialog above everything else, even above the cover of a scene change.
    template <class T = PopupBase>
    void ShowOverAll(const Text& popupId, CloseType currentcloseType, const Callback<Ref<T>>& loaded = {},
                     const Callback<>& failed = {}) {
        OpenOverAll(popupId, currentcloseType, Taking(loaded), failed);
    }
    // For coroutines: opens a dialog and waits until it has closed. Returns the dialog, which holds the player's
    // choice, or null if it couldn't be shown.
    template <class T = PopupBase, class Fill>
    Task<Ref<T>> ShowAndWait(Text popupId, CloseType currentcloseType, Fill fill) {
        const Take take = [fill](const Ref<PopupBase>& popup) { fill(popup.As<T>()); };
        const Ref<PopupBase> closed = co_await ShowUntilClosed(popupId, currentcloseType, take);
        co_return closed.As<T>();
    }
    // For dialogs whose template has the name of the class.
    template <class T, class Fill>
    Task<Ref<T>> ShowAndWait(CloseType currentcloseType, Fill fill) {
        return ShowAndWait<T>(Text(engine::ClassName(typeid(T))), currentcloseType, fill);
    }
    // Opens a dialog above the current one, without changing or dimming that.
    template <class T = PopupBase>
    void ShowSimple(int32_t popupIdKey, const Callback<Ref<T>>& loaded = {}, const Callback<>& failed = {}) {
        Request(AddressOf(popupIdKey), CloseType::Back, false, Taking(loaded), failed);
    }

    Ref<PopupBase> CurrentPopup() const { return m_Front; }
    const List<Ref<PopupBase>>& ActivePopup() const { return m_Open; } // the oldest first
    int GetActivePopupCount() const { return m_Open.Count(); }
    bool IsBusy() const { return !m_Loading.IsEmpty(); }
    // Returns true if a dialog about a lost connection is open or loading.
    bool IsDisplayConnectionErrorPopup() const;

    void Back();
    void Close();
    void CloseAll();
    // Removes the dialog from the list of open ones without closing it. It stays the front dialog.
    void RemoveActivePopup(const Ref<PopupBase>& popup);
    // Destroys the dialogs with this address. Open ones are closed first.
    void DeletePopups(const Text& id);
    void DeletePopups(int32_t _idkey) { DeletePopups(AddressOf(_idkey)); }
    void DeleteAll();

    // Calls are counted: the filter disappears when each call with true was followed by one with false.
    void EnableBlackFilter(bool enable, float waittime = 0, bool isDoFade = false);
    void SetBlackFilterColor(Color color); // lasts until the filter disappears
    void SetBlackFilterColorDefault();
    void EnableBlurPostEffect(bool enable);

    // Moves all dialogs to another canvas. Returns false if there is no canvas with this name.
    bool ChangeCanvas(std::string_view canvasName, int32_t siblingIndex = 100);
    void ChangeCanvas(Ref<Transform> canvasTransform, int32_t siblingIndex = 100);
    void ChangeLastCanvas();
    Observable<Ref<Transform>> PreChangeCanvas() const { return m_PreChangeCanvas; }

    bool MuteSe = false;

    // Tells the player that game assets couldn't be loaded. Returns the number of tries when the player wants to retry.
    // If the game restarts instead, it never returns, and the caller is destroyed with its screen.
    //     tries = co_await PopupManager::Instance()->ShowRemoteABDLError(tries);
    static Task<int32_t> ShowRemoteABDLError(int32_t _input_retrycount);

    // Tells the server how many of these medals the player has. If that fails, they are sent again when the home screen
    // opens next.
    void SendHonorRewards(const List<int32_t>& honorRewards);

    // The background behind the dialogs of the subscription shop.
    void SetVipShopBG(const Shared<Template>& background);
    void ShowVipShopBG(bool _isShow);
    void DeleteVipShopBG();

    bool IsNoChangeStateReturnFromInterstitial() const; // returns true if a dialog of the eating contest is open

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
    // Returns null if the template's root has no PopupBase.
    Ref<PopupBase> Make(const Text& address, const Shared<Template>& original, bool dims);
    void Open(const Text& address, const Ref<PopupBase>& popup, const Take& take, bool sortsFilter);
    void FitWindow();
    void AfterClose(const Ref<PopupBase>& popup);
    static void CloseHidden(PopupBase& popup);
    void Release(const Ref<PopupBase>& popup);
    void SortToFront(const Ref<PopupBase>& popup, bool withFilter);
    void CoverTitleBelow(PopupBase& popup) const; // keeps the titles of the two dialogs from overlapping
    void ShowFilter(bool shows, float seconds);
    Task<> SendHonors();

    Vector2 m_Window; // the window size that the open dialogs are fitted to
    Ref<PopupBase> m_Front;
    List<Ref<PopupBase>> m_Open;
    Dict<Text, List<Ref<PopupBase>>> m_Kept; // all dialogs that exist, by address
    List<Text> m_Loading;
    int m_OverAll = 0; // number of open dialogs from ShowOverAll

    Ref<CanvasGroup> m_BlackFilter;
    int m_FilterRequests = 0, m_BlurRequests = 0;
    bool m_IsFiltering = false;
    Ref<SceneObject> m_VipShopBackground;
    List<int32_t> m_Honors; // medals that haven't been sent yet
    bool m_IsSendingHonors = false;
    Subject<Ref<Transform>> m_PreChangeCanvas;
    Ref<Transform> m_LastCanvas;
    int32_t m_LastSiblingIndex = 100;

    DESCRIBED(PopupManager);
};
