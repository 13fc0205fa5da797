/*
 * Implements the value that the JSON parser, reader and writer exchange. Numbers and flags lie in
 * the value itself, while a text, list or dictionary lies in a shared object whose type is erased,
 * so m_Kind alone tells what m_Content holds. Access with the wrong kind doesn't fail: it yields a
 * fallback or one of the empty constants below, which lets lookups be chained without checks.
 */
#include "engine/describe/JsonValue.h"

#include "engine/describe/JsonText.h"

namespace engine {

namespace {

template <class T>
detail::SharedOwner Hold(T value) {
    const Shared<T> shared = New<T>(std::move(value));
    return {shared.Pointer(), shared.Get()};
}
// Does no check of its own: T must be the type that Hold stored, so test m_Kind first.
template <class T>
const T& In(const detail::SharedOwner& content) {
    return *static_cast<const T*>(content.Object.get());
}

// Constants, because the accessors return references and need something lasting to refer to.
const JsonValue Missing{};
const List<JsonValue> NoItems;
const Dict<Text, JsonValue> NoMembers;

} // namespace

JsonValue::JsonValue(Text value) {
    // An absent text leaves the kind at Null; one that is empty but present becomes a Text.
    if (value.IsAbsent()) return;
    m_Kind = Kind::Text;
    m_Content = Hold(std::move(value));
}
JsonValue::JsonValue(List<JsonValue> items) {
    if (items.IsAbsent()) return;
    m_Kind = Kind::List;
    m_Content = Hold(std::move(items));
}
JsonValue::JsonValue(Dict<Text, JsonValue> members) {
    if (members.IsAbsent()) return;
    m_Kind = Kind::Dict;
    m_Content = Hold(std::move(members));
}

const List<JsonValue>& JsonValue::Items() const {
    return m_Kind == Kind::List ? In<List<JsonValue>>(m_Content) : NoItems;
}
const Dict<Text, JsonValue>& JsonValue::Members() const {
    return m_Kind == Kind::Dict ? In<Dict<Text, JsonValue>>(m_Content) : NoMembers;
}
const JsonValue& JsonValue::operator[](std::string_view key) const {
    const JsonValue* member = Members().Find(key);
    return member ? *member : Missing;
}
const JsonValue& JsonValue::operator[](int index) const {
    return index >= 0 && index < Items().Count() ? Items()[index] : Missing;
}

// Cuts off fractions, so 2.9 gives 2 and -2.9 gives -2. NaN fails both comparisons and gives
// "otherwise", as does a UInt, which lies beyond the range.
int64_t JsonValue::ToInt(int64_t otherwise) const {
    if (m_Kind == Kind::Int) return m_Int;
    // Doubles outside of this range don't fit an integer; the upper limit itself isn't exact as a double.
    if (m_Kind == Kind::Double && m_Double >= -0x1p63 && m_Double < 0x1p63) return static_cast<int64_t>(m_Double);
    return otherwise;
}
uint64_t JsonValue::ToUInt(uint64_t otherwise) const {
    // A UInt keeps its bits in the signed m_Int: 9223372036854775808 is stored as a negative
    // number, and the cast restores it. For other kinds, a negative result means that the value
    // doesn't fit.
    const int64_t number = m_Kind == Kind::UInt ? m_Int : ToInt(-1);
    return number >= 0 || m_Kind == Kind::UInt ? static_cast<uint64_t>(number) : otherwise;
}
double JsonValue::ToDouble(double otherwise) const {
    if (m_Kind == Kind::Double) return m_Double;
    if (m_Kind == Kind::Int) return static_cast<double>(m_Int);
    // Must become unsigned first, or the result would be negative.
    return m_Kind == Kind::UInt ? static_cast<double>(static_cast<uint64_t>(m_Int)) : otherwise;
}
bool JsonValue::ToBool(bool otherwise) const { return m_Kind == Kind::Bool ? m_Int != 0 : otherwise; }

Text JsonValue::ToText() const {
    switch (m_Kind) {
        case Kind::Text: return In<Text>(m_Content);
        case Kind::Bool:
        case Kind::Int:
        case Kind::UInt:
        case Kind::Double: {
            std::string text;
            AppendJson(text, *this, JsonText::Records);
            return text;
        }
        default: return "";
    }
}

bool operator==(const JsonValue& a, const JsonValue& b) {
    // Kinds aren't converted, so the Int 1 and the Double 1.0 differ.
    if (a.m_Kind != b.m_Kind) return false;
    switch (a.m_Kind) {
        case JsonValue::Kind::Null: return true;
        case JsonValue::Kind::Double: return a.m_Double == b.m_Double;
        case JsonValue::Kind::Text: return In<Text>(a.m_Content) == In<Text>(b.m_Content);
        case JsonValue::Kind::List: return a.Items() == b.Items();
        case JsonValue::Kind::Dict: return a.Members() == b.Members();
        // Covers Bool, Int and UInt, which all use m_Int.
        default: return a.m_Int == b.m_Int;
    }
}

} // namespace engine
