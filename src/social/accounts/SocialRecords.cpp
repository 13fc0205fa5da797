/*
 * Describes the fields of the records for JSON and turns the details of a response into text for
 * the log. ToDump visits the variant with Dump, which handles null, texts and pictures directly. A
 * record is written as JSON and read back as a generic value, so that its fields can be listed
 * without code for each type.
 */
#include "social/accounts/SocialRecords.h"

#include "engine/describe/Json.h"
#include "engine/describe/JsonValue.h"
#include "engine/text/Format.h"

DESCRIBE(ZUNSNSUser, FIELD(ID), FIELD(Name), FIELD(Gender));
DESCRIBE(ZUNSNSPostData, FIELD(ToIDs), FIELD(PostIDs), FIELD(Title), FIELD(Message), FIELD(ImageURL), FIELD(LinkURL),
         FIELD(MimeType), FIELD(FileName), FIELD(ExcludeIds));
DESCRIBE(ZUNSNSLogout, FIELD(Logout));

namespace {

Text Joined(const char* open, const List<Text>& parts, const char* close) {
    Text line = open;
    for (int i = 0; i < parts.Count(); ++i) line = line + (i > 0 ? "," : "") + parts[i];
    return line + close;
}

Text DumpOf(const JsonValue& value) {
    // Lists are dumped item by item: receivers "1" and "2" give "ToIDs=[1,2]".
    if (value.GetKind() != JsonValue::Kind::List) return value.ToText();
    List<Text> items = List<Text>::Empty();
    for (const JsonValue& item : value.Items()) items.Add(DumpOf(item));
    return Joined("[", items, "]");
}

struct Dump {
    Text operator()(std::monostate) const { return "null"; }
    Text operator()(const Text& text) const { return text; }
    Text operator()(const Bytes& picture) const { return ToText(picture.Count()) + " bytes"; }
    Text operator()(const List<ZUNSNSUser>& users) const {
        List<Text> items = List<Text>::Empty();
        for (const ZUNSNSUser& user : users) items.Add((*this)(user));
        return Joined("[", items, "]");
    }
    // Handles the single records, as the compiler prefers the overloads above for the types that
    // they name.
    template <class T>
    Text operator()(const T& record) const {
        List<Text> fields = List<Text>::Empty();
        const auto values = Json::Read<JsonValue>(Json::Write(record).View());
        for (const auto& [name, value] : values.Members()) fields.Add(name + "=" + DumpOf(value));
        return Joined((Text("[") + T::s_Described.Name + ": ").Str().c_str(), fields, "]");
    }
};

} // namespace

Text ToDump(const ZUNSNSDetail& detail) { return std::visit(Dump(), detail); }
