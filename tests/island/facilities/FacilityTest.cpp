#include "../IslandSceneTest.h"
#include "engine/anim/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/Facility0000Controller.h"

namespace {

using S = MewkinTouristController::TouristStates;

// A place with seats in the middle of the village, and a queue in front of them.
struct FacilityTest : IslandSceneTest {
    using Cat = Ref<MewkinTouristController>;
    Ref<Facility0000Controller> Seats;
    Ref<SceneObject> Place(const char* name, Vector3 at) const {
        const Ref<SceneObject> made = SceneObject::Create(name, Seats->GetTransform());
        made->GetTransform()->SetPosition(at);
        return made;
    }
    void Open(int32_t seats, int32_t waits) {
        Island->Companions->RemoveMewkinTouristAll();
        Seats =
            SceneObject::Create("Seats", Island->IslandRoot->GetTransform())->AddComponent<Facility0000Controller>();
        for (int32_t i = 0; i < seats; ++i) {
            const float x = 1.5f + 0.8f * static_cast<float>(i);
            const auto place = New<FacilityBaseController::ExecutePosData>();
            place->ExecutePosition = Place("Seat", {x, 0.4f, -1.6f});
            place->TargetPosition = Place("Before", {x, 0.16f, -2.2f});
            Seats->ExecutePosList.Add(place);
        }
        for (int32_t i = 0; i < waits; ++i) {
            const auto place = New<FacilityBaseController::WaitPosData>();
            place->TargetPosition = Place("Wait", {0.2f, 0.16f, -2.4f - 0.7f * static_cast<float>(i)});
            Seats->WaitPosList.Add(place);
        }
        const auto ways = Island->Companions->WaysOf(0);
        Seats->TargetWayPoint = ways->GetNearWayPointFromAreaDict(0, {0.2f, 0, -2.6f});
        Island->Sections->GetSectionDataFromSectionId(0)->FacilityController = Seats;
        Seats->SetOpen();
    }
    const List<Cat>& Come(int32_t count) {
        Island->Companions->LoadMewkinTourist(count, false);
        RunUntil([&] { return Island->Companions->MewkinTouristList.Count() >= count; });
        return Island->Companions->MewkinTouristList;
    }
    int32_t Sitting() const {
        int32_t count = 0;
        for (const auto& place : Seats->ExecutePosList) count += place->IsUsed && place->Mewkin;
        return count;
    }
    void Pass(int32_t seconds, const Callback<>& look = {}) {
        for (int32_t i = 0; i < seconds * 30; ++i) {
            Frames(1, 1 / 30.0f);
            look();
        }
    }
};

TEST_F(FacilityTest, TakesVisitorsInTurns) {
    Open(2, 3);
    const List<Cat> cats = Come(8);
    Set<int32_t> seen = Set<int32_t>::Empty();
    int32_t longest = 0;
    const auto look = [&] {
        for (const auto& place : Seats->ExecutePosList)
            if (place->Mewkin) seen.Add(cats.IndexOf(place->Mewkin));
        longest = std::max(longest, Seats->ReserveMewkinList.Count());
    };
    Pass(600, {Process, look});
    EXPECT_GE(seen.Count(), 2 + 3) << "who has been in a seat";
    EXPECT_GE(longest, 1);
    EXPECT_LE(longest, 3);
}

TEST_F(FacilityTest, KeepsNoPlaceForThoseWhoAreGone) {
    Open(1, 2);
    const List<Cat> cats = Come(3);
    for (const Cat& cat : cats) Seats->ChangeTarget(cat);
    EXPECT_EQ(Sitting(), 1);
    EXPECT_EQ(Seats->ReserveMewkinList.Count(), 2);
    Pass(15);
    Destroy(cats[0]->GetSceneObject());
    Pass(15);
    EXPECT_EQ(Seats->ExecutePosList[0]->Mewkin, cats[1]);
    EXPECT_EQ(Seats->WaitPosList[0]->Mewkin, cats[2]);
    Destroy(cats[1]->GetSceneObject());
    Destroy(cats[2]->GetSceneObject());
    Pass(1);
    const Cat next = Come(1)[0];
    Seats->ChangeTarget(next);
    EXPECT_EQ(Seats->ExecutePosList[0]->Mewkin, next);
}

TEST_F(FacilityTest, LetsEverybodyGoWhenItCloses) {
    using Way = void (*)(const Ref<Facility0000Controller>&);
    for (const Way close : {Way([](const auto& seats) { seats->Init(); }),
                            Way([](const auto& seats) { seats->GetSceneObject()->SetActive(false); }),
                            Way([](const auto& seats) { Destroy(seats->GetSceneObject()); })}) {
        Open(1, 2);
        const List<Cat> cats = Come(3);
        for (const Cat& cat : cats) Seats->ChangeTarget(cat);
        Pass(15);
        close(Seats);
        Set<int32_t> free = Set<int32_t>::Empty();
        const auto look = [&] {
            for (int32_t i = 0; i < cats.Count(); ++i)
                if (!cats[i]->IsPerforming()) free.Add(i);
        };
        Pass(200, {Process, look});
        EXPECT_EQ(free.Count(), 3);
        Island->Sections->GetSectionDataFromSectionId(0)->FacilityController = nullptr;
        if (Seats) Destroy(Seats->GetSceneObject());
    }
}

TEST_F(FacilityTest, WhoeverLeavesTakesNoFigureAway) {
    Open(2, 0);
    for (const auto& place : Seats->ExecutePosList) place->DummyAgent = Place("Figure", {2, 0.4f, -1.6f});
    Seats->Init();
    const Cat cat = Come(1)[0];
    Seats->EventChangeTarget(cat);
    const auto* seat = Seats->ExecutePosList.Find([&](const auto& place) { return place->Mewkin == cat; });
    ASSERT_TRUE(seat);
    for (int32_t i = 0; i < 100 && !(*seat)->IsUsedDummy; ++i) Seats->Init();
    ASSERT_TRUE((*seat)->IsUsedDummy);
    Destroy(cat->GetSceneObject());
    Pass(1);
    EXPECT_TRUE((*seat)->IsUsed);
}

TEST_F(FacilityTest, ATapCostsNobodyItsPlaceInTheQueue) {
    Open(1, 2);
    const List<Cat> cats = Come(3);
    for (const Cat& cat : cats) Seats->ChangeTarget(cat);
    Pass(12);
    for (const Cat& waiting : {cats[1], cats[2]}) {
        ASSERT_TRUE(waiting->CheckTouristState(S::EVENT_PERFORM_WAIT2));
        waiting->SetBackupData();
        waiting->ChangeTouristState(S::TAP_REACTION);
    }
    Frames(5);
    EXPECT_TRUE(cats[2]->CheckTouristState(S::TAP_REACTION)) << "it answers";
    Pass(4);
    EXPECT_EQ(Seats->ReserveMewkinList.IndexOf(cats[1]), 0);
    EXPECT_EQ(Seats->ReserveMewkinList.IndexOf(cats[2]), 1);
}

TEST_F(FacilityTest, WhoeverIsTappedOnItsWayStandsUntilItHasAnswered) {
    Open(1, 2);
    const List<Cat> cats = Come(2);
    for (const Cat& cat : cats) Seats->ChangeTarget(cat);
    const Cat cat = cats[1];
    const Ref<Transform> body = cat->GetTransform();
    const Vector3 place = Seats->WaitPosList[0]->TargetPosition->GetTransform()->Position();
    body->SetPosition(place - Vector3(0, 0, 4));
    cat->Agent->Warp(body->Position());
    Frames(15, 1 / 30.0f);
    const Vector3 before = body->Position();
    ASSERT_GT(Distance(before, place), 2);
    cat->SetBackupData();
    cat->ChangeTouristState(S::TAP_REACTION);
    Frames(1, 1 / 30.0f);
    cat->mAnimator->SetSpeed(0.2f); // makes the reaction take longer
    Pass(2);
    ASSERT_TRUE(cat->CheckTouristState(S::TAP_REACTION));
    EXPECT_LT(Distance(body->Position(), before), 0.05f);
    cat->mAnimator->SetSpeed(1);
    Pass(8);
    EXPECT_LT(Distance(body->Position(), place), 0.3f) << "and goes on";
}

TEST_F(FacilityTest, IsReachedWhileTheScreenIsCovered) {
    Open(2, 0);
    const List<Cat> cats = Come(1);
    Seats->EventChangeTarget(cats[0]);
    Pass(4);
    EXPECT_LT(Distance(cats[0]->GetTransform()->Position(),
                       Seats->ExecutePosList[0]->ExecutePosition->GetTransform()->Position()),
              0.1f);
}

} // namespace
