// Lessons about the boosters for use during a stage, and about the cats' skills.
#include "analytics/MenuLogs.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "core/define/ActionLog.h"
#include "core/define/TutorialFlag.h"
#include "engine/async/Wait.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/hud/BoosterBar.h"
#include "puzzle/hud/PuzzleBoosterUsePopup.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/lessons/Lesson.h"
#include "puzzle/lessons/Lessons.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "social/UserDataManager.h"

using Kind = Lesson::Kind;
using Define::ActionLog::STEP;
using Define::Item::BoosterId;
using ItemId = Define::Item::Id;

namespace {

constexpr Lesson::Look Plain{.HasMarker = false};

// A booster that the player gets in a lesson, to try it.
struct Gift {
    Kind Lesson;
    // Serves both as the source in the item log and as the index of the player's tutorial flag.
    Lessons::Id Number;
    const char* Text;
    // Chooses the icon and the entry in the puzzle log, while Item is what the player's stock
    // receives.
    BoosterId Booster;
    ItemId Item;
    int32_t Count;
    STEP Step;
};

// The item and the flag are both changed before the one Save, so that they are stored together. A
// save between them could keep the gift without the flag, and the player would count as not having
// had the lesson.
void Give(const Gift& gift) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mItem->AddItemWithActionLog(static_cast<int32_t>(gift.Item), gift.Count,
                                      Define::ActionLog::GET_SPOT::Tutorial, static_cast<int64_t>(gift.Number), 0,
                                      true);
    data->mPlayer->TutorialFlag.On(static_cast<int32_t>(gift.Number));
    UserDataManager::Instance()->Save();
    GetPuzzleLog().useTutorialBoosterData = {gift.Booster, PuzzleLog::UseTutorialBoosterState::UseWait};
    ActionLog::Send_step({.step = gift.Step,
                          .place = Define::ActionLog::TutorialPlace::Puzzle,
                          .ondemand = Define::ActionLog::TutorialType::Ondemand});
}

// During this lesson, touches beside the board don't put the booster back.
void HoldBooster(Lesson& lesson) {
    // Refers to the game's boosters, which must outlive the lesson, since the reset runs in its
    // destructor.
    Boosters& boosters = *lesson.Game.InStageBoosters;
    boosters.mBoosterTutorial = true;
    lesson.AtEnd([&boosters] { boosters.mBoosterTutorial = false; });
}

// Takes the gift by value, so the coroutine owns its copy during all waits. The lesson is only
// referenced. If the icon is missing, the text appears without it and Circle returns at once, but
// the player still gets the gift.
Routine TryOut(Lesson& lesson, Gift gift) {
    HoldBooster(lesson);
    co_await lesson.Begin(gift.Lesson, 0.5f);
    const Ref<SceneObject> icon = lesson.BoosterIcon(gift.Booster);
    co_await lesson.Say(gift.Text, {-520, 0}, {}, icon);
    co_await lesson.Circle(icon);
    lesson.Director->EnableArrow(lesson.Director->mTutorialCircle, true, true);
    // The gift is added before the icons are refreshed, since they would otherwise be redrawn from
    // the old stock. State 1 then marks the wait for the tap, and state 2 the time after it.
    Give(gift);
    lesson.Game.Hud->RefreshBoosterIcons(true);
    co_await Frame();
    lesson.State.mSTutorialState = 1;
    co_await lesson.Tap();
    lesson.State.mSTutorialState = 2;
}

// Returns null if the state manager, the UI root or the slider is missing. Mark then draws no box,
// and the lesson goes on with its text alone.
Ref<SceneObject> BoomerangGauge() {
    const Ref<GameStateManager> game = GameStateManager::HasInstance() ? GameStateManager::Instance() : nullptr;
    return game && game->mUIRoot ? game->mUIRoot->BoosterBoomerangSlider : nullptr;
}

} // namespace

// Gives two of the item, where the lessons for the cross and the swap give one.
Routine Lessons::BoosterPointCrash(Lesson& lesson) {
    co_await TryOut(lesson, {Kind::BoosterPointCrash, Id::BOOSTER_POINT_CRASH, "TUTORIAL_PUZZLE_BOOSTER_POINTCRASH_001",
                             BoosterId::BoosterPointCrush, ItemId::FreeBoosterPointCrush, 2, STEP::PUZZLE_PICKEL});
}

Routine Lessons::BoosterCrossCrash(Lesson& lesson) {
    co_await TryOut(lesson, {Kind::BoosterCrossCrash, Id::BOOSTER_CROSS_CRASH, "TUTORIAL_PUZZLE_BOOSTER_CROSSCRASH_001",
                             BoosterId::BoosterCrossCrush, ItemId::FreeBoosterCrossCrush, 1, STEP::PUZZLE_HUMMER});
}

