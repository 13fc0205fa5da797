/*
 * Writes described C++ values as JSON text. Json::Write makes a Writer for one call, whose Value
 * chooses by the kind of the type how to append to m_Text. Record and Row write the containers:
 * Open, Next or Name for each part, then Close, which together place commas, line breaks and
 * indentation. They rely on the last character of m_Text and on m_Depth, so each Open needs its
 * Close. Trees of JsonValue need no description and are left to AppendJson.
 */
#include "engine/crypto/TextForms.h"
#include "engine/describe/AnyValue.h"
#include "engine/describe/Json.h"
#include "engine/describe/JsonText.h"
#include "engine/describe/RecordPlan.h"

namespace engine {

namespace {

template <class T>
const T& As(const void* value) {
    return *static_cast<const T*>(value);
}

// Tells null from empty: a list that is present but has no items isn't absent. Numbers, dates and
// records never are.
bool IsAbsent(const TypeInfo& type, const void* value) {
    switch (type.Kind) {
        case TypeKind::Text: return As<Text>(value).IsAbsent();
        case TypeKind::Bytes:
        case TypeKind::List:
        case TypeKind::Set:
        case TypeKind::Dict: return !RawEntries(value).IsPresent;
        case TypeKind::Shared:
        case TypeKind::Nullable: return !HeldValue(type, value);
        case TypeKind::Value: return As<JsonValue>(value).IsNull();
        default: return false;
    }
}

class Writer {
public:
    explicit Writer(Json::Form form) : m_Form(form) {}

    void Value(const TypeInfo& type, const void* value) {
        switch (type.Kind) {
            case TypeKind::Bool: m_Text += As<bool>(value) ? "true" : "false"; break;
            // The casts choose the overload; a small integer would convert equally well to several
            // of them, and the call wouldn't compile.
            case TypeKind::Int8: AppendJson(m_Text, int64_t(As<int8_t>(value))); break;
            case TypeKind::Int16: AppendJson(m_Text, int64_t(As<int16_t>(value))); break;
            case TypeKind::Int32: AppendJson(m_Text, int64_t(As<int32_t>(value))); break;
            case TypeKind::Int64: AppendJson(m_Text, As<int64_t>(value)); break;
            case TypeKind::UInt8: AppendJson(m_Text, uint64_t(As<uint8_t>(value))); break;
            case TypeKind::UInt16: AppendJson(m_Text, uint64_t(As<uint16_t>(value))); break;
            case TypeKind::UInt32: AppendJson(m_Text, uint64_t(As<uint32_t>(value))); break;
            case TypeKind::UInt64: AppendJson(m_Text, As<uint64_t>(value)); break;
            // Enumerations are written as numbers, not names; the reader accepts both.
            case TypeKind::Enum: Value(*type.Element, value); break;
            case TypeKind::Float: AppendJson(m_Text, As<float>(value)); break;
            case TypeKind::Double: AppendJson(m_Text, As<double>(value), JsonText::Records); break;
            case TypeKind::Text: AppendString(m_Text, As<Text>(value), JsonText::Records); break;
            case TypeKind::DateTime: AppendString(m_Text, DateToJson(As<DateTime>(value)), JsonText::Records); break;
            case TypeKind::Bytes: AppendString(m_Text, Base64Of(As<Bytes>(value)), JsonText::Records); break;
            case TypeKind::Value: AppendJson(m_Text, As<JsonValue>(value), JsonText::Records); break;
            case TypeKind::Record: Record(*type.Record, value); break;
            case TypeKind::Shared:
            case TypeKind::Nullable:
                if (const void* held = HeldValue(type, value)) Value(*type.Element, held);
                else m_Text += "null";
                break;
            case TypeKind::List:
            case TypeKind::Set:
            case TypeKind::Dict: Row(type, value); break;
            default: ThrowError(ErrorKind::NotSupported, "references to objects can't be written");
        }
    }

