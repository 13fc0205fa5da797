/*
 * Turns server parameters and prepared entries into presents and checks what the box then holds.
 * The path runs from SetParam or AddPresentDataList into PresentDataList, then through writing and
 * reading, removal or emptying. The shown message depends on the language hook and the expiry on
 * the server clock, so a test sets these shared values before it asks. The last test goes through
 * the stored save of UserData instead of a box of its own.
 */
#include "save/items/Present.h"

#include "core/DateTimeUtil.h"
#include "core/hooks/TextHooks.h"
#include "engine/async/WorkerPool.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "server/records/GoodsRecords.h"

namespace Data::User {
namespace {

using TYPE = Present::ENUM_TYPE;

struct PresentTest : GameTest {
    static Shared<Present::PresentData> Make(const Text& id, TYPE type = TYPE::OPERATION) {
        const auto data = New<Present::PresentData>();
        data->PresentID = id;
        data->Type = type;
        return data;
    }

    Present Box;
};

TEST_F(PresentTest, TellsTheServersMessageInEachLanguage) {
    // A language without a part of its own gets the second part, the English one, so Korean shows
    // "en" and the number 10 shows "1". A text without separators has no second part, hence null
    // for English.
    constexpr struct {
        const char* Message;
        LANGUAGE Language;
        const char* Shown;
    } cases[] = {
        {"ja|en|fr", LANGUAGE::JAPANESE, "ja"},
        {"ja|en|fr", LANGUAGE::FRENCH, "fr"},
        {"ja|en|fr", LANGUAGE::KOREAN, "en"},
        {"0|1|2|3|4|5|6|7|8|9|10|11", LANGUAGE::BRAZILIAN_PORTUGUESE, "9"},
        {"0|1|2|3|4|5|6|7|8|9|10|11", static_cast<LANGUAGE>(10), "1"},
        {"hello", LANGUAGE::JAPANESE, "hello"},
        {"hello", LANGUAGE::ENGLISH, nullptr},
    };
    for (const auto& [message, language, shown] : cases) {
        Present box;
        TextHooks::Language = [language = language] { return language; };
        box.SetParam({.Message = message, .PresentID = "a"});
        EXPECT_EQ(box.PresentDataList[0]->GetMessage(), Text(shown)) << message << " " << static_cast<int>(language);
    }
}

TEST_F(PresentTest, JoinsItemsThatLookTheSame) {
    // Ids 1 and 2 look the same and become one entry in the place of the first, with the id of the
    // last and the sum 5 + 7 = 12.
    Box.SetParam({.Items = {{1, 5}, {3, 1}, {2, 7}}, .PresentID = "a"});
    const List<Present::Items>& items = Box.PresentDataList[0]->ItemList;
    ASSERT_EQ(items.Count(), 2);
    EXPECT_EQ(items[0].ItemID, 2);
    EXPECT_EQ(items[0].Num, 12);
}

TEST_F(PresentTest, AreKnownByTheirIds) {
    Box.SetParam({.PresentID = "a", .Type = 4});
    // The same id replaces the earlier present, so type 1 remains. Removal compares ids too, since
    // Make returns a new object.
    Box.SetParam({.PresentID = "a", .Type = 1});
    Box.SetParam({.Type = 1}); // no id
    ASSERT_EQ(Box.PresentDataList.Count(), 1);
    EXPECT_EQ(Box.PresentDataList[0]->Type, TYPE::CAMPAIGN);
    EXPECT_FALSE(Box.RemovePresentDataList(Make("b")));
    EXPECT_TRUE(Box.RemovePresentDataList(Make("a")));
    EXPECT_TRUE(Box.PresentDataList.IsEmpty());
}

// An invalid present must not make the others unreadable.
TEST_F(PresentTest, AreReadWithoutThoseThatHaveNoId) {
    for (const Text& id : {Text("a"), Text(), Text("b")}) Box.PresentDataList.Add(Make(id));
    Box.PresentDataList.Add(nullptr);
    const auto back = MessagePack::Read<Present>(MessagePack::Write(Box));
    ASSERT_EQ(back.PresentDataList.Count(), 2);
    EXPECT_EQ(back.PresentDataList[1]->PresentID, "b");
    // This byte is a map without entries, so the list itself is lacking.
    EXPECT_THROW(MessagePack::Read<Present>(std::string_view("\x80", 1)), Error)
        << "not an empty box, but a damaged one";
}

TEST_F(PresentTest, KeepsSomeKindsWhenItIsEmptied) {
    // The name of the kind serves as the id, which keeps the five presents apart. PROMOTION_CODE
    // ends at index 1 of 3, so one kind before it and one after it must go.
    for (const TYPE type :
         {TYPE::OPERATION, TYPE::LOGIN_BONUS, TYPE::PROMOTION_CODE, TYPE::MATERIAL_BAG, TYPE::COMPENSATION})
        Box.AddPresentDataList(Make(EnumName(type), type));
    Box.ClearAll();
    ASSERT_EQ(Box.PresentDataList.Count(), 3);
    EXPECT_EQ(Box.PresentDataList[1]->Type, TYPE::PROMOTION_CODE);
}

TEST_F(PresentTest, EndsWithTheSecondOfItsExpiry) {
    constexpr int64_t now = 1'750'000'000;
    DateTimeUtil::SetServerTime(now);
    // An expiry of 0 means that the present does not end. With one second left it is still open,
    // and at now itself it is over.
    for (const auto& [expiry, isOver] : {std::pair(0., false), {now + 1., false}, {now + 0., true}}) {
        Present::PresentData data;
        data.ExpirationAt = expiry;
        EXPECT_EQ(data.IsExpirationLimit(), isOver) << expiry - now;
    }
}

// Otherwise, the present would expire as soon as the clock is right again.
TEST_F(PresentTest, CanBeOpenedAlsoWhenAClockThatWasBehindHasBroughtIt) {
    constexpr int64_t Now = 1'800'000'000, Day = 86'400;
    const auto start = [&](int64_t time) {
        Restart();
        DateTimeUtil::SetServerTime(time);
        UserData::Instance()->Load(false);
        return UserData::Instance()->mPresent;
    };
    start(Now);
    UserData::Instance()->SaveAll();
    // The files must be complete before the next start reads them.
    FinishWorkers();
    // With the clock 60 days behind, three days from its time would be 57 days before Now. The
    // present must still end at Now + 3 days, just as with the right clock.
    for (const int64_t behind : {60 * Day, int64_t{0}}) {
        const auto present = start(Now - behind)->AddLocalPresent(TYPE::LOGIN_BONUS, "", {{101, 1}});
        EXPECT_NEAR(present->ExpirationAt, Now + 3 * Day, 5) << behind;
    }
}

} // namespace
} // namespace Data::User
