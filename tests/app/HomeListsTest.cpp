#include "HomeTest.h"
#include "design/missions/MissionDatas.h"
#include "events/MissionManager.h"
#include "home/puzzle/HomeBtnPlay.h"
#include "save/items/Present.h"
#include "save/missions/MissionSaves.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"
#include "ui/buttons/TavroButton.h"

namespace {

using S = HomeGame::STATE;
using Status = Data::User::MissionSaves::MissionSave::MISSIONSTATUS;

struct HomeListsTest : HomeTest {
    void Open(S state, const char* dialog) {
        HomeGame::Instance()->ChangeState(state);
        Await([=] { return IsFront(dialog); });
        Frames(30);
    }
};

// The rows are copies of a template. They are created while the dialog opens, and again when the server has responded.
TEST_F(HomeListsTest, TakeTapsWheneverTheyOpen) {
    constexpr int32_t Jewels = 2;
    ComeHome(1001022);
    constexpr struct {
        S Opens;
        const char *Dialog, *Button;
    } Lists[] = {
        {S::ShowRireRankPopup, "RireRankPopup", "Cell(Clone)"},
        {S::SubQuest, "SubQuestPopup", "Unit(Clone)/BtnChallenge"},
        {S::ToDo, "DailyChallengePopup", "Challenge(Clone)/JumpBtn"},
        {S::Option_Present, "OptionPresentBoxPopup", "Unit(Clone)/ReceiveButton"},
    };
    using Type = Data::User::Present::ENUM_TYPE;
    for (int i = 0; i < 2; ++i)
        // A kind that must be opened one by one.
        Save().mPresent->AddLocalPresent(Type::PROMOTION_CODE, "Sweet dreams!", {{Jewels, 50}});
    for (const auto& list : Lists)
        for (const char* time : {"the first time", "the second time"}) {
            SCOPED_TRACE(std::string(list.Dialog) + ", " + time);
            Open(list.Opens, list.Dialog);
            Press(std::string(list.Dialog) + "/" + list.Button);
            GoBackHome();
        }
    EXPECT_TRUE(Save().mPresent->PresentDataList.IsEmpty());
}

// A mission that asks for a won stage leads to the stages, and to those of the Masters' Cup if the player can play
// them. The player can go back from there.
TEST_F(HomeListsTest, LeadFromAMissionToItsStages) {
    ComeHome();
    const auto& missions = MissionManager::Instance()->DailyMissions()->datas;
    for (const auto& [id, mission] : missions)
        if (mission->kind != static_cast<int32_t>(Define::Mission::KIND::STAGE_CLEAR))
            Save().mMissions->GetMissionSave(id)->SetStatus(Status::CLOSE);
    Save().mPlayer->MasterQuestSaveData->MasterQuestStageIdDataList = {1001003};
    const Ref<HomeBtnPlay> cup = HomeGame::Instance()->mPlayBtnMaster;
    for (const bool hasCup : {false, true}) {
        cup->SetActive(hasCup);
        cup->GetComponent<TavroButton>()->SetInteractable(hasCup, false);
        Open(S::ToDo, "DailyChallengePopup");
        Press("DailyChallengePopup/Challenge(Clone)/JumpBtn");
        Await([] { return IsFront("StagePlayPopup"); });
        EXPECT_EQ(GetStageContext().IsMasterQuestStage, hasCup);
        GoBackHome();
    }
}

} // namespace
