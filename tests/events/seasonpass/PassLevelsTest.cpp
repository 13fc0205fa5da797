/*
 * Tests the season pass, first its rules and then its screen. PassLevels turns the points in the
 * save into levels and hands out the presents of the free and the ticket track; it is created anew
 * wherever needed, because progress lives in the shared save and not in the object. Win adds
 * points and lets the levels be reached. Other tests compare what the ticket dialog promises with
 * the design tables, check the balance for an ordinary player, or open the event and tap its
 * cells.
 */
#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "core/define/IslandTutorialData.h"
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/EventTest.h"
#include "events/seasonpass/PassLevels.h"
#include "events/seasonpass/SeasonPassTicketBuyPopup.h"
#include "events/seasonpass/SeasonPassUnitController.h"
#include "popups/items/RewardUnit.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/items/Item.h"
#include "shop/sales/SaleLists.h"
#include "ui/dialogs/UiHooks.h"

#include <map>

namespace {

using Track = PassLevels::Track;

struct PassLevelsTest
    : EventTest<&ScheduleManager::mCurrentSchedule_SeasonPassES, &ScheduleManager::mCurrentSchedule_SeasonPassESData> {
    PassLevelsTest() {
        Begin("SeasonPass", "EventSeasonPassData00001");
        Design = ScheduleManager::Instance()->mCurrentSchedule_SeasonPassESData;
        Reached = ScheduleManager::Instance()->mCurrentSave_SeasonPassES();
    }
    // Adds to the total, so a test that aims at a certain level has to subtract what is already
    // there. Reach must follow, as it works on the new total.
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
    // Pairs of points and expected level, set around the limits: one point short of a level keeps
    // the lower one, the exact sum reaches it, and points beyond the last level change nothing.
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
    // The object was made before the points came and has to see them, since it reads the save.
    Win(Design->GetNeedTokenTotal(2));
    EXPECT_TRUE(levels.Take(1, Track::Ticket).IsEmpty()) << "without a ticket";
    EXPECT_EQ(levels.Take(1, Track::Free).Count(), 1);
    EXPECT_TRUE(levels.Take(1, Track::Free).IsEmpty());
    Reached->IsPurchasedTicket = true;
    // Collects what is left up to level 2: the free present of level 1 is gone already, while the
    // ticket track is still untouched. Levels start at 0, which has presents, too.
    levels.TakeAll();
    for (int32_t level = 0; level <= 2; ++level)
        for (const Track track : {Track::Free, Track::Ticket}) EXPECT_TRUE(levels.IsTaken(level, track)) << level;
    EXPECT_FALSE(levels.IsTaken(3, Track::Free));
}

// A player who buys the ticket at the end gets exactly the rewards that were shown, including replacements for items
// they already own.
TEST_F(PassLevelsTest, PromisesWhatATicketBrings) {
    // An item from the ticket track that the player now owns, so a replacement has to be both
    // shown and given.
    Data::UserData::Instance()->mItem->AddItem(110003, 1, 0);
    PassLevels levels(Design, Reached);
    for (const int32_t level : {3, 9, 20}) {
        // GetNeedTokenTotal counts from the start, therefore the points already won are taken off.
        Win(Design->GetNeedTokenTotal(level) - Reached->CurrentSeasonPassPointTotal);
        // Empties the free track before the ticket is bought. Otherwise the TakeAll below would
        // mix free presents with those of the ticket, and the lists would not match.
        levels.TakeAll();
        const PassLevels::Owed owed = levels.OwedForTicket();
        // Levels 0 to level make level + 1 presents, less those taken in earlier rounds: 4 for
        // level 3, then 10 - 4 = 6 for level 9, then 21 - 10 = 11 for level 20.
        EXPECT_EQ(owed.Presents, level + 1 - Reached->TicketRewardReceiveDataList.Count());
        Reached->IsPurchasedTicket = true;
        const List<WinEntry> given = levels.TakeAll();
        // Stops the test on different lengths, because the loop uses one index for both lists.
        ASSERT_EQ(given.Count(), owed.Items.Count());
        for (int i = 0; i < given.Count(); ++i)
            EXPECT_EQ(std::pair(given[i].ItemId, given[i].Num), std::pair(owed.Items[i].ItemId, owed.Items[i].Num));
        // Takes the ticket back, so that the next levels are reached without it and become owed
        // again.
        Reached->IsPurchasedTicket = false;
    }
}

// The ticket must not be sold for clothes that the player already owns.
TEST_F(PassLevelsTest, SellsATicketForWhatIsOnItsLine) {
    // A sale made by hand, since the dialog needs one to show.
    const auto setting = New<SaleSettingDatas::SaleSettingData>();
    setting->shopid = 110003001;
    setting->specialofferid = -1;
    const auto sale = SaleLists::CreateSaleItem(setting);
    for (const char* season : {"SeasonPass", "SeasonPassNS"}) {
        const Text file = Format("{0}/../baked/tables_new/Event{1}Data00001.bytes", Folders::Package(), season);
        const auto design = New<EventSeasonPassNSData>();
        ASSERT_TRUE(ReadDesignTable(TypeOf<EventSeasonPassNSData>, design.Get(), Files::Read(file)));
        // Sums up the ticket track by item, as the same item may lie on several levels. The dialog
        // is later reduced to the same form, which makes the two comparable.
        std::map<int32_t, int32_t> given;
        for (const auto& level : design->SeasonPassRewardDataList) {
            const auto& tables = design->SeasonPassRewardTableDataList;
            const auto* table = tables.Find([&](const auto& it) { return it->TableID == level->TicketRewardTableId; });
            for (const auto& item : (*table)->EventSeasonPassItemDataList) {
                EXPECT_FALSE(GetTables().MyMewkinClothesMasterData->IsFreeClothes(item->ItemID)) << "everybody has it";
                given[item->ItemID] += item->ItemNum;
            }
        }
        const PassLevels levels(design, Reached);
        // Opens the dialog, reads the item sums from its units and closes it again. It asks for
        // the presents at each call, so the second call sees the clothes added in between.
        const auto promise = [&] {
            const List<WinEntry> presents = levels.AllForTicket();
            const auto closed = Ask(SeasonPassTicketBuyPopup::Show(Format("{0}TicketBuyPopup_00001", season), sale,
                                                                   Design->GetTicketMessage(), presents));
            std::map<int32_t, int32_t> promised;
            const auto units = Manager->CurrentPopup()->GetSceneObject()->GetComponents<RewardUnit>(Search::Below);
            EXPECT_EQ(units.Count(), presents.Count()) << "there is room for each";
            for (int i = 0; i < units.Count(); ++i) {
                // The units stand in the order of the presents. An empty label means one piece;
                // otherwise one leading sign is cut off and the rest read as a number, so "x30"
                // gives 30. Text that is no number gives 0 and makes the comparison fail.
                const Text num = units[i]->GetTransform()->Find("Num")->GetComponent<Label>()->GetText();
                promised[presents[i].ItemId] = num.IsEmpty() ? 1 : ParseOr(num.View().substr(1), 0);
            }
            Manager->CurrentPopup()->PushBackKey();
            // The dialog must be gone before the next call, which takes whatever popup is current.
            RunUntil([&] { return !closed.IsRunning(); });
            return promised;
        };
        EXPECT_EQ(promise(), given) << season;
        // The map is sorted by item id, so the last key is the highest one, which is a piece of
        // clothing here.
        const int32_t clothes = given.rbegin()->first;
        Data::UserData::Instance()->mItem->AddItem(clothes, 1, 0);
        const auto left = promise();
        EXPECT_FALSE(left.contains(clothes)) << season;
        // The clothes that are owned turn into more of item 2, so its sum must exceed the one from
        // the table.
        EXPECT_GT(left.at(2), given[2]) << "jewels come in their place";
    }
}

TEST_F(PassLevelsTest, CountsTokensFromElsewhere) {
    Data::UserData::Instance()->mItem->SetSeasonPassESToken(7);
    // Moves the 7 tokens from the items into the points. The items must end at 0, or the next call
    // would count them again.
    PassLevels(Design, Reached).TakeTokens(Define::Item::Id::SeasonPassESEventToken);
    EXPECT_EQ(Reached->CurrentSeasonPassPointTotal, 7);
    EXPECT_EQ(Data::UserData::Instance()->mItem->SeasonPassESToken(), 0);
}

// An average player wins 15 stages a day, most of them at the first try. They should reach two thirds of the levels.
TEST_F(PassLevelsTest, GivesAnOrdinaryPlayerTwoThirds) {
    constexpr int32_t Days = 13, FirstTries = 9, Others = 6, Pieces = 265; // pieces cleared in a stage
    // The rate is in ten-thousandths of a token for each piece, rounded down: a rate of 1000 would
    // give 265 * 1000 / 10000 = 26.
    const int32_t ofStage = Pieces * Design->SeasonPassBaseData->TokenCreateRate / 10000;
    // A stage won at the first try counts double, so a day brings 2 * 9 + 6 = 24 shares and 13
    // days bring 312.
    Win(Days * (2 * FirstTries + Others) * ofStage);
    const PassLevels levels(Design, Reached);
    // A whole percentage of the last level, rounded down, with both bounds below included.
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
    // Tells whether a tap makes the game save: the mark is lowered before the tap and read two
    // frames later. The pointer to the method lets both buttons share these steps.
    const auto writes = [&](void (SeasonPassUnitController::*tap)()) {
        data.mSaveDataExist = false;
        (first->GetComponent<SeasonPassUnitController>().Get()->*tap)();
        Frames(2);
        return data.mSaveDataExist;
    };
    // Comes first, on a cell where nothing has been taken; the free present afterwards proves that
    // a tap on this cell can write at all.
    EXPECT_FALSE(writes(&SeasonPassUnitController::OnClickTicketRewardReceive)) << "without a ticket";
    EXPECT_TRUE(writes(&SeasonPassUnitController::OnClickFreeRewardReceive));
    EXPECT_TRUE(PassLevels(Design, Reached).IsTaken(0, Track::Free));
}

TEST_F(PassLevelsTest, TellsThatABagOfMaterialsWaitsInThePresentBox) {
    Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::SeasonPassESEvent);
    // Puts the bag in front of each table, whichever one the first cell uses. This has to happen
    // before Show, so that the screen is built from the changed design.
    for (const auto& table : Design->SeasonPassRewardTableDataList)
        table->EventSeasonPassItemDataList.First()->ItemID = static_cast<int32_t>(Define::Item::Id::MaterialBag);
    const auto left = Ask(Event().Show());
    Frames(5);
    const auto first = Scenes::FindAll<SeasonPassHorizontalViewController>().First()->FindCell(0);
    first->GetComponent<SeasonPassUnitController>()->OnClickFreeRewardReceive();
    RunUntil([&] { return Manager->CurrentPopup()->Id() == "GetItemPopup"; });
    EXPECT_EQ(FindObject<Label>("GetItemPopup/Panel/Message")->GetText(),
              LocalizeManager::GetWording("COMMON_MATERIAL_PRESENTBOX"));
}

