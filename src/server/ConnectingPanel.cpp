/*
 * Keeps a list of the reasons for waiting and looks through it once per frame. Show only adds a
 * reason; OnLateUpdate counts its waiting time, calls BringUp when that is long enough, and drops
 * the reason as soon as HasEnded finds that its source is idle. So callers don't report an end,
 * except for Manual, where ShowManual clears a flag. Hide turns the objects off after a short
 * delay, which BringUp cancels.
 */
#include "server/ConnectingPanel.h"

#include "engine/frame/Time.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Label.h"
#include "server/ApiRequest.h"
#include "server/ServerHooks.h"

#include <climits>

COMPONENT(ConnectingPanel, FIELD(blockBackObject), FIELD(connectingObject), FIELD(connectSize));

namespace {

constexpr float TimeWait = 2;       // seconds until the indicator appears
constexpr float HideSeconds = 0.1f; // a delay that avoids flickering between two reasons

} // namespace

Ref<ConnectingPanel> ConnectingPanel::Find() {
    const Ref<SceneObject> object = Scenes::Find("UIRoot/FrontCanvas/ConnectingPanel");
    return object ? object->GetComponent<ConnectingPanel>() : nullptr;
}

void ConnectingPanel::Show(ConnectType type, bool immediate) {
    // A type is listed once, so showing it again keeps the time it has already waited.
    if (!m_Busy.Find([type](const Reason& reason) { return reason.Type == type; })) m_Busy.Add({type});
    if (type == ConnectType::Manual) m_IsHeld = true;
    if (immediate) BringUp(type);
}

void ConnectingPanel::ShowManual(bool _show, bool immediate) {
    if (_show) Show(ConnectType::Manual, immediate);
    else m_IsHeld = false;
}

void ConnectingPanel::EnableShow() {
    if (m_Visible) return;
    m_Visible = true;
    if (IsConnecting()) connectingObject->SetActive(true);
}

void ConnectingPanel::BringUp(ConnectType type) {
    for (Reason& reason : m_Busy) {
        if (reason.Type != type) continue;
        reason.IsShown = true;
        reason.Waited = TimeWait; // makes the indicator reappear as soon as an error dialog is closed
    }
    connectingObject->SetActive(m_Visible);
    blockBackObject->SetActive(true);
    GetTransform()->SetSiblingIndex(INT_MAX); // above all siblings
    // Without this, a hiding that is already under way would turn the objects off again just after
    // they appeared.
    m_Hiding.Stop();
    if (type == ConnectType::ABDownload) connectSize->SetText("0KB");
}

bool ConnectingPanel::HasEnded(ConnectType type) const {
    switch (type) {
        case ConnectType::ApiRequest: return tavro_App_API::ApiRequest::ConnectionCountForConnectingPanel() == 0;
        case ConnectType::Store: return !ServerHooks::IsStoreConnecting();
        case ConnectType::Manual: return !m_IsHeld;
        default: return true;
    }
}

void ConnectingPanel::OnLateUpdate() {
    // Hides the indicator during an error dialog, since the player must be able to answer it.
    const bool stepsBack = ServerHooks::IsErrorDialogOpen();
    for (Reason& reason : m_Busy) {
        if (stepsBack) reason.IsShown = false;
        // Waiting time stands still during an error dialog.
        if (stepsBack || reason.IsShown) continue;
        reason.Waited += Time::Delta();
        if (reason.Waited >= TimeWait) BringUp(reason.Type);
    }
    m_Busy.RemoveIf([this](const Reason& reason) {
        const bool ended = HasEnded(reason.Type);
        if (ended && reason.Type == ConnectType::ABDownload) connectSize->SetText("");
        return ended;
    });
    // Before EnableShow, only the blocking object is active, so both are checked.
    const bool isUp = blockBackObject->IsActive() || connectingObject->IsActive();
    // Hide must not be restarted while it runs, or its delay would begin anew in each frame and
    // never end.
    if ((stepsBack || !IsConnecting()) && isUp && !m_Hiding.IsRunning()) m_Hiding = StartRoutine(Hide());
}

Routine ConnectingPanel::Hide() {
    co_await RealSeconds(HideSeconds);
    blockBackObject->SetActive(false);
    connectingObject->SetActive(false);
}
