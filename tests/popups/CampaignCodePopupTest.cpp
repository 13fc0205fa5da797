/*
 * Tests the dialog for campaign codes against scripted web responses. Begin opens the dialog as a
 * task with a code filled in, and Redeem sends the code and leaves time for the response. The
 * tests then look at the presents in the save, the error text and the number of calls that were
 * made.
 */
#include "popups/player/CampaignCodePopup.h"

#include "../ui/PopupTest.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/platform/Device.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "save/UserData.h"
#include "save/items/Present.h"
#include "save/player/Player.h"

namespace {

struct CampaignCodePopupTest : PopupTest {
    const Shared<Data::UserData> Save = Data::UserData::Instance();
    Task<bool> Redeemed;

    CampaignCodePopupTest() {
        Device::Get().FixedReachability = Network::Local;
        // A general response, so that calls which a test doesn't care about succeed too. Tests add
        // responses for particular paths later.
        Web.On("/", {.Body = "{}"});
    }
    void Begin(const Text& code) {
        Redeemed = StartProcessTask(CampaignCodePopup::Show(PopupManager::CloseType::Close, code));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    }
    void Redeem() {
        Press("Buttons/Redeem");
        Frames(30); // waits for the response
    }
    // Counts the calls whose address contains the given part, so "/ack" finds them whatever stands
    // before or after it.
    int CallsOf(const char* part) const {
        int count = 0;
        for (const WebCall& call : Web.Calls()) count += call.Address.Contains(part);
        return count;
    }
};

TEST_F(CampaignCodePopupTest, BringsEachPresentOnce) {
    Web.On("/presents", {.Body = R"({"Presents":[{"PresentID":"a","Type":7},{"PresentID":"b","Type":99}]})"});
    // The presents must be stored although the server fails to take note of their receipt.
    Web.On("/ack", {.Status = 500});
    ResManager::Instance()->Replace("ClothesIconAtlas", New<SpriteAtlas>());
    Begin("CATNAP");
    Redeem();
    RunUntil([&] { return !Redeemed.IsRunning(); });
    EXPECT_TRUE(*Redeemed.Result());
    EXPECT_EQ(Save->mPresent->PresentDataList.Count(), 2);
    EXPECT_EQ(ItemHelper::ClothesIconAtlasAddress(), AddressableKeyEnum::ClothesIconAtlas);

    // The server doesn't know that the presents were received, and offers them again.
    Save->mPresent->PresentDataList.Clear();
    // The old dialogs must be gone, or Begin would take one of them for the new dialog.
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    Web.On("/ack", {.Body = "{}"});
    Begin("OTHER");
    Redeem();
    RunUntil([&] { return !Redeemed.IsRunning(); });
    // The list was emptied above, so a count of 0 shows that presents are recognized by more than
    // their presence in it.
    EXPECT_EQ(Save->mPresent->PresentDataList.Count(), 0);
}

TEST_F(CampaignCodePopupTest, TellsWhatIsWrongWithACode) {
    const auto error = [] { return FindObject<Label>("ErrorText")->GetText(); };
    Begin("CATNAP");
    Web.On("/promotion/code", {.Status = 400, .Body = R"({"Code":44})"});
    Redeem();
    EXPECT_EQ(error(), LocalizeManager::GetWording("OPTIONCAMPAIGN_ERROR_3"));
    EXPECT_EQ(FindObject<TextField>("Code")->GetText(), "") << "it is of no use any more";

    // The lock ends in 600 seconds, which is 10 minutes, hence the "10" expected in the message.
    const Text until = ToText(DateTimeUtil::NowSeconds() + 600);
    Web.On("/promotion/code", {.Body = "{\"LockedAt\":" + until.Str() + "}"});
    // Typing removes the old error. The field drops the tab but keeps the leading space, which is
    // removed only in the request: " next" is shown and "next" is sent.
    Type("Code", " next\t");
    EXPECT_EQ(error(), "");
    Redeem();
    EXPECT_TRUE(error().Contains("10")) << error().View();
    // While the lock lasts, another press must not reach the server, so the count has to stay the
    // same.
    const int calls = CallsOf("/promotion/code");
    Redeem();
    EXPECT_EQ(CallsOf("/promotion/code"), calls) << "it would only be locked for longer";
    EXPECT_EQ(FindObject<TextField>("Code")->GetText(), " next") << "it may be right";
    EXPECT_TRUE(Text(ByteView(Web.Calls().Last().Body).View()).Contains(R"("next")"));

    // The lock belongs to a player. With another friend code the same press makes a call again.
    Save->mPlayer->FriendCode = "other";
    Redeem();
    EXPECT_EQ(CallsOf("/promotion/code"), calls + 1) << "another player has not been wrong";
    Press("Panel/Close");
    RunUntil([&] { return !Redeemed.IsRunning(); });
    EXPECT_FALSE(*Redeemed.Result());
}

} // namespace
