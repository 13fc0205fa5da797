#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "core/hooks/TextHooks.h"
#include "design/events/Schedule.h"
#include "engine/objects/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "popups/items/LoginBonusBeginnerPopup.h"
#include "popups/items/LoginBonusDailyPopup.h"
#include "popups/items/LoginBonusIndividualPopup.h"
#include "popups/items/LoginBonusListPopup.h"
#include "popups/items/LoginBonusPeriodLimitedPopup.h"
#include "popups/items/RewardUnit.h"
#include "save/player/Player.h"
#include "session/LoginBonusState.h"
#include "ui/PopupTest.h"
#include "ui/lists/ViewBaseController.h"

namespace {

using namespace tavro_App_API;

struct LoginBonusPopupsTest : PopupTest {
    static constexpr int64_t Now = 1'750'000'000;

    LoginBonusPopupsTest() {
        RectTransform& place = *Manager->GetTransform()->AsRect();
        place.SetAnchorMin({0, 0});
        place.SetAnchorMax({1, 1});
        place.SetSizeDelta({0, 0});
        TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
        DateTimeUtil::SetServerTime(Now);
    }

    // Returns a list of days with jewels, the last day first.
    template <class Record>
    static List<Record> Days(int32_t count) {
        List<Record> days;
        for (int32_t day = count; day > 0; --day) days.Add({.Day = day, .ItemSet = {{2, day}}});
        return days;
    }
    static void Run(const char* id, int32_t days, int32_t today, const char* manifest) {
        const Schedule schedule{.BufferedAt = Now + 3600, .Manifest = manifest, .ScheduleID = id};
        ScheduleManager::Instance()->mCurrentSchedule_LoginBonusList.Add(New<Schedule>(schedule));
        auto& held = GetLoginBonus().mLoginBonusIndivualResponse;
        if (!held) held = New<GetIndividualListResponse>();
        held->Individual.Add({id, Days<LoginBonusIndividualRecord>(days), today});
    }

