/*
 * Encodes described values and JsonValue trees as MessagePack, with the shortest code for each
 * integer, length and count. A write position passes through the methods: each takes the place to
 * write at and returns the place behind its output, which the caller must go on with, because
 * growing may move the memory. Small values are written without a check, so room for them has to
 * be requested beforehand; texts, bytes and containers request more themselves. Finish sets the
 * final count and hands the bytes over.
 */
#include "engine/describe/PackWriter.h"

#include "engine/describe/AnyValue.h"
#include "engine/describe/RecordPlan.h"

#include <bit>
#include <cstring>

namespace engine {

namespace {

// Writes a number in big-endian order.
template <class T>
uint8_t* Store(uint8_t* at, T value) {
    // The swap assumes a little-endian machine: 300 lies in memory as 2C 01 and is stored as 01
    // 2C. Single bytes need no swap.
    if constexpr (sizeof(T) == 2) value = __builtin_bswap16(value);
    if constexpr (sizeof(T) == 4) value = __builtin_bswap32(value);
    if constexpr (sizeof(T) == 8) value = __builtin_bswap64(value);
    std::memcpy(at, &value, sizeof(T));
    return at + sizeof(T);
}
template <class T>
uint8_t* Store(uint8_t* at, uint8_t code, T value) {
    *at = code;
    return Store(at + 1, value);
}

uint8_t* PutUInt(uint8_t* at, uint64_t value) {
    if (value <= 0x7F) {
        *at = static_cast<uint8_t>(value);
        return at + 1;
    }
    // Takes the narrowest width that holds the number: 200 becomes CC C8, and 300 becomes CD 01
    // 2C.
    if (value <= 0xFF) return Store(at, 0xCC, static_cast<uint8_t>(value));
    if (value <= 0xFFFF) return Store(at, 0xCD, static_cast<uint16_t>(value));
    if (value <= 0xFFFFFFFF) return Store(at, 0xCE, static_cast<uint32_t>(value));
    return Store(at, 0xCF, value);
}

uint8_t* PutInt(uint8_t* at, int64_t value) {
    // Numbers from 0 up use the unsigned codes whatever their type. PackReader accepts these for
    // signed types too, even under Strict.
    if (value >= 0) return PutUInt(at, static_cast<uint64_t>(value));
    // The low byte is the whole code here: -1 is 0xFF and -32 is 0xE0.
    if (value >= -32) {
        *at = static_cast<uint8_t>(value);
        return at + 1;
    }
    // The casts keep the low bytes of the two's complement, from which the reader restores the
    // sign: -200 becomes D1 FF 38.
    if (value >= INT8_MIN) return Store(at, 0xD0, static_cast<uint8_t>(value));
    if (value >= INT16_MIN) return Store(at, 0xD1, static_cast<uint16_t>(value));
    if (value >= INT32_MIN) return Store(at, 0xD2, static_cast<uint32_t>(value));
    return Store(at, 0xD3, static_cast<uint64_t>(value));
}

// "most" is the largest count that fits into the short code itself. The code for 32-bit counts
// must directly follow longForm. A map of 3 entries starts with 83, one of 20 with DE 00 14.
uint8_t* PutCount(uint8_t* at, size_t count, size_t most, uint8_t shortForm, uint8_t longForm) {
    if (count <= most) {
        *at = static_cast<uint8_t>(shortForm | count);
        return at + 1;
    }
    if (count <= 0xFFFF) return Store(at, longForm, static_cast<uint16_t>(count));
    return Store(at, static_cast<uint8_t>(longForm + 1), static_cast<uint32_t>(count));
}

uint8_t* PutStringHeader(uint8_t* at, size_t size) {
    // PutCount knows no form with one length byte, so that one is handled here: 40 bytes give D9
    // 28. Up to 31 the size is part of the code.
    if (size > 31 && size <= 0xFF) return Store(at, 0xD9, static_cast<uint8_t>(size));
    return PutCount(at, size, 31, 0xA0, 0xDA);
}

uint8_t* PutDate(uint8_t* at, DateTime date) {
    const int64_t ticks = StoredDate(date).Ticks() - DateTime::UnixEpoch.Ticks();
    int64_t seconds = ticks / TimeSpan::TicksPerSecond;
    int64_t rest = ticks % TimeSpan::TicksPerSecond;
    // Division rounds toward zero, but the fraction must not be negative. One tick before 1970
    // gives 0 seconds and -1, which becomes -1 second and 9,999,999 ticks.
    if (rest < 0) {
        rest += TimeSpan::TicksPerSecond;
        --seconds;
    }
    const uint64_t nanoseconds = static_cast<uint64_t>(rest) * 100;
    // Seconds share 64 bits with the nanoseconds, which need 30, so 34 are left for them. Earlier
    // and later dates take the twelve-byte form below.
    if (seconds >= 0 && seconds < int64_t(1) << 34) {
        const uint64_t both = nanoseconds << 34 | static_cast<uint64_t>(seconds);
        // If the upper half is empty, there are no nanoseconds and the seconds fit into 32 bits,
        // so four bytes are enough. The constants hold the code and the type -1, which the byte
        // order of Store puts in sequence.
        if (both >> 32) return Store(Store(at, uint16_t(0xD7FF)), both);
        return Store(Store(at, uint16_t(0xD6FF)), static_cast<uint32_t>(both));
    }
    // 0x0C is the content length of 12, and 0xFF the type -1. The nanoseconds come before the
    // seconds.
    at = Store(Store(at, 0xC7, uint16_t(0x0CFF)), static_cast<uint32_t>(nanoseconds));
    return Store(at, static_cast<uint64_t>(seconds));
}

template <class T>
const T& As(const void* value) {
    return *static_cast<const T*>(value);
}

uint8_t* PutByte(uint8_t* at, uint8_t byte) {
    *at = byte;
    return at + 1;
}
uint8_t* PutNil(uint8_t* at) { return PutByte(at, 0xC0); }
uint8_t* PutBool(uint8_t* at, bool value) { return PutByte(at, value ? 0xC3 : 0xC2); }
uint8_t* PutDouble(uint8_t* at, double value) { return Store(at, 0xCB, std::bit_cast<uint64_t>(value)); }
uint8_t* PutArrayHeader(uint8_t* at, size_t count) { return PutCount(at, count, 15, 0x90, 0xDC); }
uint8_t* PutMapHeader(uint8_t* at, size_t count) { return PutCount(at, count, 15, 0x80, 0xDE); }

} // namespace

uint8_t* PackWriter::PutText(uint8_t* at, const Text& text) {
    if (text.IsAbsent()) return PutNil(at);
    const size_t size = text.Size();
    // The additional room is for the header and for the copy of 16 bytes, which reaches beyond a
    // shorter text.
    at = PutStringHeader(Room(at, size + 2 * Spare), size);
    // A std::string has at least 16 bytes of memory, so a short one is copied in one step.
    if (size <= 16) std::memcpy(at, text.Str().data(), 16);
    else std::memcpy(at, text.Str().data(), size);
    // Advances by the real size only, so the surplus of the fixed copy is overwritten by what
    // follows.
    return at + size;
}

uint8_t* PackWriter::PutBytes(uint8_t* at, const Bytes& bytes) {
    if (bytes.IsAbsent()) return PutNil(at);
    const size_t size = bytes.Count();
    at = Room(at, size + Spare);
    // Bytes have no short code. Sizes above 255 exceed the "most" of 0, so PutCount chooses
    // between 0xC5 and 0xC6.
    if (size <= 0xFF) at = Store(at, 0xC4, static_cast<uint8_t>(size));
    else at = PutCount(at, size, 0, 0, 0xC5);
    // memcpy needs a valid pointer even for 0 bytes.
    if (size) std::memcpy(at, bytes.Data(), size);
    return at + size;
}

uint8_t* PackWriter::Put(uint8_t* at, const TypeInfo& type, const void* value) {
    switch (type.Kind) {
        case TypeKind::Bool: return PutBool(at, As<bool>(value));
        case TypeKind::Int8: return PutInt(at, As<int8_t>(value));
        case TypeKind::Int16: return PutInt(at, As<int16_t>(value));
        case TypeKind::Int32: return PutInt(at, As<int32_t>(value));
        case TypeKind::Int64: return PutInt(at, As<int64_t>(value));
        case TypeKind::UInt8: return PutUInt(at, As<uint8_t>(value));
        case TypeKind::UInt16: return PutUInt(at, As<uint16_t>(value));
        case TypeKind::UInt32: return PutUInt(at, As<uint32_t>(value));
        case TypeKind::UInt64: return PutUInt(at, As<uint64_t>(value));
        case TypeKind::Enum: return Put(at, *type.Element, value);
        // Takes the bits of the float as an integer, so that Store can swap them without changing
        // the number.
        case TypeKind::Float: return Store(at, 0xCA, As<uint32_t>(value));
        case TypeKind::Double: return PutDouble(at, As<double>(value));
        case TypeKind::DateTime: return PutDate(at, As<DateTime>(value));
        case TypeKind::Text: return PutText(at, As<Text>(value));
        case TypeKind::Bytes: return PutBytes(at, As<Bytes>(value));
        case TypeKind::Value: return PutTree(at, As<JsonValue>(value));
        case TypeKind::Record: return PutRecord(at, *type.Record, value);
        case TypeKind::Shared:
        case TypeKind::Nullable: {
            // Nothing held becomes nil, and a held value is written without any wrapper, which is
            // what PackReader expects.
            const void* held = HeldValue(type, value);
            return held ? Put(at, *type.Element, held) : PutNil(at);
        }
        case TypeKind::List:
        case TypeKind::Set:
        case TypeKind::Dict: return PutRow(at, type, value);
        default: ThrowError(ErrorKind::NotSupported, "references to objects can't be stored");
    }
}

// Most values are integers and texts, for which a branch is faster than the jump of a switch.
inline uint8_t* PackWriter::PutAny(uint8_t* at, const TypeInfo& type, const void* value) {
    if (type.Kind == TypeKind::Int32) return PutInt(at, As<int32_t>(value));
    if (type.Kind == TypeKind::Text) return PutText(at, As<Text>(value));
    return Put(at, type, value);
}

uint8_t* PackWriter::PutRow(uint8_t* at, const TypeInfo& type, const void* row) {
    const RawList& entries = RawEntries(row);
    // An absent container becomes nil, an empty one a header with count 0, so the two stay
    // different after reading.
    if (!entries.IsPresent) return PutNil(at);
    at = type.Key ? PutMapHeader(at, entries.Count) : PutArrayHeader(at, entries.Count);
    const char* entry = static_cast<const char*>(entries.Entries);
    for (int32_t i = 0; i < entries.Count; ++i, entry += type.Stride) {
        if (type.Key) at = PutAny(Room(at, Spare), *type.Key, entry);
        // Entries lie Stride bytes apart, each with its value ValueOffset bytes from its start.
        // Room is requested for every part, since the one before may have used up the rest.
        at = PutAny(Room(at, Spare), *type.Element, entry + type.ValueOffset);
    }
    return at;
}

uint8_t* PackWriter::PutRecord(uint8_t* at, const RecordInfo& info, const void* record) {
    const RecordPlan& plan = RecordPlan::Of(info);
    // The hook may change the record, so it must run before the first field is read.
    if (info.Ops.BeforeWrite) info.Ops.BeforeWrite(const_cast<void*>(record));
    // The limit also ends records that contain themselves through a Shared, which would otherwise
    // recurse without end.
    if (++m_Depth > MostNesting) ThrowError(ErrorKind::Format, std::string(info.Name) + ": nested too deeply");
    const size_t count = plan.Packed.size();
    at = plan.IsPositional ? PutArrayHeader(at, count) : PutMapHeader(at, count);
    // Declared outside the try block, so that the handler can tell which field failed.
    const PackedField* field = plan.Packed.data();
    try {
        for (const PackedField* end = field + count; field != end; ++field) {
            at = Room(at, field->PackedSize + 2 * Spare);
            if (!plan.IsPositional) {
                // Copies the prepared key in steps of 16 bytes: a key of 20 bytes takes two steps
                // and writes 32, of which 20 count. PackedKey must therefore be readable up to the
                // next multiple of 16, and the additional room above takes the surplus.
                for (size_t i = 0; i < field->PackedSize; i += 16) std::memcpy(at + i, field->PackedKey + i, 16);
                at += field->PackedSize;
            }
            at = PutAny(at, *field->Type, field->In(record));
        }
    } catch (const Error& error) {
        RethrowInField(error, info, field->Key);
    }
    --m_Depth;
    return at;
}

uint8_t* PackWriter::PutTree(uint8_t* at, const JsonValue& value) {
    switch (value.GetKind()) {
        case JsonValue::Kind::Null: break;
        case JsonValue::Kind::Bool: return PutBool(at, value.ToBool());
        case JsonValue::Kind::Int: return PutInt(at, value.ToInt());
        case JsonValue::Kind::UInt: return PutUInt(at, value.ToUInt());
        case JsonValue::Kind::Double: return PutDouble(at, value.ToDouble());
        case JsonValue::Kind::Text: return PutText(at, value.ToText());
        case JsonValue::Kind::List:
            at = PutArrayHeader(at, value.Items().Count());
            // The items are written by recursion, so each one continues at the position that the
            // one before returned.
            for (const JsonValue& item : value.Items()) at = PutTree(Room(at, Spare), item);
            return at;
        case JsonValue::Kind::Dict:
            at = PutMapHeader(at, value.Members().Count());
            for (const auto& member : value.Members()) {
                at = PutText(Room(at, Spare), member.Key);
                at = PutTree(Room(at, Spare), member.Value);
            }
            return at;
    }
    return PutNil(at);
}

PackWriter::PackWriter(Bytes room)
    : m_Bytes(std::move(room)), m_At(m_Bytes.Data()), m_End(m_At + RawEntries(&m_Bytes).Capacity) {}

// Moves the output to larger memory. Pointers into the old memory are invalid afterwards, so
// callers must use the returned one.
uint8_t* PackWriter::Grow(uint8_t* at, size_t size) {
    RawList& raw = RawEntries(&m_Bytes);
    const size_t written = at - m_Bytes.Data();
    // The writer doesn't keep the count up to date, so it is set before Reserve, which has to
    // preserve the bytes written so far.
    raw.Count = static_cast<int32_t>(written);
    m_Bytes.Reserve(std::max<size_t>(written + size, 1024));
    m_End = m_Bytes.Data() + raw.Capacity;
    return m_Bytes.Data() + written;
}

Bytes PackWriter::Finish() {
    RawList& raw = RawEntries(&m_Bytes);
    raw.Count = static_cast<int32_t>(m_At - m_Bytes.Data());
    // Marks the result as present, also when the writer began with absent bytes.
    raw.IsPresent = true;
    // The memory now belongs to the result, so the writer must not keep pointers into it.
    m_At = m_End = nullptr;
    return std::move(m_Bytes);
}

} // namespace engine
