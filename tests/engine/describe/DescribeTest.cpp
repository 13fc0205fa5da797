/*
 * Tests the descriptions that DESCRIBE attaches to records, and what is built on them: finding
 * fields by key, copying, comparing, and reading and writing as JSON or MessagePack. The records
 * here cover a second base class, renamed private fields, templates, hooks and containers that may
 * be absent. A hook prepares a record before it is written or completes it after it was read, also
 * when the record lies inside a list.
 */
#include "engine/describe/Describe.h"

#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "engine/values/Color.h"
#include "engine/values/Curve.h"

namespace {

using namespace engine;

ENUM(Mood, int32_t, Calm = 0, Angry = 5);

struct Price {
    int32_t Amount = 0;
    Text Currency;
    DESCRIBED(Price);
};
DESCRIBE(Price, FIELD(Amount), FIELD(Currency));

struct Parent {
    int32_t Id = 0;
    virtual ~Parent() = default;
    DESCRIBED(Parent);
};
DESCRIBE(Parent, FIELD(Id));

// Comes first among the bases of Purchase and has data, so that Parent doesn't start at the
// address of the Purchase. Fields of Parent are only found if the address is adjusted.
struct Other {
    int64_t Before = 1;
};

class Purchase : public Other, public Parent {
public:
    Price Cost;
    Shared<Price> Discount;
    List<Price> Parts;
    Dict<Text, List<bool>> Flags;
    Set<int32_t> Days;
    Nullable<Mood> State;
    Ref<Object> Owner;
    int16_t Count() const { return m_Count; }

private:
    int16_t m_Count = 3;
    DESCRIBED(Purchase);
};
// The private member is reachable by the key "count" alone; its C++ name is no key.
DESCRIBE(Purchase, FIELD_AS(m_Count, "count"), BASE(Parent), FIELD(Cost), FIELD(Discount), FIELD(Parts), FIELD(Flags),
         FIELD(Days), FIELD(State), FIELD(Owner));

template <class T>
struct Wrapper {
    T data{};
    DESCRIBED(Wrapper);
};
template <class T>
DESCRIBE(Wrapper<T>, FIELD(data));

TEST(Describe, FieldsAreFoundByTheirKeys) {
    Purchase purchase;
    ASSERT_TRUE(GetField(purchase, "count").As<int16_t>());
    *GetField(purchase, "count").As<int16_t>() = 7;
    EXPECT_EQ(purchase.Count(), 7);
    *GetField(purchase, "Id").As<int32_t>() = 9; // a field of the second base class
    EXPECT_EQ(purchase.Id, 9);
    // The type asked for must match exactly: an int16_t field doesn't answer as an int32_t,
    // although the value would fit.
    EXPECT_FALSE(GetField(purchase, "count").As<int32_t>());
    EXPECT_FALSE(GetField(purchase, "m_Count"));

    Wrapper<List<int32_t>> wrapper;
    // Compares addresses, since GetField must lead to the member itself and not to a copy.
    EXPECT_EQ(GetField(wrapper, "data").As<List<int32_t>>(), &wrapper.data);
}

TEST(Describe, ValuesOfTheEngineAreRecords) {
    Wrapper<Color> from, to;
    from.data = Color::Red;
    CopyFields(from, to);
    EXPECT_EQ(to.data, Color::Red);
    EXPECT_EQ(TypeOf<Curve>.Record->Fields().size(), 3);
}

// A record whose list is stored as a single text.
struct Joined {
    List<Text> Parts;
    DESCRIBED(Joined);

private:
    Text m_Whole;
    void BeforeWrite() {
        // Starts afresh each time, or a second writing would append the parts to the text of the
        // first.
        m_Whole = "";
        for (const Text& part : Parts) m_Whole += part;
    }
    // The borders between the parts are lost in the joined text: {"a", "b"} is written as "ab" and
    // comes back as the single part "ab".
    void AfterRead() { Parts = {m_Whole}; }
};
DESCRIBE(Joined, FIELD(Parts, NotStored), FIELD_AS(m_Whole, "whole"));

TEST(Describe, HooksRunOnNestedRecordsInEveryForm) {
    Joined row;
    row.Parts = {"a", "b"};
    const List<Joined> rows = {row};
    EXPECT_EQ(Json::Write(rows), "[{\"whole\":\"ab\"}]");
    const List<Text> joined = {"ab"};
    EXPECT_EQ(Json::Read<List<Joined>>("[{\"whole\":\"ab\"}]")[0].Parts, joined);
    EXPECT_EQ(MessagePack::Read<List<Joined>>(MessagePack::Write(rows))[0].Parts, joined);
}

struct Strict {
    List<int32_t> Bits;
    // Runs once the fields are read. An empty list passes, while an absent one, left by a missing
    // key, ends in an Error.
    void AfterRead() { Required(Bits, "Bits"); }
    DESCRIBED(Strict);
};
DESCRIBE(Strict, FIELD(Bits));

TEST(Describe, ARequiredFieldThatIsMissingEndsTheReading) {
    EXPECT_TRUE(MessagePack::Read<Strict>(MessagePack::FromJson(R"({"Bits":[]})")).Bits.IsEmpty());
    EXPECT_THROW(MessagePack::Read<Strict>(MessagePack::FromJson("{}")), Error);
}

TEST(Describe, CopiesAreDeepAndEqual) {
    Object owner;
    Purchase from;
    from.Id = 5;
    from.Cost = {3, "JPY"};
    from.Discount = New<Price>(Price{1, "EUR"});
    from.Parts = {{1, nullptr}, {2, ""}};
    // The null list is absent, not empty, and the copy has to keep that difference.
    from.Flags = {{"a", {true, false}}, {"b", nullptr}};
    from.Days = {4, 2};
    from.State = Mood::Angry;
    from.Owner = &owner;

    Purchase to;
    // Gives the target an entry that the source lacks. The records are only equal afterwards if
    // copying replaces the dictionary instead of merging into it.
    to.Flags = {{"old", {}}};
    CopyFields(from, to);
    EXPECT_TRUE(EqualFields(from, to));
    EXPECT_EQ(to.Flags["a"], (List<bool>{true, false}));
    EXPECT_TRUE(to.Flags["b"].IsAbsent());
    EXPECT_TRUE(to.Days.Contains(2));
    EXPECT_EQ(to.Owner, &owner);
    // A Shared record is copied into a new object, whereas a Ref keeps pointing to the same one.
    EXPECT_NE(to.Discount, from.Discount);

    to.Discount->Amount = 2;
    EXPECT_EQ(from.Discount->Amount, 1);
    EXPECT_FALSE(EqualFields(from, to));
    to.Discount = nullptr;
    EXPECT_FALSE(EqualFields(from, to));
}

} // namespace
