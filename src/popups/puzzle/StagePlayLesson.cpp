/*
 * Picks at most one booster lesson for the dialog, shows it and hands out the booster it explains.
 * Setup stores the due lesson, Teach consumes it, and the next touch closes the window through
 * OnUpdate. Stages that lend the boomerang don't use the table of lessons; they have a lesson of
 * their own with a separate flag. In both cases the flag is set only after the player has been
 * shown the lesson, so that one broken off earlier can come again.
 */
#include "popups/puzzle/StagePlayLesson.h"

#include "analytics/MenuLogs.h"
#include "assets/LocalizeManager.h"
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "core/device/ScreenUtil.h"
#include "engine/async/Reply.h"
#include "engine/frame/Time.h"
#include "guide/tutorials/ButtonLessons.h"
#include "guide/tutorials/HeldInput.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "popups/puzzle/StagePlayBoosters.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/GameInput.h"
#include "session/StageContext.h"
#include "ui/items/BoosterIcon.h"

COMPONENT(StagePlayLesson, FIELD(TutorialFilter), FIELD(GuideArrow));

namespace {

using Define::Item::BoosterId;
using Flag = Define::TutorialFlag::Id;
using STEP = Define::ActionLog::STEP;

constexpr double LongestWait = 3; // for the tutorial window to open

struct Lesson {
    Flag Id;
    int32_t Plays; // tries at this stage today, from which on the lesson is due
    BoosterId Booster;
    Define::Item::Id Endless; // the item with the shortest unlimited use; the longer ones follow
    const char* Text;
    STEP Step;
    // Passed on to the log of the step.
    int32_t OnDemand = 0;
    // A second flag that is turned on together with Id, or NONE.
    Flag Also = Flag::NONE;
};

// Each lesson comes only after the one before it.
constexpr Lesson Lessons[] = {
    {Flag::BEFORE_BOOSTER_MISSILE_X_BOMB, 2, BoosterId::BoosterMissilexBomb,
     Define::Item::Id::BoosterMissilexBombInfiniteLife_15, "TUTORIAL_PUZZLE_BOOSTER_MISSILE_X_BOMB_001",
     STEP::PUZZLE_ROCKET_BOMB},
    {Flag::BEFORE_BOOSTER_HORN, 3, BoosterId::BoosterRainbow, Define::Item::Id::BoosterRainbowInfiniteLife_15,
     "TUTORIAL_PUZZLE_BOOSTER_HORN_001", STEP::PUZZLE_HORN},
    {Flag::BEFORE_BOOSTER_BOOMERANG, 4, BoosterId::BoosterBoomerang, Define::Item::Id::BoosterBoomerangInfiniteLife_15,
     "TUTORIAL_PUZZLE_BOOSTER_BOOMERANG_001", STEP::PUZZLE_BOOMERANG1, 1, Flag::PUZZLE_BEFORE_BOOSTER_BOOMERANG},
};

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Covers the dialog during its lifetime, so that the player can't tap the buttons.
struct Covered {
    explicit Covered(const Ref<SceneObject>& filter) : Filter(filter) { Filter->SetActive(true); }
    ~Covered() {
        // The filter may be gone already if the dialog was destroyed during the lesson.
        if (Filter) Filter->SetActive(false);
    }
    // With a copy, the first of the two to end would uncover the dialog too early.
    Covered(const Covered&) = delete;
    Ref<SceneObject> Filter;
};

// Locks the screen's orientation, since the tutorial window wouldn't adapt to a rotation.
struct FixedScreen {
    FixedScreen() { ScreenUtil::FixDeviceRotate(); }
    ~FixedScreen() { ScreenUtil::ReleaseFixDeviceRotate(); }
};

int32_t ItemOf(Define::Item::Id first, BoosterId booster) {
    // The items of a family follow each other in the order of the boosters, which count from 1. A
    // booster with the value 3 therefore gives first + 2.
    return static_cast<int32_t>(first) + static_cast<int32_t>(booster) - 1;
}

bool WasUsedToday(const Lesson& lesson) {
    using Id = Define::Item::Id;
    const auto isUsed = [](int32_t item) { return Save().mActRecord->GetItemConsumeCount(item, 0) > 0; };
    // A booster counts as used whether it was paid for, free for a limited time, or free.
    for (const Id first : {Id::PaidBoosterMissile, Id::FreeLimitedBoosterMissile, Id::FreeBoosterMissile})
        if (isUsed(ItemOf(first, lesson.Booster))) return true;
    constexpr int32_t Lengths = 7, NextLength = 100;
    // The items for longer use lie 100 apart, so this checks Endless, Endless + 100 and so on up
    // to Endless + 600.
    for (int32_t i = 0; i < Lengths; ++i)
        if (isUsed(static_cast<int32_t>(lesson.Endless) + i * NextLength)) return true;
    return false;
}

} // namespace

StagePlayLesson::Id StagePlayLesson::Due() {
    const Data::User::Player& player = *Save().mPlayer;
    // Without a heart or unlimited lives the player couldn't start the stage and use the gift.
    const bool hasHeart = Save().mItem->IsInfinityLifeEnable() || Save().mItem->LifeCount() > 0;
    if (GetStageContext().mStageType != Define::Stage::StageType::Normal || !hasHeart ||
        TutorialUIManager::LocksBoosters())
        return Id::NONE;
    // The return is inside the loop, so only the first lesson that hasn't been given counts. With
    // the first one done, 3 plays make the horn due and 2 plays give NONE. If the horn was used
    // today, the result is NONE even after 4 plays; the boomerang doesn't move up.
    for (const Lesson& lesson : Lessons)
        if (!player.TutorialFlag.IsOn(lesson.Id))
            return player.mDayStatsPlayCnt >= lesson.Plays && !WasUsedToday(lesson) ? lesson.Id : Id::NONE;
    return Id::NONE;
}