Routine Lessons::BoosterSwap(Lesson& lesson) {
    co_await TryOut(lesson, {Kind::BoosterSwap, Id::BOOSTER_SWAP, "TUTORIAL_PUZZLE_BOOSTER_SWAP_001",
                             BoosterId::BoosterSwap, ItemId::FreeBoosterSwapCrush, 1, STEP::PUZZLE_SWAP});
}

Routine Lessons::BoosterBoomerang(Lesson& lesson) {
    co_await lesson.Begin(Kind::BoosterBoomerang);
    co_await lesson.Say("TUTORIAL_PUZZLE_BOOSTER_BOOMERANG_002", {-600, -200});
    co_await lesson.Mark(BoomerangGauge());
    co_await lesson.Tap();
    // Replaces the words in the same window, so the box around the gauge stays for the second
    // text.
    co_await lesson.SayMore("TUTORIAL_PUZZLE_BOOSTER_BOOMERANG_003");
    co_await lesson.Tap();
}

Routine Lessons::BeginnerEventBoomerang(Lesson& lesson) {
    co_await lesson.Begin(Kind::BeginnerEventBoomerang);
    co_await lesson.Say("TUTORIAL_BEGINNEREVENT_013", {-600, -200});
    co_await lesson.Mark(BoomerangGauge(), {1.3f, 1.3f});
    co_await lesson.Tap();
}

Routine Lessons::BeginnerEventSwap(Lesson& lesson) {
    // Reads the state anew at each call, so the waits below see it change.
    const auto isIn = [&](StageFlow::STATE state) { return lesson.Game.Flow->mState == state; };
    HoldBooster(lesson);
    co_await lesson.Begin(Kind::BeginnerEventSwap);
    co_await lesson.Say("TUTORIAL_BEGINNEREVENT_021", {50, 50});
    co_await lesson.Tap();
    const Ref<SceneObject> icon = lesson.BoosterIcon(BoosterId::BoosterSwap);
    // The rest of the lesson depends on choosing this icon. Leaving here still releases the
    // booster, as HoldBooster has already added its end action.
    if (!icon) co_return;
    lesson.State.mSTutorialState = 1;
    co_await lesson.Say("TUTORIAL_BEGINNEREVENT_022", {-520, 0}, Plain, icon);
    co_await lesson.Circle(icon);
    lesson.Director->EnableArrow(lesson.Director->mTutorialCircle, true, true);
    // The board's flow is open only during this wait, so that the player can choose the booster.
    // The wait also ends if the icon disappears, since it could no longer be chosen.
    lesson.Lock(false);
    co_await Until([&] { return isIn(StageFlow::STATE::BOOSTER_SELECT) || !icon; });
    lesson.Lock(true);
    lesson.Close();
    lesson.State.mSTutorialState = 2;
    // Relies on the view and its bar, from which the icon above came.
    const Ref<PuzzleBoosterUsePopup> armed = lesson.View()->Boosters->UseUI();
    if (armed) armed->Hold(true);
    // Keeps its own reference and tests it again, because the popup may be gone by the time the
    // lesson ends.
    lesson.AtEnd([armed] {
        if (armed) armed->Hold(false);
    });
    co_await lesson.Say("TUTORIAL_BEGINNEREVENT_023", {250, -450});
    co_await lesson.Mark(armed ? armed->GetSceneObject() : nullptr, {1, 1});
    co_await lesson.Tap();
    lesson.State.mSTutorialState = 4;
    co_await lesson.Say("TUTORIAL_BEGINNEREVENT_024", {50, -250}, Plain);
    co_await lesson.Mark({{8, 7}, {3, 3}, {3.3f, 3.2f}});
    // Ends when the state moves on from 4, or when the booster is no longer being selected, for
    // example because it was put back.
    co_await Until([&] { return lesson.State.mSTutorialState != 4 || !isIn(StageFlow::STATE::BOOSTER_SELECT); });
    lesson.Close();
    // Stays until the booster is neither being selected nor waiting, so that HoldBooster remains
    // in force until then.
    co_await Until([&] { return !isIn(StageFlow::STATE::BOOSTER_SELECT) && !isIn(StageFlow::STATE::BOOSTER_WAIT); });
}

// Pauses the game while the name of the skill is shown, since it would disappear by itself.
Routine Lessons::Skill(Lesson& lesson) {
    co_await lesson.Begin(Kind::Skill, 0.45f);
    lesson.Freeze();
    co_await lesson.Mark(lesson.SkillLabel());
    // Freeze has set the time scale to 0, so this pause is counted in real time.
    co_await RealSeconds(0.25);
    for (const char* text : {"TUTORIAL_PUZZLE_RIREPOWER_SKILL_001", "TUTORIAL_PUZZLE_RIREPOWER_SKILL_002",
                             "TUTORIAL_PUZZLE_RIREPOWER_SKILL_003"}) {
        co_await lesson.Say(text, {-100, -250}, Plain);
        co_await lesson.Tap();
        // Counts the texts that were read: the state goes from 0 to 3 over the three taps.
        ++lesson.State.mSTutorialState;
    }
}
