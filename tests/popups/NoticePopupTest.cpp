/*
 * Opens the notice board with notices made by the tests and checks what it shows, remembers and
 * opens. Add fills the list that NoticePopup shares between openings, and OpenBoard shows either
 * the usual notices or the emergencies. A board has to be closed completely before the next one is
 * opened, so the tests run some frames or wait for the popup count to reach 0.
 */
#include "popups/events/NoticePopup.h"

#include "core/DateTimeUtil.h"
#include "core/define/Schedule.h"
#include "design/events/NoticeManifest.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/WebViews.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

namespace {

using Define::Schedule::NOTICETYPE;

// The entries are clones with the same name, and the tests use this path for the one at the top.
constexpr const char* First = "MenuNoticePopup/Panel/Scroll/Viewport/Contents/Notice(Clone)";
constexpr const char* EmptyMessage = "MenuNoticePopup/Panel/EmptyMessage";

struct NoticePopupTest : PopupTest {
    static void Add(const char* title, const char* url = "", int32_t external = 0,
                    NOTICETYPE type = NOTICETYPE::OTHER) {
        NoticeManifest notice;
        notice.Title = title;
        notice.Body = "What is new";
        notice.URL = url;
        notice.External = external;
        // The current count becomes the key, so notices with the same title still get different
        // ones: "0", "1" and so on.
        NoticePopup::AddSchedule(type, notice, ToText(NoticePopup::Count()));
    }
    Ref<NoticePopup> OpenBoard(bool isEmergency = false) {
        Ask(NoticePopup::Show(isEmergency));
        return Manager->CurrentPopup().As<NoticePopup>();
    }
};

TEST_F(NoticePopupTest, ShowsEmergenciesApart) {
    Add("Summer festival");
    Add("The servers are slow", "", 0, NOTICETYPE::EMERGENCY);
    // Looks the label up at each call, since the board is opened anew in between.
    const auto title = [] { return FindObject<Label>(Text(First) + "/HeaderRoot/HeaderText")->GetText(); };
    OpenBoard();
    EXPECT_EQ(title(), "Summer festival");
    Manager->CloseAll();
    Frames(20);
    OpenBoard(true);
    EXPECT_EQ(title(), "The servers are slow");
    EXPECT_FALSE(FindObject(EmptyMessage)->IsActive());
    // The list outlives the popup, so it is emptied here to get a board without entries.
    NoticePopup::Clear();
    Manager->CloseAll();
    Frames(20);
    OpenBoard(true);
    EXPECT_TRUE(FindObject(EmptyMessage)->IsActive());
}

TEST_F(NoticePopupTest, BeginsAtItsTopEachTime) {
    // Enough notices to make the list longer than its view. Otherwise, there would be nothing to
    // scroll.
    for (int i = 0; i < 20; ++i) Add("Summer festival");
    for (int visit = 0; visit < 2; ++visit) {
        OpenBoard();
        Frames(5);
        const Ref<ScrollView> list = FindObject<ScrollView>("MenuNoticePopup/Panel/Scroll");
        // 1 is the top and 0 the bottom. The second visit shows that the position left by the
        // first is not kept.
        EXPECT_FLOAT_EQ(list->Position().y, 1) << visit;
        list->SetVerticalPosition(0);
        Frames(5);
        EXPECT_FLOAT_EQ(list->Position().y, 0);
        Manager->CloseAll();
        Frames(20);
    }
}

TEST_F(NoticePopupTest, RemembersThatThePlayerWantsToSkipIt) {
    // A reference into the save, used both to read what the popup stores and to set a value below.
    int64_t& skipped = Data::UserData::Instance()->mPlayer->LastIgnoreReadNoticeTimeStamp;
    const auto isChecked = [] { return FindObject<Toggle>("MenuNoticePopup/Panel/IgnoreToday/Check")->IsChecked(); };
    OpenBoard();
    EXPECT_TRUE(isChecked()) << "a new player looks at it once a day";
    Press("MenuNoticePopup/Panel/IgnoreToday/Check");
    Press("MenuNoticePopup/Panel/Buttons/Close");
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    // Closing with the box unchecked stores 0, and the next visit shows it unchecked.
    EXPECT_EQ(skipped, 0);
    OpenBoard();
    EXPECT_FALSE(isChecked());
    Press("MenuNoticePopup/Panel/IgnoreToday/Check");
    Press("MenuNoticePopup/Panel/Buttons/Close");
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    // Closing with the box checked stores the current time. The minute leaves room for the time
    // the test takes.
    EXPECT_GE(skipped, DateTimeUtil::NowSeconds() - 60);
    OpenBoard();
    Press("MenuNoticePopup/Panel/Buttons/Close");
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });

    // A value that closing would replace with 0 or the current time, so any change by the
    // emergency board shows.
    skipped = 7;
    OpenBoard(true);
    Press("MenuNoticePopup/Panel/Buttons/Close");
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    EXPECT_EQ(skipped, 7) << "emergencies are never skipped";
}

TEST_F(NoticePopupTest, LeadsWhereTheNoticePoints) {
    Add("Fresh jewels", "deeplink://shop/coin?id=3");
    const Ref<NoticePopup> board = OpenBoard();
    Press(First);
    EXPECT_EQ(board->DeepLinkArgs.Kind, NoticePopup::DeepLink::Shop_Jewel);
    // The link's path chooses the shop, and its query arrives as arguments. The board then closes
    // by itself.
    EXPECT_EQ(board->DeepLinkArgs.Arguments["id"], "3");
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });

    NoticePopup::Clear();
    Add("Our site", "https://tavro.example/a b?c=%20", 1);
    OpenBoard();
    // Put in place before the press, so that the address is recorded here.
    ScriptedDesktop& desktop = Desktop::Use<ScriptedDesktop>();
    Press(First);
    // The space is encoded, but the existing %20 stays and doesn't become %2520.
    EXPECT_EQ(desktop.Browsed, (List<Text>{"https://tavro.example/a%20b?c=%20"}));
    Manager->CloseAll();
    Frames(20);

    NoticePopup::Clear();
    Add("More about it", "https://tavro.example/news");
    OpenBoard();
    Press(First);
    RunUntil([&] { return !WebViews::Get().Opened.IsEmpty(); });
    // Without the external mark, the page opens inside the game. Just the beginning is compared,
    // as the id that follows is not fixed here.
    EXPECT_TRUE(WebViews::Get().Opened[0]->Address().StartsWith("https://tavro.example/news?id="));
}

} // namespace
