/*
 * Measures how long the player has left the screen alone, and then lets an arrow hop above the
 * button to press next. OnUpdate runs the clock in m_Rest, which IsNeeded can hold at zero, and
 * asks Next for the target in each frame, so the arrow follows changes at once.
 */
#include "home/PromotionGuide.h"

#include "engine/frame/Time.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "home/HomeEntry.h"
#include "home/stories/HomeStories.h"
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

// Returns whether the guide may appear. Players no longer need it once the log-in bonuses are unlocked.
bool PromotionGuide::IsNeeded() {
    return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy() && IslandManager::HasInstance() &&
           PopupManager::Instance()->GetActivePopupCount() == 0 &&
           !FunctionReleaseManager::Instance()->IsReleaseFunction(FunctionReleaseManager::eFunction::LoginBonus);
}

Ref<RectTransform> PromotionGuide::Next() const {
    const Ref<TavroButton> play = Play ? Play->GetComponent<TavroButton>() : nullptr;
    const NextProgressMarkers& marks = *IslandManager::Instance()->Markers;
    const int32_t price = marks.GetNeedAcornMin();
    // The largest int32_t as the price means that there is no task to pay for, so nothing is
    // pointed at.
    if (marks.IsOpenNextProgressUI() || !play || !play->GetSceneObject()->IsActiveInHierarchy() ||
        !play->Interactable() || price == std::numeric_limits<int32_t>::max())
        return nullptr;
    // With a price of 3, a player with 2 acorns is sent to play, and one with 3 to the task.
    if (Data::UserData::Instance()->mItem->Acorn() < price) return Play;
    const Ref<Transform> task = NextTasks ? NextTasks->Find("ComingSoon") : nullptr;
    return task ? task->AsRect() : nullptr;
}

void PromotionGuide::OnUpdate() {
    constexpr float PromotionGuideDispTime = 2, Gap = 62, Hop = 14, HopsASecond = 1.2f, Circle = 6.2832f;
    // A dialog or a busy home also resets the clock, so the full two seconds pass again
    // afterwards.
    m_Rest = GetGameInput().mTouchCnd || !IsNeeded() ? 0 : m_Rest + Time::Delta();
    const bool isDue = m_Rest >= PromotionGuideDispTime;
    if (const auto mark = isDue && HomeEntry::IsFirstPlay() ? HomeStories::FirstMark() : nullptr) mark->PointOut();
    const Ref<RectTransform> next = isDue ? Next() : nullptr;
    if (Arrow->GetSceneObject()->IsActive() != static_cast<bool>(next)) Arrow->GetSceneObject()->SetActive(bool(next));
    if (!next) return;
    const Rect area = next->GetRect();
    // The arrow swings 14 units around its gap of 62, so it is between 48 and 76 above the button.
    const float hop = Hop * std::sin(m_Rest * HopsASecond * Circle);
    Arrow->SetPosition(next->ToWorld({area.Center().x, area.Max().y + Gap + hop}));
}
