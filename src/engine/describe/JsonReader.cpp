/*
 * Fills described C++ values in place from a JsonValue tree. Json::Read starts a Reader at the
 * outermost value, and Value chooses by the kind of the type how to check and store it. Record,
 * Items and Members go through their parts and pass them to ValueOrNull, which deals with nulls
 * and otherwise returns to Value. A value that doesn't fit throws, and the records around it catch
 * the error and rethrow it with the field they were reading. Whatever was stored before the error
 * stays in the target.
 */
#include "engine/crypto/TextForms.h"
#include "engine/describe/AnyValue.h"
#include "engine/describe/Json.h"
#include "engine/describe/JsonText.h"
#include "engine/describe/RecordPlan.h"

namespace engine {

namespace {

using Kind = JsonValue::Kind;

// Quotes the found value as JSON, cut after 40 bytes so that a large list or object doesn't flood
// the message. A 5 for a bool gives: 5 in place of true or false.
[[noreturn]] void Fail(std::string_view expected, const JsonValue& found) {
    std::string text = Json::Write(found).Str();
    if (text.size() > 40) text = text.substr(0, 40) + "…";
    throw Error(ErrorKind::Format, text + " in place of " + std::string(expected));
}

class Reader {
public:
    explicit Reader(Json::References* references) : m_References(references) {}

    // The pointer must refer to a live object of exactly the described type, since the casts below
    // can't check it.
    void Value(const TypeInfo& type, void* value, const JsonValue& from) {
        switch (type.Kind) {
            case TypeKind::Bool:
                if (from.GetKind() != Kind::Bool) Fail("true or false", from);
                *static_cast<bool*>(value) = from.ToBool();
                break;
            case TypeKind::Int8: Whole<int8_t>(value, from); break;
            case TypeKind::Int16: Whole<int16_t>(value, from); break;
            case TypeKind::Int32: Whole<int32_t>(value, from); break;
            case TypeKind::Int64: Whole<int64_t>(value, from); break;
            case TypeKind::UInt8: Whole<uint8_t>(value, from); break;
            case TypeKind::UInt16: Whole<uint16_t>(value, from); break;
            case TypeKind::UInt32: Whole<uint32_t>(value, from); break;
            case TypeKind::UInt64: Whole<uint64_t>(value, from); break;
            case TypeKind::Enum: Enum(type, value, from); break;
            case TypeKind::Float: *static_cast<float*>(value) = static_cast<float>(Real(from)); break;
            case TypeKind::Double: *static_cast<double*>(value) = Real(from); break;
            case TypeKind::Text: *static_cast<Text*>(value) = String(from, "a text"); break;
            case TypeKind::DateTime: {
                const Nullable<DateTime> date = DateFromJson(String(from, "a date"));
                if (!date.HasValue()) Fail("a date", from);
                *static_cast<DateTime*>(value) = date.Value();
                break;
            }
            case TypeKind::Bytes: *static_cast<Bytes*>(value) = BytesOfBase64(String(from, "Base64")); break;
            case TypeKind::Value: *static_cast<JsonValue*>(value) = from; break;
            case TypeKind::Record: Record(*type.Record, value, from); break;
            case TypeKind::Shared:
            // The held value has to exist before its content can be read into it.
            case TypeKind::Nullable: Value(*type.Element, MakeHeldValue(type, value), from); break;
            case TypeKind::List:
            case TypeKind::Set: Items(type, value, from); break;
            case TypeKind::Dict: Members(type, value, from); break;
            default:
                // Kinds without a case of their own, such as Asset and Ref, need the caller's
                // References to resolve them.
                if (!m_References) ThrowError(ErrorKind::NotSupported, "references to objects can't be read");
                m_References->Read(type, value, from);
        }
    }

