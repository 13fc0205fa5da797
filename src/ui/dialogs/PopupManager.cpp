/*
 * Shows dialogs one above another: Request reuses a kept dialog or loads its template, Open brings
 * it to the front, and AfterClose brings back the one below. m_Open holds the open dialogs with
 * the latest last, m_Front the one that gets the input, and m_Kept the existing ones, open or not.
 * The black filter and the blur are shared and counted: a dialog requests them when it enters
 * m_Open and gives them back when it leaves.
 */
#include "ui/dialogs/PopupManager.h"

#include "assets/AddressableKeyHelper.h"
#include "assets/AddressablePseudo.h"
#include "assets/PostEffects.h"
#include "assets/ResManager.h"
#include "core/device/ScreenUtil.h"
#include "engine/assets/Bundle.h"
#include "engine/async/Reply.h"
#include "engine/async/Strands.h"
#include "engine/files/Log.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "server/ApiRequest.h"
#include "session/GameInput.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(PopupManager);

namespace {

constexpr const char* ConnectionErrors[] = {"AppUpdatePopup", "GotoTitleMaintenancePopup", "NetworkErrorFirstPopup",
                                            "NetworkErrorPopup", "NetworkErrorRebootPopup"};
// Fades change the alpha of the CanvasGroup and leave this color alone. It is put back when the
// filter is hidden.
constexpr Color FilterColor = {0, 0, 0, 0.5f};
constexpr float FilterSeconds = 0.5f;
constexpr int MostKept = 10; // with this many addresses in the cache, unused dialogs are freed

bool IsConnectionError(const Text& address) {
    return std::find(std::begin(ConnectionErrors), std::end(ConnectionErrors), address) != std::end(ConnectionErrors);
}

// Returns true if the dialog is still waiting for a task or a response. It isn't reused then, since a late result would
// reach the wrong showing.
bool AwaitsAnswer(const PopupBase& popup) {
    return Strands::HasTaskOf(popup) || tavro_App_API::ApiRequest::IsAwaitedBy(popup);
}

} // namespace

Text PopupManager::AddressOf(int32_t key) { return AddressableKeyHelper::GetAddress(key); }

