/*
 * Runs the choice of a site as a coroutine that looks once per frame at what the other handlers
 * have left in its fields. A tapped icon arrives through OnSelectSite, the close button and the
 * back key through m_IsClosing, and either ends the wait. The search button works beside that loop
 * and only moves the camera, so finding a site doesn't choose it.
 */
#include "island/designs/EditPointSelectUIController.h"

#include "assets/LocalizeManager.h"
#include "engine/objects/Transform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "island/IslandFocus.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditModeData.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "session/GameInput.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EditPointSelectUIController, FIELD(NotExistMessage), FIELD(Hint), OPERATION(OnClickClose),
          OPERATION(OnClickSearch));

Task<Ref<IslandEditModeData>> EditPointSelectUIController::Select(bool isLesson) {
    const Ref<IslandManager> island = IslandManager::Instance();
    m_IsClosing = IsTweening = false;
    m_Selected = nullptr;
    NotExistMessage->SetAlpha(0);
    GetSceneObject()->SetActive(true);
    island->IsDispEditIcon3D = true;
    island->Designs->UpdateEditUI();
    island->Designs->OnSelectSite.Set(this, [this](const Ref<IslandEditModeData>& site) { m_Selected = site; });
    // Everything that can be changed stands on the first land, and the view may be elsewhere.
    const bool isFirstLand = !Data::UserData::Instance()->mIsland->IsPassedProgressKey("NS_0003");
    Hint->SetText(LocalizeManager::GetWording(isLesson      ? "OBJECTSELECTUI_LESSON"
                                              : isFirstLand ? "OBJECTSELECTUI_EDIT"
                                                            : "OBJECTSELECTUI_WHERE"));
    const auto sites = island->Designs->Sites();
    const auto* home = sites.Find([](const Ref<IslandEditModeData>& site) { return site->IsMirel(); });
    if (isLesson && home) island->Focus->LookAt((*home)->IconPlace()->Position(), 0.25f);
    co_await Frame(); // the back key may have closed a dialog above this
    while (!m_Selected && !m_IsClosing) {
        co_await Frame();
        // The back key counts only while no popup is open, so closing a dialog doesn't end the
        // selection as well. The |= keeps a close that the button has set during the frame.
        m_IsClosing |= GetGameInput().BackKeyTrg() && PopupManager::Instance()->GetActivePopupCount() == 0;
    }
    island->IsDispEditIcon3D = false;
    GetSceneObject()->SetActive(false);
    // If a tap and a close fall into the same frame, the close wins.
    co_return m_IsClosing ? Ref<IslandEditModeData>() : m_Selected;
}

void EditPointSelectUIController::OnClickSearch() {
    auto sites = List<Ref<IslandEditModeData>>::Empty();
    for (const Ref<IslandEditModeData>& site : IslandManager::Instance()->Designs->Sites())
        if (site->IsPossible()) sites.Add(site);
    if (!sites.IsEmpty()) {
        // Goes round the sites by one per click: with three of them, index 2 is followed by (2 +
        // 1) % 3 = 0. Select() leaves m_Now alone, so the next selection goes on from there.
        m_Now = sites[(sites.IndexOf(m_Now) + 1) % sites.Count()];
        IslandManager::Instance()->Focus->LookAt(m_Now->IconPlace()->Position(), 0.25f);
        return;
    }
    // Clicks are ignored until the message has faded in and out again, which is what the two YoYo
    // loops do.
    if (std::exchange(IsTweening, true)) return;
    TweenAlpha(NotExistMessage, 1, 1).SetLoops(2, Loops::YoYo).OnComplete(this, [this] { IsTweening = false; });
}
