/*
 * Checks who is present on the island at a given step of progress, where they stand and how they
 * behave. Tests bring the save to a step, let the island take notice, run frames so that
 * characters can arrive, and then look them up through Residents, Sections or Companions. Pass
 * only records steps, so it must be followed by a call that applies them, such as UpdateWays,
 * Setup or a new build. Movement is judged over many short runs of frames, since a character may
 * be back at its start at any single moment.
 */
#include "../IslandSceneTest.h"
#include "core/hooks/IslandHooks.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/companions/MirelReportData.h"
#include "design/island/IslandData.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "island/IslandFocus.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinBotCreater.h"
#include "island/residents/MewkinResidentController.h"
#include "island/residents/ResidentMewkinBotCreator.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"

namespace {

struct ResidentsTest : IslandSceneTest {
    // Records the steps in the order of the list, up to and including the named one. If no step
    // has that name, the whole list is recorded.
    static void Pass(const Text& until) {
        for (const auto& step : GetTables().IslandMasterData->progressList) {
            Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->AddProgress(step->id, step->objectname);
            if (step->objectname == until) return;
        }
    }
    // Takes what the search below IslandRoot returns, so it suits tests for which one example of a
    // component is enough.
    template <class T>
    Ref<T> First() const {
        return Island->IslandRoot->GetComponent<T>(Search::Below);
    }
};

TEST_F(ResidentsTest, StayAtWorkWhenTheIslandChanges) {
    Frames(5);
    const Ref<MewkinResidentController> cat = Island->Residents->HostOf(0);
    ASSERT_TRUE(cat);
    const Vector3 home = cat->GetTransform()->Position(), work = home + Vector3(1, 0, 0);
    // The plain update must leave the dance running, while the forced one sets the cat up again
    // and so ends it. The plain one goes first because the dance wouldn't outlast the other.
    for (const bool isForce : {false, true}) { // nothing has changed for the cat
        cat->PlayAnimation("dance");
        Frames(2);
        Island->Sections->UpdateSectionMewkin(isForce);
        Frames(10, 0.1f);
        EXPECT_EQ(cat->CheckAnimationName("dance"), !isForce);
    }
    {
        // While this object lives, the cat counts as busy: a plain update leaves it at its work,
        // but a forced one still sends it home.
        const MewkinResidentController::Work busy(cat);
        cat->GetTransform()->SetPosition(work);
        Island->Sections->UpdateSectionMewkin(false);
        EXPECT_EQ(cat->GetTransform()->Position(), work);
        Island->Sections->UpdateSectionMewkin(true);
        EXPECT_EQ(cat->GetTransform()->Position(), home);
        // Moved away once more before the scope ends, so that the next plain update has something
        // to put right.
        cat->GetTransform()->SetPosition(work);
    }
    Island->Sections->UpdateSectionMewkin(false);
    EXPECT_EQ(cat->GetTransform()->Position(), home);
    // The repeated updates must reuse the one cat and not add a second.
    EXPECT_EQ(Island->Residents->All().Count(), 1);
}

TEST_F(ResidentsTest, AreInTheReportsAsTheyWereBefore) {
    for (const auto& report : GetTables().MirelReportMasterData->infolist) {
        // Find gives a pointer to the entry in the list, hence the double dereference below.
        // Entries may be empty and are skipped.
        const auto* section = Island->Sections->SectionDataList.Find(
            [&](const auto& one) { return one && one->MewkinIcon == report->mewkinid; });
        ASSERT_TRUE(section) << report->mewkinid;
        EXPECT_EQ((*section)->DirtyMewkinIcon, report->dirtymewkinid) << report->mewkinid;
    }
}

// One greeting for each new step.
TEST_F(ResidentsTest, WelcomeThePlayerHome) {
    int welcomes = 0;
    // Keys stand in for their wording, so the greeting doesn't depend on the texts.
    TextHooks::GetWording = [](const Text& key) { return key; };
    IslandHooks::SpeechMewkin = [&](const Ref<SceneObject>&, const Text&, const Text&, bool, float) { ++welcomes; };
    // Reaches a step, looks at the host and counts the greetings within 400 frames. The exchange
    // sets the counter back to 0, so each call returns its own number only.
    const auto comeHome = [&](const char* step) {
        Reach(step);
        if (const auto cat = Island->Residents->HostOf(0)) Island->Focus->LookAt(cat->GetTransform()->Position());
        Frames(400);
        return std::exchange(welcomes, 0);
    };
    EXPECT_EQ(comeHome("S0000_03"), 1);
    // Coming back at the same step must not bring another greeting.
    EXPECT_EQ(comeHome("S0000_03"), 0);
    EXPECT_EQ(comeHome("S0000_04"), 1);
}

TEST_F(ResidentsTest, AreMuddyUntilTheyHaveBeenHelped) {
    const auto section = Island->Sections->GetSectionDataFromSectionId(0);
    // The host may still be on its way after Reach, so this waits for it before looking at the
    // mud.
    const auto isMuddy = [&] {
        RunUntil([&] { return static_cast<bool>(Island->Residents->HostOf(0)); });
        return Island->Residents->HostOf(0)->GetTransform()->Find("Body/Mud")->GetSceneObject()->IsActive();
    };
    Reach("S0000_16");
    EXPECT_TRUE(isMuddy());
    EXPECT_EQ(Island->Residents->HostOf(0)->MewkinInfo->mewkinid, section->DirtyMewkinIcon);
    Reach("S0000_17");
    EXPECT_FALSE(isMuddy());
    EXPECT_EQ(Island->Residents->HostOf(0)->MewkinInfo->mewkinid, section->MewkinIcon);
    // The muddy cat has its own id, so it must be gone and not just joined by the clean one.
    EXPECT_FALSE(Island->Residents->GetMewkinResidentFromMewkinId(section->DirtyMewkinIcon));
}

TEST_F(ResidentsTest, ComeToThePlaceThatWasAskedForLast) {
    constexpr int32_t Somebody = 12;
    const Ref<Transform> before = SceneObject::Create("Before")->GetTransform();
    const Ref<Transform> now = SceneObject::Create("Now")->GetTransform();
    now->SetPosition({1, 0, 2});
    // Both requests are made before a frame runs, so the second arrives while the first may still
    // be under way. It must win, without leaving the cat at the old place.
    for (const Ref<Transform>& place : {before, now})
        Island->Residents->CreateMewkinResident(Somebody, place, {}, "", nullptr, "");
    Frames(10);
    const Ref<MewkinResidentController> cat = Island->Residents->GetMewkinResidentFromMewkinId(Somebody);
    ASSERT_TRUE(cat);
    EXPECT_EQ(cat->GetTransform()->Position(), now->Position());
}

TEST_F(ResidentsTest, AreFoundWhereTheyLastWere) {
    using Who = SectionProgressData::SectionMewkinData;
    constexpr int32_t Dirty = 1, Helped = 2, Other = 3;
    const auto section = SceneObject::Create("Section")->AddComponent<IslandSectionBaseController>();
    section->DirtyMewkinIcon = Dirty;
    section->MewkinIcon = Helped;
    // Without any steps there is nothing to find, and the result is empty.
    EXPECT_FALSE(GetSectionMewkinData(*section, false));
    // Returns the step after adding it, so that a caller can still change it; the list shares the
    // same object.
    const auto add = [&](std::initializer_list<Who> cats) {
        const auto step = New<SectionProgressData>();
        for (const Who& cat : cats) step->MewkinData.Add(cat);
        section->SectionProgressList.Add(step);
        return step;
    };
    add({{.MewkinId = Other}, {.MewkinId = Dirty}});
    // The only entry with IsCreate = false, which makes it recognizable below.
    add({{.IsCreate = false, .MewkinId = Dirty}});
    add({{.MewkinId = Helped}})->ProgressObject = SceneObject::Create("NoSuchStep");
    // With true the answer must come from another step than the second. With false it must be the
    // second: the later entry for the dirty cat replaces the earlier one, and the third step is
    // passed over although it is last.
    EXPECT_TRUE(GetSectionMewkinData(*section, true)->IsCreate);
    EXPECT_FALSE(GetSectionMewkinData(*section, false)->IsCreate);
}

TEST_F(ResidentsTest, BotsComeWithTheirStepAndGoTheirRounds) {
    EXPECT_TRUE(Island->Residents->Bots().IsEmpty());
    Pass("S0000_14");
    // Called twice on purpose: the second call must not bring a second gardener, which the count
    // of 1 below confirms.
    Island->Sections->UpdateWays(false);
    Island->Sections->UpdateWays(false);
    Frames(5);
    const Ref<MewkinBaseController> gardener = Island->Residents->Find(101);
    ASSERT_TRUE(gardener);
    const auto isGardener = [](const auto& one) { return one->MewkinInfo->mewkinid == 101; };
    List<Ref<MewkinBaseController>> gardeners = Island->Residents->Bots();
    EXPECT_EQ(gardeners.RemoveIf(isGardener), 1);
    const Vector3 first = gardener->GetTransform()->Position();
    float farthest = 0;
    bool hasWorked = false;
    // Up to 200 seconds of rounds, looked at every half second. The greatest distance is kept
    // because the rounds may lead back to the start.
    for (int i = 0; i < 400; ++i) {
        Frames(10, 0.05f);
        farthest = std::max(farthest, Distance(first, gardener->GetTransform()->Position()));
        hasWorked |= gardener->CheckAnimationName("island_water");
    }
    EXPECT_GT(farthest, 2);
    EXPECT_TRUE(hasWorked);
}

TEST_F(ResidentsTest, ABotThatIsNoLongerWantedDoesNotArrive) {
    const Ref<MewkinBotCreater> spot = First<MewkinBotCreater>();
    spot->Setup();
    // Cleared before any frame has run, while the bot may still be loading. Neither the field nor
    // the objects below the spot may show it afterwards, yet a later Setup must work as usual.
    spot->ClearData();
    Frames(10);
    EXPECT_FALSE(spot->BotMewkin);
    EXPECT_TRUE(spot->GetSceneObject()->GetComponents<MewkinBaseController>(Search::Below).IsEmpty());
    spot->Setup();
    Frames(10);
    EXPECT_TRUE(spot->BotMewkin);
}

// The carrier must return, even if its part of the island was disabled meanwhile.
TEST_F(ResidentsTest, TheCarrierFliesWithTheLettersAndComesBack) {
    Pass("S0007_22");
    Island->Build->Begin();
    RunUntil([&] { return Island->IsEndInit; });
    Island->Focus->LookAt({-9, 0, 6}); // the carrier only leaves when it is visible
    Frames(30);
    const Ref<MewkinBaseController> carrier = Island->Residents->Find(108);
    ASSERT_TRUE(carrier);
    // Waits up to 200 seconds for the carrier to rise above a height of 3, or to come down again,
    // and tells whether it did.
    const auto runUntil = [&](bool isFlying) {
        for (int i = 0; i < 4000; ++i) {
            Frames(1, 0.05f);
            if ((carrier->GetTransform()->Position().y > 3) == isFlying) return true;
        }
        return false;
    };
    // The second round waits for another departure, so it also shows that the first flight ended
    // properly. The section is then switched off in mid-flight.
    for (const bool isSwitchedOff : {false, true}) {
        ASSERT_TRUE(runUntil(true));
        const Ref<SceneObject> section = Island->Sections->GetSectionDataFromSectionId(7)->GetSceneObject();
        if (isSwitchedOff) {
            section->SetActive(false);
            Frames(20);
            section->SetActive(true);
        }
        EXPECT_TRUE(runUntil(false));
    }
}

TEST_F(ResidentsTest, AHomeGivesHintsUntilItsOwnerHasBeenWon) {
    using State = IslandHintSpot::EnumState;
    const Ref<ResidentMewkinBotCreator> home = First<ResidentMewkinBotCreator>();
    EXPECT_EQ(home->State, State::None);
    Pass("S0002_08");
    home->Setup();
    EXPECT_EQ(home->State, State::HintIcon);
    int32_t hints = 0;
    IslandHooks::ShowFlavorText = [&](Ref<SceneObject>, const Text&, float, bool) { ++hints; };
    home->OnClickHint();
    // The second click comes while the text is showing and must not open another.
    home->OnClickHint();
    EXPECT_EQ(hints, 1);
    EXPECT_EQ(home->State, State::FlavorText);
    // Six seconds are enough for the text to go away and the icon to return.
    Frames(6, 1);
    EXPECT_EQ(home->State, State::HintIcon);
    Data::UserData::Instance()->mMewkin->AddPossessionMewkinIdList(home->CreateMewkinId, true);
    // Winning the owner only changes the save; this update makes the home notice it.
    Island->Sections->UpdateSectionMewkin(false);
    Frames(5);
    EXPECT_EQ(home->State, State::Home);
    const Ref<MewkinBaseController> owner = Island->Residents->Find(home->CreateMewkinId);
    ASSERT_TRUE(owner);
    const Vector3 before = owner->GetTransform()->Position();
    Frames(60, 0.2f);
    EXPECT_LT(Distance(owner->GetTransform()->Position(), before), 0.1f) << "it waits to be introduced";
    // Until this id is removed the owner stays within 0.1 of its place, even for 12 seconds. After
    // that it may wander.
    Data::UserData::Instance()->mMewkin->RemoveGetEventMewkinIdList(home->CreateMewkinId);
    float farthest = 0;
    for (int i = 0; i < 300; ++i) {
        Frames(20, 0.05f);
        farthest = std::max(farthest, Distance(owner->GetTransform()->Position(), before));
    }
    EXPECT_GT(farthest, 1);
}

TEST_F(ResidentsTest, WhoeverCanBeWonIsThereFromThenOnAndNotBefore) {
    // A cat that has been won can live on the island or visit it, so both lists count.
    const auto isThere = [this](int32_t id) {
        const auto isIt = [=](const auto& cat) { return cat && cat->MewkinInfo && cat->MewkinInfo->mewkinid == id; };
        return Island->Residents->Find(id) || Island->Companions->MewkinTouristList.Find(isIt);
    };
    List<Shared<PuzzleRewardLotteryData::MewkinRewardGroupData>> prizes =
        GetTables().PuzzleRewardLotteryMasterData->mewkindatalist;
    prizes.RemoveIf([](const auto& prize) { return prize->id < 1 || prize->type != 0; });
    // Makes sure that the filter left something to test, as the loops below would pass with an
    // empty list.
    EXPECT_GT(prizes.Count(), 10);
    for (const auto& prize : prizes) { // tests each of them on an island that has just reached their step
        SCOPED_TRACE(prize->id);
        *Data::UserData::Instance()->mIsland = Data::User::Island();
        Reach(prize->releaseprogressid.Str().c_str());
        // Reaching the step is not enough; the cat must also have been won.
        EXPECT_FALSE(isThere(prize->id));
        Data::UserData::Instance()->mMewkin->AddPossessionMewkinIdList(prize->id, false);
        BuildAgain();
        RunUntil([&] { return isThere(prize->id); });
        // Takes the cat away again, so that the next prize starts with nobody won.
        Data::UserData::Instance()->mMewkin->PossessionMewkinIdList.Clear();
    }
    Pass("");
    BuildAgain();
    // Watches for 80 seconds, since a single look could miss someone who comes later.
    for (int i = 0; i < 40; ++i) { // some cats work there, or come for a bath
        Frames(20, 0.1f);
        for (const auto& prize : prizes) EXPECT_FALSE(isThere(prize->id)) << prize->id;
    }
}

} // namespace