    std::string Finish() { return std::move(m_Text); }

private:
    void Open(char bracket) {
        // Also stops shared records that contain themselves, which would otherwise recurse without
        // end.
        if (++m_Depth > MostNesting) ThrowError(ErrorKind::Format, "nested too deeply");
        m_Text += bracket;
    }
    // Called before each member or item.
    void Next() {
        // Right after Open the text ends in a bracket, so no comma is due. A written text can't be
        // mistaken for that, as it ends in a quote.
        if (m_Text.back() != '{' && m_Text.back() != '[') m_Text += ',';
        NewLine();
    }
    void Close(char bracket) {
        --m_Depth;
        // If the text still ends in the opening bracket, nothing was written between, and the
        // result stays {} or [] on one line. The depth is lowered first so that the closing
        // bracket lines up with the line that opened it.
        if (m_Text.back() != bracket - 2) NewLine(); // the codes of a pair of brackets differ by two
        m_Text += bracket;
    }
    void NewLine() {
        if (m_Form == Json::Form::Indented) m_Text.append("\n").append(m_Depth * 2, ' ');
    }
    void Name(std::string_view name) {
        Next();
        AppendString(m_Text, name, JsonText::Records);
        m_Text += m_Form == Json::Form::Indented ? ": " : ":";
    }

    void Record(const RecordInfo& info, const void* record) {
        // Comes before the fields are visited, since it gets a mutable record and may change what
        // they hold. Its errors don't pass through the handler below.
        if (info.Ops.BeforeWrite) info.Ops.BeforeWrite(const_cast<void*>(record));
        const char* key = nullptr;
        try {
            Open('{');
            for (const Field& field : info.Fields()) {
                key = field.Key;
                if (field.Marks & (NotStored | NotInJson)) continue;
                // Open has already counted this record, so a depth of 1 means the outermost one.
                // Records within a list are deeper and keep their nulls.
                if (m_Form == Json::Form::WithoutAbsent && m_Depth == 1 && IsAbsent(*field.Type, field.In(record)))
                    continue;
                Name(key);
                Value(*field.Type, field.In(record));
            }
            Close('}');
        } catch (const Error& error) {
            RethrowInField(error, info, key);
        }
    }

    void Row(const TypeInfo& type, const void* row) {
        const RawList& entries = RawEntries(row);
        Open(type.Key ? '{' : '[');
        const char* entry = static_cast<const char*>(entries.Entries);
        // Walks over raw memory, as the item type is only known at run time. With a Stride of 16
        // and a ValueOffset of 8, entry 2 has its key at byte 32 and its value at byte 40.
        for (int32_t i = 0; i < entries.Count; ++i, entry += type.Stride) {
            if (type.Key) Name(KeyName(*type.Key, entry));
            else Next();
            Value(*type.Element, entry + type.ValueOffset);
        }
        Close(type.Key ? '}' : ']');
    }

    // JSON has text keys, whatever the type of the key is.
    static std::string KeyName(const TypeInfo& type, const void* key) {
        // Taken without quotes, because Name adds them and escapes the text.
        if (type.Kind == TypeKind::Text) return As<Text>(key).Str();
        // Other keys are written as JSON by a writer of their own, and the result becomes the
        // name: the number 12 turns into "12". Form::Full keeps line breaks out of it.
        Writer writer(Json::Form::Full);
        writer.Value(type, key);
        return writer.Finish();
    }

    Json::Form m_Form;
    std::string m_Text;
    // The number of open brackets, which serves the nesting limit, the indentation and the test
    // for the outermost record.
    int m_Depth = 0;
};

} // namespace

Text Json::Write(const TypeInfo& type, const void* value, Form form) {
    Writer writer(form);
    writer.Value(type, value);
    return writer.Finish();
}

Text Json::Write(const JsonValue& value) {
    std::string text;
    // Doesn't use a Writer, so neither Form nor the nesting limit of Open applies.
    AppendJson(text, value, JsonText::Records);
    return text;
}

} // namespace engine
