/*
 * Tests Json in both directions: texts to free JsonValues and back, and texts to described records
 * and back. Parsing is strict about the syntax, while access to a JsonValue is forgiving and
 * answers null or a fallback for what isn't there. Records lie in between: missing and unknown
 * members are fine, but a value of the wrong kind throws an Error that names the path to the
 * field.
 */
#include "engine/describe/Json.h"

#include "engine/values/Color.h"

namespace {

using namespace engine;

// Returns the text of the Error, or null if the call succeeds, so that tests can compare whole
// messages.
Text Failure(const std::function<void()>& call) {
    try {
        call();
        return nullptr;
    } catch (const Error& error) {
        return error.what();
    }
}

TEST(Json, TextsComeBackAsTheyWere) {
    // These texts are already in the form Write uses, which keeps the order of members and the
    // full range of 64-bit whole numbers.
    for (const char* text :
         {"null", "true", "[]", "{}", "[1,-2.5,\"a\",[{}],{\"b\":null}]", "{\"z\":1,\"a\":2}", "18446744073709551615",
          "-9223372036854775808", "1e+300", "0.1", R"("\"\\\b\f\n\r\t\u0001/é")"})
        EXPECT_EQ(Json::Write(Json::Parse(text)), text);
    EXPECT_EQ(Json::Parse(" \n[ 1 , 2 ]\r\t"), (List<JsonValue>{1, 2}));
    // The first two escapes after the é form a pair and become one character. The lone half after
    // it becomes U+FFFD instead of an error.
    EXPECT_EQ(Json::Parse(R"("\u00e9\ud83d\ude00\ud83d\/")").ToText(), "é😀\uFFFD/");
    // A repeated key keeps its first place but takes its last value.
    EXPECT_EQ(Json::Parse("{\"a\":1,\"b\":2,\"a\":3}").Members(), (Dict<Text, JsonValue>{{"a", 3}, {"b", 2}}));
    // A number too small for a double becomes 0, whereas one too large, like 1e999 below, is an
    // error.
    EXPECT_EQ(Json::Parse("1e-999").ToDouble(), 0);
}

TEST(Json, WrongTextsEndInErrors) {
    for (const char* text : {"", "{", "[1,]", "{\"a\"}", "{a:1}", "\"a", "\"\\x\"", "\"\\u12\"", "01", "1.", "-", "+1",
                             "nul", "1 2", "NaN", "'a'", "1e999", "[1}"})
        EXPECT_THROW(Json::Parse(text), Error) << text;
    // Nesting has to be limited, or each bracket could take another step of recursion until the
    // stack runs out.
    EXPECT_THROW(Json::Parse(std::string(100'000, '[')), Error);
    EXPECT_EQ(Failure([] { Json::Parse("{\n\"a\":1\n\"b\":2}"); }), "JSON, line 3: \"}\" is missing");
}

TEST(Json, ValuesWithoutARecordAnswerWhateverIsAsked) {
    const JsonValue answer = Json::Parse(R"({"data":[{"id":7,"name":"A"}],"ok":true})");
    EXPECT_EQ(answer["data"][0]["id"].ToText(), "7");
    EXPECT_EQ(answer["data"][0]["id"].ToInt(), 7);
    EXPECT_TRUE(answer["ok"].ToBool());
    // The list has no entry 1. Asking it, and then the result, gives null, so a chain of lookups
    // needs no checks between its steps.
    EXPECT_TRUE(answer["data"][1]["id"].IsNull());
    EXPECT_EQ(answer["data"][1]["id"].ToText(), "");
    // The argument is the answer for a value that is no number, here "A".
    EXPECT_EQ(answer["data"][0]["name"].ToInt(5), 5);
}

ENUM(Mood, int32_t, Calm = 0, Angry = 5);

struct Inner {
    int32_t A = 4;
    Text B;
    DESCRIBED(Inner);
};
DESCRIBE(Inner, FIELD(A), FIELD_AS(B, "b"));

struct Request {
    Text Code;
    List<Inner> Rows;
    Shared<Inner> One;
    Mood State = Mood::Calm;
    Dict<int32_t, Text> Names;
    float Part = 0.1f;
    int32_t Saved = 3;
    int32_t Cached = 1;
    DESCRIBED(Request);
};
// Saved and Cached are both kept out of JSON: the first by NotInJson, the second by NotStored.
DESCRIBE(Request, FIELD(Code), FIELD(Rows), FIELD(One), FIELD(State), FIELD(Names), FIELD(Part),
         FIELD(Saved, NotInJson), FIELD(Cached, NotStored));

TEST(Json, RecordsAreObjectsInTheirOwnOrder) {
    Request request;
    EXPECT_EQ(Json::Write(request), R"({"Code":"","Rows":[],"One":null,"State":0,"Names":{},"Part":0.1})");
    // Leaves out absent texts, containers and records, but not a number or enum that happens to be
    // 0.
    EXPECT_EQ(Json::Write(request, Json::Form::WithoutAbsent), R"({"State":0,"Part":0.1})");
    request.Rows = {{1, nullptr}};
    request.Names = {{5, "five"}, {-1, ""}};
    const Text text =
        R"({"Code":"","Rows":[{"A":1,"b":""}],"One":null,"State":0,"Names":{"5":"five","-1":""},"Part":0.1})";
    EXPECT_EQ(Json::Write(request), text);
    EXPECT_EQ(Json::Write(Json::Read<Request>(text)), text);
    EXPECT_EQ(Json::Write(request.Rows, Json::Form::Indented), "[\n  {\n    \"A\": 1,\n    \"b\": \"\"\n  }\n]");
}

TEST(Json, MissingMembersKeepTheirValuesAndUnknownOnesDoNotMatter) {
    // Saved is given but ignored, so it stays 3. One is created with its defaults before its
    // members are read, which is why A is 4.
    const auto request =
        Json::Read<Request>(R"({"x":[{}],"One":{"b":"c"},"State":"Angry","Part":1e2,"Code":null,"Saved":9})");
    EXPECT_EQ(request.One->A, 4);
    EXPECT_EQ(request.One->B, "c");
    EXPECT_EQ(request.State, Mood::Angry);
    EXPECT_EQ(request.Part, 100);
    EXPECT_EQ(request.Saved, 3);
    EXPECT_TRUE(request.Code.IsAbsent());
    EXPECT_EQ(Json::Read<Color>("[1,0.5]").g, 0.5f);
    // Missing members of a Color end as 0, the alpha value included.
    EXPECT_EQ(Json::Read<Color>("{\"b\":1}"), Color(0, 0, 1, 0));
}

TEST(Json, ErrorsNameTheField) {
    const auto read = [](const char* text) { return Failure([=] { Json::Read<Request>(text); }); };
    EXPECT_EQ(read("[]"), "Request: [] in place of an object");
    EXPECT_EQ(read(R"({"Rows":[{"A":3000000000}]})"),
              "Request.Rows: Inner.A: 3000000000 in place of a whole number that fits");
    EXPECT_EQ(read(R"({"State":"Sad"})"), "Request.State: \"Sad\" in place of a name of Mood");
    EXPECT_TRUE(read(R"({"One":{"A":1.5}})").StartsWith("Request.One: Inner.A: 1.5"));
    EXPECT_FALSE(read(R"({"Names":{"x":""}})").IsAbsent());
}

TEST(Json, BytesAndDates) {
    const DateTime date(2031, 2, 3, 4, 5, 6, DateKind::Utc);
    EXPECT_EQ(Json::Write(date), "\"2031-02-03T04:05:06Z\"");
    EXPECT_EQ(Json::Read<DateTime>(Json::Write(date + TimeSpan(1)).View()), date + TimeSpan(1));
    // The default date has to survive as well, not only dates of the present.
    EXPECT_EQ(Json::Read<DateTime>(Json::Write(DateTime()).View()), DateTime());
    EXPECT_EQ(Json::Write(Bytes{1, 2, 3}), "\"AQID\"");
    EXPECT_EQ(Json::Read<Bytes>("\"AQID\""), (Bytes{1, 2, 3}));
}

} // namespace
