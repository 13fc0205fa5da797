/*
 * Checks the rules behind the notice board without opening it: the order of the queue, the reading
 * and writing of links into the game, and the filling of placeholders in addresses. The tests call
 * the static functions of NoticePopup directly and compare their results.
 */
#include "engine/files/Setting.h"
#include "engine/files/TestFolders.h"
#include "popups/events/NoticePopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

namespace {

using DeepLink = NoticePopup::DeepLink;
using Priority = NoticePopup::Priority;

struct NoticeQueueTest : PopupTest {
    // Sets just what the order and the search for duplicates need, and passes on the result of
    // NoticePopup::Add.
    static int32_t Add(int32_t priority, int32_t schedule, int64_t time = 0) {
        const auto notice = New<NoticePopup::Notice>();
        notice->ScheduleID = schedule;
        notice->TimeStamp = time;
        return NoticePopup::Add(priority, notice);
    }
};

TEST_F(NoticeQueueTest, PutsTheMostImportantFirst) {
    Add(65536 + 5, 1);
    Add(36000, 2, 100);
    Add(36000, 3, 200);
    Add(36000, 5, 200);
    Add(36000, 4, 200);
    Add(-1, 6);
    EXPECT_EQ(Add(-1, 6, 900), -1) << "it is there already";
    // The result is the new number of notices. Six were in the queue, as the duplicate was not
    // added.
    EXPECT_EQ(Add(65536, -1), 7);
    EXPECT_EQ(Add(65536, -1), 8) << "those without a schedule are all different";
    List<int32_t> order;
    for (const auto& notice : NoticePopup::Notices()) order.Add(notice->ScheduleID);
    // Lower priority values come first. Among equals, the later time wins, and then the lower
    // schedule: 3, 4 and 5 share the time 200 and precede 2 with 100.
    EXPECT_EQ(order, (List<int32_t>{6, 3, 4, 5, 2, -1, -1, 1}));
}

TEST_F(NoticeQueueTest, FollowsOnlyLinksIntoTheGame) {
    // In the first query, "x=" keeps an empty value, while the empty part and "y" without a sign
    // are dropped, which leaves two arguments. Just the first question mark starts a query, so
    // "1?2" stays whole. Capital letters or a slash at the end make a path unknown.
    const struct {
        const char* Address;
        DeepLink Kind;
        Dict<Text, Text> Arguments;
    } cases[] = {
        {"deeplink://event?id=12&x=&&y", DeepLink::Event, {{"id", "12"}, {"x", ""}}},
        {"deeplink://event/pu", DeepLink::Event_PowerUp, {}},
        {"deeplink://shop/coin?a=1?2", DeepLink::Shop_Jewel, {{"a", "1?2"}}},
        {"deeplink://Event", DeepLink::None, {}},
        {"deeplink://event/", DeepLink::None, {}},
        {"deeplink://", DeepLink::None, {}},
        {"https://tavro.example/event", DeepLink::None, {}},
    };
    for (const auto& c : cases) {
        const NoticePopup::Link link = NoticePopup::ParseDeepLink(c.Address);
        EXPECT_EQ(link.Kind, c.Kind) << c.Address;
        // The loop below looks up expected keys only, so the count is what reveals an extra
        // argument.
        EXPECT_EQ(link.Arguments.Count(), c.Arguments.Count()) << c.Address;
        for (const auto& [key, value] : c.Arguments) EXPECT_EQ(link.Arguments.Get(key), value) << c.Address;
    }
    EXPECT_EQ(NoticePopup::CreateDeepLink(DeepLink::Shop_Jewel), "deeplink://shop/coin");
    // A kind without an address gives an empty text.
    EXPECT_EQ(NoticePopup::CreateDeepLink(DeepLink::Event_StarCollection), "");
}

TEST_F(NoticeQueueTest, KeepsAddressesWholeAndTheInstallationSecret) {
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    player.UserName = "Tom & Jo #1";
    player.Uuid = "secret";
    const auto filled = [](const char* address) { return NoticePopup::ConvertReservedWordUrl(address); };
    // The name is encoded, or its & and # would split the address. Both [os] are replaced, but
    // [OS] stays because capitals matter.
    EXPECT_EQ(filled("https://tavro.example/a?name=[username]&os=[os],[os],[OS]"),
              "https://tavro.example/a?name=Tom%20%26%20Jo%20%231&os=Android,Android,[OS]");
    // The placeholder disappears, and the id of the installation must not take its place.
    EXPECT_EQ(filled("https://tavro.example/a?id=[uuid]"), "https://tavro.example/a?id=");
}

} // namespace
