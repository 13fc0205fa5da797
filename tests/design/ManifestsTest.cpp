/*
 * Checks the manifests that the server sends for events, notices and settings: their texts in
 * several languages, the numbers kept as strings in args, and when a campaign runs or wants to be
 * noticed. The tests read a manifest from JSON or packed bytes, or fill it by hand. They then set
 * the state that the getters consult, such as the server's time, the design tables, the player's
 * save and the replaceable functions in the hooks. As that state lies outside the manifest, one
 * object gives different answers in the course of a test, and the order of the statements matters.
 */
#include "core/DateTimeUtil.h"
#include "core/hooks/MissionHooks.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "design/events/EventEatingContestManifest.h"
#include "design/events/EventGrunbelRaceManifest.h"
#include "design/events/EventMissionManifest.h"
#include "design/events/EventPuzzleCampaignManifest.h"
#include "design/events/NoticeManifest.h"
#include "design/events/Schedule.h"
#include "design/events/SettingManifest.h"
#include "design/puzzle/StageDatas.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/events/EventCollaboCodeSave.h"
#include "save/events/EventSaves.h"
#include "save/player/Player.h"

namespace {

struct ManifestsTest : GameTest {};

TEST_F(ManifestsTest, HoldTextsInAllLanguages) {
    EventManifest event;
    NoticeManifest notice;
    // The languages share one string, split at '|'. French has no part in "ja|en", and the getters
    // treat that differently: the banner becomes empty, while the notice's title falls back to the
    // first part.
    event.banner = "ja|en";
    notice.Title = "ja|en";
    // Eleven parts, of which Brazilian Portuguese takes the tenth. A text that ran on to the end
    // of the string would give "9|more" instead.
    notice.Body = "0|1|2|3|4|5|6|7|8|9|more";
    EXPECT_EQ(event.LocalizeBanner(), "en");
    TextHooks::Language = [] { return LANGUAGE::FRENCH; };
    EXPECT_EQ(event.LocalizeBanner(), "");
    EXPECT_EQ(notice.GetTitle(LANGUAGE::FRENCH), "ja");
    EXPECT_EQ(notice.GetBody(LANGUAGE::BRAZILIAN_PORTUGUESE), "9");
    EXPECT_EQ(notice.GetURL(LANGUAGE::JAPANESE), "");
    TextHooks::Language = [] { return LANGUAGE::JAPANESE; };
    EXPECT_EQ(EventManifest().LocalizeBanner(), "");
}

TEST_F(ManifestsTest, ReadTheServersEvents) {
    // Arguments are strings at fixed places, and any of them may be empty or no number, like "x".
    // The boost that is asked for then still gets usable values. For the automatic one, "30" is in
    // minutes and comes out as 1800 seconds.
    const auto contest =
        Json::Read<EventEatingContestManifest>(R"({"banner_y": 1.5, "args": ["3", "", "", "", "x", "30", "2"]})");
    EXPECT_EQ(contest.banner_y, 1.5f);
    const auto asked = contest.GetReBoostInfo(), automatic = contest.GetAutoBoostInfo();
    EXPECT_EQ(std::tuple(asked.Rate, asked.Duration, asked.CoolDownTime), std::tuple(1, 3600, 0));
    EXPECT_EQ(std::tuple(automatic.Rate, automatic.Duration, automatic.CoolDownTime), std::tuple(2, 1800, 21600));

    EXPECT_EQ(Json::Read<EventGrunbelRaceManifest>(R"({"args": ["3", "1500"]})").GetTargetScore(), 1500);
    EXPECT_EQ(Json::Read<EventGrunbelRaceManifest>(R"({"args": ["3"]})").GetTargetScore(), 0) << "too few arguments";
    EXPECT_EQ(Json::Read<EventMissionManifest>(R"({"address": "Missions", "banner": "a"})").address, "Missions");
}

TEST_F(ManifestsTest, RunCampaignsForPlayersWhoAreFarEnough) {
    const auto table = GetTables().mCurrentCityStageDatas = New<StageDatas>();
    // Stages on both sides of two limits: 13 and 14 around the one that holds without arguments,
    // 19 and 20 around the one that args sets below.
    for (const int32_t display : {13, 14, 19, 20}) {
        const auto stage = New<Stage>();
        stage->stageid = 1001000 + display;
        stage->displayid = display;
        table->AddStages(stage);
    }
    DateTimeUtil::SetServerTime(1'700'000'000);
    EventPuzzleCampaignManifest campaign;
    // Changes the shared player and asks again, so the stage of the last call stays in place for
    // whatever follows.
    const auto enabledAt = [&](int32_t stage) {
        Data::UserData::Instance()->mPlayer->mLatestClearStageID = stage;
        return campaign.IsEnable();
    };
    EXPECT_FALSE(enabledAt(1001020)) << "without a schedule";
    campaign.schedule = New<tavro_App_API::Schedule>();
    campaign.schedule->ValidAt = 1'699'999'000;
    campaign.schedule->InvalidAt = 1'700'009'000;
    EXPECT_FALSE(enabledAt(0));
    EXPECT_FALSE(enabledAt(1001013));
    EXPECT_TRUE(enabledAt(1001014));
    // The fourth argument moves the required stage from 14 to 20, so stage 19, which would have
    // been enough before, no longer is.
    campaign.args = {"30", "1.57", "-1", "20"};
    EXPECT_FALSE(enabledAt(1001019));
    EXPECT_TRUE(enabledAt(1001020));
    // The end is now exactly the server's time. That already counts as over, so InvalidAt is the
    // first second outside the schedule.
    campaign.schedule->InvalidAt = 1'700'000'000;
    EXPECT_FALSE(enabledAt(1001020)) << "over";

    EXPECT_EQ(campaign.GetZozorefullTime(), 30);
    // The argument "1.57" is cut down, not rounded, since rounding to one decimal would give 1.6.
    EXPECT_EQ(campaign.GetMaterialUpRatio(), 1.5f);
    EXPECT_EQ(campaign.GetGemUpRatio(), -1);
}

TEST_F(ManifestsTest, GiveCodesForWhatWasChosen) {
    auto campaign = Json::Read<EventCollaboCodeManifest>(R"({"platform": 1, "projectid": "all", "eventid": 15,
        "codeGroup": [{"platformId": 2, "region": [{"projectId": "a"}, {"projectId": "b", "regionIdx": 1}]}]})");
    campaign.selectedPlatformId = 2;
    EXPECT_EQ(campaign.GetCurrentProjectId(), "a");
    // No region in the group has this index. The result is empty and falls back neither to "a" nor
    // to the projectid "all".
    campaign.selectedRegion = 7;
    EXPECT_EQ(campaign.GetCurrentProjectId(), "");
    EXPECT_FALSE(campaign.NeedNotice()) << "without a schedule";

    const auto save = New<Data::User::EventCollaboCodeSave>();
    Data::UserData::Instance()->Load(true);
    // The key is the text of the ScheduleID set below, which is how the campaign finds its save.
    // The save is shared, so the later changes through this pointer are seen without adding it
    // again.
    Data::UserData::Instance()->mEventSaves->mSaves.Add("31", save);
    // The group is 2000 plus the eventid 15 from the JSON.
    MissionHooks::IsMissionGroupCleared = [](int32_t group) { return group == 2015; };
    // The brackets show in the expected text which keys were looked up and where each wording
    // begins and ends.
    TextHooks::GetWording = [](const Text& key) { return "<" + key + ">"; };
    campaign.schedule = New<tavro_App_API::Schedule>();
    campaign.schedule->ScheduleID = "31";
    EXPECT_TRUE(campaign.NeedNotice());
    save->selectedPlatformId = 2;
    save->selectedRegion = 1;
    save->selectedCountry = 3;
    save->Set(Data::User::EventCollaboCodeSave::FlagBit::WatchedCodePopup);
    EXPECT_FALSE(campaign.NeedNotice());
    // The campaign itself was left with region 7, which gave an empty id above. The "b" belongs to
    // region 1 from the save.
    EXPECT_EQ(campaign.GetCurrentProjectId(), "b") << "the code keeps its region";
    EXPECT_EQ(campaign.SelectPlatformFormatText(),
              "<OPTIONMENU_PLATFORM><CODEPUBLISH_PLATFORM_2>\n<OPTIONMENU_REGION><CODEPUBLISH_REGION_1>"
              " / <CODEPUBLISH_COUNTRY_3>");
    // With platform 0 the projectid holds for everyone, and the chosen platform and region no
    // longer matter.
    campaign.platform = 0;
    EXPECT_EQ(campaign.GetCurrentProjectId(), "all");
}

TEST_F(ManifestsTest, KeepWhatTheServerDoesNotSet) {
    // A key that the manifest doesn't know is skipped, and a field that the JSON doesn't name
    // keeps its default, like the 1 of weeklyranking_reward.
    const auto settings = Json::Read<SettingManifest>(R"({"maxstage": 250, "unknown": {}, "enableReviewOfferAd": 1})");
    EXPECT_EQ(settings.maxstage, 250);
    EXPECT_EQ(settings.weeklyranking_reward, 1);
    EXPECT_TRUE(settings.enableReviewOfferPopup());
    EXPECT_EQ(settings.maxcityid(), 0) << "before the tables are there";

    // The packed names differ from the fields: page is read into PriorityOffset and image_y into
    // BannerPosY.
    const Bytes bytes = MessagePack::FromJson(R"({"url": "a", "page": 5, "image_y": -20.5, "force": 1700000000})");
    const auto notice = MessagePack::Read<NoticeManifest>(bytes, PackRules::Lenient);
    EXPECT_EQ(notice.PriorityOffset, 5);
    EXPECT_EQ(notice.BannerPosY, -20.5f);
    // The number in force is a time. The notice is forced until the second before it, and no
    // longer at that second itself.
    EXPECT_TRUE(notice.IsForce(1'699'999'999));
    EXPECT_FALSE(notice.IsForce(1'700'000'000));
}

} // namespace
