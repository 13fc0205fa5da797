/*
 * Checks how links that reach the device are queued, parsed and acted on. The detector tests hand
 * links to the device and look at the detector's queue without calling Begin. The others start the
 * game and follow a link through the title or the home up to its dialog and the change in the
 * save. A link comes either before the start, through StartLink, or during the game, through
 * OnLink. The queue outlasts a single link, so the tests with tables empty it after each case.
 */
#include "HomeTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "engine/platform/WebViews.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/items/Present.h"
#include "save/player/Player.h"
#include "server/Api.h"
#include "server/AppServer.h"
#include "server/records/SessionRecords.h"
#include "session/DeepLinkDetector.h"

namespace {

struct DeepLinkDetectorTest : GameTest {
    static void Open(const Text& link) {
        // The result is unused. The call makes sure that the detector exists before the device
        // reports the link.
        DeepLinkDetector::Instance();
        Device::Get().OnLink(link);
    }
};

TEST_F(DeepLinkDetectorTest, ReadsWhatStandsBehindAnAddress) {
    using Query = DeepLinkDetector::Query;
    struct Case {
        const char* Link;
        Query Values; // absent for an invalid link
    };
    // In the third link, "c" has no equals sign and "d=e=f" has two, so both are dropped, while
    // "g=" stays with an empty value. A repeated key voids the whole link, even if the rest is
    // well formed.
    for (const Case& c : std::initializer_list<Case>{
             {"tavro://open?campaign=Event&sid=12", {{"campaign", "Event"}, {"sid", "12"}}},
             {"tavro://open?campaign=Event&&sid=12#top", {{"campaign", "Event"}, {"sid", "12"}}},
             {"tavro://open?name=a%20b&c&d=e=f&g=", {{"name", "a b"}, {"g", ""}}},
             {"tavro://open", {}},
             {"open?a=b", {}},
             {"tavro://open?a=b&a=c", {}},
             {"tavro://open?scode=%FF", {}}, // invalid UTF-8
             {"tavro://open?scode=%01", {}},
             {"", {}}}) {
        Open(c.Link);
        // Takes the links out while reading them, so that the next case starts with an empty
        // queue.
        const List<Query> links = std::exchange(DeepLinkDetector::Instance()->Links, {});
        EXPECT_EQ(links.Count(), c.Values.IsEmpty() ? 0 : 1) << c.Link;
        if (!links.IsEmpty()) EXPECT_EQ(links[0], c.Values) << c.Link;
    }
}

TEST_F(DeepLinkDetectorTest, ChoosesThePageOfTheTitle) {
    DateTimeUtil::SetServerTime(1'750'000'000);
    // An end time equal to the server's time still counts as current; one second less is over.
    const Text current = "&version=2233&end_time=1750000000", over = "&version=2233&end_time=1749999999";
    struct Case {
        List<Text> Links;
        const char* Page;
    };
    // Until the end time the title page is chosen, afterwards the passed page, but that one needs
    // a title page or a reward beside it. A link without an end time or with a missing, unreadable
    // or too high version gives nothing. Of several links the last one that yields a page wins, so
    // a later reward without a page leaves "a" in place.
    for (const Case& c : std::initializer_list<Case>{
             {{"title_webview_url=a&passed_webview_url=b" + current}, "a"},
             {{"title_webview_url=a&passed_webview_url=b" + over}, "b"},
             {{"title_webview_url=a" + over}, ""},
             {{"passed_webview_url=b" + over}, ""},
             {{"title_webview_url=a&end_time=1750000000&version=" + ToText(Define::Common::Ver + 1)}, ""},
             {{"title_webview_url=a&end_time=1750000000&version=new"}, ""},
             {{"title_webview_url=a&end_time=1750000000"}, ""},
             {{"title_webview_url=a&version=2233"}, ""},
             {{"title_webview_url=a" + current, "title_webview_url=b" + current}, "b"},
             {{"title_webview_url=a" + current, "title_reward=1" + current}, "a"},
             {{"title_webview_url=a" + current, "title_reward=1&passed_webview_url=b" + over}, "b"}}) {
        for (const Text& link : c.Links) Open("tavro://open?" + link);
        EXPECT_EQ(Text("") + DeepLinkDetector::Instance()->TitlePage(), c.Page) << c.Links[0].View();
        // Links left here would take part in the choice of the next case.
        DeepLinkDetector::Instance()->Links.Clear();
    }
}

struct DeepLinkTest : TitleTest {};
struct LinkAtHomeTest : HomeTest {};

TEST_F(DeepLinkTest, ShowsThePageAndBeginsTheEvent) {
    // The page lies on the local server, since pages from elsewhere are refused, as
    // ShowsNoPageOfAStranger checks.
    const Text page = Server.Address() + "/notice/new";
    Device::Get().StartLink =
        "tavro://open?title_webview_url=" + page.Str() + "&end_time=9999999999&version=1&campaign=Event&sid=12";
    Begin();
    Await([] { return !WebViews::Get().Opened.IsEmpty() && WebViews::Get().Opened[0]->IsVisible(); });
    // Compares only the beginning, so the game may append something to the address.
    EXPECT_TRUE(WebViews::Get().Opened[0]->Address().StartsWith(page));
    Await([] { return PopupManager::Instance()->CurrentPopup()->IsPlayable(); });
    PressBack();
    Download();
    Await([] { return IsIn(State::Puzzle); });
    EXPECT_TRUE(Data::UserData::Instance()->mPlayer->DeepLinkEventFlag);
    EXPECT_EQ(Data::UserData::Instance()->mPlayer->DeepLinkEventSid, "12");
    EXPECT_TRUE(DeepLinkDetector::Instance()->Links.IsEmpty());
}

TEST_F(DeepLinkTest, FollowsALinkThatComesToTheTitle) {
    Begin();
    Await(CanPlay);
    Device::Get().OnLink("tavro://open?campaign=SerialCode&scode=CATNAP");
    Answer("CampaignCodePopup", "Redeem");
    Answer("CommonPopupMini", "OK");
    EXPECT_EQ(Data::UserData::Instance()->mPresent->PresentDataList.Count(), 1);
}

// The code must be entered before the download, since the game starts right after that.
TEST_F(DeepLinkTest, TakesACodeBeforeItFetchesFiles) {
    Device::Get().StartLink = "tavro://open?campaign=SerialCode&scode=CATNAP";
    Begin();
    Await([] { return IsIn(State::Title); });
    // Set while the code's dialog is still unanswered. Nobody presses Play below; the puzzle state
    // has to follow by itself.
    Data::UserData::Instance()->mPlayer->AutoTitleResCheck = true;
    Answer("CampaignCodePopup", "Redeem");
    Answer("CommonPopupMini", "OK");
    EXPECT_EQ(Data::UserData::Instance()->mPresent->PresentDataList.Count(), 1);
    Await([] { return IsIn(State::Puzzle); });
}

// Players rarely return to the title by themselves, so the game offers to go there.
TEST_F(LinkAtHomeTest, LeadsToTheTitleOnce) {
    ComeHome();
    Device::Get().OnLink("tavro://open?campaign=SerialCode&scode=CATNAP");
    Await([] { return IsFront("CommonPopupMini"); });
    PressBack();
    GoBackHome();
    // Gives a repeated offer enough time to appear before the check.
    Frames(60);
    EXPECT_TRUE(IsAtHome()) << "who stays is not asked again";

    // The refusal holds only for the earlier link; the same link arriving again brings a new
    // offer.
    Device::Get().OnLink("tavro://open?campaign=SerialCode&scode=CATNAP");
    Answer("CommonPopupMini", "OK");
    Answer("CampaignCodePopup", "Redeem");
    Answer("CommonPopupMini", "OK");
    EXPECT_EQ(Save().mPresent->PresentDataList.Count(), 1);
}

// A foreign page could pretend to be part of the game.
TEST_F(DeepLinkTest, ShowsNoPageOfAStranger) {
    Begin();
    Await(CanPlay);
    // The last three resemble the server's own pages: one continues the address with another
    // character, one only begins like the folder's name, and one leaves the folder through "..".
    for (const Text& page : {Text("https://stranger.test/notice/new"), Server.Address() + "0/notice/new",
                             Server.Address() + "/notices", Server.Address() + "/notice/../stranger"}) {
        Device::Get().OnLink("tavro://open?end_time=9999999999&version=1&title_webview_url=" + page);
        // The empty queue shows that the link has been handled. Without this wait the check could
        // pass before the game had looked at it.
        Await([] { return DeepLinkDetector::Instance()->Links.IsEmpty(); });
        Frames(10);
        EXPECT_TRUE(WebViews::Get().Opened.IsEmpty()) << page.View();
    }
}

TEST_F(DeepLinkTest, TakesAnInvitation) {
    using namespace tavro_App_API;
    // Logs in a second player directly at the server, so that the code belongs to an existing
    // inviter.
    const auto friendly = AppServer::Send(AppServer::API::PostLogin, {LoginDevicesRequest{.Uuid = "ann"}});
    Await([&] { return friendly->IsDone(); });
    const Text code = friendly->ResponseObject.As<LoginDevicesResponse>()->InvitationCode;
    Device::Get().StartLink = "tavro://open?campaign=InviteFriend&icode=" + code;
    Begin();
    Answer("FriendCodePopup", "InputCode");
    Answer("CommonPopupMini", "OK");
    EXPECT_TRUE(Data::UserData::Instance()->mPlayer->GotInvitedReward);
    EXPECT_FALSE(Data::UserData::Instance()->mPlayer->InviteFriendCode.IsEmpty());
}

} // namespace
