/*
 * Plays the lesson of an event screen by pointing at marked objects one after another, then
 * reports it to the analytics. Two tables drive this: Steps lists what to point at and which text
 * to show, and Notes gives the step to report. Play walks through Steps, and Find turns each
 * matching row into an object on the screen or the home's play button. Whether a lesson was
 * already seen isn't checked here, so that is up to the caller.
 */
#include "events/frame/EventLessons.h"

#include "analytics/MenuLogs.h"
#include "core/define/IslandTutorialData.h"
#include "engine/files/Log.h"
#include "guide/tutorials/ButtonLessons.h"
#include "guide/tutorials/HeldInput.h"
#include "guide/tutorials/TutorialTarget.h"
#include "home/HomeGame.h"
#include "home/puzzle/HomePlayButtons.h"

using Id = Define::IslandTutorialData::Id;
using Define::ActionLog::STEP;

namespace {

// Negative, so that it can't be mistaken for the phases in the table, which start at 0.
constexpr int32_t PlayButton = -1; // the home's button, which is above the screen

// The rows of a lesson are played from top to bottom, so their order here is the order on the
// screen. Target needn't rise: SearchEvent points at 1, 2, 0 and then 1 again. Repeating a target
// shows another text at the same object.
constexpr struct Step {
    Id Lesson;
    int32_t Target;
    const char* Text;
    bool IsToTap = false;
} Steps[] = {
    {Id::SeasonPassESEvent, 0, "TUTORIAL_SEASONPASS_EVENT_000"},
    {Id::SeasonPassESEvent, 1, "TUTORIAL_SEASONPASS_EVENT_001"},
    {Id::SeasonPassESEvent, 2, "TUTORIAL_SEASONPASS_EVENT_002"},
    {Id::SeasonPassESEvent, 2, "TUTORIAL_SEASONPASS_EVENT_003"},
    {Id::SeasonPassNSEvent, 0, "TUTORIAL_SEASONPASS_EVENT_000"},
    {Id::SeasonPassNSEvent, PlayButton, "TUTORIAL_SEASONPASS_EVENT_001_NS"},
    {Id::SeasonPassNSEvent, 2, "TUTORIAL_SEASONPASS_EVENT_002"},
    {Id::SeasonPassNSEvent, 2, "TUTORIAL_SEASONPASS_EVENT_003"},
    {Id::BingoEvent, 0, "TUTORIAL_BINGO_EVENT_000"},
    {Id::BingoEvent, 1, "TUTORIAL_BINGO_EVENT_001"},
    {Id::BingoEvent, 2, "TUTORIAL_BINGO_EVENT_002"},
    {Id::CoopMonsterBattleESEvent, 0, "TUTORIAL_COOPMONSTERBATTLE_000"},
    {Id::CoopMonsterBattleESEvent, 1, "TUTORIAL_COOPMONSTERBATTLE_001"},
    {Id::CoopMonsterBattleESEvent, 2, "TUTORIAL_COOPMONSTERBATTLE_002"},
    {Id::CoopMonsterBattleESRewardBox, 0, "TUTORIAL_COOPMONSTERBATTLE_REWARD_BOX_000"},
    {Id::CoopMonsterBattleESRewardBox, 0, "TUTORIAL_COOPMONSTERBATTLE_REWARD_BOX_001", true},
    {Id::CoopMonsterBattleNSEvent, 0, "TUTORIAL_COOPMONSTERBATTLE_000"},
    {Id::CoopMonsterBattleNSEvent, PlayButton, "TUTORIAL_COOPMONSTERBATTLE_001"},
    {Id::CoopMonsterBattleNSEvent, 2, "TUTORIAL_COOPMONSTERBATTLE_002"},
    {Id::CoopMonsterBattleNSRewardBox, 0, "TUTORIAL_COOPMONSTERBATTLE_REWARD_BOX_000"},
    {Id::CoopMonsterBattleNSRewardBox, 0, "COOPMONSTERBATTLE_REWARDBOXHELPMESS4_NS", true},
    {Id::SearchEvent, 1, "TUTORIAL_SEARCHEVENT_001"},
    {Id::SearchEvent, 2, "TUTORIAL_SEARCHEVENT_002"},
    {Id::SearchEvent, 0, "TUTORIAL_SEARCHEVENT_003"},
    {Id::SearchEvent, 1, "TUTORIAL_SEARCHEVENT_004"},
    {Id::SearchEventFriendAdd, 0, "TUTORIAL_SEARCHEVENT_005", true},
    {Id::BeginnerEvent, 0, "TUTORIAL_BEGINNEREVENT_001"},
    {Id::BeginnerEvent, 1, "TUTORIAL_BEGINNEREVENT_002"},
    {Id::BeginnerEvent, 1, "TUTORIAL_BEGINNEREVENT_003"},
    {Id::FashionFortune, 0, "FASHIONFORTUNE_TUTORIAL_1"},
    {Id::FashionFortune, 1, "FASHIONFORTUNE_TUTORIAL_2"},
    {Id::FashionFortune, 2, "FASHIONFORTUNE_TUTORIAL_3"},
    {Id::LogTrial, 0, "LOGTRIAL_TUTORIAL_1"},
    {Id::LogTrial, 0, "LOGTRIAL_TUTORIAL_4"},
    {Id::LogTrial, 1, "LOGTRIAL_TUTORIAL_2"},
    {Id::LogTrial, 2, "LOGTRIAL_TUTORIAL_3"},
};

// Variants of a lesson can share a step, as the two season pass lessons do. A lesson without a row
// here is played but not reported, so a new one needs rows in both tables.
constexpr std::pair<Id, STEP> Notes[] = {
    {Id::SeasonPassESEvent, STEP::ISLAND_SEASONPASS},
    {Id::SeasonPassNSEvent, STEP::ISLAND_SEASONPASS},
    {Id::BingoEvent, STEP::ISLAND_BINGO},
    {Id::CoopMonsterBattleESEvent, STEP::ISLAND_COOPMONSTERBATTLE},
    {Id::CoopMonsterBattleNSEvent, STEP::ISLAND_COOPMONSTERBATTLE},
    {Id::CoopMonsterBattleESRewardBox, STEP::ISLAND_COOPMONSTERBATTLE_REWARDBOX},
    {Id::CoopMonsterBattleNSRewardBox, STEP::ISLAND_COOPMONSTERBATTLE_REWARDBOX},
    {Id::SearchEvent, STEP::ISLAND_SEARCHEVENT},
    {Id::BeginnerEvent, STEP::ISLAND_BEGINNEREVENT},
    {Id::SearchEventFriendAdd, STEP::ISLAND_SEARCHEVENTFRIENDADD},
    {Id::LogTrial, STEP::ISLAND_LOGTRIAL},
    {Id::FashionFortune, STEP::ISLAND_FASHIONFORTUNE},
};

Ref<SceneObject> Find(const Ref<SceneObject>& screen, const Step& step) {
    if (step.Target == PlayButton)
        return HomeGame::IsExist() ? HomeGame::Instance()->Plays->GetPlayButton() : Ref<SceneObject>();
    // The first target that matches both lesson and phase wins. Its PositionTarget, if set, is
    // pointed at instead of the marked object itself.
    for (const Ref<TutorialTarget>& target : screen->GetComponents<TutorialTarget>(Search::Below))
        if (target->Function == step.Lesson && target->IndexPhase == step.Target)
            return target->PositionTarget ? target->PositionTarget : target->GetSceneObject();
    return nullptr;
}

} // namespace

Task<> EventLessons::Play(Ref<SceneObject> screen, Id lesson) {
    // Being a named local of the coroutine, this lasts through all the waits below and is released
    // when Play ends.
    const HeldInput held;
    for (const Step& step : Steps) {
        if (step.Lesson != lesson) continue;
        // A step whose object isn't found is skipped, and the lesson goes on with the next one.
        // The wait keeps two steps from being shown at once.
        if (const Ref<SceneObject> about = Find(screen, step))
            co_await ButtonLessons::Point(about, {step.Text}, step.IsToTap);
    }
    // Reported after the last step, even if some or all of them were skipped.
    for (const auto& [of, step] : Notes)
        if (of == lesson) ActionLog::Send_step({.step = step, .place = Define::ActionLog::TutorialPlace::Island});
}
