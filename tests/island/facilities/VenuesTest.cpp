#include "../IslandSceneTest.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "engine/sound/SoundSource.h"
#include "island/IslandSectionManager.h"
#include "island/celebrations/PartyGuests.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/Facility0003Controller.h"
#include "island/facilities/FacilityMoves.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "island/sections/IslandSection0003Controller.h"
#include "island/sections/IslandSection0006Controller.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"

namespace {

// Tests the places for visitors on a completed island.
struct VenuesTest : IslandSceneTest {
    using Cat = Ref<MewkinTouristController>;
    using State = IslandSection0003Controller::dancerState;

    VenuesTest() {
        for (const auto& step : GetTables().IslandMasterData->progressList)
            Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->AddProgress(step->id, step->objectname);
        Island->Build->Begin();
        RunUntil([&] {
            const auto isThere = [this](int32_t id) { return static_cast<bool>(Resident(id)); };
            return Island->IsEndInit &&
                   std::ranges::all_of(std::initializer_list<int32_t>{11, 12, 13, 14, 15, 16, 19}, isThere);
        });
        Island->Companions->RemoveMewkinTouristAll();
    }
    void Pass(float seconds) {
        for (; seconds > 0; seconds -= 1 / 30.0f) Frames(1, 1 / 30.0f);
    }
    template <class Test>
    void PassUntil(float longest, Test test) {
        for (; longest > 0 && !test(); longest -= 1 / 30.0f) Frames(1, 1 / 30.0f);
        EXPECT_TRUE(test());
    }
    template <class T = FacilityBaseController>
    Ref<T> Venue(int32_t section) const {
        return Island->Sections->GetFacilityController(section)->GetComponent<T>();
    }
    Ref<MewkinResidentController> Resident(int32_t id) const {
        return Island->Residents->GetMewkinResidentFromMewkinId(id);
    }
    // Creates a visitor in front of the place.
    Cat Come(int32_t section) {
        const int32_t area = Island->Sections->GetSectionDataFromSectionId(section)->AreaId;
        const int32_t before = Island->Companions->MewkinTouristList.Count();
        Island->Companions->CreateMewkinTourist(9000 + before, area);
        RunUntil([&] { return Island->Companions->MewkinTouristList.Count() > before; });
        const Cat cat = Island->Companions->MewkinTouristList[before];
        const Vector3 place = Venue(section)->TargetWayPoint->Position();
        cat->GetTransform()->SetPosition(place);
        cat->Agent->Warp(place);
        return cat;
    }
};

TEST_F(VenuesTest, LetEachVisitorGoOnWithWhatItGets) {
    constexpr struct {
        int32_t Section, Gifts[3];
    } venues[] = {{0, {}}, {1, {}}, {2, {140018}}, {4, {140021, 140022}}, {3, {}}, {6, {}}};
    for (const auto& venue : venues) {
        SCOPED_TRACE(venue.Section);
        const Cat cat = Come(venue.Section);
        Venue(venue.Section)->ChangeTarget(cat);
        ASSERT_TRUE(cat->IsPerforming());
        PassUntil(120, [&] { return !cat->IsPerforming(); });
        const auto isGift = [&](int32_t id) { return id != 0 && id == cat->RightHand.ItemId; };
        EXPECT_EQ(std::ranges::any_of(venue.Gifts, isGift), venue.Gifts[0] != 0) << cat->RightHand.ItemId;
        Pass(0.1f);
        // The cat may have liked it so much that it came again.
        for (const auto& place : Venue(venue.Section)->ExecutePosList)
            EXPECT_TRUE(place->Mewkin != cat || cat->IsPerforming());
        Destroy(cat->GetSceneObject());
    }
}

TEST_F(VenuesTest, SomeLeaveTheObservatoryWithABooklet) {
    const List<Cat> cats = {Come(5), Come(5), Come(5), Come(5), Come(5), Come(5)};
    for (const Cat& cat : cats) Venue(5)->ChangeTarget(cat);
    Set<int32_t> served = Set<int32_t>::Empty(), gifted = Set<int32_t>::Empty();
    for (int32_t i = 0; i < 300 && served.Count() < cats.Count(); ++i) {
        Pass(1);
        for (int32_t k = 0; k < cats.Count(); ++k) {
            if (!cats[k]->IsPerforming()) served.Add(k);
            if (cats[k]->RightHand.ItemId >= 140023 && cats[k]->RightHand.ItemId <= 140025) gifted.Add(k);
        }
    }
    EXPECT_EQ(served.Count(), cats.Count());
    EXPECT_GE(gifted.Count(), 1);
    for (const int32_t host : {21, 22}) PassUntil(60, [&] { return !Resident(host)->IsBusy(); });
}

TEST_F(VenuesTest, AHostWhoseVisitorIsGoneServesTheNextOne) {
    const Ref<MewkinResidentController> host = Island->Residents->HostOf(2);
    for (const float seconds : {1.0f, 5.0f, 11.0f, 14.0f}) {
        SCOPED_TRACE(seconds);
        const Cat cat = Come(2);
        Venue(2)->ChangeTarget(cat);
        PassUntil(20, [&] { return host->IsBusy(); });
        Pass(seconds);
        Destroy(cat->GetSceneObject());
        PassUntil(30, [&] { return !host->IsBusy(); });
        EXPECT_EQ(host->RightHand.TemplateId, 0);
    }
}

TEST_F(VenuesTest, TheBandFollowsWhoDances) {
    const Ref<Animator> dancer = Resident(11)->mAnimator;
    const auto does = [](const Ref<Animator>& who, const char* part) {
        return Text(who->Controller()->StateName(who->CurrentState().ShortId)).EndsWith(part);
    };
    Set<int32_t> seen = Set<int32_t>::Empty();
    for (int32_t i = 0; i < 120; ++i) {
        Pass(0.5f);
        const State now = ParseEnum<State>(dancer->Controller()->StateName(dancer->CurrentState().ShortId)).Value();
        if (dancer->CurrentState().NormalizedTime < 0.25f) continue; // the animations are still blending
        seen.Add(static_cast<int32_t>(now));
        const char* const part = now == State::island_dancer_action    ? "_play"
                                 : now == State::island_dancer_meeting ? "_nod"
                                                                       : "_wait";
        for (const int32_t player : {12, 13, 14, 15, 16})
            EXPECT_TRUE(does(Resident(player)->mAnimator, part)) << player << part;
    }
    EXPECT_EQ(seen.Count(), 4);
}

TEST_F(VenuesTest, TheCrowdAnswersWhoeverDances) {
    const Ref<FacilityBaseController> floor = Venue(3);
    const auto listener = floor->GetTransform()->Find("Crowd/Listener0")->GetComponent<Animator>();
    const auto guest = floor->ExecutePosList[0]->DummyAgent->GetComponent<Animator>(Search::Below);
    PassUntil(60, [&] { return listener->CurrentState().Is("jump"); });
    PassUntil(60, [&] { return listener->CurrentState().Is("island_tourist_clap_loop"); });
    PassUntil(60, [&] { return guest->CurrentState().Is("wavehand"); });
    PassUntil(10, [&] { return guest->CurrentState().Is("island_normal_dance"); });
}

TEST_F(VenuesTest, ASecondDrummerPlaysAlongOnceThePlayerHasWonIt) {
    constexpr int32_t Drummer = 7004;
    EXPECT_FALSE(Island->Residents->Find(Drummer));
    Data::User::Mewkin& own = *Data::UserData::Instance()->mMewkin;
    own.AddPossessionMewkinIdList(Drummer, false);
    Island->Residents->InitResidentMewkinBot();
    PassUntil(60, [&] {
        const auto cat = Island->Residents->Find(Drummer);
        return cat && cat->mAnimator->CurrentState().Is("inst_jembe_play");
    });
}

TEST_F(VenuesTest, WithoutItsDancerTheBandIsSilentUntilOneComes) {
    const auto section = Island->Sections->GetSectionDataFromSectionId(3)->GetComponent<IslandSection0003Controller>();
    const auto music = section->GetTransform()->Find("Music")->GetComponent<SoundSource>();
    PassUntil(30, [&] { return section->NowPlaying; });
    EXPECT_TRUE(music->IsPlaying());
    Island->Residents->RemoveMewkinResidentFromMewkinId(11);
    Pass(0.2f);
    EXPECT_FALSE(section->NowPlaying);
    EXPECT_FALSE(music->IsPlaying());
    const Ref<Transform> place = section->GetTransform()->Find("Resident");
    Island->Residents->CreateMewkinResident(11, place, {}, "", place, "");
    PassUntil(30, [&] { return section->NowPlaying; });
}

TEST_F(VenuesTest, GuestsOfAPartyDanceUntilItIsOver) {
    const Cat cat = Come(0);
    {
        const PartyGuests::Party party(*Island->Sections->GetSectionDataFromSectionId(0), 0);
        Pass(2);
        EXPECT_TRUE(cat->mAnimator->CurrentState().Is("dance"));
    }
    PassUntil(20, [&] { return !cat->mAnimator->CurrentState().Is("dance"); });
}

TEST_F(VenuesTest, WhoeverJoinsSomebodyDancesInStep) {
    const Ref<FacilityBaseController> floor = Venue(3);
    const Cat cat = Come(3);
    floor->ChangeTarget(cat);
    const auto partner = floor->ExecutePosList[0]->DummyAgent->GetComponent<Animator>(Search::Below);
    EXPECT_TRUE(partner->CurrentState().Is("island_normal_dance"));
    PassUntil(30, [&] { return partner->CurrentState().Is("island_drunker_dance_R"); });
    Pass(1);
    EXPECT_EQ(floor->ExecutePosList[1]->Mewkin, cat);
    EXPECT_TRUE(cat->mAnimator->CurrentState().Is("island_drunker_dance_L"));
    EXPECT_NEAR(cat->mAnimator->CurrentState().NormalizedTime, partner->CurrentState().NormalizedTime, 0.05f);
    PassUntil(120, [&] { return partner->CurrentState().Is("island_normal_dance"); });
    Pass(1);
    EXPECT_FALSE(cat->mAnimator->CurrentState().Is("island_drunker_dance_L"));
}

TEST_F(VenuesTest, ASpitKeepsTimeWithWhoTurnsIt) {
    const auto section = Island->Sections->GetSectionDataFromSectionId(6)->GetComponent<IslandSection0006Controller>();
    const Cat cat = Come(6);
    Venue(6)->EventChangeTarget(cat);
    const Ref<Animator> spit = section->GetMeat(0);
    EXPECT_TRUE(spit->CurrentState().Is("idle"));
    PassUntil(10, [&] { return !spit->CurrentState().Is("idle"); });
    Pass(2);
    const bool isGood = cat->mAnimator->CurrentState().Is("island_normal_grilledmeat_tourist_success");
    EXPECT_TRUE(spit->CurrentState().Is(isGood ? "success" : "failure"));
    EXPECT_NEAR(spit->CurrentState().NormalizedTime, cat->mAnimator->CurrentState().NormalizedTime, 0.03f);
    PassUntil(60, [&] { return spit->CurrentState().Is("idle"); });

    // A visitor may disappear while it cooks: the farthest ones are removed when new ones arrive.
    PassUntil(60, [&] { return !cat->IsPerforming(); });
    const Cat next = Come(6);
    Venue(6)->EventChangeTarget(next);
    PassUntil(10, [&] { return !spit->CurrentState().Is("idle"); });
    Destroy(next->GetSceneObject());
    PassUntil(1, [&] { return spit->CurrentState().Is("idle"); });
}

Routine Wander(Ref<MewkinTouristController> cat, Vector3 from) {
    co_await FacilityMoves::WalkAlong(cat, {from + Vector3(1, 0, 0), from + Vector3(2, 0, 0)});
    FacilityMoves::WaitMewkin(cat); // doesn't interrupt the walk, since the cat walks on in the same frame
    co_await FacilityMoves::WalkAlong(cat, {from + Vector3(3, 0, 0)});
}
TEST_F(VenuesTest, WhoWalksOnKeepsItsStep) {
    const Cat cat = Come(0);
    cat->ChangeTouristState(MewkinTouristController::TouristStates::EVENT_PERFORM_WAIT2);
    cat->Perform(Wander(cat, cat->GetTransform()->Position()));
    PassUntil(2, [&] { return cat->CheckAnimationName("walk"); });
    for (float before = 0; cat->IsPerforming(); Pass(0.1f)) {
        EXPECT_TRUE(cat->CheckAnimationName("walk"));
        EXPECT_GE(cat->mAnimator->CurrentState().NormalizedTime, before);
        before = cat->mAnimator->CurrentState().NormalizedTime;
    }
}

TEST_F(VenuesTest, TheFireIsLitByItsStep) {
    const auto section = Island->Sections->GetSectionDataFromSectionId(0);
    const auto fire = [&] { return section->GetTransform()->Find("IslandFire(Clone)"); };
    RunUntil([&] { return static_cast<bool>(fire()); });
    Destroy(fire()->GetSceneObject());
    const auto lighting = StartProcessTask(section->UniquePerform(0, nullptr));
    RunUntil([&] { return !lighting.IsRunning(); }, 3000);
    EXPECT_TRUE(fire());
    const auto out = StartProcessTask(section->UniquePerform(1, nullptr));
    RunUntil([&] { return !out.IsRunning(); }, 3000);
    EXPECT_FALSE(fire()->GetSceneObject()->IsActive());
}

} // namespace
