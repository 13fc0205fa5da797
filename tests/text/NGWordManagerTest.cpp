#include "text/NGWordManager.h"

#include "text/ShiftJis.h"

class NGWordManagerTest : public testing::Test {
protected:
    static bool Contains(const Text& name, const List<Text>& forbidden) {
        return NGWordManager::Contains(name, forbidden);
    }
};

TEST_F(NGWordManagerTest, FindsForbiddenWords) {
    struct {
        const char* Name;
        const char* Entry;
        bool Found;
    } const cases[] = {
        // In names with Latin letters, only whole words in the same order count.
        {"abcd", "abc", false},
        {"x ABC", "abc", true},
        {"ａｂｃ", "ABC", true},
        {"a b", "a b", true},
        {"x a  b", "a b", true},
        {"a b x", "a b", true},
        {"b a", "a b", false},
        {"ab", "a b", false},
        {"a a b", "a b", false}, // the second "a" is compared with "b", and the search doesn't start again
        {"a\u3000b", "a b", false},
        {"porca", "porca ", true},
        {"강아지 x", "강아지", true},
        {"   ", "a", false},
        {"", "a", false},
        // In names with Japanese letters, any part counts.
        {"ひらがなabcd", "abc", true},
        {"ひらがなのなまえporca", "porca ", false},
        {"ひらがなのなまえporca x", "porca ", true},
        {"クズさん", "くず", true},
        {"ｸｽﾞさん", "くず", false}, // the voicing mark is a separate character
        {"ｸｽﾞさん", "くす゛", true},
        {"くす＂さん", "くす\"", true},
        {"ｳﾞさん", "ウ゛", true},
        {"ゔさん", "ヴ", true},
        {"プリヴェット", "リヴェ", true},
        {"Приветик", "ивет", true},
        {"aア", "a", true}, // with one letter each, the Latin ones aren't the majority
    };
    for (const auto& test : cases)
        EXPECT_EQ(Contains(test.Name, {"zzz", test.Entry}), test.Found) << test.Name << " / " << test.Entry;
}

TEST_F(NGWordManagerTest, CountsBytesAsShiftJis) {
    for (const char16_t one : u"aé￮ї가ㄱｱ｡丢\u00A5") EXPECT_EQ(ShiftJisBytes(one), 1) << std::hex << int(one);
    for (const char16_t two : std::u16string_view(u"×°Ωяァ゛\u3000捨①～"))
        EXPECT_EQ(ShiftJisBytes(two), 2) << std::hex << int(two);
}

TEST(NGWordManager, KnowsItsList) {
    for (const char* name : {"usersupport", "The User Support", "オキャクサマソウダンシツ", "gm", "私はＧＭです",
                             "jesus christ", "ｾﾝｽﾞﾘおとこ"})
        EXPECT_TRUE(NGWordManager::Contains(name)) << name;
}

// A typical mistake of such filters is to refuse names that contain a short forbidden word.
TEST(NGWordManager, LetsHarmlessNamesPass) {
    for (const char* name : {"",           "Ragmar", "Mia",     "Cassandra", "Ever After", "Café con Leche", "My Pet",
                             "Pippa",      "ミケ",   "バケツ",  "アマゾン",  "ちびっこ",   "まどかたん",     "たろすけ",
                             "しっぽ尻尾", "花子",   "小花",    "曹操",      "나비",       "해피",           "Барсик",
                             "Надя",       "Влад",   "Команда", "Мандарин",  "Работник",   "Αθηνά"})
        EXPECT_FALSE(NGWordManager::Contains(name)) << name;
}
