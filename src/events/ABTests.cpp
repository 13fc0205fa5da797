/*
 * Keeps the groups that the server offers for each test, assigns the player to them, and answers
 * what the assigned group changes. AddManifest has to fill s_Tests before JudgeABTestGroup draws
 * from it or refreshes the player's entries. The questions of the game don't look at s_Tests: they
 * go through Find to the player's saved entry, whose parameters are read by position. A test that
 * is no longer valid is dropped from the save at the first such question.
 */
#include "events/ABTests.h"

#include "core/define/Stage.h"
#include "core/define/TutorialFlag.h"
#include "design/events/ABTestData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/text/Parse.h"
#include "engine/values/Random.h"
#include "engine/values/Static.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

#include <cmath>

namespace ABTestManager {
namespace {

using Info = Data::User::Player::ABTestInfo;
using Groups = Dict<Group, GroupInfo>;

Static<Dict<Kind, Groups>> s_Tests;
Static<OpeningSkipTiming> s_OpeningSkip;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// Returns the player's group, while the test is running.
Shared<Info> Find(Kind kind) {
    // No entry gives null at once. An expired one is removed and saved here, so even a plain
    // question about a test can write the player's data.
    const Shared<Info> info = ThePlayer().GetABTest(kind);
    if (!info || ThePlayer().IsValidABTest(kind)) return info;
    ThePlayer().RemoveABTest(kind);
    Data::UserData::Instance()->SavePlayerData();
    return nullptr;
}

template <class T = int32_t>
T ParameterOf(const Info& info, int32_t index) {
    // Missing and unreadable parameters both count as 0.
    return index < info.Params.Count() ? Parse<T>(info.Params[index]).ValueOr(0) : 0;
}

int32_t StageNumber() {
    const Shared<Stage> stage = GetStageContext().mStage;
    return stage ? stage->displayid : 0;
}

// These six lessons are shown in every group. The callers then don't look up the test at all.
bool CanSkip(int32_t tutorialid) {
    using enum Define::TutorialFlag::Id;
    for (const auto id : {BOOSTER_POINT_CRASH, BOOSTER_CROSS_CRASH, BOOSTER_SWAP, PUZZLE_BEFORE_BOOSTER_BOOMERANG,
                          PUZZLE_RAGE_TONIC, PUZZLE_REPEL})
        if (tutorialid == static_cast<int32_t>(id)) return false;
    return true;
}

// Draws a group with its AppearanceRate as weight. With rates of 3000 and 2000, the sum is 5000: a
// random 6200 leaves 1200, which falls below 0 at the first group, while 4000 leaves 1000 after
// the first and ends at the second.
const GroupInfo* Draw(const Groups& groups) {
    constexpr int32_t Steps = 10000;
    int32_t sum = 0;
    for (const auto& [group, info] : groups) sum += info.ABTestData->AppearanceRate;
    // The maximum avoids a division by zero when there are no groups or all rates are 0. The loop
    // then finds nothing, and the player stays without a group.
    int32_t left = Random::Range(0, Steps) % std::max(sum, 1);
    for (const auto& [group, info] : groups)
        if ((left -= info.ABTestData->AppearanceRate) < 0) return &info;
    return nullptr;
}

} // namespace

void AddManifest(const Shared<ABTestData>& data, const Shared<tavro_App_API::Schedule>& schedule) {
    s_Tests.GetOrAdd(static_cast<Kind>(data->test_kind))
        .Put(static_cast<Group>(data->AppearanceType), {data, schedule});
}

void JudgeABTestGroup(bool isExistABTest) {
    Data::User::Player& player = ThePlayer();
    if (!isExistABTest) return player.RemoveABTestAll();
    for (const auto& [kind, groups] : s_Tests) {
        const Shared<Info> present = player.GetABTest(kind);
        // If the server has dropped the player's group, nothing changes.
        const GroupInfo* group = present ? groups.Find(present->Group) : Draw(groups);
        // A player who already has a group keeps it, but gets its current manifest and schedule.
        if (group) player.UpdateABTestInfoDic(kind, *group);
    }
    // This removes tests of which no group is left in s_Tests, unlike those that have lost only
    // the player's group.
    for (const Kind kind : player.ABTestInfoDic.Keys())
        if (!s_Tests.Contains(kind)) player.RemoveABTest(kind);
}

int32_t ExecuteABTestPuzzleDifficulty(int32_t moveNumOrigin) {
    const Shared<Info> test = Find(Kind::PuzzleDifficulty);
    if (!test) return moveNumOrigin;
    const float share = ParameterOf<float>(*test, 0) / 100;
    // The parameter is a percentage. 50 turns 25 moves into 12.5, which the default rounding mode
    // takes to the even neighbour, 12.
    return static_cast<int32_t>(std::nearbyint(share * static_cast<float>(moveNumOrigin)));
}

bool IsPuzzleStage1Change() {
    const Shared<Info> test = Find(Kind::Stage1Change);
    return test && test->Group == Group::B;
}

int32_t GetPuzzleResultButtonType(int32_t defaultType) {
    if (GetStageContext().mStageType != Define::Stage::StageType::Normal) return defaultType;
    const Shared<Info> test = Find(Kind::PuzzleResultButtonTypeChange);
    // Parameters 1 and 2 are the first and last stage of the change, both included, and parameter
    // 0 is the button type. With 3, 10 and 20, the stages 10 to 20 get type 3.
    const bool isChanged = test && test->Group == Group::B && ParameterOf(*test, 1) <= StageNumber() &&
                           StageNumber() <= ParameterOf(*test, 2);
    return isChanged ? ParameterOf(*test, 0) : defaultType;
}

OpeningSkipState GetOpeningSkipState() {
    const Shared<Info> test = Find(Kind::OpeningSkip);
    if (!test) return OpeningSkipState::None;
    return test->Group == Group::B   ? OpeningSkipState::SkipMovieAndStory
           : test->Group == Group::C ? OpeningSkipState::DisableSkipMovie
                                     : OpeningSkipState::None;
}

bool IsConfirmABTestPuzzleTutorialSkip(int32_t tutorialid) {
    const Shared<Info> test = CanSkip(tutorialid) ? Find(Kind::PuzzleTutorialSkip) : nullptr;
    // The question comes up only in the one stage of parameter 0, and only while the state is
    // still None.
    return test && ThePlayer().mPuzzleTutorialSkipState == PuzzleTutorialSkipState::None && test->Group == Group::B &&
           ParameterOf(*test, 0) == StageNumber();
}

bool IsPuzzleTutorialSkip(int32_t tutorialid) {
    const Shared<Info> test = CanSkip(tutorialid) ? Find(Kind::PuzzleTutorialSkip) : nullptr;
    // Once skipping is enabled, it applies up to and including the stage of parameter 1.
    return test && ThePlayer().mPuzzleTutorialSkipState == PuzzleTutorialSkipState::SkipEnable &&
           ParameterOf(*test, 1) >= StageNumber();
}

void EnableOpeningSkip(OpeningSkipTiming timing) { s_OpeningSkip = timing; }

OpeningSkipTiming GetOpeningSkipTiming() { return s_OpeningSkip; }

} // namespace ABTestManager
