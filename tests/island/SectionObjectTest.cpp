/*
 * Checks when objects stand on the island, and whether they come back correctly after they were
 * hidden, replaced or removed. The fixture describes one object with a period of progress steps;
 * the tests write steps to the save, run the object's tasks to their end and look at the object
 * that results. One test reads the data of the real island instead and compares it with the unlock
 * conditions in the step table. The last ones cover the mist over a section and the designs that a
 * player chooses for its equipment.
 */
#include "IslandSceneTest.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/describe/Json.h"
#include "engine/files/Files.h"
#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/IslandSectionManager.h"
#include "island/celebrations/IslandMist.h"
#include "island/sections/SectionObject.h"
#include "save/UserData.h"
#include "save/island/Island.h"

namespace {

// An object that is on the island from the second step to the fourth.
struct SectionObjectTest : IslandSceneTest {
    const Shared<SpecificObjectInfo> Object = New<SpecificObjectInfo>();
    const int32_t First = IdOf("S0000_03");

    // The two ends of the period are scene objects named after step keys, not numbers. The object
    // is therefore expected from S0000_03 up to and including S0000_05.
    SectionObjectTest() {
        Object->ParentObject = Island->IslandRoot->GetTransform();
        Object->UniqueObjectName = "BuildingSite";
        Object->ExistProgressList.Add({Place("S0000_03"), Place("S0000_05")});
        Object->DelayTimeOut = 0;
    }
    static int32_t IdOf(const char* key) { return GetTables().IslandMasterData->GetProgressIdFromObjectName(key); }
    // A key needs a child of the same name under Places.
    Ref<SceneObject> Place(const char* key) const {
        return Island->IslandRoot->GetTransform()->Find(Text("Places/") + key)->GetSceneObject();
    }
    // Changes the save alone, so a test runs Init afterwards to let the object follow.
    static void Pass(int32_t step) { Data::UserData::Instance()->mIsland->SetProgress(0, step, false); }
};

TEST_F(SectionObjectTest, IsThereUntilTheStepAfterItsLast) {
    // Starts one step early and ends one step late to see both edges. If the ids of the period are
    // 2 to 4, the loop runs from 1 to 5, and the object must be missing at 1 and at 5.
    for (int32_t step = First - 1; step <= IdOf("S0000_05") + 1; ++step) {
        Pass(step);
        Complete(Object->Init());
        EXPECT_EQ(static_cast<bool>(Object->UniqueObject()), step >= First && step <= IdOf("S0000_05")) << step;
    }
    EXPECT_TRUE(Object->EndsBefore(IdOf("S0000_05") + 1));
}

// An object disappears with the step after its last one, and it may stand on another object that appeared before it. So
// the player must not be able to do these steps in another order.
TEST_F(SectionObjectTest, NothingGoesOrComesTooEarlyWhateverIsBuiltFirst) {
    const IslandData& table = *GetTables().IslandMasterData;
    // Tells whether a step can't be made before the other one: they are the same, or an unlock
    // condition leads back to it. If 5 needs 4 and 4 needs 3, waits(5, 3) is true. Only conditions
    // with a smaller id are followed, so the recursion ends even if the table contains a circle.
    // Keys without a positive id are passed over.
    const std::function<bool(int32_t, int32_t)> waits = [&](int32_t step, int32_t other) {
        const auto data = table.GetProgressDataFromId(step);
        return step == other || (data && data->unlockconditions.Find([&](const Text& key) {
                   const int32_t before = table.GetProgressIdFromObjectName(key);
                   return before > 0 && before < step && waits(before, other);
               }));
    };
    int32_t periods = 0;
    // Walks the whole JSON tree: list items are checked here, and the members of an object at the
    // end of the function. Each call has its own places, so objects are compared only with others
    // in the same list.
    const std::function<void(const JsonValue&)> check = [&](const JsonValue& part) {
        Dict<Text, int32_t> places = Dict<Text, int32_t>::Empty(); // the first step with an object in this place
        for (const JsonValue& thing : part.Items()) {
            check(thing);
            for (const JsonValue& period : thing["ExistProgressList"].Items()) {
                // Reduces a path to its step id by taking the text after the last slash. Without a
                // slash, rfind gives npos, and npos + 1 is 0, so the whole text is used. An empty
                // path gives 0, which stands for a period without this end.
                const auto step = [&](const char* end) {
                    const Text path = period[end].ToText();
                    return path.IsEmpty() ? 0 : IdOf(path.Str().substr(path.Str().rfind('/') + 1).c_str());
                };
                ++periods;
                const int32_t start = step("StartProgress"), end = step("EndProgress");
                if (end) EXPECT_TRUE(waits(end + 1, end)) << table.GetProgressObjectNameFromId(end).Str();
                const Text place = thing["UniqueObjectTransform"].ToText();
                // A new place begins at 0 and takes the first start that isn't 0. That start is
                // then compared with itself, which holds; later ones in the same place must wait
                // for it. Objects without a place share the empty key, but are left out of the
                // comparison.
                int32_t& first = places.GetOrAdd(place);
                if (!first) first = start;
                if (start && !place.IsEmpty())
                    EXPECT_TRUE(waits(start, first)) << table.GetProgressObjectNameFromId(start).Str();
            }
        }
        for (const auto& [name, member] : part.Members()) check(member);
    };
    check(Json::Parse(
        Files::ReadText(Folders::Package() + "/../../content/bundles/island/IslandGround.template").View()));
    // If the walk found no periods, none of the checks above would run and the test would pass for
    // nothing.
    EXPECT_GT(periods, 25);
}

TEST_F(SectionObjectTest, AStepThatTheIslandLacksCountsForNothing) {
    const Ref<SceneObject> unknown = SceneObject::Create("S9999_99");
    // The start is an object whose name is not a step of the island, so this period must not count
    // as reached and the object is marked.
    Object->ExistProgressList = {{unknown, nullptr}};
    EXPECT_FALSE(Object->IsExistProgress());
    EXPECT_TRUE(Object->mIsOutVersion);
    // A period without a start and an end has no limits. One such period is enough, although the
    // unknown one is still in the list.
    Object->ExistProgressList.Add({nullptr, nullptr});
    EXPECT_TRUE(Object->IsExistProgress());
}

TEST_F(SectionObjectTest, ComesAndGoesUnderTheEyesOfItsCamera) {
    const Ref<VirtualCamera> view = SceneObject::Create("View")->AddComponent<VirtualCamera>();
    view->Priority = 0;
    Object->PerformanceVirtualCamera = view;
    Object->HowItComes = Object->HowItGoes = IslandObjectController::CreateAnimKind::NORMAL;
    const auto coming = StartProcessTask(Object->CreateCommonEvent(true));
    // The object must still be missing when the camera arrives, otherwise the player would not see
    // it come.
    RunUntil([&] { return Island->CameraController->Brain()->HasReached(view); });
    EXPECT_FALSE(Object->UniqueObject());
    RunUntil([&] { return !coming.IsRunning(); });
    EXPECT_TRUE(Object->UniqueObject());
    // The show has to give the camera back, so the priority must be what it was before.
    EXPECT_EQ(view->Priority, 0);
    // With false the object is only switched off and still exists; with true it is removed.
    Complete(Object->CleanCommonEvent(false));
    EXPECT_FALSE(Object->UniqueObject()->IsActive());
    Complete(Object->CleanCommonEvent(true));
    EXPECT_FALSE(Object->UniqueObject());
}

// The island is rebuilt for a visit to a friend, who may not have reached the same steps as the player.
TEST_F(SectionObjectTest, WhatWentInAShowIsSeenAgainWhereSomebodyStillHasIt) {
    Pass(First);
    Object->HowItGoes = IslandObjectController::CreateAnimKind::NORMAL;
    Complete(Object->Init());
    Complete(Object->CleanCommonEvent(false));
    Complete(Object->Init());
    EXPECT_TRUE(Object->UniqueObject()->IsActive());
    // Being active is not enough: an object that the show left shrunken would still be hard to
    // see. So its height is checked too.
    EXPECT_GT(Object->UniqueObject()->GetTransform()->LocalScale().y, 0.5f);

    const Ref<Transform> puff = Island->PerformanceRoot->GetTransform()->Find("IslandMist/S0002")->Child(0);
    // Place and size are noted before the mist is cleared, to compare them with the mist that
    // returns.
    const Vector3 place = puff->Position(), size = puff->LocalScale();
    Pass(IdOf("NS_0002"));
    Complete(IslandMist::Clear(Island->Sections->GetSectionDataFromSectionId(2)));
    EXPECT_FALSE(puff->GetSceneObject()->IsActiveInHierarchy());
    // Replaces the saved progress of island 0 with an empty one, as for somebody who has not
    // cleared this section. Init must then undo what Clear did to the puff.
    Data::UserData::Instance()->mIsland->InfoPerIslandDic.Put(0, New<Data::User::Island::InfoPerIsland>());
    IslandMist::Init();
    EXPECT_TRUE(puff->GetSceneObject()->IsActiveInHierarchy());
    EXPECT_LT(Distance(puff->Position(), place), 0.01f);
    EXPECT_LT(Distance(puff->LocalScale(), size), 0.01f);
}

TEST_F(SectionObjectTest, AMissingTemplateHoldsNobodyUp) {
    Object->UniqueObjectName = "NobodyHasBuiltThis";
    // The task must come to its end without an object; if it waited for the template, the show
    // would never finish.
    Complete(Object->CreateCommonEvent(true));
    EXPECT_FALSE(Object->UniqueObject());
}

// An equipment design has several parts, one for each of its places. If a design can't be built, the old one stays.
TEST_F(SectionObjectTest, EquipmentStandsInAllItsPlaces) {
    const auto section = Island->Sections->GetSectionDataFromSectionId(0);
    const auto info = section->GetBuildingInfo(0);
    const Ref<SceneObject> place = SceneObject::Create("Place", info->BuildingOrigin);
    place->GetTransform()->SetPosition({3, 0, 1});
    info->BuildingOriginList = {{0, place}, {0, SceneObject::Create("Other", info->BuildingOrigin)}};
    // Counted after both places were added, so that only the built design can change the number.
    const int32_t before = info->BuildingOrigin->ChildCount();
    // If the player quickly chooses two designs, the last one is built with all its parts.
    const auto first = StartProcessTask(section->CreateCompletionObjectForSelectBuilding(0, 2));
    Complete(section->CreateCompletionObjectForSelectBuilding(0, 1));
    RunUntil([&] { return !first.IsRunning(); });
    Frames();
    // At most one child may be added. If the design of the overtaken first choice had stayed as
    // well, there would be two.
    EXPECT_LE(info->BuildingOrigin->ChildCount(), before + 1);
    ASSERT_EQ(info->CompletionObject->GetTransform()->ChildCount(), 2);
    const Vector3 at = info->CompletionObject->GetTransform()->Child(0)->Position();
    EXPECT_LT(Distance(at, {3, 0, 1}), 0.01f);
    // The place itself is hidden while a design stands on it, and has to return when the design is
    // destroyed.
    EXPECT_FALSE(place->IsActive());
    section->DestroyCompletionObject(0);
    EXPECT_TRUE(place->IsActive());
}

} // namespace