    // Null clears types that can be null, and leaves others unchanged.
    void ValueOrNull(const TypeInfo& type, void* value, const JsonValue& from) {
        if (!from.IsNull()) return Value(type, value, from);
        switch (type.Kind) {
            case TypeKind::Text:
            case TypeKind::Bytes:
            case TypeKind::Value:
            case TypeKind::Shared:
            case TypeKind::Nullable:
            case TypeKind::List:
            case TypeKind::Set:
            case TypeKind::Dict:
            case TypeKind::Asset:
            // Assets and references are cleared here without asking m_References, so a null for
            // them is accepted even if there is none.
            case TypeKind::Ref: ClearValue(type, value); break;
            default: break;
        }
    }

private:
    template <class T>
    static void Whole(void* value, const JsonValue& from) {
        // Reads the widest integer, and converts it; numbers that don't fit are detected because they don't convert
        // back.
        using Wide = std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t>;
        // If the number doesn't fit the wide type, the fallback is a value that differs from it:
        // -5 for an unsigned type becomes UINT64_MAX, which isn't -5 when compared below.
        Wide number;
        if constexpr (std::is_signed_v<T>) number = from.ToInt(INT64_MIN);
        else number = from.ToUInt(UINT64_MAX);
        // Relies on Int, UInt and Double being neighbours in JsonValue::Kind.
        const bool isNumber = from.GetKind() >= Kind::Int && from.GetKind() <= Kind::Double;
        // For uint8_t, 3.0 is accepted as 3. 2.5 fails because it was cut to 2, and 300 because it
        // becomes 44.
        if (!isNumber || static_cast<double>(number) != from.ToDouble() || static_cast<T>(number) != number)
            Fail("a whole number that fits", from);
        *static_cast<T*>(value) = static_cast<T>(number);
    }
    static double Real(const JsonValue& from) {
        if (from.GetKind() < Kind::Int || from.GetKind() > Kind::Double) Fail("a number", from);
        return from.ToDouble();
    }
    static Text String(const JsonValue& from, std::string_view expected) {
        // ToText would also turn numbers and flags into text, so without this check a 5 would be
        // accepted as "5".
        if (from.GetKind() != Kind::Text) Fail(expected, from);
        return from.ToText();
    }

    void Enum(const TypeInfo& type, void* value, const JsonValue& from) {
        // Numbers are read as the underlying type and needn't have a name. Texts go through Parse,
        // which takes names and also digits.
        if (from.GetKind() != Kind::Text) return Value(*type.Element, value, from);
        const Nullable<int64_t> number = type.Enum->Parse(from.ToText());
        if (!number.HasValue()) Fail(std::string("a name of ") + type.Enum->Name(), from);
        Value(*type.Element, value, number.Value());
    }

    // Reads an object by the keys of the fields, or, if the record is positional, an array by
    // their order. Skipped fields take no position: if the second of three fields is NotStored,
    // [1,2] fills the first and the third. A shorter array leaves the remaining fields unchanged,
    // because Members of a list is empty and finds nothing.
    void Record(const RecordInfo& info, void* record, const JsonValue& from) {
        const char* key = nullptr;
        try {
            const bool isRow = info.IsPositional() && from.GetKind() == Kind::List;
            if (!isRow && from.GetKind() != Kind::Dict) Fail("an object", from);
            int position = 0;
            for (const Field& field : info.Fields()) {
                if (field.Marks & (NotStored | NotInJson)) continue;
                key = field.Key;
                if (isRow && position < from.Items().Count()) {
                    ValueOrNull(*field.Type, field.In(record), from[position++]);
                } else if (const JsonValue* member = from.Members().Find(field.Key)) {
                    ValueOrNull(*field.Type, field.In(record), *member);
                }
            }
            // An error from AfterRead belongs to the whole record, so it mustn't be blamed on the
            // last field.
            key = nullptr;
            if (info.Ops.AfterRead) info.Ops.AfterRead(record);
        } catch (const Error& error) {
            RethrowInField(error, info, key);
        }
    }

    void Items(const TypeInfo& type, void* row, const JsonValue& from) {
        if (from.GetKind() != Kind::List) Fail("an array", from);
        RowFiller filler(type, row, from.Items().Count());
        for (const JsonValue& item : from.Items()) {
            // A null still adds an item; if its type can't be null, it stays as Add made it.
            ValueOrNull(*type.Element, filler.Add(), item);
            // Here the item is its own key, so it has to be read completely first.
            if (type.Hash) filler.KeepKey();
        }
    }

    void Members(const TypeInfo& type, void* row, const JsonValue& from) {
        if (from.GetKind() != Kind::Dict) Fail("an object", from);
        RowFiller filler(type, row, from.Members().Count());
        for (const auto& member : from.Members()) {
            void* key = filler.Add();
            // JSON has text keys, whatever the type of the key is.
            const bool isName = type.Key->Kind == TypeKind::Text || type.Key->Kind == TypeKind::Enum;
            // Reverses KeyName of the writer: the key "12" of a dictionary with integer keys is
            // parsed to the number 12. Names are passed on as they are, since they aren't valid
            // JSON without quotes. Null isn't let through as a key, unlike as a value.
            Value(*type.Key, key, isName ? JsonValue(member.Key) : Json::Parse(member.Key));
            filler.KeepKey();
            ValueOrNull(*type.Element, filler.Value(), member.Value);
        }
    }

    // Not owned, and null if the caller passed none.
    Json::References* m_References;
};

} // namespace

void Json::Read(const TypeInfo& type, void* value, const JsonValue& from, References* references) {
    // Starts at Value and not at ValueOrNull, so an outermost null doesn't clear the target; for a
    // list it fails.
    Reader(references).Value(type, value, from);
}

} // namespace engine
