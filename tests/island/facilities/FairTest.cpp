#include "../IslandSceneTest.h"
#include "core/hooks/IslandHooks.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "engine/sound/SoundSource.h"
#include "guide/stories/StoryLine.h"
#include "island/IslandFocus.h"
#include "island/IslandSectionManager.h"
#include "island/companions/HiddenCompanions.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/Facility0008Controller.h"
#include "island/facilities/FacilityMoves.h"
#include "island/facilities/HostAction.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "island/sections/IslandSection0010Controller.h"
#include "island/sections/IslandSection0011Controller.h"
#include "save/UserData.h"
#include "save/island/Island.h"

namespace {

// Tests on a completely rebuilt island.
struct FairTest : IslandSceneTest {
    using Cat = Ref<MewkinTouristController>;
    static constexpr float Step = 0.1f;

    FairTest() {
        constexpr int32_t MoreThanAll = 400;
        for (int32_t i = 0; i < MoreThanAll; ++i) Data::UserData::Instance()->mIsland->SetProgress(0, i, false);
        Island->Build->Begin();
        RunUntil([&] { return Island->IsEndInit; });
    }
    Ref<FacilityBaseController> Place(int32_t section) const {
        return Island->Sections->GetSectionDataFromSectionId(section)->FacilityController;
    }
    List<Cat> Come(int32_t count) {
        Island->Companions->RemoveMewkinTouristAll();
        for (int32_t i = 0; i < count; ++i) Island->Companions->CreateMewkinTourist(21, 2);
        RunUntil([&] { return Island->Companions->MewkinTouristList.Count() >= count; });
        return Island->Companions->MewkinTouristList;
    }
};

TEST_F(FairTest, EveryPlaceIsVisited) {
    const List<int32_t> sections = {8, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19};
    const List<Cat> cats = Come(sections.Count());
    for (int32_t i = 0; i < sections.Count(); ++i) {
        ASSERT_TRUE(Place(sections[i])->IsOpenFacility) << sections[i];
        cats[i]->GetTransform()->SetPosition(Place(sections[i])->EntranceObject->GetTransform()->Position());
        Place(sections[i])->ChangeTarget(cats[i]);
        EXPECT_TRUE(cats[i]->IsPerforming()) << sections[i];
    }
    Set<int32_t> gone = Set<int32_t>::Empty();
    for (float seconds = 0; seconds < 200 && gone.Count() < cats.Count(); seconds += Step) {
        Frames(1, Step);
        for (int32_t i = 0; i < cats.Count(); ++i)
            if (!cats[i]->IsPerforming()) gone.Add(sections[i]);
    }
    for (const int32_t section : sections) EXPECT_TRUE(gone.Contains(section)) << "nobody leaves " << section;
}

TEST_F(FairTest, ACatchIsGoneWithWhoeverHoldsIt) {
    const Shared<Fishing> fishing = Place(8).As<Facility0008Controller>()->GetFishing();
    const Cat cat = Come(1)[0];
    cat->ChangeTouristState(MewkinTouristController::TouristStates::STAY);
    const auto fish = [&] {
        int32_t count = 0;
        for (const Ref<Transform>& thing : cat->GetTransform()->Children())
            count += thing->Name().StartsWith("Fish") && thing->GetSceneObject()->IsActive();
        return count;
    };
    for (const bool isStory : {true, true, false}) {
        const Routine landing = cat->StartRoutine(Fishing::FishingEnd(fishing, cat, Fishing::Catch::Big, isStory));
        RunUntil([&] { return !landing.IsRunning(); });
        Frames(30);
        EXPECT_EQ(fish(), 1) << "one at a time, and a visitor's is gone at the end";
    }
    fishing->FishAndRodDelete(cat);
    Frames(30);
    EXPECT_EQ(fish(), 0);
}

// Each place to train must have its own figure in front of the cat.
TEST_F(FairTest, EachPlaceToTrainHasItsFigure) {
    const auto dojo = Island->Sections->GetSectionDataFromSectionId(11).As<IslandSection0011Controller>();
    for (int32_t i = 0; i < 3; ++i) {
        RunUntil([&] { return static_cast<bool>(dojo->GetMokujin(i)); });
        const Ref<SceneObject> stand = Place(11)->ExecutePosList[i]->ExecutePosition;
        EXPECT_LT(Distance(dojo->GetMokujin(i)->GetTransform()->Position(), stand->GetTransform()->Position()), 1.1f);
    }
}

TEST_F(FairTest, TheCounterIsFullUntilAStoryLetsTheFiguresGo) {
    const auto taken = [&] {
        int32_t count = 0;
        for (const auto& seat : Place(15)->ExecutePosList) count += seat->IsUsed && seat->DummyAgent->IsActive();
        return count;
    };
    EXPECT_EQ(taken(), 0);
    Place(15)->SetOpen();
    EXPECT_EQ(taken(), Place(15)->ExecutePosList.Count());
    const auto line = New<TalkDatas::TalkData>();
    line->parameters = {"15", "5"};
    const auto section = Island->Sections->GetSectionDataFromSectionId(15);
    StartTask(section, section->UniquePerformForStory({line, 0}));
    EXPECT_EQ(taken(), 0);

    Place(15)->SetOpen();
    for (const bool isPlaying : {true, false}) { // the figures stay until the story has ended
        EXPECT_GT(taken(), 0);
        IslandHooks::IsStoryPlaying = [=] { return isPlaying; };
        Frames(2);
    }
    EXPECT_EQ(taken(), 0);
}

TEST_F(FairTest, RiceCakesAreMadeUntilTheFeast) {
    const auto section = Island->Sections->GetSectionDataFromSectionId(10);
    const auto shows = [&](const char* thing) {
        return section->GetTransform()->Find(thing)->GetSceneObject()->IsActive();
    };
    const auto perform = [&](int32_t number) {
        const auto show = StartTask(section, section->UniquePerform(number, nullptr));
        RunUntil([&] { return !show.IsRunning(); });
    };
    using Show = IslandSection0010Controller::UniquePerformType;
    EXPECT_FALSE(shows("Usu")) << "the feast is over";
    perform(static_cast<int32_t>(Show::UsuCreate));
    EXPECT_TRUE(shows("Usu"));
    EXPECT_FALSE(shows("Kine"));
    perform(static_cast<int32_t>(Show::KineCreate));
    perform(static_cast<int32_t>(Show::UsuKineDestroy));
    EXPECT_FALSE(shows("Usu") || shows("Kine"));
}

TEST_F(FairTest, TheTableTurnsForGood) {
    const auto section = Island->Sections->GetSectionDataFromSectionId(15);
    const auto turns = [&] { return section->GetTransform()->Find("TurningTable")->GetSceneObject()->IsActive(); };
    EXPECT_TRUE(turns());
    EXPECT_FALSE(section->GetTransform()->Find("Table")->GetSceneObject()->IsActive());
    Data::UserData::Instance()->mIsland->GetInfoPerIsland(0)->ProgressList.Clear();
    section->Init();
    EXPECT_FALSE(turns()) << "as on the island of a friend who has less";
}

// The volume depends on the distance to the player, also if the place was initialised again while the drum was playing.
TEST_F(FairTest, TheDrumFollowsThePlayer) {
    const Ref<SoundSource> drum = Place(13)->GetTransform()->Find("Taiko")->GetComponent<SoundSource>();
    RunUntil([&] { return drum->IsPlaying(); });
    Place(13)->Init();
    drum->SetVolume(1);
    Frames(10, Step);
    EXPECT_LT(drum->Volume(), 1);
}

// Every cat that works at a place must be there.
TEST_F(FairTest, SomebodyWorksInEachPlace) {
    for (const int32_t id : {28, 34, 38, 50, 53, 54, 65, 69, 74, 78}) {
        SCOPED_TRACE(id);
        const auto who = [&] { return Island->Residents->GetMewkinResidentFromMewkinId(id); };
        RunUntil([&] { return who() && who()->IsBusy(); });
        EXPECT_TRUE(who() && who()->IsBusy());
    }
    Place(17)->Init();
    EXPECT_TRUE(Island->Residents->GetMewkinResidentFromMewkinId(65)->IsBusy());
}

TEST_F(FairTest, ADisguiseAnswersAsItsMaster) {
    constexpr int32_t Master = 65;
    const auto disguises = [&] {
        return Place(17)->GetSceneObject()->GetComponents<MewkinResidentController>(Search::Below, true);
    };
    RunUntil([&] { return disguises().Count() == 3; });
    for (const auto& disguise : disguises()) {
        ASSERT_TRUE(disguise->MewkinInfo);
        EXPECT_EQ(disguise->MewkinInfo->mewkinid, Master);
    }
}

TEST_F(FairTest, NobodyComesBackIntoSightWhileAllAreHidden) {
    const Cat cat = Come(1)[0];
    const auto anglers = Place(8)->GetSceneObject()->GetComponents<MewkinBaseController>(Search::Below);
    ASSERT_EQ(anglers.Count(), 2);
    Island->Focus->LookAt(anglers[0]->GetTransform()->Position(), 0.3f);
    Frames(90);
    EXPECT_TRUE(anglers[0]->IsEnableRenderer());
    {
        const HiddenCompanions hidden(*Island);
        const FacilityMoves::Prop box(cat, anglers[0]->RightHand.BaseObject);
        Frames(3);
        for (const Ref<MewkinBaseController>& one : {Ref<MewkinBaseController>(cat), anglers[0], anglers[1]})
            EXPECT_FALSE(one->IsEnableRenderer());
    }
    Frames(3);
    EXPECT_TRUE(anglers[0]->IsEnableRenderer());
}

// A visit to a friend rebuilds the same island.
TEST_F(FairTest, NothingOfAFriendsIslandStaysOnTheNextOne) {
    const auto count = [&](const char* name) {
        int32_t found = 0;
        for (const auto& thing : Island->IslandRoot->GetComponents<Transform>(Search::Below))
            found += thing->Name().StartsWith(name);
        return found;
    };
    Frames(30);
    EXPECT_EQ(count("Angler"), 2);
    EXPECT_GT(count("Lit"), 0);
    Data::User::Island& save = *Data::UserData::Instance()->mIsland;
    save.InfoPerIslandDic.Put(save.SelectId, New<Data::User::Island::InfoPerIsland>());
    BuildAgain();
    Frames(30);
    EXPECT_EQ(count("Angler"), 0);
    EXPECT_EQ(count("Lit"), 0);
}

// A routine without any wait would loop endlessly within one frame.
TEST_F(FairTest, WhoeverHasNothingToDoWaits) {
    const Cat cat = Come(1)[0];
    for (const List<HostAction>& none : {List<HostAction>::Empty(), List<HostAction>{{"walk", 0, 1}}})
        cat->StartRoutine(HostAction::PlayInTurns(cat, none));
    Frames(3);
}

} // namespace
