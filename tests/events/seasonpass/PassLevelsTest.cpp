#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/EventSeasonPassESData.h"
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "events/EventTest.h"
#include "events/seasonpass/PassLevels.h"
#include "events/seasonpass/SeasonPassUnitController.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/items/Item.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using Track = PassLevels::Track;

struct PassLevelsTest
    : EventTest<&ScheduleManager::mCurrentSchedule_SeasonPassES, &ScheduleManager::mCurrentSchedule_SeasonPassESData> {
    PassLevelsTest() {
        Begin("SeasonPass", "EventSeasonPassData00001");
        Design = ScheduleManager::Instance()->mCurrentSchedule_SeasonPassESData;
        Reached = ScheduleManager::Instance()->mCurrentSave_SeasonPassES();
    }
    void Win(int32_t points) {
        Reached->CurrentSeasonPassPointTotal += points;
        PassLevels(Design, Reached).Reach();
    }
    Shared<EventSeasonPassESData> Design;
    Shared<Data::User::EventSeasonPassESSave> Reached;
};

TEST_F(PassLevelsTest, RisesWithThePoints) {
    const PassLevels levels(Design, Reached);
    const int32_t first = Design->GetNeedToken(1), all = Design->GetNeedTokenTotalMax();
    const std::pair<int32_t, int32_t> cases[] = {{0, 0},
                                                 {first - 1, 0},
                                                 {first, 1},
                                                 {all - 1, levels.Last() - 1},
                                                 {all, levels.Last()},
                                                 {all + 99, levels.Last()}};
    for (const auto& [points, level] : cases) EXPECT_EQ(levels.LevelAt(points), level) << points;
}

TEST_F(PassLevelsTest, GivesEachPresentOnce) {
    PassLevels levels(Design, Reached);
    EXPECT_TRUE(levels.Take(1, Track::Free).IsEmpty()) << "not reached yet";
    Win(Design->GetNeedTokenTotal(2));
    EXPECT_TRUE(levels.Take(1, Track::Ticket).IsEmpty()) << "without a ticket";
    EXPECT_EQ(levels.Take(1, Track::Free).Count(), 1);
    EXPECT_TRUE(levels.Take(1, Track::Free).IsEmpty());
    Reached->IsPurchasedTicket = true;
    levels.TakeAll();
    for (int32_t level = 0; level <= 2; ++level)
        for (const Track track : {Track::Free, Track::Ticket}) EXPECT_TRUE(levels.IsTaken(level, track)) << level;
    EXPECT_FALSE(levels.IsTaken(3, Track::Free));
}

TEST_F(PassLevelsTest, CountsTokensFromElsewhere) {
    Data::UserData::Instance()->mItem->SetSeasonPassESToken(7);
    PassLevels(Design, Reached).TakeTokens(Define::Item::Id::SeasonPassESEventToken);
    EXPECT_EQ(Reached->CurrentSeasonPassPointTotal, 7);
    EXPECT_EQ(Data::UserData::Instance()->mItem->SeasonPassESToken(), 0);
}

// Who wins 15 stages a day, most of them at the first try, reaches two levels of three.
TEST_F(PassLevelsTest, GivesAnOrdinaryPlayerTwoThirds) {
    constexpr int32_t Days = 13, FirstTries = 9, Others = 6, Pieces = 265; // that a won stage clears
    const int32_t ofStage = Pieces * Design->SeasonPassBaseData->TokenCreateRate / 10000;
    Win(Days * (2 * FirstTries + Others) * ofStage);
    const PassLevels levels(Design, Reached);
    const int32_t share = 100 * levels.LevelAt(Reached->CurrentSeasonPassPointTotal) / levels.Last();
    EXPECT_GE(share, 55);
    EXPECT_LE(share, 75);
    RecordProperty("share", share);
}

TEST_F(PassLevelsTest, DoesNothingForATapOnWhatIsNotReady) {
    Data::UserData& data = *Data::UserData::Instance();
    data.mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::SeasonPassESEvent);
    const auto left = Ask(Event().Show());
    RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
    Frames(5);
    const auto first = Scenes::FindAll<SeasonPassHorizontalViewController>().First()->FindCell(0);
    const auto writes = [&](void (SeasonPassUnitController::*tap)()) {
        data.mSaveDataExist = false;
        (first->GetComponent<SeasonPassUnitController>().Get()->*tap)();
        Frames(2);
        return data.mSaveDataExist;
    };
    EXPECT_FALSE(writes(&SeasonPassUnitController::OnClickTicketRewardReceive)) << "without a ticket";
    EXPECT_TRUE(writes(&SeasonPassUnitController::OnClickFreeRewardReceive));
    EXPECT_TRUE(PassLevels(Design, Reached).IsTaken(0, Track::Free));
}

TEST_F(PassLevelsTest, IsCheeredByThePlayersCatWhileItRises) {
    UiHooks::ShowMyMewkin = &AvatarPicture::ShowMyMewkin;
    Reached->CurrentSeasonPassPointTotal = Design->GetNeedToken(1);
    const auto left = StartProcessTask(Event().Show());
    RunUntil([] {
        const List<Ref<AvatarPicture>> cats = Scenes::FindAll<AvatarPicture>();
        const Ref<AvatarController> cat = cats.IsEmpty() ? Ref<AvatarController>() : cats.First()->Avatar();
        const Ref<Animator> moves = cat ? cat->GetSceneObject()->GetComponent<Animator>(Search::Below) : nullptr;
        return moves && moves->Controller()->StateName(moves->CurrentState().ShortId) == "fan_clap";
    });
}

// Nobody sells a ticket here.
TEST_F(PassLevelsTest, LeavesNothingOnTheLineWhenTheSeasonIsOver) {
    Win(Design->GetNeedTokenTotal(2));
    EndIn(-5);
    const auto left = Ask(Event().Show());
    const auto await = [&](const char* dialog) {
        RunUntil([&] { return Manager->CurrentPopup()->Id() == dialog && Manager->CurrentPopup()->IsPlayable(); });
        Frames(15); // clicks keep their distance
    };
    await("GetItemPopup");
    EXPECT_TRUE(PassLevels(Design, Reached).IsTaken(2, Track::Free));
    Press("GetItemPopup/Panel/Buttons/Close");
    await("SeasonPassPopup_00001");
    Manager->CurrentPopup()->PushBackKey();
    RunUntil([&] { return !left.IsRunning(); });
    EXPECT_EQ(*left.Result(), GameEvent::Left::Ended);
}

} // namespace