    static bool IsThere(const char* path) { return static_cast<bool>(Scenes::Find(path)); }
    static Text TextOf(const char* path) { return Scenes::Find(path)->GetComponent<Label>()->GetText(); }
    bool IsFront(const char* popup) const {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        return front && front->Id() == popup && front->IsPlayable();
    }
    // Closes the list of presents and then the dialog itself.
    template <class T>
    void Finish(const StartedTask<T>& shown, const char* button) {
        RunUntil([&] { return IsFront("GetItemPopup"); });
        Frames(15);
        Press("GetItemPopup/Panel/Buttons/Close");
        RunUntil([&] { return Manager->GetActivePopupCount() == 1; });
        Frames(30); // clicks that follow too closely are ignored
        Press(button);
        RunUntil([&] { return !shown.IsRunning(); });
    }
};

TEST_F(LoginBonusPopupsTest, ASeasonLightsTheLanternOfToday) {
    LoginBonusPeriodLimitedMaster season{.InvalidAt = static_cast<int32_t>(Now + 3600),
                                         .PeriodLimitedRecords = Days<LoginBonusPeriodLimitedRecord>(14),
                                         .PopUpID = "1",
                                         .TotalLoginDay = 9};
    const auto shown = Ask(LoginBonusPeriodLimitedPopup::Show(season));
    const Ref<ViewBaseController> days = Scenes::Find("Days")->GetComponent<ViewBaseController>();
    const auto isLit = [&] {
        return days->FindCell(8)->GetTransform()->Find("CheckMark")->GetSceneObject()->IsActive();
    };
    ASSERT_TRUE(days->FindCell(8)) << "it can be seen without pulling";
    EXPECT_FALSE(isLit());
    const Text left = TextOf("DaysLeftText");
    DateTimeUtil::SetServerTime(Now + 1800);
    Frames(2);
    EXPECT_NE(TextOf("DaysLeftText"), left);
    Press("Frame/Receive");
    const Ref<SceneObject> popup = Scenes::Find("LoginBonusPeriodLimitedPopup");
    EXPECT_FALSE(popup->GetTransform()->Find("Frame/Receive")->GetSceneObject()->IsActive()) << "it is lit";
    popup->GetComponent<PopupBase>()->PushBackKey();
    RunUntil(isLit);
    RunUntil([&] { return !shown.IsRunning(); });
}

TEST_F(LoginBonusPopupsTest, ASeasonTellsOfGiftsInThePresentBox) {
    using enum Define::Item::Id;
    const std::pair<Define::Item::Id, const char*> cases[] = {
        {FreeJewel, ""}, {infiniteLife_15, "COMMON_MUGEN_PRESENTBOX"}, {MaterialBag, "COMMON_MATERIAL_PRESENTBOX"}};
    for (const auto& [item, message] : cases) {
        const LoginBonusPeriodLimitedRecord today{.Day = 1, .ItemSet = {{.ItemID = int32_t(item), .ItemNum = 1}}};
        const auto shown = Ask(
            LoginBonusPeriodLimitedPopup::Show({.PeriodLimitedRecords = {today}, .PopUpID = "1", .TotalLoginDay = 1}));
        EXPECT_EQ(TextOf("MessageInfinityItem"), *message ? LocalizeManager::GetWording(message) : "");
        Press("Frame/Receive");
        RunUntil([&] { return !shown.IsRunning(); });
    }
}

TEST_F(LoginBonusPopupsTest, ThreeGiftsLieInTheMiddleOfADay) {
    const LoginBonusPeriodLimitedRecord today{.Day = 1, .ItemSet = {{2, 1}, {2, 2}, {2, 3}}};
    const auto shown =
        Ask(LoginBonusPeriodLimitedPopup::Show({.PeriodLimitedRecords = {today}, .PopUpID = "1", .TotalLoginDay = 1}));
    const Ref<SceneObject> day = Scenes::Find("Days")->GetComponent<ViewBaseController>()->FindCell(0);
    const List<Ref<RewardUnit>> gifts = day->GetComponents<RewardUnit>(Search::Below);
    ASSERT_EQ(gifts.Count(), 3);
    const float middle = day->GetTransform()->Find("Items")->Position().x;
    EXPECT_FLOAT_EQ(gifts[1]->GetTransform()->Position().x, middle);
    EXPECT_FLOAT_EQ(gifts[0]->GetTransform()->Position().x + gifts[2]->GetTransform()->Position().x, 2 * middle);
}

TEST_F(LoginBonusPopupsTest, NothingForTodayIsNoObstacle) {
    const auto season = Ask(LoginBonusPeriodLimitedPopup::Show({.PopUpID = "unknown", .TotalLoginDay = 3}));
    Press("Frame/Receive");
    RunUntil([&] { return !season.IsRunning(); });
    const auto beginner = Ask(LoginBonusBeginnerPopup::Show({.TotalLoginDay = 8}, true));
    Press("Frame/Buttons/Receive");
    RunUntil([&] { return !beginner.IsRunning(); });
    const auto ended = StartProcessTask(LoginBonusIndividualPopup::Show("3100", true));
    RunUntil([&] { return !ended.IsRunning(); });
}

TEST_F(LoginBonusPopupsTest, TheButtonHurriesTheCard) {
    const auto framesUntilGifts = [&](bool isHurried) {
        const auto shown = Ask(LoginBonusBeginnerPopup::Show(
            {.BeginnerRecords = Days<LoginBonusBeginnerRecord>(7), .TotalLoginDay = 2}, true));
        int frames = 0;
        for (; !IsFront("GetItemPopup"); ++frames) {
            if (isHurried && frames == 5) Press("Frame/Buttons/Receive");
            Frames(1);
        }
        EXPECT_TRUE(Scenes::Find("Day2")->GetTransform()->Find("CheckMark")->GetSceneObject()->IsActive());
        Finish(shown, "Frame/Buttons/Receive");
        return frames;
    };
    EXPECT_LT(framesUntilGifts(true) * 2, framesUntilGifts(false));
}

TEST_F(LoginBonusPopupsTest, ALongOneShowsYesterdayFirst) {
    Run("3100", 10, 5, R"({"args": ["0"], "title": "LOGINBONUSROOKIE_EXPLORER"})");
    const auto shown = Ask(LoginBonusIndividualPopup::Show("3100", true));
    EXPECT_FALSE(IsThere("Day1"));
    const Ref<ViewBaseController> row = Scenes::Find("Row")->GetComponent<ViewBaseController>();
    EXPECT_TRUE(row->FindCell(3) && row->FindCell(6));
    EXPECT_FALSE(row->FindCell(1));
    EXPECT_TRUE(IsThere("LimitTimeObject"));
    Finish(shown, "Frame/Buttons/Receive");
}

TEST_F(LoginBonusPopupsTest, ThePlayerChoosesAmongThoseThatGoOn) {
    Run("3100", 10, 5, "{}");
    Run("3200", 7, 7, "{}"); // completed
    Run("2000", 7, 1, "{}"); // not listed, since it has its own button
    EXPECT_EQ(LoginBonusListPopup::FindIndividual(), List<Text>({"3100"}));
    const auto shown = Ask(LoginBonusListPopup::Show());
    const Ref<Transform> items = Scenes::Find("Contents")->GetTransform();
    ASSERT_EQ(items->ChildCount(), 2);
    items->Child(1)->GetComponent<Button>()->OnClick();
    items->Child(0)->GetComponent<Button>()->OnClick();
    RunUntil([&] { return !shown.IsRunning(); });
    EXPECT_EQ(*shown.Result(), "3100");
}

} // namespace
