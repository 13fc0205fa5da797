/*
 * Tests MessagePack byte by byte: most cases compare the written form with hex text, read hex text
 * into a type, or do both. Records are written as maps with their keys, or as plain arrays if they
 * are declared POSITIONAL. Reading follows PackRules, where Strict accepts only certain widths for
 * each type and Lenient accepts any width whose value fits. The later tests cover nested records,
 * the way to and from JSON text, and errors that name the field and the byte.
 */
#include "engine/describe/MessagePack.h"

#include "engine/crypto/TextForms.h"
#include "engine/values/Vector2Int.h"

namespace {

using namespace engine;
using MessagePack::Read;
using MessagePack::Write;

template <class T>
Text Packed(const T& value) {
    return HexOf(Write(value));
}
template <class T>
T Unpacked(const char* hex, PackRules rules = PackRules::Strict) {
    return Read<T>(BytesOfHex(hex), rules);
}
// Returns the text of the error, or null.
template <class T>
Text Failure(const char* hex, PackRules rules = PackRules::Strict) {
    try {
        Unpacked<T>(hex, rules);
        return nullptr;
    } catch (const Error& error) {
        return error.what();
    }
}
// Relies on Failure returning an absent text on success; an empty message would still count as a
// failure.
template <class T>
bool Fails(const char* hex, PackRules rules = PackRules::Strict) {
    return !Failure<T>(hex, rules).IsAbsent();
}

ENUM(Kind, int32_t, None = 0, Many = 300);

// The defaults differ from 0 and absent on purpose, so a test can see whether reading kept the
// constructor's value or replaced it.
struct Play {
    int32_t Count = 0, Wins = 0;
    Text Name = "nobody";
    List<int32_t> Stages = {1};
    int32_t Cached = 5;
    DESCRIBED(Play);
};
DESCRIBE(Play, FIELD(Count), FIELD_AS(Wins, "wins"), FIELD(Name), FIELD(Stages), FIELD(Cached, NotStored));

struct Flags {
    int64_t Flag = 0;
    bool UseApiSave = false;
    int32_t SaveId = 3;
    DESCRIBED(Flags);
};
// POSITIONAL drops the keys, so the order of the fields here is the stored format: moving one
// changes the meaning of existing data.
DESCRIBE(Flags, POSITIONAL, FIELD(Flag), FIELD(UseApiSave), FIELD(SaveId));

struct Owner {
    Shared<Play> First;
    Dict<Text, Play> Plays;
    Set<int16_t> Days;
    Nullable<DateTime> Until;
    Shared<Owner> Inner;
    DESCRIBED(Owner);
};
DESCRIBE(Owner, FIELD(First), FIELD(Plays), FIELD(Days), FIELD(Until), FIELD(Inner));

// Has 16 fields, one more than the short map header can count, and a key of 32 characters, one
// more than the short text header allows. Both must switch to their longer forms.
struct Wide {
    int32_t a = 0, b = 0, c = 0, d = 0, e = 0, f = 0, g = 0, h = 0, i = 0, j = 0, k = 0, l = 0, m = 0, n = 0, o = 0;
    int32_t AKeyOfThirtyTwoPlainCharacters_1 = 0;
    DESCRIBED(Wide);
};
DESCRIBE(Wide, FIELD(a), FIELD(b), FIELD(c), FIELD(d), FIELD(e), FIELD(f), FIELD(g), FIELD(h), FIELD(i), FIELD(j),
         FIELD(k), FIELD(l), FIELD(m), FIELD(n), FIELD(o),
         FIELD_AS(AKeyOfThirtyTwoPlainCharacters_1, "AKeyOfThirtyTwoPlainCharacters_1"));

TEST(MessagePack, NumbersTakeTheirShortestForm) {
    // The pairs lie on both sides of each border between two widths. Numbers from 0 up use the
    // unsigned forms even though the type is signed: 128 is cc80, not a signed 16-bit number.
    const std::pair<int64_t, const char*> whole[] = {{0, "00"},
                                                     {127, "7f"},
                                                     {128, "cc80"},
                                                     {255, "ccff"},
                                                     {256, "cd0100"},
                                                     {65535, "cdffff"},
                                                     {65536, "ce00010000"},
                                                     {4294967295, "ceffffffff"},
                                                     {4294967296, "cf0000000100000000"},
                                                     {-1, "ff"},
                                                     {-32, "e0"},
                                                     {-33, "d0df"},
                                                     {-128, "d080"},
                                                     {-129, "d1ff7f"},
                                                     {-32768, "d18000"},
                                                     {-32769, "d2ffff7fff"},
                                                     {-2147483648, "d280000000"},
                                                     {-2147483649, "d3ffffffff7fffffff"}};
    for (const auto& [number, hex] : whole) {
        EXPECT_EQ(Packed(number), hex);
        EXPECT_EQ(Unpacked<int64_t>(hex), number);
    }
    EXPECT_EQ(Packed(uint64_t(0xFFFFFFFFFFFFFFFF)), "cfffffffffffffffff");
    EXPECT_EQ(Packed(1.5f), "ca3fc00000");
    EXPECT_EQ(Packed(1.5), "cb3ff8000000000000");
    EXPECT_EQ(Packed(true), "c3");
    EXPECT_EQ(Packed(Kind::Many), "cd012c");
    // 7 isn't a declared value of Kind, yet it is read and kept as a number.
    EXPECT_EQ(Unpacked<Kind>("07"), static_cast<Kind>(7));
}

TEST(MessagePack, StrictReadingTakesOnlyTheWidthsOfTheType) {
    EXPECT_EQ(Unpacked<int32_t>("ce7fffffff"), INT32_MAX);
    // 0x80000000 is 2147483648, one more than an int32_t holds. The width is accepted, so it is
    // the value that fails here, while int64_t takes it.
    EXPECT_TRUE(Fails<int32_t>("ce80000000"));
    EXPECT_EQ(Unpacked<int64_t>("ce80000000"), 2147483648);
    EXPECT_TRUE(Fails<int64_t>("cf8000000000000000"));
    // Both are the number 5 in 64 bits. Strict reading refuses the width for an int32_t without
    // regard to the value.
    for (const char* tooWide : {"cf0000000000000005", "d30000000000000005"}) {
        EXPECT_TRUE(Fails<int32_t>(tooWide));
        EXPECT_EQ(Unpacked<int32_t>(tooWide, PackRules::Lenient), 5);
    }
    EXPECT_TRUE(Fails<uint8_t>("cd0005"));
    EXPECT_TRUE(Fails<uint8_t>("d005"));
    // Lenient concerns the width only: -1 doesn't fit an unsigned type under either rule.
    EXPECT_TRUE(Fails<uint8_t>("ff", PackRules::Lenient));
    EXPECT_EQ(Unpacked<uint8_t>("d005", PackRules::Lenient), 5);
    EXPECT_TRUE(Fails<int16_t>("cd8000"));
    EXPECT_TRUE(Fails<int16_t>("ce00000005"));
    EXPECT_TRUE(Fails<float>("cb3ff8000000000000"));
    EXPECT_EQ(Unpacked<float>("cb3ff8000000000000", PackRules::Lenient), 1.5f);
    // A whole number may stand for a float even in strict reading, while a double may not.
    EXPECT_EQ(Unpacked<float>("05"), 5);
    EXPECT_EQ(Unpacked<double>("ca3fc00000"), 1.5);
    EXPECT_TRUE(Fails<bool>("01"));
}

TEST(MessagePack, TextsBytesAndDates) {
    // Absent and empty texts are stored differently, as nil and as a text of length 0, so the
    // difference survives.
    EXPECT_EQ(Packed(Text()), "c0");
    EXPECT_EQ(Packed(Text("")), "a0");
    // The lengths 32, 256 and 65536 are the first to need a length of one, two and four bytes. The
    // 78 after it is the first x.
    EXPECT_EQ(Packed(Text(std::string(32, 'x'))).View().substr(0, 6), "d92078");
    EXPECT_EQ(Packed(Text(std::string(256, 'x'))).View().substr(0, 8), "da010078");
    EXPECT_EQ(Packed(Text(std::string(65536, 'x'))).View().substr(0, 12), "db0001000078");
    EXPECT_EQ(Packed(Bytes{1, 2}), "c4020102");
    EXPECT_EQ(Packed(Bytes()), "c0");
    EXPECT_EQ(Packed(Bytes::OfSize(256)).View().substr(0, 8), "c5010000");
    EXPECT_EQ(Packed(List<int8_t>{1, -1}), "9201ff");

    // The form depends on the date: 4 bytes for whole seconds since 1970, 8 bytes with a fraction,
    // and 12 bytes before 1970. In the second case 15,000,000 ticks are 1.5 seconds; the
    // 500,000,000 nanoseconds are shifted left by two bits, giving 77359400, and the last four
    // bytes hold the 1.
    const std::pair<DateTime, const char*> dates[] = {
        {DateTime::UnixEpoch, "d6ff00000000"},
        {DateTime::FromTicks(DateTime::UnixEpoch.Ticks() + 15'000'000, DateKind::Utc), "d7ff7735940000000001"},
        {DateTime(), "c70cff00000000fffffff1886e0900"},
        {DateTime(1969, 12, 31, 23, 59, 59, DateKind::Utc), "c70cff00000000ffffffffffffffff"}};
    for (const auto& [date, hex] : dates) {
        EXPECT_EQ(Packed(date), hex);
        EXPECT_EQ(Unpacked<DateTime>(hex), date);
        // The stored form has no place for the kind, so each date is read as Utc, even the default
        // one.
        EXPECT_EQ(Unpacked<DateTime>(hex).Kind(), DateKind::Utc);
    }
    EXPECT_EQ(Unpacked<DateTime>(Packed(DateTime::Max).Str().c_str()), DateTime::Max);
    // These have, in turn, extension type 0 in place of ff, a length of 4 in the header that
    // carries an explicit length, and seconds far beyond the last possible date.
    EXPECT_TRUE(Fails<DateTime>("d60000000000"));
    EXPECT_TRUE(Fails<DateTime>("c704ff00000000"));
    EXPECT_TRUE(Fails<DateTime>("c70cff000000007fffffffffffffff"));
}

TEST(MessagePack, RecordsAreMapsInTheirOwnOrder) {
    Play play;
    play.Count = 3;
    play.Wins = -1;
    play.Name = nullptr;
    play.Cached = 9;
    // Starts with 84, a map of four entries. Cached isn't among them, so the 9 is lost and reading
    // leaves the constructor's 5.
    const char* hex = "84a5436f756e7403a477696e73ffa44e616d65c0a65374616765739101";
    EXPECT_EQ(Packed(play), hex);
    play = Unpacked<Play>(hex);
    EXPECT_EQ(play.Wins, -1);
    EXPECT_EQ(play.Cached, 5);
    EXPECT_EQ(Packed(Wide()).View().substr(0, 6), "de0010");
    EXPECT_TRUE(
        Packed(Wide()).EndsWith("00d920414b65794f665468697274795477"
                                "6f506c61696e436861726163746572735f3100"));
    EXPECT_EQ(Unpacked<Wide>(Packed(Wide()).Str().c_str()).AKeyOfThirtyTwoPlainCharacters_1, 0);
}

TEST(MessagePack, WritesOverOldBytes) {
    // Lengths go down and then up, so the reused room is at times larger and at times smaller than
    // needed. Nothing of a longer old text may remain behind a shorter new one.
    const Text texts[] = {Text(std::string(3000, 'x')), "short", "", Text(std::string(9000, 'y'))};
    Bytes room;
    for (const Text& text : texts) {
        room = MessagePack::Write(TypeOf<Text>, &text, std::move(room));
        EXPECT_EQ(room, Write(text));
    }
}

TEST(MessagePack, ReadsKeysInAnyOrderAndSkipsUnknownOnes) {
    // Name: "a", Wins: {1: [2, {}]}, nil: 1, wins: 2, wins: 3
    size_t size = 0;
    // The last byte, ff, lies behind the value. Reading must stop before it and report the size
    // without it.
    const Bytes bytes = BytesOfHex("85a44e616d65a161a457696e738101920280c001a477696e7302a477696e7303ff");
    const Play play = Read<Play>(bytes, PackRules::Strict, &size);
    EXPECT_EQ(size, bytes.Count() - 1u);
    EXPECT_EQ(play.Name, "a");
    // The key "Wins" is unknown, because the field is stored as "wins". Of the two entries that do
    // match, the later one counts, even in strict reading.
    EXPECT_EQ(play.Wins, 3);
    EXPECT_TRUE(play.Stages.IsAbsent()) << "a missing list is absent, whatever the constructor says";
    EXPECT_TRUE(Unpacked<Play>("80").Name.IsAbsent());
}

TEST(MessagePack, PositionalRecords) {
    EXPECT_EQ(Packed(Flags{1, true, 2}), "9301c302");
    // Only the first entry is there. The missing SaveId becomes 0 and doesn't keep the
    // constructor's 3.
    EXPECT_EQ(Unpacked<Flags>("9105").SaveId, 0);
    // Entries behind the known fields are skipped, here a nested array and a nil.
    EXPECT_EQ(Unpacked<Flags>("9505c202931000a0c0").SaveId, 2);
    EXPECT_EQ(Packed(Vector2Int(3, -1)), "9203ff");
    // A positional record on its own can't be nil, but a Shared one can and is then null.
    EXPECT_EQ(Failure<Vector2Int>("c0"), "Vector2Int: nil in place of an array at byte 0");
    EXPECT_FALSE(Unpacked<Shared<Flags>>("c0"));
}

TEST(MessagePack, NestedValuesComeBack) {
    Owner owner;
    owner.First = New<Play>();
    owner.Plays = {{"x", Play()}, {"y", Play{7}}};
    // -300 doesn't fit in one byte, so the set mixes entries of different widths.
    owner.Days = {4, -300};
    owner.Until = DateTime(2030, 1, 2, DateKind::Utc);
    owner.Inner = New<Owner>();
    const Owner back = Read<Owner>(Write(owner));
    EXPECT_TRUE(EqualFields(owner, back));
    EXPECT_EQ(back.Plays["y"].Count, 7);
    EXPECT_TRUE(back.Days.Contains(-300));
    EXPECT_TRUE(back.Inner->Plays.IsAbsent());
    EXPECT_EQ(Unpacked<Owner>("81a5506c61797381a178c0").Plays["x"].Count, 0) << "nil is valid for any nested record";

    // A set quietly drops repeated entries, unlike a dictionary, where strict reading refuses a
    // repeated key.
    EXPECT_EQ(Unpacked<Set<int>>("9401020102").Count(), 2);
    using Counts = Dict<Text, int>;
    const char* repeated = "83a16101a16202a16103";
    // Byte 7 is where the second "a" starts: one byte for the map, then three for each of the
    // first two entries. Lenient reading keeps the later value, 3.
    EXPECT_EQ(Failure<Counts>(repeated), "a repeated key at byte 7");
    EXPECT_EQ((Unpacked<Counts>(repeated, PackRules::Lenient)), (Counts{{"a", 3}, {"b", 2}}));
}

TEST(MessagePack, BecomesJsonText) {
    // Numbers get at most 15 significant digits, so a float widened to double shows its inexact
    // digits: 1.4f becomes 1.39999997615814. The exponent form starts at 1E+15 and below 0.0001,
    // and it is chosen after rounding, as -999999999999999.9 shows.
    const std::pair<double, const char*> doubles[] = {{1, "1"},
                                                      {1.5, "1.5"},
                                                      {0.1, "0.1"},
                                                      {1.4f, "1.39999997615814"},
                                                      {0.1f, "0.100000001490116"},
                                                      {1e15, "1E+15"},
                                                      {123456789012345.6, "123456789012346"},
                                                      {-999999999999999.9, "-1E+15"},
                                                      {0.0001, "0.0001"},
                                                      {0.00001, "1E-05"},
                                                      {2.5e-123, "2.5E-123"}};
    for (const auto& [number, text] : doubles) EXPECT_EQ(MessagePack::ToJson(Write(number)), text);

    // {"b": nil, 7: [true, "é\x01\n\"\\", bin 1 2 3], "a": -1, "n": 2^64 - 1}
    const Bytes bytes = BytesOfHex("84a162c00793c3a6c3a9010a225cc403010203a161ffa16ecfffffffffffffffff");
    EXPECT_EQ(MessagePack::ToJson(bytes),
              "{\"b\":null,\"7\":[true,\"é\x01\\n\\\"\\\\\",\"AQID\"],\"a\":-1,\"n\":18446744073709551615}");
    // A map or an array as a key has no counterpart in JSON and ends in an Error.
    for (const char* key : {"8180c0", "8190c0"}) EXPECT_THROW(MessagePack::ToJson(BytesOfHex(key)), Error) << key;
}

TEST(MessagePack, ComesFromJsonText) {
    // 1.0 stays a double, cb3ff0000000000000, while 1 takes a single byte. The members keep the
    // order of the text.
    EXPECT_EQ(HexOf(MessagePack::FromJson(R"({"z":[1,-1,1.0,null],"a":{"b":true},"c":""})")),
              "83a17a9401ffcb3ff0000000000000c0a16181a162c3a163a0");
}

TEST(MessagePack, ErrorsNameTheField) {
    // Byte 17 is the a1 that starts the value of Count, so the position is that of the wrong value
    // and not of its key or record.
    EXPECT_EQ(Failure<Owner>("81a5506c61797381a17881a5436f756e74a131"),
              "Owner.Plays: Play.Count: a text in place of a whole number at byte 17");
    EXPECT_EQ(Failure<Owner>("8101c0"), "Owner: a whole number in place of a key at byte 1");
    // The header announces 2147483647 entries with a single byte behind it. The count has to be
    // refused before memory is reserved for it.
    EXPECT_EQ(Failure<Play>("81a6537461676573dd7fffffff01"),
              "Play.Stages: 2147483647 announced entries can't follow at byte 13");

    auto circle = New<Owner>();
    // The record now contains itself, so writing has no natural end and must stop with an Error.
    circle->Inner = circle;
    EXPECT_THROW(Write(circle), Error);
    // Breaks the circle again, since until then the object holds a Shared reference to itself.
    circle->Inner = nullptr;
}

} // namespace
