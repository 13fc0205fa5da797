/*
 * Guards the shared definitions: enum numbers, lookup tables between items, boosters and server
 * words, page addresses and small helpers. Numbers are compared as plain integers because they are
 * stored outside the program, so renumbering must fail here. The tests for pages first set the
 * hooks for language and player, then build the addresses from them. The last test steps the clock
 * and watches when an emotion asks whether it should go on.
 */
#include "core/define/ActionLog.h"
#include "core/define/ActionLogKind.h"
#include "core/define/Anime.h"
#include "core/define/Common.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/IslandUtility.h"
#include "core/define/Item.h"
#include "core/define/Mewkin.h"
#include "core/define/Mission.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "core/define/ShopItem.h"
#include "core/define/TutorialFlag.h"
#include "core/hooks/PlayerHooks.h"
#include "core/hooks/TextHooks.h"
#include "engine/frame/Time.h"
#include "engine/testing/GameTest.h"

using namespace Define;

namespace {

struct DefineTest : GameTest {};

template <class E>
int Number(E value) {
    return static_cast<int>(value);
}

// Checks the last entries of long lists. A missing or additional entry before them would change the meaning of stored
// numbers.
TEST_F(DefineTest, LongListsKeepTheirNumbers) {
    EXPECT_EQ(Number(ActionLog::KIND::achieve_status), 184);
    EXPECT_EQ(Number(ActionLog::KIND::build_choice_home), 100);
    EXPECT_EQ(Number(ActionLog::GET_SPOT::InAppAchievement), 70);
    EXPECT_EQ(Number(ActionLog::USE_SPOT::LogTrial), 36);
    EXPECT_EQ(Number(TutorialFlag::Id::Max), 73);
    EXPECT_EQ(Number(IslandTutorialData::Id::Max), 70);
    EXPECT_EQ(Number(OtherFlag::Id::UnlockLogTrial), 71);
    EXPECT_EQ(Number(Item::Id::LogTrialPoint), 29);
    EXPECT_EQ(Number(Item::Id::BoosterSwapInfiniteLife_60), 11206);
    EXPECT_EQ(Number(Item::Id::BoosterInfiniteLifeMax), 11809);
    EXPECT_EQ(Number(ShopItem::ID::WallpaperPack_A_NS), 110002543);
    EXPECT_EQ(Number(ShopItem::ID::SpecialOffer10Free02), 110011003);
    EXPECT_EQ(Item::Id::HonorReward, Item::Id::HonorReward_Bingo);
    // NULL is a macro and can't name an enumerator, hence the underscore, which the readable name
    // leaves out.
    EXPECT_EQ(EnumName(ActionLog::RankingType::NULL_), "NULL");
}

TEST_F(DefineTest, BoostersKnowTheirItems) {
    using namespace Item;
    // Keeps the table's order, so the comparisons below also fail when a booster's items are
    // merely rearranged.
    const auto numbers = [](BoosterId booster) {
        List<int> ids;
        for (const Id id : BoosterIdToItemIdTbl[booster]) ids.Add(Number(id));
        return ids;
    };
    EXPECT_EQ(numbers(BoosterId::BoosterShuffle), (List<int>{10111, 10211, 10011}));
    EXPECT_EQ(numbers(BoosterId::BoosterMissile),
              (List<int>{10101, 10201, 10001, 11001, 11101, 11201, 11301, 11401, 11501, 11601, 11701, 11801}));
    EXPECT_EQ(ItemIdToBoosterIdTbl.Count(), 42 + 72);
    EXPECT_EQ(ItemIdToBoosterIdTbl[static_cast<Id>(11004)], BoosterId::BoosterPointCrush);
    EXPECT_EQ(ItemIdToBoosterIdTbl[static_cast<Id>(11807)], BoosterId::BoosterBoomerang);
    // 11809 is the Max entry checked above. It closes the numbering and belongs to no booster.
    for (const int none : {10015, 11009, 11809}) EXPECT_FALSE(ItemIdToBoosterIdTbl.Contains(static_cast<Id>(none)));
}

TEST_F(DefineTest, ServerWordsLeadToTheirKinds) {
    // The server's words differ from the enumerators, so they can't be derived from each other and
    // need the table. Upper and lower case matter.
    EXPECT_EQ(Schedule::EventTypeTbl["SeasonPass"], Schedule::EVENTTYPE::SEASONPASS_ES);
    EXPECT_EQ(Schedule::EventTypeTbl["Snoutle_Race"], Schedule::EVENTTYPE::GRUNBEL_RACE);
    EXPECT_FALSE(Schedule::EventTypeTbl.Contains("seasonpass"));
    EXPECT_EQ(Mission::kindDescTbl[Mission::KIND::ERASE_COLOR_STONE_NUM], "MISSION_ERASE_COLOR_WOODBOX_NUM");
}

TEST_F(DefineTest, PagesFollowThePlayersLanguage) {
    // The pages don't share one set of language codes: Korean is "ko" for the terms but "kr" for
    // the account. The transfer page has Japanese and otherwise falls back to English here, as
    // does an unknown language such as 99.
    struct {
        LANGUAGE Language;
        const char* Terms;
        const char* Account;
        const char* Transfer;
    } const cases[] = {
        {LANGUAGE::JAPANESE, "ja-jp", "ja", "/Web/transfer/jp.html"},
        {LANGUAGE::ENGLISH, "en", "en", "/Web/transfer/en.html"},
        {LANGUAGE::KOREAN, "ko", "kr", "/Web/transfer/en.html"},
        {static_cast<LANGUAGE>(99), "en", "en", "/Web/transfer/en.html"},
    };
    for (const auto& test : cases) {
        TextHooks::Language = [&] { return test.Language; };
        EXPECT_EQ(Common::TermOfServiceURL(1), Common::GetBaseURL() + "Terms/v0001/" + test.Terms + "/terms.html");
        EXPECT_EQ(Common::GetOrvaneIdLanguage(), test.Account);
        EXPECT_TRUE(Common::TRANSFER_URL().EndsWith(test.Transfer)) << Common::TRANSFER_URL().Str();
    }
}

TEST_F(DefineTest, HelpPageGetsToKnowThePlayer) {
    TextHooks::Language = [] { return LANGUAGE::GERMAN; };
    // The "&" must be escaped, or it would end the name parameter early. The space becomes %20,
    // and the "ö" becomes its two UTF-8 bytes, C3 and B6.
    PlayerHooks::UserName = [] { return Text("A&B ö"); };
    PlayerHooks::CountryCode = [] { return Text("DE"); };
    const Text page =
        Common::GetBaseURL() + "Web/Help_v0002/index_4.html?id=&os=android&lang=4&country=DE&name=A%26B%20%C3%B6";
    EXPECT_EQ(Common::HelpURL(true, 0), page);
    // The number in the anchor is padded to three digits, so 12 gives "index012".
    EXPECT_EQ(Common::HelpURL(false, 12), page + "#index012");
    EXPECT_EQ(Common::HelpItemURL(false), page + "#ItemAll");
}

TEST_F(DefineTest, SmallHelpers) {
    EXPECT_EQ(Common::ConvertSecondToMillsecond(1.5f), 1500);
    // -0.9 milliseconds is cut towards zero, not rounded down to -1.
    EXPECT_EQ(Common::ConvertSecondToMillsecond(-0.0009f), 0);
    // A type may be given by its number or by its name.
    EXPECT_EQ(Common::DefineTypeHelper::ConvertTypeString("3"), Common::DefineType::Object);
    EXPECT_EQ(Common::DefineTypeHelper::ConvertTypeString("Curve"), Common::DefineType::Curve);
    // A mask with a single bit gives that bit's position, 31 for INT32_MIN. With no bit or several
    // the answer is -1. Spelling out the first pair lets the compiler deduce the list's type,
    // which the bare braces after it can't do.
    for (const auto& [mask, index] : {std::pair(1, 0), {3, -1}, {0, -1}, {INT32_MIN, 31}})
        EXPECT_EQ(IslandUtility::GetIndexFromMask(mask), index) << mask;
    // The cases sit on both sides of a limit: 1007 and 2004 still have a mode of their own, and
    // the number after each falls back to PUZZLE.
    for (const auto& [state, mode] : {std::pair(1007, Anime::PATNER_ANIMMODE::CITY),
                                      {1008, Anime::PATNER_ANIMMODE::PUZZLE},
                                      {2004, Anime::PATNER_ANIMMODE::PHOTO},
                                      {2005, Anime::PATNER_ANIMMODE::PUZZLE}})
        EXPECT_EQ(Anime::GetAnimeMode(static_cast<Anime::PATNER_ANIMIDX>(state)), mode) << state;
    auto axis = Common::Axis::X;
    // Digits alone aren't enough: the number must belong to an enumerator, as 2 does to Z.
    EXPECT_FALSE(IslandUtility::TryParse("99", axis));
    EXPECT_TRUE(IslandUtility::TryParse("2", axis));
    EXPECT_EQ(axis, Common::Axis::Z);
}

TEST_F(DefineTest, EmotionsAskWhetherTheyLast) {
    // Works on a copy, so the timer changes below don't reach the entry in the dictionary.
    Mewkin::EmotionData emotion = Mewkin::EmotionDict[Mewkin::EnumEmotion::Stuffed];
    EXPECT_EQ(emotion.RunAnimType, emotion.WalkAnimType);
    // Rules out that the two types are equal merely because neither was set.
    EXPECT_NE(emotion.WalkAnimType, 0);
    // Advances the time by 1 per frame and returns the first frame in which Update asks, or 0 if
    // it stays silent for 99 frames.
    const auto framesUntilAsked = [&] {
        for (int frame = 1; frame < 100; ++frame) {
            Time::Advance(1);
            if (emotion.Update()) return frame;
        }
        return 0;
    };
    EXPECT_EQ(framesUntilAsked(), 31);
    // The same count again shows that asking restarts the timer.
    EXPECT_EQ(framesUntilAsked(), 31);
    // A negative timer switches the asking off until Reset, which makes the next Update ask at
    // once.
    emotion.Timer = -1;
    EXPECT_EQ(framesUntilAsked(), 0);
    emotion.Reset();
    EXPECT_EQ(framesUntilAsked(), 1);
}

} // namespace
