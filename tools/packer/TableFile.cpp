#include "TableFile.h"

#include "core/define/Item.h"
#include "design/TableList.h"
#include "design/player/OstrelEngineDatas.h"
#include "design/player/QuestionnaireDatas.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "engine/text/Parse.h"
#include "events/EventDesigns.h"

using namespace engine;

namespace {

const Bytes Nil = {0xC0};

// Appends the header of an array or map with this many entries.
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

// Checks a value against the game's type, and returns it completed. Throws for unknown fields, which the game would
// ignore, and adds empty texts, lists and maps for those that a row leaves out.
JsonValue Complete(const TypeInfo& type, const JsonValue& value, const std::string& place) {
    if (type.Kind == TypeKind::Shared) return Complete(*type.Element, value, place);
    if (value.GetKind() == JsonValue::Kind::List && type.Kind == TypeKind::List) {
        auto items = List<JsonValue>::Empty();
        for (const JsonValue& item : value.Items())
            items.Add(Complete(*type.Element, item, place + "[" + std::to_string(items.Count()) + "]"));
        return items;
    }
    const bool isRecord = type.Kind == TypeKind::Record;
    if (value.GetKind() != JsonValue::Kind::Dict || (!isRecord && type.Kind != TypeKind::Dict)) return value;

    Dict<Text, JsonValue> members = value.Members();
    for (auto& member : members) {
        const std::string inner = place + "/" + member.Key.Str();
        const Field* field = isRecord ? type.Record->Find(member.Key) : nullptr;
        if (isRecord && !field) ThrowError(ErrorKind::Format, inner + ": the game knows no such field");
        const JsonValue& id = member.Value["id"];
        if (!isRecord && Parse<int64_t>(member.Key).HasValue() && !id.IsNull() && id.ToText() != member.Key)
            ThrowError(ErrorKind::Format, inner + ": the row has the id " + id.ToText().Str());
        member.Value = Complete(field ? *field->Type : *type.Element, member.Value, inner);
    }
    if (!isRecord) return members;
    const std::shared_ptr<void> empty = type.Record->Make();
    for (const Field& field : type.Record->Fields()) {
        const bool isAbsent = MessagePack::Write(*field.Type, field.In(empty.get())) == Nil;
        if (field.Marks || members.Contains(field.Key) || !isAbsent) continue;
        if (field.Type->Kind == TypeKind::Text) members.Add(field.Key, "");
        if (field.Type->Kind == TypeKind::List) members.Add(field.Key, List<JsonValue>::Empty());
        if (field.Type->Kind == TypeKind::Dict) members.Add(field.Key, Dict<Text, JsonValue>::Empty());
    }
    return members;
}

// Throws for an empty row, which keeps the game from using its table.
void RefuseEmptyRows(const JsonValue& value, const std::string& place) {
    if (value.IsNull()) ThrowError(ErrorKind::Format, place + ": there is no value");
    for (int i = 0; i < value.Items().Count(); ++i)
        RefuseEmptyRows(value.Items()[i], place + "[" + std::to_string(i) + "]");
    for (const auto& [key, member] : value.Members()) RefuseEmptyRows(member, place + "/" + key.Str());
}

// Checks the table that helps a player after several defeats: fewer pieces appear of a colour that no goal needs. The
// ratio is in percent of the usual share.
void CheckHelp(const JsonValue& table) {
    for (const JsonValue& row : table["ae1datas"].Items())
        if (row["ratio"].ToInt() >= 100)
            ThrowError(ErrorKind::Format, "the help for lost stages makes them harder with a ratio of 100 or more");
}

// Checks the surveys, which always pay in jewels.
void CheckSurveys(const JsonValue& table) {
    for (const auto& survey : table["datas"].Members())
        if (survey.Value["rewardId"].ToInt() != static_cast<int32_t>(Define::Item::Id::FreeJewel))
            ThrowError(ErrorKind::Format, "survey " + survey.Key.Str() + " shows another reward than jewels");
}

} // namespace

Bytes PackTable(const Text& address, const JsonValue& table) {
    RefuseEmptyRows(table, address.Str());
    const TypeInfo* type = FindEventDesign(address);
    for (const TableSource& source : AllTables())
        if (address == source.BuiltIn || address == source.Downloaded) type = source.Type;
    if (!type) {
        Bytes packed = Bytes::Empty();
        Append(packed, table);
        return packed;
    }
    const JsonValue whole = Complete(*type, table, address.Str());
    const std::shared_ptr<void> record = type->Record->Make();
    try {
        Json::Read(*type, record.get(), whole);
        if (type == &TypeOf<OstrelEngineDatas>) CheckHelp(whole);
        if (type == &TypeOf<QuestionnaireDatas>) CheckSurveys(whole);
        const Bytes packed = MessagePack::Write(*type, record.get());
        // Prepares the table like the game, which would otherwise be the first to fail.
        for (const TableSource& source : AllTables())
            if (type == source.Type) source.Take(packed);
        return packed;
    } catch (const Error& error) {
        ThrowError(ErrorKind::Format, address.Str() + ": " + error.what());
    }
}
