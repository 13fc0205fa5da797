/*
 * Decodes MessagePack into described values, or into a JsonValue when the type is open. Next turns
 * the bytes at m_At into one token, and the methods above it check the token's form and range and
 * recurse into entries. Two numbers are shared on the way: m_Depth limits nesting, and m_Expected
 * holds the entries that open arrays and maps still wait for. Errors carry the byte position, and
 * Record adds the field in which they arose.
 */
#include "engine/describe/PackReader.h"

#include "engine/crypto/TextForms.h"
#include "engine/describe/AnyValue.h"
#include "engine/describe/Json.h"
#include "engine/describe/JsonText.h"
#include "engine/describe/RecordPlan.h"

#include <bit>

namespace engine {

namespace {

// The order of the tests matters, as each relies on the earlier ones: the first takes everything
// from 0xE0 up, so "code >= 0xDE" only means 0xDE and 0xDF.
std::string_view NameOfCode(uint8_t code) {
    if (code <= 0x7F || code >= 0xE0 || (code >= 0xCC && code <= 0xD3)) return "a whole number";
    if (code <= 0x8F || code >= 0xDE) return "a map";
    if (code <= 0x9F || code >= 0xDC) return "an array";
    if (code <= 0xBF || code >= 0xD9) return "a text";
    switch (code) {
        case 0xC0: return "nil";
        case 0xC2:
        case 0xC3: return "a flag";
        case 0xC4:
        case 0xC5:
        case 0xC6: return "bytes";
        case 0xCA:
        case 0xCB: return "a fraction";
        default: return "an extension";
    }
}

} // namespace

void PackReader::Fail(const uint8_t* at, std::string_view what, ErrorKind kind) const {
    throw Error(kind, std::string(what) + " at byte " + std::to_string(at - m_Begin));
}

// Reads the byte at "at", so it may only be called once Next has consumed that byte.
void PackReader::FailForm(const uint8_t* at, std::string_view expected) const {
    Fail(at, std::string(NameOfCode(*at)) + " in place of " + std::string(expected));
}

uint64_t PackReader::Number(int width) {
    if (Left() < static_cast<size_t>(width)) Fail(m_End, "the data ends inside a value", ErrorKind::EndOfStream);
    uint64_t number = 0;
    // MessagePack stores the high byte first: 01 2C gives 1 << 8 | 0x2C, which is 300.
    for (int i = 0; i < width; ++i) number = number << 8 | m_At[i];
    m_At += width;
    return number;
}

// The result points into the input and is valid only as long as that memory. The size is compared
// before the pointer moves, so a huge announced length can't carry it past the end.
std::string_view PackReader::Take(uint64_t size) {
    if (Left() < size) Fail(m_End, "the data ends inside a value", ErrorKind::EndOfStream);
    const std::string_view content(reinterpret_cast<const char*>(m_At), size);
    m_At += size;
    return content;
}

PackReader::Token PackReader::Next() {
    const auto code = static_cast<uint8_t>(Number(1));
    if (code <= 0x7F) return {.Is = Form::UInt, .Bits = code};
    if (code <= 0x8F) return {.Is = Form::Map, .Bits = code & 0x0Fu};
    if (code <= 0x9F) return {.Is = Form::Array, .Bits = code & 0x0Fu};
    if (code <= 0xBF) return {.Is = Form::String, .Content = Take(code & 0x1F)};
    // The cast to int8_t extends the sign to 64 bits: 0xFF becomes -1 and 0xE0 becomes -32.
    if (code >= 0xE0) return {.Is = Form::Int, .Bits = static_cast<uint64_t>(static_cast<int8_t>(code))};
    const auto extension = [&](uint64_t size) {
        // The type byte lies between the length and the content, so it must be read before Take.
        const auto type = static_cast<int8_t>(Number(1));
        return Token{.Is = Form::Extension, .ExtensionType = type, .Content = Take(size)};
    };
    switch (code) {
        case 0xC0: return {.Is = Form::Nil};
        case 0xC2:
        case 0xC3: return {.Is = Form::Bool, .Bits = code & 1u};
        case 0xC4:
        case 0xC5:
        // The code gives the width of the length field: 0xC4, 0xC5 and 0xC6 have 1, 2 and 4 bytes.
        // The other forms below derive their widths in the same way.
        case 0xC6: return {.Is = Form::Binary, .Content = Take(Number(1 << (code - 0xC4)))};
        case 0xC7:
        case 0xC8:
        case 0xC9: return extension(Number(1 << (code - 0xC7)));
        case 0xCA: return {.Is = Form::Float, .Width = 4, .Bits = Number(4)};
        case 0xCB: return {.Is = Form::Double, .Width = 8, .Bits = Number(8)};
        case 0xCC:
        case 0xCD:
        case 0xCE:
        case 0xCF: {
            const int width = 1 << (code - 0xCC);
            return {.Is = Form::UInt, .Width = static_cast<uint8_t>(width), .Bits = Number(width)};
        }
        case 0xD0:
        case 0xD1:
        case 0xD2:
        case 0xD3: {
            const int width = 1 << (code - 0xD0), unused = 64 - 8 * width;
            // Shifting up and back fills the high bits with the sign. For FF 38 the width is 2 and
            // 48 bits are unused, so 0xFF38 becomes -200.
            const int64_t number = static_cast<int64_t>(Number(width) << unused) >> unused;
            return {.Is = Form::Int, .Width = static_cast<uint8_t>(width), .Bits = static_cast<uint64_t>(number)};
        }
        case 0xD4:
        case 0xD5:
        case 0xD6:
        case 0xD7:
        // The content has a fixed size of 1, 2, 4, 8 or 16 bytes, and no length field.
        case 0xD8: return extension(1u << (code - 0xD4));
        case 0xD9:
        case 0xDA:
        case 0xDB: return {.Is = Form::String, .Content = Take(Number(1 << (code - 0xD9)))};
        case 0xDC:
        // Counts have no form with one byte, so the widths start at 2.
        case 0xDD: return {.Is = Form::Array, .Bits = Number(2 << (code - 0xDC))};
        case 0xDE:
        case 0xDF: return {.Is = Form::Map, .Bits = Number(2 << (code - 0xDE))};
        // Only 0xC1 gets here. It is already consumed, hence the step back for the position.
        default: Fail(m_At - 1, "an unknown code");
    }
}

void PackReader::Skip() {
    // Counts the open values instead of recursing, so deep nesting costs no stack. For [1, [2, 3]]
    // the count at the loop test runs 1, 2, 1, 2, 1, 0.
    for (uint64_t values = 1; values; --values) {
        const Token token = Next();
        if (token.Is == Form::Array) values += token.Bits;
        if (token.Is == Form::Map) values += 2 * token.Bits;
    }
}

void PackReader::Expect(uint64_t entries, size_t memory) {
    // Limits the memory that a few damaged bytes can claim.
    constexpr size_t freeMemory = 64 << 20;
    // Each entry takes at least one byte, and the entries that outer containers wait for need
    // theirs too: with 10 bytes left and 3 entries outstanding, at most 7 can be announced here.
    // The min keeps the subtraction from wrapping. The memory limit is 64 MiB plus 64 bytes for
    // each byte left.
    if (entries > Left() - std::min<uint64_t>(m_Expected, Left()) || memory > freeMemory + 64 * Left())
        Fail(m_At, std::to_string(entries) + " announced entries can't follow", ErrorKind::EndOfStream);
    // Callers must take off the same number through Got, or the checks of later containers go
    // wrong.
    m_Expected += entries;
}

void PackReader::Whole(void* to, size_t size, bool isSigned) {
    const uint8_t* start = m_At;
    uint64_t bits;
    // Numbers from 0 to 127 are a single byte and fit every integer type under both rules, so they
    // need no token and no checks.
    if (m_At != m_End && *m_At <= 0x7F) {
        bits = *m_At++;
    } else {
        const Token token = Next();
        if (token.Is != Form::Int && token.Is != Form::UInt) FailForm(start, "a whole number");
        bits = token.Bits;
        const int unused = static_cast<int>(64 - 8 * size);
        bool fits;
        // For one byte, 56 bits are unused, which leaves a limit of 127 for signed and 255 for
        // unsigned types. Signed tokens are shifted up and back and must come out unchanged: 200
        // would return as -56 from an int8_t. Unsigned types refuse negative numbers.
        if (token.Is == Form::UInt) fits = bits <= (isSigned ? UINT64_MAX >> 1 : UINT64_MAX) >> unused;
        else if (isSigned) fits = static_cast<int64_t>(bits << unused) >> unused == static_cast<int64_t>(bits);
        else fits = static_cast<int64_t>(bits) >= 0 && bits <= UINT64_MAX >> unused;
        // Strict also looks at the code: D1 00 05 is too wide for an int8_t, and D0 05 is a signed
        // form that an unsigned type refuses, although 5 would fit both.
        if (m_Rules == PackRules::Strict) fits = fits && token.Width <= size && (isSigned || token.Is == Form::UInt);
        if (!fits) Fail(start, "a number that does not fit");
    }
    // On a little-endian machine the low bytes come first.
    switch (size) {
        case 1: std::memcpy(to, &bits, 1); break;
        case 2: std::memcpy(to, &bits, 2); break;
        case 4: std::memcpy(to, &bits, 4); break;
        default: std::memcpy(to, &bits, 8);
    }
}

double PackReader::Real(bool isDouble) {
    const uint8_t* start = m_At;
    const Token token = Next();
    switch (token.Is) {
        case Form::Int: return static_cast<double>(static_cast<int64_t>(token.Bits));
        case Form::UInt: return static_cast<double>(token.Bits);
        case Form::Float: return std::bit_cast<float>(static_cast<uint32_t>(token.Bits));
        case Form::Double:
            // For a float, Strict refuses a double, because narrowing could lose digits. Under
            // Lenient, the caller narrows the result.
            if (isDouble || m_Rules == PackRules::Lenient) return std::bit_cast<double>(token.Bits);
            Fail(start, "a number of double precision in place of a single one");
        default: FailForm(start, "a number");
    }
}

void PackReader::String(Text& text) {
    const uint8_t* start = m_At;
    const Token token = Next();
    // Nil gives an absent text, which differs from an empty one; PackWriter keeps the same
    // distinction.
    if (token.Is == Form::Nil) text = nullptr;
    else if (token.Is == Form::String) text.Assign(token.Content);
    else FailForm(start, "a text");
}

DateTime PackReader::Date() {
    const uint8_t* start = m_At;
    const Token token = Next();
    // Next has consumed at least one byte, so the code can be looked at again. It decides the
    // layout: four bytes of seconds, eight bytes with both parts, or twelve bytes with nanoseconds
    // first.
    const bool isShort = *start == 0xD6 || *start == 0xD7;
    if (token.Is != Form::Extension || token.ExtensionType != -1 ||
        !(isShort || (*start == 0xC7 && token.Content.size() == 12)))
        FailForm(start, "a date");
    PackReader content(token.Content, m_Rules);
    int64_t seconds, nanoseconds = 0;
    if (*start == 0xD6) {
        seconds = static_cast<int64_t>(content.Number(4));
    } else if (*start == 0xD7) {
        const uint64_t both = content.Number(8);
        // The low 34 bits are the seconds, and the 30 bits above them the nanoseconds.
        seconds = static_cast<int64_t>(both & 0x3'FFFF'FFFF);
        nanoseconds = static_cast<int64_t>(both >> 34);
    } else {
        nanoseconds = static_cast<int64_t>(content.Number(4));
        seconds = static_cast<int64_t>(content.Number(8));
    }
    const int64_t mostSeconds = DateTime::Max.Ticks() / TimeSpan::TicksPerSecond;
    // Must come before the multiplication below, which could overflow with arbitrary 64-bit
    // seconds.
    if (seconds < -mostSeconds || seconds > mostSeconds) Fail(start, "a date outside the calendar");
    // A tick is 100 nanoseconds, and the remainder is cut off: 250 nanoseconds give 2 ticks.
    const int64_t ticks = DateTime::UnixEpoch.Ticks() + seconds * TimeSpan::TicksPerSecond + nanoseconds / 100;
    if (ticks < 0 || ticks > DateTime::Max.Ticks()) Fail(start, "a date outside the calendar");
    return DateTime::FromTicks(ticks, DateKind::Utc);
}

JsonValue PackReader::Items(uint64_t count) {
    // Comes before Reserve, since the count is only a claim of the data until it is checked.
    Expect(count, count * sizeof(JsonValue));
    auto items = List<JsonValue>::Empty();
    items.Reserve(count);
    for (uint64_t i = 0; i < count; ++i) {
        Got(1);
        items.Add(Tree());
    }
    return items;
}

JsonValue PackReader::Members(uint64_t count) {
    Expect(2 * count, count * sizeof(Dict<Text, JsonValue>::Entry));
    auto members = Dict<Text, JsonValue>::Empty();
    members.Reserve(count);
    for (uint64_t i = 0; i < count; ++i) {
        Got(2);
        const uint8_t* start = m_At;
        const JsonValue key = Tree();
        // Nested keys are refused, because their text would double with every level.
        if (key.GetKind() == JsonValue::Kind::Dict || key.GetKind() == JsonValue::Kind::List)
            Fail(start, "a list or map as a key");
        // Keys that aren't texts get their JSON form as a name, so the number 5 becomes "5". Bytes
        // and dates already come out of Tree as texts.
        Text name = key.GetKind() == JsonValue::Kind::Text ? key.ToText() : Json::Write(key);
        members.Put(std::move(name), Tree());
    }
    return members;
}

JsonValue PackReader::Tree() {
    const uint8_t* start = m_At;
    const Token token = Next();
    switch (token.Is) {
        case Form::Nil: return nullptr;
        case Form::Bool: return token.Bits != 0;
        case Form::Int: return static_cast<int64_t>(token.Bits);
        case Form::UInt: return token.Bits;
        case Form::Float: return static_cast<double>(std::bit_cast<float>(static_cast<uint32_t>(token.Bits)));
        case Form::Double: return std::bit_cast<double>(token.Bits);
        case Form::String: return Text(token.Content);
        case Form::Binary: return Base64Of(token.Content);
        // Date reads the code itself, so the position goes back to it. Extensions that aren't
        // dates fail there.
        case Form::Extension: m_At = start; return Text(DateToJson(Date()));
        default: break;
    }
    // Only arrays and maps get here. The limit protects the stack, as Members and Items call Tree
    // again for their entries.
    if (++m_Depth > MostNesting) Fail(start, "too deep a nesting");
    JsonValue value = token.Is == Form::Map ? Members(token.Bits) : Items(token.Bits);
    --m_Depth;
    return value;
}

void PackReader::Value(const TypeInfo& type, void* value) {
    const uint8_t* start = m_At;
    switch (type.Kind) {
        case TypeKind::Bool: {
            const Token token = Next();
            if (token.Is != Form::Bool) FailForm(start, "a flag");
            *static_cast<bool*>(value) = token.Bits;
            break;
        }
        case TypeKind::Int8:
        case TypeKind::Int16:
        case TypeKind::Int32:
        case TypeKind::Int64: Whole(value, type.Size, true); break;
        case TypeKind::UInt8:
        case TypeKind::UInt16:
        case TypeKind::UInt32:
        case TypeKind::UInt64: Whole(value, type.Size, false); break;
        // Reads through the type in Element into the same memory, so an enum gets the same checks
        // as a plain number.
        case TypeKind::Enum: Value(*type.Element, value); break;
        case TypeKind::Float: *static_cast<float*>(value) = static_cast<float>(Real(false)); break;
        case TypeKind::Double: *static_cast<double*>(value) = Real(true); break;
        case TypeKind::Text: String(*static_cast<Text*>(value)); break;
        case TypeKind::DateTime: *static_cast<DateTime*>(value) = Date(); break;
        case TypeKind::Bytes: {
            const Token token = Next();
            if (token.Is == Form::Nil) *static_cast<Bytes*>(value) = nullptr;
            else if (token.Is == Form::Binary) *static_cast<Bytes*>(value) = ByteView(token.Content).Copy();
            else FailForm(start, "bytes");
            break;
        }
        case TypeKind::Value: *static_cast<JsonValue*>(value) = Tree(); break;
        case TypeKind::Record:
            if (m_Depth > 0 && TakeNil()) ClearValue(type, value); // if the whole file is nil, it is damaged
            else Record(*type.Record, value);
            break;
        case TypeKind::Shared:
        case TypeKind::Nullable:
            // A null is consumed here. Otherwise the holder first gets a place for its value, and
            // the element is read directly into it.
            if (TakeNil()) ClearValue(type, value);
            else Value(*type.Element, MakeHeldValue(type, value));
            break;
        case TypeKind::List:
        case TypeKind::Set:
        case TypeKind::Dict: Row(type, value); break;
        default: ThrowError(ErrorKind::NotSupported, "references to objects can't be stored");
    }
}

void PackReader::Row(const TypeInfo& type, void* row) {
    const uint8_t* start = m_At;
    const Token token = Next();
    if (token.Is == Form::Nil) return ClearValue(type, row);
    if (token.Is != (type.Key ? Form::Map : Form::Array)) FailForm(start, type.Key ? "a map" : "an array");
    const size_t valuesEach = type.Key ? 2 : 1;
    // In a Dict, key and value count as two entries, so the smallest possible pair takes two
    // bytes.
    Expect(token.Bits * valuesEach, token.Bits * type.Stride);
    RowFiller filler(type, row, token.Bits);
    for (uint64_t i = 0; i < token.Bits; ++i) {
        Got(valuesEach);
        void* entry = filler.Add();
        start = m_At;
        if (type.Key) Value(*type.Key, entry);
        else Value(*type.Element, entry);
        // The key must be complete before KeepKey looks at it, and this must happen before the
        // place for the value is asked for. Repeated elements of a Set pass under both rules; only
        // keys of a Dict are refused, and only by Strict.
        if (type.Hash && !filler.KeepKey() && type.Key && m_Rules == PackRules::Strict) Fail(start, "a repeated key");
        if (type.Key) Value(*type.Element, filler.Value());
    }
}

void PackReader::Record(const RecordInfo& info, void* record) {
    const RecordPlan& plan = RecordPlan::Of(info);
    const size_t fields = plan.Packed.size();
    bool isRead[RecordPlan::MostFields];
    // Clears just the part in use. The plan must not have more fields than MostFields, or this
    // would write past the array.
    std::memset(isRead, 0, fields);

    const uint8_t* start = m_At;
    const char* name = nullptr;
    try {
        if (++m_Depth > MostNesting) Fail(start, "too deep a nesting");
        const Token token = Next();
        if (token.Is != (plan.IsPositional ? Form::Array : Form::Map))
            FailForm(start, plan.IsPositional ? "an array" : "a map");
        size_t expected = 0;
        // No Expect is needed, because no memory is reserved from this count. If it is too high,
        // Next fails at the end of the data.
        for (uint64_t i = 0; i < token.Bits; ++i) {
            // In a positional record the index is the field. Entries beyond the known fields get
            // -1 and are skipped, and fields beyond the last entry are cleared below.
            int found = i < fields ? static_cast<int>(i) : -1;
            if (!plan.IsPositional) {
                start = m_At;
                name = nullptr;
                const Token key = Next();
                if (key.Is != Form::String && key.Is != Form::Nil) FailForm(start, "a key");
                // Passes the index behind the last field found, which is the right one while the
                // keys come in the order of the plan. After an unknown or nil key it starts again
                // at 0.
                found = key.Is == Form::String ? plan.FindPacked(key.Content, expected) : -1;
                expected = found + 1;
            }
            if (found < 0) {
                Skip();
                continue;
            }
            const PackedField& field = plan.Packed[found];
            name = field.Key;
            Value(*field.Type, field.In(record));
            isRead[found] = true;
        }
        // From here on, errors belong to the record and no longer to the field read last.
        name = nullptr;
        for (size_t i = 0; i < fields; ++i)
            if (!isRead[i]) ClearValue(*plan.Packed[i].Type, plan.Packed[i].In(record));
        // Runs after the missing fields are cleared, so the hook sees no leftovers of an earlier
        // value.
        if (info.Ops.AfterRead) info.Ops.AfterRead(record);
    } catch (const Error& error) {
        RethrowInField(error, info, name);
    }
    --m_Depth;
}

} // namespace engine
