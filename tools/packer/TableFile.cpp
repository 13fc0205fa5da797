#include "TableFile.h"

#include "design/TableList.h"
#include "engine/describe/Json.h"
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

// The game would skip a misspelt field and go on without it.
void RefuseUnknownFields(const TypeInfo& type, const JsonValue& value, const std::string& place) {
    if (type.Kind == TypeKind::Shared) return RefuseUnknownFields(*type.Element, value, place);
    if (value.GetKind() == JsonValue::Kind::List && type.Kind == TypeKind::List) {
        int index = 0;
        for (const JsonValue& item : value.Items())
            RefuseUnknownFields(*type.Element, item, place + "[" + std::to_string(index++) + "]");
    } else if (value.GetKind() == JsonValue::Kind::Dict) {
        for (const auto& member : value.Members()) {
            const std::string inner = place + "/" + member.Key.Str();
            const Field* field = type.Kind == TypeKind::Record ? type.Record->Find(member.Key) : nullptr;
            if (field) RefuseUnknownFields(*field->Type, member.Value, inner);
            else if (type.Kind == TypeKind::Dict) RefuseUnknownFields(*type.Element, member.Value, inner);
            else ThrowError(ErrorKind::Format, inner + ": the game knows no such field");
        }
    }
}

} // namespace

Bytes PackTable(const Text& address, const JsonValue& table) {
    for (const TableSource& source : AllTables()) {
        if (address != source.BuiltIn && address != source.Downloaded) continue;
        RefuseUnknownFields(*source.Type, table, address.Str());
        const std::shared_ptr<void> record = source.Type->Record->Make();
        try {
            Json::Read(*source.Type, record.get(), table);
        } catch (const Error& error) {
            ThrowError(ErrorKind::Format, address.Str() + ": " + error.what());
        }
        return MessagePack::Write(*source.Type, record.get());
    }
    Bytes packed = Bytes::Empty();
    Append(packed, table);
    return packed;
}
