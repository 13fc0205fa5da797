#include "engine/describe/PackWriter.h"

#include "engine/describe/AnyValue.h"
#include "engine/describe/RecordPlan.h"

#include <bit>

namespace engine {

namespace {

constexpr size_t Spare = 16; // any number, date or header

// The highest byte first.
template <class T>
uint8_t* Put(uint8_t* at, T value) {
    if constexpr (sizeof(T) == 2) value = __builtin_bswap16(value);
    if constexpr (sizeof(T) == 4) value = __builtin_bswap32(value);
    if constexpr (sizeof(T) == 8) value = __builtin_bswap64(value);
    std::memcpy(at, &value, sizeof(T));
    return at + sizeof(T);
}
template <class T>
uint8_t* Put(uint8_t* at, uint8_t code, T value) {
    *at = code;
    return Put(at + 1, value);
}

uint8_t* PutUInt(uint8_t* at, uint64_t value) {
    if (value <= 0x7F) {
        *at = static_cast<uint8_t>(value);
        return at + 1;
    }
    if (value <= 0xFF) return Put(at, 0xCC, static_cast<uint8_t>(value));
    if (value <= 0xFFFF) return Put(at, 0xCD, static_cast<uint16_t>(value));
    if (value <= 0xFFFFFFFF) return Put(at, 0xCE, static_cast<uint32_t>(value));
    return Put(at, 0xCF, value);
}

uint8_t* PutInt(uint8_t* at, int64_t value) {
    if (value >= 0) return PutUInt(at, static_cast<uint64_t>(value));
    if (value >= -32) {
        *at = static_cast<uint8_t>(value);
        return at + 1;
    }
    if (value >= INT8_MIN) return Put(at, 0xD0, static_cast<uint8_t>(value));
    if (value >= INT16_MIN) return Put(at, 0xD1, static_cast<uint16_t>(value));
    if (value >= INT32_MIN) return Put(at, 0xD2, static_cast<uint32_t>(value));
    return Put(at, 0xD3, static_cast<uint64_t>(value));
}

uint8_t* PutCount(uint8_t* at, size_t count, size_t most, uint8_t shortForm, uint8_t longForm) {
    if (count <= most) {
        *at = static_cast<uint8_t>(shortForm | count);
        return at + 1;
    }
    if (count <= 0xFFFF) return Put(at, longForm, static_cast<uint16_t>(count));
    return Put(at, static_cast<uint8_t>(longForm + 1), static_cast<uint32_t>(count));
}

uint8_t* PutStringHeader(uint8_t* at, size_t size) {
    if (size > 31 && size <= 0xFF) return Put(at, 0xD9, static_cast<uint8_t>(size));
    return PutCount(at, size, 31, 0xA0, 0xDA);
}

uint8_t* PutDate(uint8_t* at, DateTime date) {
    const int64_t ticks = StoredDate(date).Ticks() - DateTime::UnixEpoch.Ticks();
    int64_t seconds = ticks / TimeSpan::TicksPerSecond;
    int64_t rest = ticks % TimeSpan::TicksPerSecond;
    if (rest < 0) {
        rest += TimeSpan::TicksPerSecond;
        --seconds;
    }
    const uint64_t nanoseconds = static_cast<uint64_t>(rest) * 100;
    if (seconds >= 0 && seconds < int64_t(1) << 34) {
        const uint64_t both = nanoseconds << 34 | static_cast<uint64_t>(seconds);
        if (both >> 32) return Put(Put(at, uint16_t(0xD7FF)), both);
        return Put(Put(at, uint16_t(0xD6FF)), static_cast<uint32_t>(both));
    }
    at = Put(Put(at, 0xC7, uint16_t(0x0CFF)), static_cast<uint32_t>(nanoseconds));
    return Put(at, static_cast<uint64_t>(seconds));
}

template <class T>
T As(const void* value) {
    return *static_cast<const T*>(value);
}

// Numbers, flags and dates; none for other values.
uint8_t* PutPlain(uint8_t* at, const TypeInfo& type, const void* value) {
    switch (type.Kind) {
        case TypeKind::Bool:
            *at = As<bool>(value) ? 0xC3 : 0xC2;
            return at + 1;
        case TypeKind::Int8:
            return PutInt(at, As<int8_t>(value));
        case TypeKind::Int16:
            return PutInt(at, As<int16_t>(value));
        case TypeKind::Int32:
            return PutInt(at, As<int32_t>(value));
        case TypeKind::Int64:
            return PutInt(at, As<int64_t>(value));
        case TypeKind::UInt8:
            return PutUInt(at, As<uint8_t>(value));
        case TypeKind::UInt16:
            return PutUInt(at, As<uint16_t>(value));
        case TypeKind::UInt32:
            return PutUInt(at, As<uint32_t>(value));
        case TypeKind::UInt64:
            return PutUInt(at, As<uint64_t>(value));
        case TypeKind::Float:
            return Put(at, 0xCA, std::bit_cast<uint32_t>(As<float>(value)));
        case TypeKind::Double:
            return Put(at, 0xCB, std::bit_cast<uint64_t>(As<double>(value)));
        case TypeKind::Enum:
            return PutPlain(at, *type.Element, value);
        case TypeKind::DateTime:
            return PutDate(at, As<DateTime>(value));
        default:
            return nullptr;
    }
}

} // namespace

void PackWriter::Int(int64_t value) { m_At = PutInt(Room(Spare), value); }
void PackWriter::UInt(uint64_t value) { m_At = PutUInt(Room(Spare), value); }
void PackWriter::Float(float value) { m_At = Put(Room(Spare), 0xCA, std::bit_cast<uint32_t>(value)); }
void PackWriter::Double(double value) { m_At = Put(Room(Spare), 0xCB, std::bit_cast<uint64_t>(value)); }
void PackWriter::Date(DateTime value) { m_At = PutDate(Room(Spare), value); }
void PackWriter::ArrayHeader(size_t count) { m_At = PutCount(Room(Spare), count, 15, 0x90, 0xDC); }
void PackWriter::MapHeader(size_t count) { m_At = PutCount(Room(Spare), count, 15, 0x80, 0xDE); }

void PackWriter::String(std::string_view value) {
    uint8_t* at = PutStringHeader(Room(value.size() + Spare), value.size());
    if (!value.empty()) std::memcpy(at, value.data(), value.size());
    m_At = at + value.size();
}

void PackWriter::Binary(ByteView value) {
    uint8_t* at = Room(value.Size + Spare);
    if (value.Size <= 0xFF) at = Put(at, 0xC4, static_cast<uint8_t>(value.Size));
    else at = PutCount(at, value.Size, 0, 0, 0xC5);
    if (value.Size) std::memcpy(at, value.Data, value.Size);
    m_At = at + value.Size;
}

void PackWriter::Value(const TypeInfo& type, const void* value) {
    if (uint8_t* end = PutPlain(Room(Spare), type, value)) {
        m_At = end;
        return;
    }
    switch (type.Kind) {
        case TypeKind::Text: {
            const Text& text = *static_cast<const Text*>(value);
            return text.IsAbsent() ? Nil() : String(text);
        }
        case TypeKind::Bytes: {
            const Bytes& bytes = *static_cast<const Bytes*>(value);
            return bytes.IsAbsent() ? Nil() : Binary(bytes);
        }
        case TypeKind::Record:
            return Record(*type.Record, value);
        case TypeKind::Shared:
        case TypeKind::Nullable: {
            const void* held = HeldValue(type, value);
            return held ? Value(*type.Element, held) : Nil();
        }
        case TypeKind::List:
        case TypeKind::Set:
        case TypeKind::Dict:
            return Row(type, value);
        default:
            ThrowError(ErrorKind::NotSupported, "references to objects can't be stored");
    }
}

void PackWriter::Row(const TypeInfo& type, const void* row) {
    const RawList& entries = RawEntries(row);
    if (!entries.IsPresent) return Nil();
    if (type.Key) MapHeader(entries.Count);
    else ArrayHeader(entries.Count);
    const char* entry = static_cast<const char*>(entries.Entries);
    for (int32_t i = 0; i < entries.Count; ++i, entry += type.Stride) {
        if (type.Key) Value(*type.Key, entry);
        Value(*type.Element, entry + type.ValueOffset);
    }
}

void PackWriter::Record(const RecordInfo& info, const void* record) {
    const RecordPlan& plan = RecordPlan::Of(info);
    if (info.Ops.BeforeWrite) info.Ops.BeforeWrite(const_cast<void*>(record));
    if (++m_Depth > MostNesting) ThrowError(ErrorKind::Format, std::string(info.Name) + ": nested too deeply");
    const PackedField* field = plan.Packed.data();
    const PackedField* const end = field + plan.Packed.size();
    try {
        if (plan.IsPositional) {
            ArrayHeader(plan.Packed.size());
            for (; field != end; ++field) Value(*field->Type, field->In(record));
        } else {
            MapHeader(plan.Packed.size());
            for (; field != end; ++field) {
                uint8_t* at = Room(field->KeySize + Spare);
                for (uint32_t i = 0; i < field->KeySize; i += 16) std::memcpy(at + i, field->Key + i, 16);
                m_At = at + field->KeySize;
                Value(*field->Type, field->In(record));
            }
        }
    } catch (const Error& error) {
        RethrowInField(error, info, field->Name);
    }
    --m_Depth;
}

void PackWriter::Grow(size_t size) {
    RawList& raw = RawEntries(&m_Bytes);
    const size_t written = m_At - m_Bytes.Data();
    raw.Count = static_cast<int32_t>(written);
    m_Bytes.Reserve(std::max<size_t>(written + size, 256));
    m_At = m_Bytes.Data() + written;
    m_End = m_Bytes.Data() + raw.Capacity;
}

Bytes PackWriter::Finish() {
    RawList& raw = RawEntries(&m_Bytes);
    raw.Count = static_cast<int32_t>(m_At - m_Bytes.Data());
    raw.IsPresent = true;
    m_At = m_End = nullptr;
    return std::move(m_Bytes);
}

} // namespace engine