void PopupManager::OnStart() {
    // Until this has run, m_BlackFilter is null: EnableBlackFilter only counts, and SortToFront
    // moves only the dialog. The last two lines catch up on both.
    const auto make = [this](const Shared<Template>& filter) {
        m_BlackFilter = Instantiate(filter->Root(), GetTransform())->GetComponent<CanvasGroup>();
        m_BlackFilter->GetSceneObject()->SetName("BlackFilter");
        m_BlackFilter->GetSceneObject()->SetActive(false);
        if (m_FilterRequests > 0) ShowFilter(true, 0); // a dialog was loaded before the filter
        if (const Ref<PopupBase> front = CurrentPopup()) SortToFront(front, true);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>("BlackFilter", {this, make},
                                                           ResManager::CachePriority::None);
}

void PopupManager::OnUpdate() {
    if (GetGameInput().BackKeyTrg()) Back();
    FitWindow();
    // Two dialogs with the same address count as one here. Since nothing is open, DeletePopups has
    // nothing to close first and empties the cache at once.
    if (m_Open.IsEmpty() && m_Kept.Count() >= MostKept && UiHooks::IsHomeIdle()) {
        DeleteAll();
        Bundle::UnloadUnused();
    }
}

void PopupManager::FitWindow() {
    const Vector2 window = ScreenUtil::GetLogicScreenSize();
    const auto isMoving = [](const Ref<PopupBase>& popup) { return popup && popup->IsTweenig(); };
    // While a dialog is moving, m_Window keeps the old size, so the difference is found again in a
    // later frame and the fitting is only postponed.
    if (window == m_Window || m_Open.Find(isMoving)) return;
    m_Window = window;
    for (const Ref<PopupBase>& popup : m_Open)
        if (popup) popup->FitAnew();
}

Task<Ref<PopupBase>> PopupManager::ShowUntilClosed(const Text& address, CloseType closeType, const Take& take) {
    const Reply<Ref<PopupBase>> closed;
    // Address and take are copied, because the template may finish loading long after this method
    // has returned.
    const auto open = [address, take, tell = Callback<Ref<PopupBase>>(closed)](const Ref<PopupBase>& popup) {
        try {
            take(popup);
        } catch (...) {
            // A dialog that isn't completely filled must not be shown.
            Log::Error("The dialog " + address + " can't be filled: " + DescribeError(std::current_exception()));
            // The OnClose handler below isn't appended on this path, so the waiting coroutine gets
            // this null as its single answer.
            tell(nullptr);
            popup->Close(true);
            return;
        }
        // Without an animation, it may have closed already.
        if (popup->m_HasClosed) tell(popup);
        else popup->OnClose.Append(Process, [tell](const Ref<PopupBase>& self) { tell(self); });
    };
    Request(address, closeType, true, open, closed.Tells<>(nullptr));
    return closed.Get();
}

void PopupManager::OpenOverAll(const Text& address, CloseType closeType, const Take& take, const Callback<>& failed) {
    // Requests may overlap. With two of them the count is 2; the first to close or fail makes it 1
    // and the manager stays on the front canvas, the second makes it 0 and moves it back.
    ++m_OverAll;
    ChangeCanvas("UIRoot/FrontCanvas");
    const auto goBack = [this] {
        if (--m_OverAll == 0) ChangeCanvas("UIRoot/NormalCanvas");
    };
    const auto open = [this, take, goBack](const Ref<PopupBase>& popup) {
        // Appended before take runs, since take may close the dialog and goBack must not miss
        // that.
        popup->OnClose.Append(this, goBack);
        take(popup);
    };
    const auto fail = [goBack, failed] {
        goBack();
        failed();
    };
    Request(address, closeType, true, open, {this, fail});
}

void PopupManager::Request(const Text& address, CloseType closeType, bool dims, Take take, const Callback<>& failed) {
    UiHooks::CloseNextProgressUI3D();
    // Without dims, current stays null, so closeType has no effect and the open dialog is left as
    // it is.
    Ref<PopupBase> current = dims ? CurrentPopup() : nullptr;
    if (current && current->m_IsClosing) current = nullptr; // it is closing already
    // A closed dialog leaves m_Open through AfterClose. A hidden one stays listed, which is how it
    // is found again later.
    if (current && closeType == CloseType::Close) current->Close(true);
    else if (current && closeType == CloseType::Hide) current->Hide({}, true);

    for (const Ref<PopupBase>& kept : m_Kept.Get(address)) {
        // The front dialog is tested separately, because RemoveActivePopup can take it out of
        // m_Open while it stays in front. If all kept dialogs are in use, another one is made, so
        // an address can have several.
        if (!kept || kept == m_Front || m_Open.Contains(kept) || AwaitsAnswer(*kept)) continue;
        kept->EventInitialize();
        kept->IsBlackFilterCloseCheck = dims;
        Open(address, kept, take, dims);
        return;
    }
    if (current && closeType == CloseType::Back) current->Rest(); // so that a quick second tap doesn't open another one
    // IsBusy and IsDisplayConnectionErrorPopup read this list, so success and failure must both
    // remove the address.
    m_Loading.Add(address);
    // If the dialog can't be shown, the one that was hidden for it comes back.
    const auto fail = [this, address, current = closeType == CloseType::Hide ? current : nullptr, failed] {
        Log::Error("The dialog " + address + " can't be shown.");
        m_Loading.Remove(address);
        failed();
        // If something else has come to the front during loading, the hidden dialog is left for
        // AfterClose to bring back.
        if (!current || current != CurrentPopup()) return;
        CompleteTweens(current->GetTransform());
        Open(current->Id(), current, {}, true);
    };
    const auto make = [this, address, dims, take = std::move(take), fail](const Shared<Template>& original) {
        const Ref<PopupBase> popup = Make(address, original, dims);
        if (!popup) return fail();
        // Removed before Open, which runs the opener's code; IsBusy would still count this dialog
        // as loading there.
        m_Loading.Remove(address);
        Open(address, popup, take, popup->IsSortBlackFilterOnClose);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(address, {this, make}, ResManager::CachePriority::Scene,
                                                           {this, fail}, {this, fail});
}

Ref<PopupBase> PopupManager::Make(const Text& address, const Shared<Template>& original, bool dims) {
    const Ref<SceneObject> object = ResManager::InstantiateSceneObject(original, GetTransform());
    object->SetName(original->Root()->Name());
    const Ref<PopupBase> popup = object->GetComponent<PopupBase>();
    if (!popup) {
        // Otherwise an object that no list knows would remain below the manager.
        Destroy(object);
        return nullptr;
    }
    popup->IsBlackFilterCloseCheck = dims;
    popup->EventInitialize();
    // The dialog is listed from the start and stays so while it is open or closed, until
    // DeletePopups removes and destroys it.
    m_Kept.GetOrAdd(address).Add(popup);
    return popup;
}

// Brings a dialog to the front. All dialogs are opened here.
void PopupManager::Open(const Text& address, const Ref<PopupBase>& popup, const Take& take, bool sortsFilter) {
    if (popup->m_IsHiding) CompleteTweens(popup->GetTransform()); // it is reopened while it is being hidden
    const Ref<PopupBase> before = CurrentPopup();
    // Remove also tells whether the dialog was open already. Reopening A in [A, B] gives [B, A]
    // and leaves the counts alone; only a dialog that is new in the list adds a request, which
    // Release takes back later.
    if (!m_Open.Remove(popup) && popup->IsBlackFilterCloseCheck) {
        EnableBlackFilter(true);
        EnableBlurPostEffect(true);
    }
    m_Open.Add(popup);
    m_Front = popup;
    popup->OnActive(popup);
    if (popup->IsShowing()) {
        popup->Rest(); // so that the second half of a double tap doesn't press a button that was covered before
        if (take) take(popup);
    } else {
        popup->Initialize(address);
        popup->ScaleFit();
        // A dialog that wasn't visible decides by its own flag. The argument only counts for one
        // that is already showing.
        sortsFilter = popup->IsSortBlackFilterOnClose;
        popup->ForceShow();
        if (take) take(popup);
        if (!popup) return;
        // A hidden dialog that returns may still have this handler, and a second one would run
        // AfterClose twice for one closing.
        if (!popup->OnClose.Contains(this, &PopupManager::AfterClose))
            popup->OnClose.Append(this, &PopupManager::AfterClose);
        // The opener may have closed it, because there is nothing to show.
        if (popup->m_IsClosing) return;
        // If take has closed the dialog at once, the handler above came too late, so AfterClose is
        // called directly.
        if (!popup->IsShowing()) {
            AfterClose(popup);
            return;
        }
        CoverTitleBelow(*popup);
        popup->Open(true, MuteSe);
    }
    SortToFront(popup, sortsFilter);
    if (m_Front != popup) SortToFront(m_Front, true); // another dialog has opened while this one was being filled
    // A connection error comes back to the front, since the new dialog may be waiting for the request that has failed.
    else if (before && before != popup && !before->m_IsClosing && m_Open.Contains(before) &&
             before->GetSceneObject()->GetComponent<NetworkErrorPopup>() && !IsConnectionError(address))
        Open(before->Id(), before, {}, true);
}

void PopupManager::CoverTitleBelow(PopupBase& popup) const {
    // Goes from the latest dialog down. With [A, B, popup] it passes popup itself, and if B is
    // hidden, it is A's title that gets covered.
    for (int32_t i = m_Open.Count(); i-- > 0;) {
        const Ref<PopupBase>& below = m_Open[i];
        if (below && below != &popup && below->m_IsShowing && !below->m_IsHiding) return popup.CoverTitle(*below);
    }
}

void PopupManager::SortToFront(const Ref<PopupBase>& popup, bool withFilter) {
    if (!popup) return; // the dialog may have closed at once
    // Both moves go to the end, so their order matters: from [filter, A, B], the filter's move
    // gives [A, B, filter] and A's move then gives [B, filter, A].
    const int last = GetTransform()->ChildCount();
    if (withFilter && m_BlackFilter) m_BlackFilter->GetTransform()->SetSiblingIndex(last);
    popup->GetTransform()->SetSiblingIndex(last);
}

void PopupManager::Release(const Ref<PopupBase>& popup) {
    // Open tests the same flag when it adds the requests, so the flag must not change while the
    // dialog is in m_Open.
    if (!popup->IsBlackFilterCloseCheck) return;
    EnableBlackFilter(false, FilterSeconds);
    EnableBlurPostEffect(false);
}

void PopupManager::AfterClose(const Ref<PopupBase>& popup) {
    // Compared first, because m_Front may change below.
    const bool wasFront = popup == m_Front;
    RemoveActivePopup(popup);
    if (m_Open.IsEmpty()) m_Front = nullptr;
    if (!wasFront || m_Open.IsEmpty()) return;
    const Ref<PopupBase> front = m_Front = m_Open.Last();
    // A closing dialog isn't reopened. It is m_Front now, so its own AfterClose goes on to the
    // next one down.
    if (!front || front->m_IsClosing) return;
    // The dialog was open before, so it makes no sound.
    const PopupSounds sounds = front->SEType;
    // The change lasts for this one call of Open: All becomes CloseOnly and is then restored, so
    // that a later new showing has its opening sound again.
    if (sounds == PopupSounds::All) front->SEType = PopupSounds::CloseOnly;
    else if (sounds == PopupSounds::OpenOnly) front->SEType = PopupSounds::None;
    Open(front->Id(), front, {}, popup->IsSortBlackFilterOnClose);
    if (front) front->SEType = sounds;
}

void PopupManager::RemoveActivePopup(const Ref<PopupBase>& popup) {
    // Releases only what was still listed. After CloseAll has emptied the list, the AfterClose of
    // each dialog therefore doesn't lower the counts a second time.
    if (m_Open.Remove(popup)) Release(popup);
}

bool PopupManager::IsDisplayConnectionErrorPopup() const {
    const Ref<PopupBase> front = CurrentPopup();
    return (front && IsConnectionError(front->Id())) || m_Loading.Find(IsConnectionError);
}

void PopupManager::Back() {
    if (const Ref<PopupBase> front = CurrentPopup(); front && front->IsPlayable()) front->PushBackKey();
}

void PopupManager::Close() {
    if (const Ref<PopupBase> front = CurrentPopup(); front && front->IsPlayable()) front->Close(MuteSe);
}

void PopupManager::CloseAll() {
    // The front and the list are cleared before anything closes. AfterClose then finds no dialog
    // to bring back, and Release has to be called here.
    m_Front = nullptr;
    for (const Ref<PopupBase>& popup : std::exchange(m_Open, {})) {
        if (!popup) continue;
        Release(popup);
        if (popup->IsShowing()) popup->Close(MuteSe);
        else CloseHidden(*popup);
    }
}

// Closes a hidden dialog without an animation. Like all others, it calls OnClose once.
void PopupManager::CloseHidden(PopupBase& popup) {
    // The flag is set before the handlers run, so a handler that gets here again can't call
    // OnClose twice.
    if (!std::exchange(popup.m_HasClosed, true)) popup.OnClose(&popup);
}

void PopupManager::DeletePopups(const Text& id) {
    // Works on a copy, since closing changes m_Open. Each pass closes at most one visible dialog
    // and then starts over: with A and B showing, the first pass closes A, the second B, and the
    // third destroys both.
    for (const Ref<PopupBase>& popup : m_Open.Snapshot()) {
        if (!popup || popup->Id() != id) continue;
        if (popup->IsShowing()) {
            // Waits for a later call, so that the dialog isn't destroyed while its OnClose is
            // still running.
            const auto later = [this, id] { CallAfter(this, 0, [this, id] { DeletePopups(id); }); };
            if (popup->m_IsClosing) return later(); // also true while OnClose is being called
            // Appended before Close, which may call OnClose at once if there is no animation.
            popup->OnClose.Append(this, later);
            popup->Close(MuteSe);
            return;
        }
        CloseHidden(*popup);
    }
    const List<Ref<PopupBase>> kept = m_Kept.Get(id);
    m_Kept.Remove(id);
    for (const Ref<PopupBase>& popup : kept)
        if (popup) Destroy(popup->GetSceneObject());
}

void PopupManager::DeleteAll() {
    for (const Text& id : m_Kept.Keys()) DeletePopups(id);
}

void PopupManager::EnableBlackFilter(bool enable, float waittime, bool isDoFade) {
    // The count stops at 0, so a surplus call with false doesn't swallow the next one with true.
    m_FilterRequests = std::max(m_FilterRequests + (enable ? 1 : -1), 0);
    const bool shows = m_FilterRequests > 0;
    // Only a change between no request and some requests is visible; going from 1 to 2 or back
    // does nothing. For hiding, waittime is used only together with isDoFade.
    if (m_BlackFilter && shows != m_IsFiltering) ShowFilter(shows, enable || isDoFade ? waittime : 0);
}

void PopupManager::ShowFilter(bool shows, float seconds) {
    const Ref<SceneObject> filter = m_BlackFilter->GetSceneObject();
    const auto hide = [this, filter] {
        SetBlackFilterColorDefault();
        filter->SetActive(false);
    };
    m_IsFiltering = shows;
    // A fade-out that is still running would otherwise end in hide and switch off a filter that
    // has been requested again.
    KillTweens(m_BlackFilter);
    // Changes at the start of a fade, so taps get through again while the filter is still
    // disappearing.
    m_BlackFilter->SetBlocksTaps(shows);
    // A filter caught in the middle of fading out keeps its present alpha instead of jumping to 0.
    if (shows && !filter->IsActive()) m_BlackFilter->SetAlpha(0);
    if (shows) filter->SetActive(true);
    if (seconds > 0) {
        Tween fade = TweenAlpha(m_BlackFilter, shows ? 1 : 0, seconds).SetClock(Clock::Real);
        if (!shows) fade.OnComplete(this, hide);
    } else if (shows) {
        m_BlackFilter->SetAlpha(1);
    } else {
        hide();
    }
}

void PopupManager::SetBlackFilterColor(Color color) {
    if (m_BlackFilter) m_BlackFilter->GetSceneObject()->GetComponent<Graphic>()->SetColor(color);
}

void PopupManager::SetBlackFilterColorDefault() { SetBlackFilterColor(FilterColor); }

void PopupManager::EnableBlurPostEffect(bool enable) {
    const Ref<SceneObject> camera = Scenes::Find("LocalSceneMainCamera");
    const Ref<PostEffectBlur> blur = camera ? camera->GetComponent<PostEffectBlur>() : nullptr;
    // Without that camera or its blur component, the request isn't counted either.
    if (!blur) return;
    m_BlurRequests = std::max(m_BlurRequests + (enable ? 1 : -1), 0);
    blur->SetEnabled(m_BlurRequests > 0);
}

bool PopupManager::ChangeCanvas(std::string_view canvasName, int32_t siblingIndex) {
    const Ref<SceneObject> canvas = Scenes::Find(canvasName);
    if (!canvas || !canvas->GetComponent<Canvas>()) return false;
    ChangeCanvas(canvas->GetTransform(), siblingIndex);
    return true;
}

void PopupManager::ChangeCanvas(Ref<Transform> canvasTransform, int32_t siblingIndex) {
    // Observers are told while the dialogs are still on the old canvas. The old place is then
    // saved before SetParent changes it.
    m_PreChangeCanvas.Next(canvasTransform);
    m_LastCanvas = GetTransform()->Parent();
    m_LastSiblingIndex = GetTransform()->SiblingIndex();
    GetTransform()->SetParent(canvasTransform, false);
    GetTransform()->SetSiblingIndex(siblingIndex);
}

void PopupManager::ChangeLastCanvas() {
    // ChangeCanvas saves the place it leaves, so repeated calls switch between two canvases.
    if (m_LastCanvas && m_LastCanvas->GetSceneObject()->GetComponent<Canvas>())
        ChangeCanvas(m_LastCanvas, m_LastSiblingIndex);
}
