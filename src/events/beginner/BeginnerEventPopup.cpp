/*
 * Shows the way through the stages as a scrolling row of goals, with the player's cat in front.
 * Fill() reads the progress and lays out the way, one stage behind if a win is new. Due() compares
 * m_Next, the stage shown as next, with the save and picks what follows: Walk() scrolls on to the
 * new stage, Celebrate() closes the event, or a lesson is given.
 */
#include "events/beginner/BeginnerEventPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/EventBeginnerEventData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "events/ScheduleManager.h"
#include "events/beginner/BeginnerEventUnitController.h"
#include "events/frame/EventItems.h"
#include "save/events/EventBeginnerEventSave.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(BeginnerEventPopup, BASE(EventScreen), FIELD(StageDispIdText), FIELD(StageTitleText), FIELD(StagePlayButton),
          FIELD(ConversionItemText), FIELD(RenderImage), FIELD(CompleteEffect), FIELD(Friends), FIELD(Way),
          FIELD(Goal));

void BeginnerEventPopup::Fill() {
    m_Design = ScheduleManager::Instance()->mCurrentSchedule_BeginnerEventData;
    m_Reached = ScheduleManager::Instance()->mCurrentSave_BeginnerEvent();
    const int32_t next = m_Reached->CurrentStageDispID;
    ConversionItemText->SetActive(m_Design->BaseData->IsConversionItem && !IsThrough());
    CompleteEffect->SetActive(false);
    UiHooks::ShowMyMewkin(RenderImage, m_Design->BaseData->AvatarWaitAnimationName);
    // Stages count from 1, the index from 0. After the last stage there is no data, so the texts
    // and the frame of the title vanish.
    const auto stage = m_Design->GetStageData(next - 1);
    StageDispIdText->SetText(stage ? Format(LocalizeManager::GetWording("SEASONPASS_STAGE"), next) : "");
    StageTitleText->SetText(stage ? LocalizeManager::GetWording(stage->StageTitle) : "");
    StageTitleText->GetTransform()->Parent()->GetSceneObject()->SetActive(static_cast<bool>(stage));

    // The last stage for which the cat has walked, so that it walks only once per stage.
    static Static<int32_t> s_Walked{0};
    const bool hasJustWon = m_Reached->LastStageDispID == next - 1 && next > 1;
    // When stage 3 has just been won, next is 4 and the way is laid out for 3, so that Due() finds
    // m_Next behind and calls Walk(). On a second visit s_Walked is 4, and the way shows 4 at
    // once.
    ShowWay(hasJustWon && s_Walked != next ? next - 1 : next);
    s_Walked = next;
}

void BeginnerEventPopup::ShowWay(int32_t next) {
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
    m_Next = next;
    MakeRoom();
    GoTo(next);
}

// The cat stays in place and the path scrolls, so there must be room at both ends.
void BeginnerEventPopup::MakeRoom() {
    constexpr float Beside = 60; // keeps the cat clear of the numbers
    const Rect view = Way->Viewport()->GetRect();
    const float flag = Goal->GetTransform()->AsRect()->Size().x;
    // Puts a goal's middle 60 to the right of the cat at both ends of the scroll range. In a view
    // 1000 wide, with the cat 300 from the left and a flag of 100, this leaves 310 before the
    // first goal and 590 after the last.
    const float before = Way->Viewport()->ToLocal(RenderImage->GetTransform()->Position()).x - view.x - flag / 2 + Beside;
    const Padding room{static_cast<int32_t>(before), static_cast<int32_t>(view.Size().x - before - flag)};
    const Ref<LayoutGroup> row = Way->Content()->GetSceneObject()->GetComponent<LayoutGroup>();
    // OnUpdate() calls this again and again. Without the return, GoTo() would disturb the
    // scrolling in Walk().
    if (row->GetPadding() == room) return;
    row->SetPadding(room);
    GoTo(m_Next);
}

void BeginnerEventPopup::GoTo(int32_t next) {
    // The position runs from 0 to 1: with 7 goals, stage 4 is at 3/6. The minimum of 1 avoids a
    // division by zero with a single goal, and the clamp stays at the last goal once all stages
    // are won.
    const int32_t last = std::max(m_Design->RewardDataList.Count() - 1, 1);
    Way->SetHorizontalPosition(static_cast<float>(std::clamp(next - 1, 0, last)) / static_cast<float>(last));
}

Task<> BeginnerEventPopup::Walk() {
    constexpr float Seconds = 1.2f;
    const float from = Way->Position().x;
    // This also raises m_Next and scrolls to the new stage. The position reached is read as the
    // target and then set back, so that the walk starts from the old place.
    ShowWay(m_Next + 1);
    const float to = Way->Position().x;
    // If m_Next is now 4, stage 3 was won, and its goal has index 2.
    m_Goals[m_Next - 2]->Celebrate();
    UiHooks::ShowMyMewkin(RenderImage, "walk");
    Way->SetHorizontalPosition(from);
    co_await TweenTo(
        this, to, Seconds, [this] { return Way->Position().x; },
        [this](float position) { Way->SetHorizontalPosition(position); });
    UiHooks::ShowMyMewkin(RenderImage, m_Design->BaseData->AvatarWaitAnimationName);
}

void BeginnerEventPopup::OnUpdate() {
    EventScreen::OnUpdate();
    if (!m_Reached) return;
    MakeRoom(); // the window may have been rotated
    StagePlayButton->GetSceneObject()->SetActive(!IsOver() && !IsThrough());
}

bool BeginnerEventPopup::IsThrough() const { return m_Reached->CurrentStageDispID > m_Design->StageDataList.Count(); }

Task<> BeginnerEventPopup::Due() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::BeginnerEvent;
    // The walk comes before the welcome and the lesson. It raises m_Next, so a later call gets
    // past this test.
    if (m_Next < m_Reached->CurrentStageDispID) return Walk();
    if (IsThrough()) return Celebrate();
    return IsOver() || Knows(Lesson) ? Task<>() : Teach(Lesson);
}

Task<> BeginnerEventPopup::Celebrate() {
    constexpr float Joy = 3, Run = 0.9f, Height = 50, Near = 0.5f; // the duration of the parts of the friends' welcome
    constexpr int Hops = 3;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_201, {.Priority = 127});
    UiHooks::ShowMyMewkin(RenderImage, "dance");
    CompleteEffect->SetActive(true);
    const Vector3 home = Friends->LocalPosition(), first = home + Friends->Children().First()->LocalPosition();
    const float way = RenderImage->GetTransform()->LocalPosition().x - first.x;
    TweenLocalJump(Friends, home + Vector3{way * Near, 0, 0}, Height, Hops, Run);
    co_await Seconds(Joy);
    // The hops take 0.9 of the 3 seconds, so they are over by now. The friends go back because
    // another call would take their position as its start.
    Friends->SetLocalPosition(home);
    Leave(Left::Ended);
}
