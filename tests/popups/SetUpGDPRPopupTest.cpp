#include "popups/player/SetUpGDPRPopup.h"

#include "core/define/ActionLog.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/ui/Button.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

namespace {

struct SetUpGDPRPopupTest : PopupTest {
    SetUpGDPRPopupTest() { GetTables().mSettingManifest = New<SettingManifest>(SettingManifest{.gdpr_ad_version = 3}); }
    static const Data::User::Player::GDPRAgreeInfo* Stored() {
        return Data::UserData::Instance()->mPlayer->mGDPRAgreeDict.Find("ad");
    }
    Task<bool> Open(Task<bool> shown) {
        Task<bool> asked = StartProcessTask(std::move(shown));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        return asked;
    }
    static bool CanAgree() { return FindObject("Buttons/Agree")->GetComponent<Button>()->Interactable(); }
};

TEST_F(SetUpGDPRPopupTest, StoresWhatANewPlayerRefuses) {
    for (int i = 0; i < 2; ++i) {
        const Task<bool> asked = Open(SetUpGDPRPopup::Show({"ad"}));
        EXPECT_FALSE(CanAgree());
        Press("Rows/Row0");
        EXPECT_TRUE(CanAgree());
        Manager->Back();
        RunUntil([&] { return !asked.IsRunning(); });
        ASSERT_TRUE(Stored());
        EXPECT_EQ(Stored()->mVersion, 3);
        EXPECT_FALSE(Stored()->mAgree);
    }
    using namespace Define::ActionLog;
    const Data::User::ActiionLogSaves& logs = *Data::UserData::Instance()->mActionLogSaves;
    EXPECT_TRUE(logs.CheckSentStep(TutorialPlace::First, static_cast<int32_t>(STEP::SYSTEM_GDPR_CANCEL)));
    EXPECT_EQ(logs.mStepPassedCount, 1);
}

TEST_F(SetUpGDPRPopupTest, StoresFromTheMenuOnlyWhatWasDecided) {
    for (const bool decides : {false, true}) {
        const Task<bool> asked = Open(SetUpGDPRPopup::ShowByMenu());
        EXPECT_TRUE(CanAgree());
        Press("Rows/Row0");
        if (decides) Press("Buttons/Agree");
        else Manager->Back();
        RunUntil([&] { return !asked.IsRunning(); });
        EXPECT_EQ(*asked.Result(), decides);
        EXPECT_EQ(Stored() && Stored()->mAgree, decides);
    }
}

} // namespace