// Players want to see the clothes on their cat before they buy a ticket.
TEST_F(PassLevelsTest, ShowsClothesThatCannotBeTakenYet) {
    Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::SeasonPassESEvent);
    List<int32_t> seen;
    // Records the ids instead of opening a preview. The hook holds a reference to a local list, so
    // it must not be called after this test.
    UiHooks::PreviewDress = [&](const List<int32_t>& ids, const Callback<>&) { seen = ids; };
    constexpr int32_t Wreath = 110003, Level = 9;
    Win(Design->GetNeedTokenTotal(Level));
    // Makes the points from before equal to those of now, so the screen has no rise to play before
    // the tap.
    Reached->BeforeSeasonPassPoint = Reached->CurrentSeasonPassPointTotal;
    const auto left = Ask(Event().Show());
    RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
    Frames(5);
    const auto line = Scenes::FindAll<SeasonPassHorizontalViewController>().First();
    // Level 9 is reached but there is no ticket, so the tap can't take the present and has to lead
    // to the preview.
    line->FindCell(Level)->GetComponent<SeasonPassUnitController>()->OnClickTicketRewardReceive();
    EXPECT_EQ(seen, List<int32_t>{Wreath});
}

TEST_F(PassLevelsTest, IsCheeredByThePlayersCatWhileItRises) {
    UiHooks::ShowMyMewkin = &AvatarPicture::ShowMyMewkin;
    // Sets the total without touching BeforeSeasonPassPoint, which leaves a rise for the screen to
    // show.
    Reached->CurrentSeasonPassPointTotal = Design->GetNeedToken(1);
    const auto left = StartProcessTask(Event().Show());
    // Cat, avatar and animator appear one after the other while the screen loads. Each missing one
    // makes the condition false for that frame, and the search starts again in the next.
    RunUntil([] {
        const List<Ref<AvatarPicture>> cats = Scenes::FindAll<AvatarPicture>();
        const Ref<AvatarController> cat = cats.IsEmpty() ? Ref<AvatarController>() : cats.First()->Avatar();
        const Ref<Animator> moves = cat ? cat->GetSceneObject()->GetComponent<Animator>(Search::Below) : nullptr;
        return moves && moves->Controller()->StateName(moves->CurrentState().ShortId) == "fan_clap";
    });
}

