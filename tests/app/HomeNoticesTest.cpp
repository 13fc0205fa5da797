#include "TitleTest.h"
#include "home/HomeGame.h"
#include "popups/events/NoticePopup.h"

namespace {

using S = HomeGame::STATE;

struct HomeNoticesTest : TitleTest {
    static bool IsAtHome() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    static Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
    void ComeHome(int32_t stage) {
        Begin();
        Await(CanPlay);
        KnowIsland();
        ThePlayer().SetCurrentStageID(stage);
        ThePlayer().mLatestClearStageID = stage - 1;
        Press("DefaultCanvas/TitleScreen/Play");
        Download();
    }
};

TEST_F(HomeNoticesTest, LeadBackToTheIslandOrToTheTitle) {
    ComeHome(1001006);
    Await(IsAtHome);
    ThePlayer().CanOfflineMode = true; // allows the player to keep the old version
    const struct {
        const char* Dialog;
        void (*Ask)();
    } notices[] = {
        {"MenuNoticePopup", [] { ThePlayer().HasShowNoticePopup = true; }},
        {"AppUpdatePopup", [] { GetService().RequestAppUpdatePopup = true; }},
    };
    for (const auto& notice : notices) {
        notice.Ask();
        HomeGame::Instance()->ChangeState(S::Enter);
        Await([&] { return IsFront(notice.Dialog); });
        Frames(30);
        PressBack();
        Await(IsAtHome);
    }
    GetService().RequestMaintenancePopup = true;
    HomeGame::Instance()->ChangeState(S::Enter);
    Answer("GotoTitleMaintenancePopup", "Panel/Buttons/OK");
    Await([] { return IsIn(State::Title); });
}

TEST_F(HomeNoticesTest, LeadToTheSideOfTheMarketThatTheyTellOf) {
    using Link = NoticePopup::DeepLink;
    ComeHome(1001006);
    constexpr struct {
        Link To;
        const char *Dialog, *Button; // closes the dialog
    } Places[] = {{Link::Shop_VIP, "JemStorePopup", "JemStorePopup/JemStore"},
                  {Link::Shop_Jewel, "ShopPopup", "ShopPopup/TabVip"},
                  {Link::Shop_Purchase, "JemStorePopup", "JemStorePopup/VipStore"}};
    for (const auto& place : Places) {
        Await(IsAtHome);
        ThePlayer().HasShowNoticePopup = true;
        HomeGame::Instance()->ChangeState(S::Enter);
        Await([] { return IsFront("MenuNoticePopup"); });
        PopupManager::Instance()->CurrentPopup().As<NoticePopup>()->OpenDeepLinkIfNeeds(
            NoticePopup::CreateDeepLink(place.To));
        Await([&] { return IsFront(place.Dialog); });
        EXPECT_TRUE(FindObject(place.Button)->IsActiveInHierarchy()) << place.Button;
        Frames(30);
        PressBack();
    }
}

// New players have enough to learn, so notices open by themselves only later.
TEST_F(HomeNoticesTest, ComeByThemselvesToThoseWhoKnowTheGame) {
    ComeHome(1001020);
    ThePlayer().OtherFlag.On(Define::OtherFlag::Id::NormalNoticeMode);
    ThePlayer().LastIgnoreReadNoticeTimeStamp = 0;
    Await([this] {
        if (IsFront("SpecialOfferPopup")) PressBack(); // offers are shown before the notices
        return IsFront("MenuNoticePopup");
    });
}

} // namespace
