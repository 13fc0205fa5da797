#include "home/PromotionGuide.h"

#include "engine/frame/Time.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "home/HomeGame.h"
#include "island/NextProgressMarkers.h"
#include "island/NextProgressUI3DController.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/GameInput.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/PopupManager.h"

#include <cmath>
#include <limits>

COMPONENT(PromotionGuide, FIELD(Arrow), FIELD(NextTasks), FIELD(Play));

// They have learned it when the first bonuses come.
bool PromotionGuide::IsNeeded() {
    return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy() && IslandManager::HasInstance() &&
           !IslandManager::Instance()->Markers->IsOpenNextProgressUI() &&
           PopupManager::Instance()->GetActivePopupCount() == 0 &&
           !FunctionReleaseManager::Instance()->IsReleaseFunction(FunctionReleaseManager::eFunction::LoginBonus);
}

Ref<RectTransform> PromotionGuide::Next() const {
    const Ref<TavroButton> play = Play ? Play->GetComponent<TavroButton>() : nullptr;
    const int32_t price = IslandManager::Instance()->Markers->GetNeedAcornMin();
    if (!play || !play->GetSceneObject()->IsActiveInHierarchy() || !play->Interactable() ||
        price == std::numeric_limits<int32_t>::max())
        return nullptr;
    if (Data::UserData::Instance()->mItem->Acorn() < price) return Play;
    const Ref<Transform> task = NextTasks ? NextTasks->Find("ComingSoon") : nullptr;
    return task ? task->AsRect() : nullptr;
}

void PromotionGuide::OnUpdate() {
    constexpr float PromotionGuideDispTime = 2, Gap = 62, Hop = 14, HopsASecond = 1.2f, Circle = 6.2832f;
    m_Rest = GetGameInput().mTouchCnd || !IsNeeded() ? 0 : m_Rest + Time::Delta();
    const Ref<RectTransform> next = m_Rest >= PromotionGuideDispTime ? Next() : nullptr;
    if (Arrow->GetSceneObject()->IsActive() != static_cast<bool>(next)) Arrow->GetSceneObject()->SetActive(bool(next));
    if (!next) return;
    const Rect area = next->GetRect();
    const float hop = Hop * std::sin(m_Rest * HopsASecond * Circle);
    Arrow->SetPosition(next->ToWorld({area.Center().x, area.Max().y + Gap + hop}));
}