// No store is connected here, so the ticket isn't offered automatically. Its button stays visible if there are enough
// rewards to get.
TEST_F(PassLevelsTest, LeavesNothingOnTheLineWhenTheSeasonIsOver) {
    // Both rounds share one save: the second adds its points to the first and finds the present of
    // level 0 already taken.
    for (const int32_t level : {0, 2}) {
        SCOPED_TRACE(level);
        Win(Design->GetNeedTokenTotal(level));
        EndIn(-5);
        const auto left = Ask(Event().Show());
        // Waits for the dialog by name and until it is playable, then lets some frames pass before
        // the caller presses anything.
        const auto await = [&](const char* dialog) {
            RunUntil([&] { return Manager->CurrentPopup()->Id() == dialog && Manager->CurrentPopup()->IsPlayable(); });
            Frames(15); // clicks that follow too closely are ignored
        };
        await("GetItemPopup");
        // Opening a season that is over hands out the free presents left behind, so they are
        // marked as taken while the popup still shows them.
        EXPECT_TRUE(PassLevels(Design, Reached).IsTaken(level, Track::Free));
        Press("GetItemPopup/Panel/Buttons/Close");
        await("SeasonPassPopup_00001");
        // At level 0 there is too little to gain from a ticket and the button is hidden; at level
        // 2 it stays.
        EXPECT_EQ(FindObject("SeasonPassTicketButton")->IsActive(), level > 0);
        EXPECT_FALSE(FindObject("StagePlayButton")->IsActive());
        Manager->CurrentPopup()->PushBackKey();
        RunUntil([&] { return !left.IsRunning(); });
        // The result of Show tells its caller that the season has ended, and not merely that the
        // screen was closed.
        EXPECT_EQ(*left.Result(), GameEvent::Left::Ended);
    }
}

} // namespace
