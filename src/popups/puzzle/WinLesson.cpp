/*
 * Teaches one of two things after a win: what new clothes are, or which button leads on. Setup
 * chooses the topic from the result, and Teach later starts the matching routine once the dialog's
 * objects are there. Both routines darken or block the view with Filter, pause, and let Mark frame
 * the object. OnUpdate tidies up when a routine has run out, and End does the same at any time.
 */
#include "popups/puzzle/WinLesson.h"

#include "assets/LocalizeManager.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Stage.h"
#include "core/device/ScreenUtil.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Wait.h"
#include "engine/objects/Transform.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "popups/puzzle/WinRewardItem.h"
#include "puzzle/lessons/LessonAnchor.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

COMPONENT(WinLesson, FIELD(Filter));

namespace {

using Tutorial = Define::IslandTutorialData::Id;

constexpr float Pause = 2; // seconds to look at what was won

// Locks the screen's orientation, since the mark wouldn't move with a rotation.
struct FixedScreen {
    // Tied to the lifetime of the object, so the lock is released however the routine that holds
    // it ends.
    FixedScreen() { ScreenUtil::FixDeviceRotate(); }
    ~FixedScreen() { ScreenUtil::ReleaseFixDeviceRotate(); }
};

} // namespace

void WinLesson::Setup(const WinParamter& win) {
    // A lesson from an earlier result must not run on into this one.
    End();
    m_Topic = Topic::None;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    BigBitFlag& known = data->mPlayer->IslandTutorialFlag;
    const bool hasClothes = win.reward_itemids.Find([](int32_t item) { return ItemHelper::IsDressUpItem(item); });
    // Clothes take precedence over the way. The lesson is left out if the player knows it already
    // or has had the lesson on dressing up.
    if (hasClothes && !known.IsOn(Tutorial::DressUp) && !known.IsOn(Tutorial::DressItemGetResult)) {
        m_Topic = Topic::Clothes;
        // Marked and saved at the choice, not after the lesson, so it isn't repeated if the game
        // is closed in between.
        known.On(Tutorial::DressItemGetResult);
        data->SavePlayerData();
    } else if (win.firstclear && win.stagenumber == 1 &&
               GetStageContext().mStageType == Define::Stage::StageType::Normal) {
        m_Topic = Topic::Way;
    }
}

void WinLesson::Teach(const Ref<SceneObject>& next, const List<Ref<WinRewardItem>>& items) {
    // The topic is taken out, so a second call without a new Setup teaches nothing.
    const Topic topic = std::exchange(m_Topic, Topic::None);
    if (topic == Topic::Way && next->IsActive()) m_Lesson = StartRoutine(ShowWay(next));
    // The clothes may be missing from the displayed items, and entries may be empty. Without a
    // match no lesson starts.
    const auto* clothes = items.Find(
        [](const Ref<WinRewardItem>& item) { return item && ItemHelper::IsDressUpItem(item->Entry().ItemId); });
    if (topic == Topic::Clothes && clothes)
        m_Lesson = StartRoutine(ShowClothes((*clothes)->IconTransform()->GetSceneObject()));
}

Routine WinLesson::Mark(Ref<SceneObject> what) {
    constexpr float Room = 1.15f, Unit = 100;
    const Ref<LessonAnchor> place = LessonAnchor::OverDisplay(GetTransform(), what);
    m_Place = place->GetSceneObject();
    // The flags are shared with the callbacks, so these can still set them safely after the
    // routine has been stopped and its local variables are gone.
    const Shared<bool> isShown = New<bool>(false), isAround = New<bool>(false);
    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    // The frame starts at ten times its scale and then closes in on the object.
    tutorials->DisplayTutorialBox({.Parent = m_Place, .Scale = {10, 10}}, {this, [isShown] { *isShown = true; }});
    co_await Until([&] { return *isShown; });
    // Leaves 15 percent of room around the object. A width of 200 gives a scale of 200 * 1.15 /
    // 100 = 2.3.
    tutorials->MoveAnimationTutorialBox({.Scale = place->Size() * (Room / Unit)},
                                        {this, [isAround] { *isAround = true; }});
    co_await Until([&] { return *isAround; });
}

Routine WinLesson::ShowWay(Ref<SceneObject> next) {
    Filter->SetActive(true);
    co_await Seconds(Pause);
    co_await Mark(next);
    TutorialUIManager::Instance()->DisplayTutorialCursor({.Parent = m_Place, .Position = {100, -40, 0}},
                                                         "TutorialHandTap");
    Filter->SetActive(false);
    m_ShowsWay = true;
    // If the routine returned, OnUpdate would see it as finished and remove the cursor. It
    // therefore waits until End stops it.
    co_await Until([] { return false; }); // until the player taps the button
}

Routine WinLesson::ShowClothes(Ref<SceneObject> item) {
    const FixedScreen fixed;
    Filter->SetActive(true);
    co_await Seconds(Pause);
    co_await Mark(item);
    const Shared<bool> isShown = New<bool>(false);
    TutorialUIManager::Instance()->SetTutorialWindow(
        {.Parent = m_Place, .Position = {0, -200, 0}}, LocalizeManager::GetWording("TUTORIAL_DRESSUP_006"),
        {.Open = TutorialPanel::OpenType::Scale}, {this, [isShown] { *isShown = true; }});
    co_await Until([&] { return *isShown; });
    // The tap ends the routine, and OnUpdate then removes the window and the mark in a later
    // frame.
    co_await TutorialUIManager::Instance()->TapWait();
}

void WinLesson::OnUpdate() {
    // Filter is checked too, because a routine can end before Mark has created a place.
    if ((m_Place || Filter->IsActive()) && !m_Lesson.IsRunning()) End();
}

void WinLesson::End() {
    m_Lesson.Stop();
    m_ShowsWay = false;
    Filter->SetActive(false);
    // Emptied first, so repeated calls find nothing to remove. DestroyAll runs only if this lesson
    // had a mark, which leaves other tutorials alone when there was none.
    const Ref<SceneObject> place = std::exchange(m_Place, nullptr);
    if (place && TutorialUIManager::IsExist()) TutorialUIManager::Instance()->DestroyAll();
    Destroy(place);
}
