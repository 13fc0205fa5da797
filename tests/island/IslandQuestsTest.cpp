#include "island/quests/IslandQuests.h"

#include "IslandSceneTest.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/puzzle/RepelStageDatas.h"
#include "design/puzzle/StageDatas.h"
#include "engine/objects/Transform.h"
#include "island/IslandProgressManager.h"
#include "island/NextProgressMarkers.h"
#include "island/NextProgressUI3DController.h"
#include "island/companions/IslandAreaManager.h"
#include "island/quests/IslandSectionQuestController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "island/signs/MonsterUI3DController.h"
#include "popups/items/RewardUnit.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "session/StageContext.h"

namespace {

using Spot = IslandSectionRepelQuestController;

using Kind = IslandData::eProgressType;

constexpr int32_t FightStage = 19000;

struct IslandQuestsTest : IslandSceneTest {
    int32_t Stages = 0; // how often the player was sent to a stage

    IslandQuestsTest() {
        Save().mItem->SetAcorn(100);
        IslandHooks::BeginStage = [this] { ++Stages; };
        for (int32_t id = 1; id < IdOf("S0004_02"); ++id) Save().mIsland->SetProgress(0, id, false);
        Island->Markers->UpdateProgressUI();
    }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static int32_t IdOf(const char* key) { return GetTables().IslandMasterData->GetProgressIdFromObjectName(key); }
    static bool IsPassed(const char* key) { return Save().mIsland->IsPassedProgressKey(key); }
    bool IsMonsterThere() const {
        return Island->IslandRoot->GetTransform()->Find("Sections/Repel1/Spot")->ChildCount() > 0;
    }
    // Waits for the end of the scene, and closes all dialogs on the way.
    void WaitForShow() {
        Frames(2);
        RunUntil(
            [&] {
                const Ref<PopupBase> dialog = Manager->CurrentPopup();
                if (dialog && dialog->IsPlayable() && dialog->Id() != "RepelStagePlayPopup") dialog->Close();
                return !Island->mIsMakeProgress && !dialog;
            },
            4000);
    }
    void Make(const char* key) {
        Island->Markers->Make(IdOf(key));
        WaitForShow();
        ASSERT_TRUE(IsPassed(key));
    }
    // Completes the step that leads to the monster, and opens its dialog.
    void Meet() {
        Make("S0004_02");
        Make("S0004_03");
        ASSERT_TRUE(Island->Quests->Continue());
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        ASSERT_EQ(Manager->CurrentPopup()->Id(), "RepelStagePlayPopup");
    }
};

TEST_F(IslandQuestsTest, AMonsterHoldsTheStepUpUntilItIsBeaten) {
    EXPECT_FALSE(IsMonsterThere());
    Meet();
    EXPECT_TRUE(IsMonsterThere());
    const auto place = Island->IslandRoot->GetTransform()->Find("Sections/Repel1")->GetComponent<Spot>();
    EXPECT_EQ(place->Signs().First()->MonsterId(), 56) << "the map of the island shows it";
    Press("RepelStagePlayPopup/Play");
    RunUntil([&] { return Stages == 1; });
    EXPECT_EQ(GetStageContext().mStageType, Define::Stage::StageType::Repel);
    EXPECT_EQ(GetStageContext().mStage->stageid, FightStage);

    // After a lost fight, the dialog doesn't open again by itself.
    EXPECT_FALSE(Island->Quests->Continue());
    EXPECT_FALSE(IsPassed("S0004_04"));
    EXPECT_EQ(Island->Markers->GetNeedAcornMin(), 0) << "the player can try again for nothing";

    const int32_t acorns = Save().mItem->Acorn();
    Save().mStages->SetPuzzleStageClear(FightStage, 100, 0);
    ASSERT_TRUE(Island->Quests->Continue());
    WaitForShow();
    EXPECT_TRUE(IsPassed("S0004_04"));
    EXPECT_FALSE(IsMonsterThere());
    EXPECT_TRUE(place->Signs().IsEmpty());
    EXPECT_EQ(Save().mItem->Acorn(), acorns + 30) << "it costs nothing, and brings something";
    EXPECT_FALSE(Island->Quests->Continue());
}

TEST_F(IslandQuestsTest, EachFightHasItsStepAndItsPlace) {
    const IslandData& steps = *GetTables().IslandMasterData;
    for (const auto& [id, fight] : GetTables().RepelStageMasterData->datas) {
        const auto* step = steps.progressList.Find([id = id](const auto& one) {
            const auto* quest = one->FindEvent(Kind::RepelQuest);
            return quest && quest->param == id;
        });
        ASSERT_TRUE(step) << id;
        const auto before = steps.GetProgressDataFromObjectName((*step)->unlockconditions.First());
        EXPECT_TRUE(before->FindEvent(Kind::RepelQuestPrepare)) << id;
        EXPECT_TRUE(Island->Quests->GetBattleCamera(id)) << id;
    }
}

TEST_F(IslandQuestsTest, SomebodyIsAfraidOfAMonsterAsLongAsItIsThere) {
    constexpr int32_t Somebody = 8031;
    const auto find = [&] { return Island->Residents->GetMewkinResidentFromMewkinId(Somebody); };
    Island->Markers->Make(IdOf("S0004_02"));
    RunUntil([&] { return IsMonsterThere(); }, 4000);
    EXPECT_FALSE(find()) << "it comes out of nowhere when the player looks there";
    WaitForShow();
    const Ref<Transform> place = Island->IslandRoot->GetTransform()->Find("Sections/Repel1/Afraid");
    ASSERT_TRUE(find());
    EXPECT_TRUE(find()->CheckAnimationName("island_normal_run_fire"));
    EXPECT_EQ(find()->GetTransform()->Position(), place->Position());

    BuildAgain(); // as after a restart of the game
    RunUntil([&] { return static_cast<bool>(find()); });
    for (const char* key : {"S0004_03", "S0004_04"}) Save().mIsland->SetProgress(0, IdOf(key), false);
    Island->Quests->UpdateSections();
    EXPECT_FALSE(IsMonsterThere());
    EXPECT_FALSE(find());
}

TEST_F(IslandQuestsTest, AMonsterComesWithTheLastStepBeforeItInAnyOrder) {
    for (int32_t id = 1; id < IdOf("S0003_04"); ++id) Save().mIsland->SetProgress(0, id, false);
    Island->Markers->UpdateProgressUI();
    const Ref<Transform> spot = Island->IslandRoot->GetTransform()->Find("Sections/Repel2/Spot");
    Make("S0003_05");
    Frames(100); // long enough to load the monster
    EXPECT_EQ(spot->ChildCount(), 0) << "before anybody warns of it";
    Make("S0003_04");
    EXPECT_EQ(spot->ChildCount(), 1);
}

// The dialog shows the present of the fight's own step, even if other steps are available.
TEST_F(IslandQuestsTest, AFightPromisesThePresentOfItsOwnStep) {
    for (int32_t id = 1; id < IdOf("S0003_07"); ++id) Save().mIsland->SetProgress(0, id, false);
    Save().mIsland->SetProgress(0, IdOf("NS_0007"), false);
    Island->Quests->Open(IdOf("S0003_07"));
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    const auto reward = Manager->CurrentPopup()->GetSceneObject()->GetComponent<RewardUnit>(Search::Below, true);
    EXPECT_TRUE(reward->GetSceneObject()->IsActive());
}

TEST_F(IslandQuestsTest, AFightCanBeLeftOutOrPutOff) {
    Meet();
    Press("RepelStagePlayPopup/Close");
    RunUntil([&] { return !Manager->CurrentPopup(); });
    Frames(30);
    EXPECT_FALSE(IsPassed("S0004_04"));
    const auto other = StartProcessTask(StageLaunch::Choose(1001001));
    RunUntil([&] { return !other.IsRunning(); });
    EXPECT_EQ(GetStageContext().RepelDataId, 0) << "other stages know nothing of it";
    Island->Markers->Make(IdOf("S0004_04")); // as if the player had pressed its marker
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    Press("RepelStagePlayPopup/Skip");
    RunUntil([&] { return IsPassed("S0004_04"); });
    WaitForShow();
    EXPECT_EQ(Stages, 0);
    EXPECT_FALSE(IsMonsterThere());
}

TEST_F(IslandQuestsTest, TheThiefComesWithTheStepBeforeItAndStays) {
    for (int32_t id = IdOf("S0004_02"); id < IdOf("S0006_08"); ++id) Save().mIsland->SetProgress(0, id, false);
    Island->Markers->UpdateProgressUI();
    const Ref<Transform> thief = Island->IslandRoot->GetTransform()->Find("Sections/Drubbo1/Spot");
    EXPECT_EQ(thief->ChildCount(), 0);
    EXPECT_FALSE(Island->Quests->CheckAnyOneClearDrubbo(9981));
    Make("S0006_08");
    EXPECT_TRUE(IsPassed("DB_0001"));
    RunUntil([&] { return thief->ChildCount() == 1; });
    EXPECT_TRUE(Island->Quests->CheckAnyOneClearDrubbo(9981));
}

TEST_F(IslandQuestsTest, OfABranchOnlyOnePartHappens) {
    const auto step = GetTables().IslandMasterData->GetProgressDataFromId(IdOf("S0004_02"));
    const auto part = [&](Kind asks, int32_t about, int32_t condition) {
        using Event = IslandData::ProgressEvent;
        const Event end{Kind::BranchEnd, condition}, one{Kind::RepelQuestPrepare}, other{Kind::BossQuestPrepare};
        step->eventlist = {{asks, about}, {Kind::BranchStart, condition}, one, end, other, end, one, other, end};
        Island->Quests->IsForceRepelOpen = Island->Quests->IsForceBossOpen = false;
        const Task<> show = StartProcessTask(Island->Progress->PerformProgress(step->id));
        RunUntil([&] { return !show.IsRunning(); });
        // 3 for the last part, which has both.
        return Island->Quests->IsForceRepelOpen + 2 * Island->Quests->IsForceBossOpen;
    };
    constexpr int32_t Thief = 9981, Grove = 1;
    EXPECT_EQ(part(Kind::CheckKeyItemComplete, Grove, 2), 3);
    EXPECT_EQ(part(Kind::CheckDrubboAppear, Thief, 4), 1);
    EXPECT_EQ(part(Kind::CheckAreaComplete, Grove, 3), 2);
    for (int32_t id = IdOf("S0004_02"); id < IdOf("DB_0001"); ++id) Save().mIsland->SetProgress(0, id, false);
    EXPECT_EQ(part(Kind::CheckDrubboAppear, Thief, 4), 2);
    EXPECT_EQ(part(Kind::CheckAreaComplete, Grove, 3), 1);
    EXPECT_EQ(part(Kind::CheckKeyItemComplete, Grove, 2), 1);
    Island->IslandAreaManager->GetAreaData(Grove)->ReleaseVersion = IslandAreaManager::FirstVersionToCome;
    EXPECT_EQ(part(Kind::CheckKeyItemComplete, Grove, 2), 2);
}

// The thief was added to the island later, when some players had already built everything.
TEST_F(IslandQuestsTest, NothingIsLeftToDoForAThiefWhoHasNotCome) {
    for (int32_t id = 1; id < IdOf("DB_0001"); ++id) Save().mIsland->SetProgress(0, id, false);
    Island->Markers->UpdateProgressUI();
    EXPECT_TRUE(Island->Markers->ReleaseProgressList.IsEmpty());
}

} // namespace