void StagePlayLesson::Setup() {
    // Closes a window that is still open from an earlier use of this component.
    End();
    GuideArrow->SetActive(false);
    m_Lesson = Due();
    m_Gift = {};
}

bool StagePlayLesson::IsGiftChosen() const { return GetStageContext().mUsePuzzlePreBoosters.Contains(m_Gift); }

// Explains the boomerang that beginners are lent on its first stage. Returns false if that was explained before.
Task<bool> StagePlayLesson::TeachBoomerang(Ref<SceneObject> boomerang) {
    constexpr auto Lesson = Define::IslandTutorialData::Id::BeginnerEventBoomerang;
    if (Save().mPlayer->IslandTutorialFlag.IsOn(Lesson)) co_return false;
    {
        // Input is held only while the button is pointed at, and released before the save.
        const HeldInput held;
        co_await ButtonLessons::Point(boomerang, {"TUTORIAL_BEGINNEREVENT_011"}, true);
    }
    Save().mPlayer->IslandTutorialFlag.On(Lesson);
    Save().SavePlayerData();
    ActionLog::Send_step(
        {.step = STEP::ISLAND_BEGINNEREVENT_BOOMERANG, .place = Define::ActionLog::TutorialPlace::Island});
    co_return true;
}

Task<bool> StagePlayLesson::Teach(Ref<StagePlayBoosters> boosters) {
    if (StageLaunch::LendsBoomerang()) {
        // FindIcon compares the boosters stored in the icons, so StagePlayBoosters::Setup must
        // have run before.
        const Ref<SceneObject> boomerang = boosters->FindIcon(BoosterId::BoosterBoomerang)->GetSceneObject();
        const bool isTaught = co_await TeachBoomerang(boomerang);
        if (isTaught) boosters->Give(BoosterId::BoosterBoomerang); // the lesson has consumed the tap on the button
        co_return isTaught;
    }
    // NONE matches no entry, so that the search also covers the case that no lesson is due.
    const Lesson* lesson = std::find_if(std::begin(Lessons), std::end(Lessons),
                                        [this](const Lesson& each) { return each.Id == m_Lesson; });
    // Cleared before the first wait below, so that another call can't show the lesson and give the
    // booster again.
    m_Lesson = Id::NONE;
    if (lesson == std::end(Lessons)) co_return false;
    const FixedScreen fixed;
    // Ends when Teach returns. The window stays open longer, until the next touch.
    const Covered covered(TutorialFilter);
    GuideArrow->SetActive(true);
    co_await ShowWindow(lesson->Text);
    // Set only after the wait for the window, so that a touch while it opens doesn't close it at
    // once.
    m_IsShown = true;

    // The gift and its flag are saved together.
    const int32_t gift = ItemOf(Define::Item::Id::FreeBoosterMissile, lesson->Booster);
    Save().mItem->AddItemWithActionLog(gift, 1, Define::ActionLog::GET_SPOT::Tutorial, static_cast<int64_t>(lesson->Id),
                                       0, false);
    for (const Flag flag : {lesson->Id, lesson->Also})
        if (flag != Flag::NONE) Save().mPlayer->TutorialFlag.On(flag);
    Save().SaveAll();
    ActionLog::Send_step(
        {.step = lesson->Step, .place = Define::ActionLog::TutorialPlace::Puzzle, .ondemand = lesson->OnDemand});
    m_Gift = lesson->Booster;
    // Comes after the item was added, so that the icon is updated with the gift already in the
    // save.
    boosters->Give(lesson->Booster);
    co_return true;
}

Task<> StagePlayLesson::ShowWindow(const char* text) {
    // The lesson goes on without a window, and the player still gets the booster.
    if (!TutorialUIManager::IsExist()) co_return;
    // Turns the window's callback into something that a coroutine can wait for.
    const Reply<> opened;
    TutorialUIManager::Instance()->SetTutorialWindow({.Parent = GetSceneObject(), .Position = {0, 150, 0}},
                                                     LocalizeManager::GetWording(text),
                                                     {.Open = TutorialPanel::OpenType::Scale}, opened.Tells(true));
    const double latest = Time::RealSeconds() + LongestWait;
    const auto answer = StartTask(this, opened.Get());
    // Goes on after 3 seconds even if the window never reports that it has opened, since the
    // filter would otherwise cover the dialog for good.
    co_await Until([&] { return !answer.IsRunning() || Time::RealSeconds() > latest; });
}

void StagePlayLesson::OnUpdate() {
    if (m_IsShown && GetGameInput().mTouchDownTrg) End();
}

void StagePlayLesson::End() {
    TutorialFilter->SetActive(false);
    // The exchange makes repeated calls harmless, and a window that this lesson didn't open is
    // left alone.
    if (std::exchange(m_IsShown, false) && TutorialUIManager::IsExist())
        TutorialUIManager::Instance()->DestroyTutorialWindow();
}
