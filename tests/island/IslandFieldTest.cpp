#include "IslandSceneTest.h"
#include "characters/AvatarLife.h"
#include "characters/GroundShadow.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "engine/anim/Animator.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "guide/stories/StoryStage.h"
#include "island/IslandCameraController.h"
#include "island/IslandCameraWeatherStormController.h"
#include "island/IslandEffects.h"
#include "island/IslandFocus.h"
#include "island/NextProgressMarkers.h"
#include "island/NextProgressUI3DController.h"
#include "island/field/IslandDitheringShaderObjectController.h"
#include "island/field/IslandDynamicLoader.h"
#include "island/field/IslandFieldController.h"
#include "island/field/IslandItem0000Controller.h"
#include "island/field/IslandObjectLayoutIdentifier.h"
#include "island/field/IslandObjectPool.h"
#include "island/field/IslandOperatorByTime.h"
#include "save/island/Island.h"
#include "save/player/Player.h"

#include <cmath>
#include <set>
#include <vector>

namespace {

struct IslandFieldTest : IslandSceneTest {
    Ref<IslandCameraController> Rig = Island->CameraController;

    void Look(Vector3 at, float zoom = 0) {
        Rig->SetBounds({}, {}, {}); // removes the borders
        Island->Focus->LookAt(at, zoom);
        Rig->Arrive();
        Frames(60);
    }
    List<Ref<IslandObjectLayoutIdentifier>> There() const {
        return Island->IslandRoot->GetComponents<IslandObjectLayoutIdentifier>(Search::Below);
    }
};

TEST_F(IslandFieldTest, HasWhatCanBeSeenAndNothingFarAway) {
    EXPECT_GT(There().Count(), 20) << "before anybody looks";
    const auto farthest = [&](Vector3 from) {
        float most = 0;
        for (const auto& thing : There()) most = std::max(most, Distance(thing->LayoutData->Position, from));
        return most;
    };
    Look({0, 0, 130});
    EXPECT_EQ(There().Count(), 0);
    Look({0, 0, 3});
    EXPECT_GT(There().Count(), 20);
    EXPECT_LT(farthest({0, 0, 3}), 50);
    for (const auto& thing : There()) EXPECT_EQ(thing->GetTransform()->LocalScale(), thing->LayoutData->Scale);
}

TEST_F(IslandFieldTest, ShowsTheShadowsOfCatsOnOvergrownYards) {
    const Ref<Transform> cat = SceneObject::Create("Cat")->GetTransform();
    const Ref<Transform> shadow = SceneObject::Create("Shadow", cat)->AddComponent<GroundShadow>()->GetTransform();
    for (const char* yard : {"CottageYard", "GardenYard", "FountainYard", "BakeryYard"}) {
        const Bounds area = FindObject(yard)->GetComponent<Renderer>()->GetBounds();
        const Vector3 at = area.center;
        cat->SetPosition({at.x, NavigationGround::Baked()->HeightAt(at.x, at.z, 0), at.z});
        Frames(2);
        EXPECT_GT(shadow->Position().y, area.Max().y) << yard;
    }
}

TEST_F(IslandFieldTest, HasWhatATurnedViewSees) {
    Look({0, 0, 3});
    std::vector<std::pair<int32_t, Vector3>> known;
    for (const auto& thing : There()) known.push_back({thing->LayoutData->LayoutId, thing->LayoutData->Position});
    const Ref<SceneObject> eye = SceneObject::Create("Eye", Island->GetTransform()->Parent());
    const Ref<VirtualCamera> view = eye->AddComponent<VirtualCamera>();
    view->Priority = 2000;
    for (const float heading : {0.0f, 90.0f, 180.0f, 270.0f}) {
        SCOPED_TRACE(heading);
        const Quaternion turn = Quaternion::Euler(4, heading, 0);
        const Vector3 ahead = Quaternion::Euler(0, heading, 0) * Vector3::Forward, from = Vector3(0, 2, 3) - ahead * 8;
        eye->GetTransform()->SetPosition(from);
        eye->GetTransform()->SetRotation(turn);
        Frames(200);
        std::set<int32_t> there;
        for (const auto& thing : There()) there.insert(thing->LayoutData->LayoutId);
        int seen = 0;
        for (const auto& [id, place] : known) {
            if (Distance(place, from + ahead * 20) > 14) continue;
            ++seen;
            EXPECT_TRUE(there.contains(id)) << id;
        }
        EXPECT_GT(seen, 0);
    }
}

TEST_F(IslandFieldTest, BringsNothingThatWasTakenAwayForGood) {
    const Ref<IslandDynamicLoader> loader = IslandDynamicLoader::Of(*Island);
    const int32_t id = There()[0]->LayoutData->LayoutId;
    const auto isThere = [&] {
        return There().Find([=](const auto& thing) { return thing->LayoutData->LayoutId == id; }) != nullptr;
    };
    loader->UnregisterWithLoadInfoList(id);
    Look({0, 0, 130});
    Look({0, 0, 3});
    EXPECT_FALSE(isThere());
    loader->RegisterWithLoadInfoList(id);
    Frames(60);
    EXPECT_TRUE(isThere());
}

TEST_F(IslandFieldTest, WhatCannotBeHadHoldsNothingElseUp) {
    constexpr int Missing = 8; // more than are loaded at the same time
    const int32_t all = There().Count();
    const Ref<IslandDynamicLoader> loader = IslandDynamicLoader::Of(*Island);
    for (int i = 0; i < Missing; ++i) There()[i]->LayoutData->NameTemplate = "SceneryNowhere";
    loader->Init();
    loader->EnableDynamicLoader();
    RunUntil([&] { return loader->IsReadyDynamicLoader(); });
    EXPECT_EQ(There().Count(), all - Missing);
}

TEST_F(IslandFieldTest, TreesBeforeTheCameraGetThin) {
    const auto isAnyThin = [&] {
        const auto trees = Island->IslandRoot->GetComponents<IslandDitheringShaderObjectController>(Search::Below);
        return trees.Find([](const auto& tree) {
            return static_cast<bool>(tree->template GetComponent<Renderer>()->OwnValues());
        }) != nullptr;
    };
    const auto isThin = [&](Vector3 at, float zoom) {
        Look(at, zoom);
        return isAnyThin();
    };
    const Vector3 behindTrees(0, 0, 23);
    EXPECT_FALSE(isThin(behindTrees, 0));
    EXPECT_TRUE(isThin(behindTrees, 1));
    Island->mIsMakeProgress = true;
    Frames(2);
    EXPECT_FALSE(isThin(behindTrees, 1)) << "shows place their views themselves";

    Island->mIsMakeProgress = false;
    IslandHooks::IsStoryPlaying = [] { return true; };
    EXPECT_FALSE(isThin(behindTrees, 1)) << "stories, too";
    const Ref<StoryStage> stage = StoryStage::Find();
    const auto view = stage->GetTransform()->Find("4/House")->GetComponent<VirtualCamera>(); // next to a palm tree
    stage->Focus(view, true, 0);
    Frames(2);
    EXPECT_FALSE(isAnyThin());
    stage->Focus(view, false, 1);
    Frames(3, 0.1f);
    EXPECT_TRUE(isAnyThin()) << "the way back leads through it";
    Frames(20, 0.1f);
    EXPECT_FALSE(isAnyThin());
}

TEST_F(IslandFieldTest, MarksMakeRoomForWhoLooksFromNear) {
    Island->Markers->UpdateProgressUI();
    RunUntil([&] { return !Island->Markers->NextProgressUI3DList.IsEmpty(); });
    const Ref<NextProgressUI3DController> mark = Island->Markers->NextProgressUI3DList[0];
    Look({0, 0, 0}, 0.7f);
    mark->ToOpen();
    Frames();
    EXPECT_TRUE(mark->IsSeen());
    Look({0, 0, 0}, 0.8f);
    EXPECT_FALSE(mark->IsSeen());
    EXPECT_FALSE(mark->IsOpen());
    Island->Markers->FocusNextProgressUI();
    RunUntil([&] { return mark->IsSeen() && mark->IsOpen(); });
}

TEST_F(IslandFieldTest, TheStormBlowsAtItsPlaceBetweenItsSteps) {
    const auto storm = IslandCameraWeatherStormController::Of(*Island);
    const auto state = [&]() -> Text {
        const Ref<Animator> animator = storm->GetSceneObject()->GetComponent<Animator>(Search::Below);
        for (const char* each : {"off", "in", "on", "out"})
            if (animator && animator->CurrentState().Is(each)) return each;
        return "none";
    };
    const auto record = Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected();
    const auto stand = [&](int32_t step) {
        record->Progress = step;
        storm->CheckAndCreateStorm();
        Frames(10);
    };
    Look({0, 0, 0});
    stand(27);
    EXPECT_EQ(state(), "none");
    stand(28);
    EXPECT_EQ(state(), "off");
    Look({0.7f, 0, 12});
    RunUntil([&] { return state() == "on"; });
    Look({0, 0, 0});
    RunUntil([&] { return state() == "off"; });
    stand(41);
    EXPECT_EQ(state(), "none");
}

TEST_F(IslandFieldTest, EffectsComeBackFromTheirPool) {
    ASSERT_TRUE(IslandFieldController::Of(*Island));
    const auto count = [&] { return Island->mEffectTemporaryRoot->GetTransform()->ChildCount(); };
    const int before = count();
    for (int i = 0; i < 3; ++i) {
        IslandEffects::CreateEffectTemporary("ParticleProgressCreate", {1, 0, 2});
        RunUntil([&] { return count() == before + 1; });
        Frames(300, 1 / 60.0f);
        EXPECT_EQ(count(), before);
    }
    const Ref<Transform> resting = Island->mEffectTemporaryRoot->GetTransform()->Find("Resting");
    EXPECT_EQ(resting->ChildCount(), 1);
}

TEST_F(IslandFieldTest, ThePlayerLeadsHisCatAndTurnsTheView) {
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    Frames(30);
    const Ref<AvatarLife> cat = Island->mAgentParent->GetComponent<AvatarLife>(Search::Below);
    Rig->SwitchTPSAvatarCamera();
    EXPECT_TRUE(Rig->CheckCameraState(IslandCameraController::CameraState::TPS_AVATAR));
    Frames(60);
    EXPECT_LT(Distance(Island->Camera->GetTransform()->Position(), cat->GetTransform()->Position()), 8);
    const auto turn = [&](float share) {
        const float before = Rig->TPSCamera->Heading;
        const Vector2 from(static_cast<float>(Screen::Get().Width) * share,
                           static_cast<float>(Screen::Get().Height) / 2);
        Input::Press(0, from);
        Frames();
        Input::Move(0, from + Vector2(100, 0));
        Frames();
        Input::Release(0);
        Frames(60);
        return std::abs(Rig->TPSCamera->Heading - before);
    };
    EXPECT_GT(turn(0.7f), 10);
    EXPECT_LT(turn(0.2f), 1) << "there is the stick";
    Rig->DisableTPSAvatarCamera();
    Rig->mCameraState = IslandCameraController::CameraState::NORMAL;
    EXPECT_NE(cat->Doing(), AvatarLife::State::TPS_MODE);
}

TEST_F(IslandFieldTest, ThePlayerSeesHisCatAlsoBehindAHouse) {
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    Frames(30);
    const Ref<Transform> cat = Island->mAgentParent->GetComponent<AvatarLife>(Search::Below)->GetTransform();
    const Ref<SceneObject> house = SceneObject::Create("House");
    house->AddComponent<NavigationObstacle>()->SetSize({3, 4, 2});
    house->GetTransform()->SetPosition(cat->Position() + Vector3(0, 0, -2.5f));
    Frames();
    Rig->SwitchTPSAvatarCamera();
    const Vector3 way = Rig->TPSCamera->GetTransform()->Position() - cat->Position();
    EXPECT_GT(std::abs(way.x), 2) << "it looks through the house";
}

struct IslandThingsTest : GameTest {};

TEST_F(IslandThingsTest, ComeFromTheirPoolTheLastOneFirst) {
    const Ref<SceneObject> cemetery = SceneObject::Create("cemetery"), a = SceneObject::Create("a"),
                           b = SceneObject::Create("b");
    IslandObjectPool pool(cemetery);
    EXPECT_FALSE(pool.Get("7"));
    pool.Set("7", a);
    pool.Set("7", b);
    EXPECT_FALSE(b->IsActive());
    EXPECT_EQ(pool.Get("7"), b);
    EXPECT_TRUE(b->IsActive());
    EXPECT_EQ(pool.Get("7"), a);
    EXPECT_FALSE(pool.Get("7"));
}

} // namespace
