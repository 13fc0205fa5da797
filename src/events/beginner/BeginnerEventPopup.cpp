#include "events/beginner/BeginnerEventPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/EventBeginnerEventData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "events/ScheduleManager.h"
#include "events/beginner/BeginnerEventUnitController.h"
#include "events/frame/EventItems.h"
#include "save/events/EventBeginnerEventSave.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(BeginnerEventPopup, BASE(EventScreen), FIELD(StageDispIdText), FIELD(StageTitleText), FIELD(StagePlayButton),
          FIELD(ConversionItemText), FIELD(RenderImage), FIELD(CompleteEffect), FIELD(Way), FIELD(Goal));

void BeginnerEventPopup::Fill() {
    m_Design = ScheduleManager::Instance()->mCurrentSchedule_BeginnerEventData;
    m_Reached = ScheduleManager::Instance()->mCurrentSave_BeginnerEvent();
    const int32_t next = m_Reached->CurrentStageDispID;
    ConversionItemText->SetActive(m_Design->BaseData->IsConversionItem && !IsThrough());
    CompleteEffect->SetActive(false);
    UiHooks::ShowMyMewkin(RenderImage, m_Design->BaseData->AvatarWaitAnimationName);
    const auto stage = m_Design->GetStageData(next - 1);
    StageDispIdText->SetText(stage ? Format(LocalizeManager::GetWording("SEASONPASS_STAGE"), next) : "");
    StageTitleText->SetText(stage ? LocalizeManager::GetWording(stage->StageTitle) : "");
    StageTitleText->GetTransform()->Parent()->GetSceneObject()->SetActive(static_cast<bool>(stage));

    const auto& goals = m_Design->RewardDataList;
    while (m_Goals.Count() < goals.Count()) m_Goals.Add(Instantiate(Goal, Way->Content()));
    Goal->GetSceneObject()->SetActive(false);
    for (int32_t i = 0; i < m_Goals.Count(); ++i) {
        using enum BeginnerEventUnitController::Place;
        m_Goals[i]->GetSceneObject()->SetActive(i < goals.Count());
        if (i >= goals.Count()) continue;
        const auto& goal = *goals[i];
        const auto* table =
            m_Design->RewardTableDataList.Find([&](const auto& row) { return row->TableID == goal.RewardTableId; });
        const bool hasGift = table && !(*table)->EventItemDataList.IsEmpty();
        const bool isBehind = goal.PassLevel < next;
        m_Goals[i]->Setup(
            goal.PassLevel,
            hasGift ? EventItems::Look(EventItems::Of((*table)->EventItemDataList).First(), isBehind) : WinEntry(),
            isBehind                 ? Behind
            : goal.PassLevel == next ? Next
                                     : Ahead,
            goal.IsHighest > 0);
    }
    constexpr int32_t Before = 2, Visible = 5;
    const auto beyond = static_cast<float>(std::max(goals.Count() - Visible, 1));
    Way->SetHorizontalPosition(std::clamp(static_cast<float>(next - 1 - Before) / beyond, 0.0f, 1.0f));
}

void BeginnerEventPopup::OnUpdate() {
    EventScreen::OnUpdate();
    if (m_Reached) StagePlayButton->GetSceneObject()->SetActive(!IsOver() && !IsThrough());
}

bool BeginnerEventPopup::IsThrough() const { return m_Reached->CurrentStageDispID > m_Design->StageDataList.Count(); }

Task<> BeginnerEventPopup::Due() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::BeginnerEvent;
    if (IsThrough()) return Celebrate();
    return IsOver() || Knows(Lesson) ? Task<>() : Teach(Lesson);
}

Task<> BeginnerEventPopup::Celebrate() {
    constexpr float Joy = 3;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_201, {.Priority = 127});
    UiHooks::ShowMyMewkin(RenderImage, "dance");
    CompleteEffect->SetActive(true);
    co_await Seconds(Joy);
    Leave(Left::Ended);
}
