#include "design/island/VisitIslandData.h"

#include "engine/describe/Json.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"

namespace {

struct VisitIslandDataTest : GameTest {};

// The format must not change: older versions of the game read it, and servers compare its hash.
TEST_F(VisitIslandDataTest, TravelsInOneForm) {
    const Shared<Data::UserData> save = Data::UserData::Instance();
    Data::User::Island::InfoPerIsland& info = *save->mIsland->GetInfoPerIslandSelected();
    info.Progress = 2;
    info.ProgressList = {1, 2};
    info.PurrletCapacity = 1;
    info.PurrletDataList.Add(New<Data::User::Island::PurrletData>(7, 8, "Mia"));
    save->mIsland->SetSelectionPerSectionDic(3, 1, 30000);
    save->mMewkin->PossessionMewkinIdList = {8};
    save->EnvironmentBiology->PossessionIdList = {9};

    const Text json = Json::Write(VisitIslandData::OfPlayer());
    EXPECT_EQ(json, R"({"Progress":2,"MissionKeyword":"","ProgressList":[1,2],"PurrletCapacity":1,)"
                    R"("PurrletDataList":[{"CreateId":7,"MewkinId":8,"Name":"Mia"}],)"
                    R"("SelectionPerProgerssDic":{"dictionary":[]},"ChoiceInfoPerSectionDic":{"dictionary":[)"
                    R"({"key":3,"value":{"ChoiceInfoDic":{"dictionary":[{"key":1,"value":30000}]}}}]},)"
                    R"("PossessionMewkinIdList":[8],"PossessionIdList":[9]})");
    const Shared<VisitIslandData> back = VisitIslandData::FromJson(json);
    ASSERT_TRUE(back);
    EXPECT_EQ(Json::Write(*back), json);
    EXPECT_TRUE(back->IsPossesionMewkin(8));
    EXPECT_TRUE(back->IsPossesionEnvironment(9));
}

TEST_F(VisitIslandDataTest, ReadsNothingAbsurd) {
    EXPECT_FALSE(VisitIslandData::FromJson(""));
    EXPECT_FALSE(VisitIslandData::FromJson(R"({"ProgressList":5})"));
    Text companions = "{}";
    for (int i = 0; i < 1000; ++i) companions += ",{}";
    const auto island =
        VisitIslandData::FromJson("{\"PurrletCapacity\":99999,\"PurrletDataList\":[" + companions + "]}");
    EXPECT_EQ(island->PurrletCapacity, 200);
    EXPECT_EQ(island->PurrletDataList.Count(), 200);
    EXPECT_EQ(island->MissionKeyword, "");
}

} // namespace
