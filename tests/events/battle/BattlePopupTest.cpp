#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesExtentionData.h"
#include "engine/anim/Animator.h"
#include "engine/platform/Device.h"
#include "engine/sound/SoundClip.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/EventTest.h"
#include "events/battle/BattleTeam.h"
#include "events/battle/CoopMonsterBattleBattleField.h"
#include "events/battle/MonsterBattle.h"
#include "events/frame/EventScreen.h"
#include "save/companions/DressUp.h"
#include "save/items/Item.h"
#include "server/records/ContestRecords.h"

namespace {

struct BattlePopupTest : EventTest<&ScheduleManager::mCurrentSchedule_CoopMonsterBattleES,
                                   &ScheduleManager::mCurrentSchedule_CoopMonsterBattleESData> {
    BattlePopupTest() {
        Begin("CoopMonsterBattle", "EventCoopMonsterBattleData00001");
        Reached = ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleES();
        Battle = New<MonsterBattle>(ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleESData, Reached);
        BattleTeam(Reached).Form(List<BattleTeam::Member>::Empty());
        Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(
            Define::IslandTutorialData::Id::CoopMonsterBattleESEvent);
    }
    void RunUntilOpen(const char* popup) {
        RunUntil([=, this] {
            const Ref<PopupBase> open = Manager->CurrentPopup();
            return open && open->Id() == popup && open->IsPlayable();
        });
    }
    Shared<Data::User::EventCoopMonsterBattleESSave> Reached;
    Shared<MonsterBattle> Battle;
};

// The fight must also end without the server, and if models and animations are missing.
TEST_F(BattlePopupTest, ShowsTheFightToItsEnd) {
    Reached->Mission->IsClear = true;
    Reached->Mission->FinishTime = DateTimeUtil::NowSeconds() - 5;
    const int32_t first = Battle->Standing()->MonsterHp;
    Reached->SetCurrentPointTotal(first + 50);
    const auto left = Ask(Event().Show());
    RunUntilOpen("GetItemPopup");
    EXPECT_EQ(Reached->CurrentLevel, 1);
    Press("GetItemPopup/Panel/Buttons/Close");
    RunUntilOpen("CoopMonsterBattlePopup_00001");
    RunUntil([&] { return !Manager->CurrentPopup().As<EventScreen>()->IsBusy(); });
    EXPECT_EQ(Reached->Monster->Hp, Battle->Standing()->MonsterHp - 50);
    EXPECT_TRUE(ResManager::Instance()->GetAddressableCacheAsset<SoundClip>("DragonStrikes"))
        << "it is heard together with the cats, and has no time to load then";
}

// The player owns all presents before the first cake is thrown.
TEST_F(BattlePopupTest, CountsPresentsOneAfterTheOther) {
    Reached->Mission->IsClear = true;
    Reached->Mission->FinishTime = DateTimeUtil::NowSeconds() - 5;
    Reached->SetCurrentPointTotal(100'000);
    const int32_t before = Data::UserData::Instance()->mItem->Jewel();
    const auto left = Ask(Event().Show());
    RunUntilOpen("GetItemPopup");
    Frames(300); // waits until the jewels have been counted
    const int32_t all = Data::UserData::Instance()->mItem->Jewel() - before;
    EXPECT_EQ(FindObject<Label>("JewelCounter/Number")->GetText(), ToText(before + 5));
    EXPECT_GT(all, 5);
}

TEST_F(BattlePopupTest, PlaysItsMusicAsLoudAsTheDesignSays) {
    ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleESData->BaseData->RaidBGMVolume = 0.5f;
    Event().PlayMusic(0);
    EXPECT_FLOAT_EQ(SoundManager::Instance()->GetNowPlayBgmVolume(), 45);
}

TEST_F(BattlePopupTest, ShowsMonstersAsLargeAsTheDesignSays) {
    const auto headOf = [this](int32_t size, int32_t scale) {
        Battle->Standing()->MonsterSize = size;
        Battle->Standing()->MonsterScale = scale;
        const auto left = Ask(Event().Show());
        RunUntilOpen("CoopMonsterBattlePopup_00001");
        const Vector3 head = Scenes::FindAll<CoopMonsterBattleBattleField>()[0]->GetMonsterHeadPosition();
        Frames(30);
        PressBack();
        RunUntil([&] { return !Manager->CurrentPopup(); });
        return head;
    };
    const Vector3 usual = headOf(1, 100), large = headOf(3, 150);
    EXPECT_FLOAT_EQ(large.y, 1.5f * usual.y);
    EXPECT_GT(large.z, usual.z);
}

// The dialog opens over the battle's screen, which stays open.
TEST_F(BattlePopupTest, StaysWhenItTellsOfNewMaterials) {
    Data::UserData::Instance()->mItem->AddItem(501, 1, 0);
    const auto left = Ask(Event().Show());
    RunUntilOpen("GetMaterialPopup");
    PressBack();
    RunUntilOpen("CoopMonsterBattlePopup_00001");
    Frames(60);
    EXPECT_TRUE(Manager->CurrentPopup());
}

// The player may have won stages of the city since the last visit.
TEST_F(BattlePopupTest, GivesThePrizeForStagesAlsoAfterTheEnd) {
    Reached->CurrentStageDispID = 1 + Battle->Of(MonsterBattle::Gauge::Stages).Needed;
    Reached->IsEventEnd = true;
    const auto left = Ask(Event().Show());
    RunUntilOpen("GetItemPopup");
    EXPECT_TRUE(Battle->Of(MonsterBattle::Gauge::Stages).IsFull);
}

// A player who skips the fight sees its rewards right away, under a single title.
TEST_F(BattlePopupTest, CanBeSkippedAtAnyMoment) {
    for (const int frames : {1, 60, 120, 180, 220}) {
        SCOPED_TRACE(frames);
        Reached->Mission->IsClear = frames % 20 == 0;
        Reached->Mission->FinishTime = DateTimeUtil::NowSeconds() - 5;
        const int32_t level = Reached->CurrentLevel;
        Reached->SetCurrentPointTotal(4 * (Reached->Monster->Hp + 5));
        Reached->UserList[0]->UserType = 3;
        Reached->UserList[0]->TokenNum = 4 * 2000;
        const auto left = Ask(Event().Show());
        RunUntil([] { return FindObject("CoopMonsterBattlePopup/Frame/SkipButtonObject")->IsActiveInHierarchy(); });
        Frames(frames);
        PressBack();
        RunUntilOpen("GetItemPopup");
        EXPECT_GT(Reached->CurrentLevel, level);
        int dialogs = 0;
        while (Manager->CurrentPopup()->Id() == "GetItemPopup") {
            Frames(60);
            Press("GetItemPopup/Panel/Buttons/Close");
            ++dialogs;
            Frames(60);
        }
        EXPECT_LE(dialogs, 3);
        RunUntil([&] {
            const Ref<EventScreen> screen = Manager->CurrentPopup().As<EventScreen>();
            return screen && !screen->IsBusy();
        });
        EXPECT_FALSE(FindObject("CoopMonsterBattlePopup/Frame/BurpObject")->IsActive());
        PressBack();
        RunUntil([&] { return !Manager->CurrentPopup(); });
    }
}

// Skipping the scene of one monster must not make the next one fall.
TEST_F(BattlePopupTest, LeavesTheNextMonsterStandingAfterASkip) {
    Reached->Mission->FinishTime = DateTimeUtil::NowSeconds() - 5;
    Reached->UserList[0]->UserType = 3;
    Reached->UserList[0]->TokenNum = 4 * (Reached->Monster->Hp + 5);
    const auto left = Ask(Event().Show());
    RunUntil([] {
        const auto hunger = FindObject<Label>("CoopMonsterBattlePopup/Frame/Monster/MonsterHp");
        return hunger && hunger->GetText() == LocalizeManager::GetWording("COOPMONSTERBATTLE_MONSTER_FULL");
    });
    Frames(10);
    PressBack();
    RunUntilOpen("GetItemPopup");
    Frames(60);
    for (const Ref<Animator>& body : Scenes::FindAll<Animator>()) EXPECT_FALSE(body->CurrentState().Is("Down"));
}

TEST_F(BattlePopupTest, ShowsTheEffectOfWornClothesAtTheEndOfAMonster) {
    const auto extra = New<MyMewkinClothesExtentionData::MyMewkinClothesExtentionModel>();
    extra->Id = 120000; // a face that every player has
    extra->Type = static_cast<int32_t>(Data::User::DressUp::ExtentionProcType::ChangeEffectTemplate);
    extra->TemplateName = "EfcHitBossQuest";
    const auto table = GetTables().MyMewkinClothesExtentionData = New<MyMewkinClothesExtentionData>();
    table->MyMewkinClothesExtentionList.Add(extra);
    table->Initialize();
    Reached->Mission->FinishTime = DateTimeUtil::NowSeconds() - 5;
    Reached->UserList[0]->UserType = 3;
    Reached->UserList[0]->TokenNum = 4 * (Reached->Monster->Hp + 5);
    const auto left = Ask(Event().Show());
    const auto isEffect = [](const Ref<Transform>& each) {
        return each->GetSceneObject()->Name() == "EfcHitBossQuest(Clone)";
    };
    RunUntil([&] { return static_cast<bool>(Scenes::FindAll<Transform>().Find(isEffect)); });
    RunUntilOpen("GetItemPopup");
}

TEST_F(BattlePopupTest, ShowsTheVerdictAlsoToATeamWithoutCakes) {
    Reached->Mission->BeforeMissionProgress = 0;
    Reached->Mission->MissionProgress = 2; // this progress is counted up first
    const auto left = Ask(Event().Show());
    RunUntil([&] { return Reached->Mission->BeforeMissionProgress == 2; });
    Reached->Mission->FinishTime = DateTimeUtil::NowSeconds() - 5;
    RunUntil([] { return FindObject("CoopMonsterBattlePopup/Frame/MissionFailure")->IsActive(); });
    RunUntilOpen("CoopMonsterBattlePopup_00001");
    RunUntil([&] { return !Manager->CurrentPopup().As<EventScreen>()->IsBusy(); });
    EXPECT_GT(Reached->Mission->FinishTime, DateTimeUtil::NowSeconds()) << "the next mission has begun";
}

// The server returns thrown cakes unless it knows when the mission has ended.
TEST_F(BattlePopupTest, TellsOfAnEarlyEndUntilTheServerKnowsIt) {
    Device::Get().FixedReachability = Network::Local;
    List<Text> told;
    bool isAway = true;
    Web.On("/", {.Body = "{}"});
    Web.On("/raid/status", [&](const WebCall& call) {
        if (!isAway) told.Add(Text(std::string(reinterpret_cast<const char*>(call.Body.Data()), call.Body.Count())));
        return ScriptedAnswer{.Status = isAway ? 500 : 200, .Body = "{}"};
    });
    Battle->CompleteMission();
    Reached->SetCurrentPointTotal(5);
    const int64_t end = Reached->Mission->FinishTime - 1;
    Battle->AttackNow();
    const int64_t early = Reached->Mission->FinishTime - 1;
    const auto left = Ask(Event().Show());
    RunUntil([&] { return Reached->CurrentPointTotal() == 0; });
    isAway = false;
    RunUntil([&] { return told.Count() > 1; });
    EXPECT_TRUE(told[0].Contains(ToText(early))) << told[0].View();
    EXPECT_TRUE(told[1].Contains(ToText(end))) << told[1].View();
}

// An average player wins 15 stages a day, most of them at the first try, like their friends, and completes two missions
// out of three. They should get two thirds of the rewards.
TEST_F(BattlePopupTest, GivesAnOrdinaryPlayerTwoThirds) {
    constexpr int32_t Days = 8, FirstTries = 9, Others = 6, Pieces = 265; // pieces cleared in a stage
    const auto& rates = *ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleESData->BaseData;
    const int32_t own = (2 * FirstTries + Others) * (Pieces * rates.TokenCreateRateNormal / 10000);
    for (int32_t day = 0; day < Days; ++day) {
        for (const auto& member : Reached->UserList) {
            member->UserType = 3;
            member->TokenNum = own;
        }
        Reached->SetCurrentPointTotal(own);
        Reached->Mission->IsClear = day % 3 != 2;
        Battle->Attack();
    }
    int32_t all = 0, done = 0;
    for (const auto& monster : ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleESData->RewardDataList) {
        all += monster->MonsterHp;
        if (monster->Level <= Reached->CurrentLevel) done += monster->MonsterHp;
    }
    done += Battle->Standing()->MonsterHp - Reached->Monster->Hp;
    EXPECT_GT(done * 100 / all, 55);
    EXPECT_LT(done * 100 / all, 80);
    RecordProperty("share", done * 100 / all);
}

} // namespace
