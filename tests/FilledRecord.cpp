/*
 * Fills a value of any described type by walking through its description: simple kinds are written
 * in place, while records, holders and containers lead back into Fill with a nesting one higher.
 * The nesting decides how long lists become and where the recursion ends. Choices are drawn from
 * the given source, so they depend on its seed and on the order of the fields.
 */
#include "FilledRecord.h"

#include "engine/describe/AnyValue.h"
#include "engine/describe/Describe.h"

#include <cstring>

using namespace engine;

namespace {

// Records may contain records of their own class.
constexpr int MostNesting = 6;

void Fill(const TypeInfo& type, void* value, RandomSource& random, int nesting, int entries) {
    const auto fill = [&](const TypeInfo& inner, void* at) { Fill(inner, at, random, nesting + 1, entries); };
    // Relies on TypeKind listing all whole numbers in one row from Int8 to UInt64.
    const bool isWhole = type.Kind >= TypeKind::Int8 && type.Kind <= TypeKind::UInt64;
    if (isWhole) {
        // Numbers of all lengths, including negative ones.
        const uint64_t bits = static_cast<uint64_t>(static_cast<int64_t>(random.Next()) >> random.Range(0, 63));
        // Copies as many bytes as the type has. A shift by 60 leaves a number from -8 to 7, a
        // shift by 0 one of full length.
        std::memcpy(value, &bits, type.Size);
        return;
    }
    switch (type.Kind) {
        // Turned round instead of drawn, so that it differs from the default and a lost field is
        // noticed.
        case TypeKind::Bool: *static_cast<bool*>(value) = !*static_cast<bool*>(value); break;
        case TypeKind::Float: *static_cast<float*>(value) = random.Range(-1000.f, 1000.f); break;
        case TypeKind::Double: *static_cast<double*>(value) = random.Range(-1000.f, 1000.f); break;
        case TypeKind::Enum: {
            const List<EnumEntry>& entries = type.Enum->Entries();
            // Relies on Range leaving out its upper end, as the count itself is no valid index.
            std::memcpy(value, &entries[random.Range(0, entries.Count())].Value, type.Size);
            break;
        }
        // The é takes two bytes in UTF-8, so the text has more bytes than characters.
        case TypeKind::Text: *static_cast<Text*>(value) = "é" + Text(std::to_string(random.Next())); break;
        case TypeKind::DateTime:
            *static_cast<DateTime*>(value) = DateTime::FromUnixSeconds(random.Range(0, INT32_MAX));
            break;
        case TypeKind::Bytes: *static_cast<Bytes*>(value) = SecureBytes(random.Range(1, 300)); break;
        case TypeKind::Record:
            // Fields that aren't stored keep their defaults, since random values in them would not
            // come back from reading.
            for (const Field& field : type.Record->Fields())
                if (!(field.Marks & NotStored)) fill(*field.Type, field.In(value));
            break;
        case TypeKind::Shared:
        case TypeKind::Nullable:
            // At the nesting limit the holder stays empty, which ends a chain of records that hold
            // their own class.
            if (nesting < MostNesting) fill(*type.Element, MakeHeldValue(type, value));
            break;
        case TypeKind::List:
        case TypeKind::Set:
        case TypeKind::Dict: {
            // The record has nesting 0 and its fields 1, so its own lists get the wanted length.
            // Deeper ones get a few entries, and those at the limit none.
            const int count = nesting <= 1 ? entries : nesting < MostNesting ? random.Range(1, 5) : 0;
            RowFiller filler(type, value, count);
            for (int i = 0; i < count; ++i) {
                void* entry = filler.Add();
                fill(type.Key ? *type.Key : *type.Element, entry);
                // The key has to be filled before it can be placed by its hash. If it is refused,
                // as a key drawn twice would be, its value is skipped, so the container may end up
                // with fewer entries than planned.
                if (type.Hash && !filler.KeepKey()) continue;
                if (type.Key) fill(*type.Element, filler.Value());
            }
            break;
        }
        default: break;
    }
}

} // namespace

void FillRecord(const TypeInfo& type, void* value, RandomSource& random, int entries) {
    Fill(type, value, random, 0, entries);
}
