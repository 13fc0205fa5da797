#include "TableFile.h"

#include "engine/describe/MessagePack.h"
#include "engine/text/Parse.h"

using namespace engine;

namespace {

// The head of an array or map of that many entries.
void AppendHead(Bytes& to, uint8_t code, int count) {
    to.Add(code);
    for (int shift = 24; shift >= 0; shift -= 8) to.Add(static_cast<uint8_t>(count >> shift));
}

void Append(Bytes& to, const JsonValue& value) {
    if (value.GetKind() == JsonValue::Kind::List) {
        AppendHead(to, 0xDD, value.Items().Count());
        for (const JsonValue& item : value.Items()) Append(to, item);
    } else if (value.GetKind() == JsonValue::Kind::Dict) {
        AppendHead(to, 0xDF, value.Members().Count());
        for (const auto& member : value.Members()) {
            const Nullable<int64_t> number = Parse<int64_t>(member.Key);
            Append(to, number.HasValue() ? JsonValue(number.Value()) : JsonValue(member.Key));
            Append(to, member.Value);
        }
    } else {
        to.AddAll(MessagePack::Write(value));
    }
}

} // namespace

Bytes PackTable(const JsonValue& table) {
    Bytes packed = Bytes::Empty();
    Append(packed, table);
    return packed;
}
