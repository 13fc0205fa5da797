/*
 * Turns records into JSON and puts them into the queue in the save. A record arrives as a bare
 * pointer with its field list as text, and that text guides the walk through its memory. The
 * player's state is added when a record is queued, not when it is sent, so it describes the moment
 * of the event. Sending is a separate step, which can follow at once or later.
 */
#include "analytics/ActionLog.h"

#include "analytics/ActionLogBase_full.h"
#include "core/define/ActionLogKind.h"
#include "core/hooks/StageHooks.h"
#include "engine/describe/JsonText.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

#include <algorithm>

namespace ActionLog {
namespace {

using KIND = Define::ActionLog::KIND;

// Records of these kinds are never dropped, and are sent before the others.
constexpr KIND CertainKinds[] = {KIND::currency_charges, KIND::login, KIND::new_users,
                                 KIND::currency_spends,  KIND::step,  KIND::support_restore};

// With these sizes, the fields of a record follow each other without padding. So their positions can be calculated from
// the list of fields.
static_assert(sizeof(Number) % alignof(Text) == 0 && sizeof(Fraction) % alignof(Text) == 0 &&
              alignof(Number) <= alignof(Text) && alignof(Fraction) <= alignof(Text));

// Returns the part before the end character and moves rest behind that character and the spaces
// after it. From "Text mail_id; Number type", a cut at ';' returns "Text mail_id" and leaves
// "Number type". If the character isn't found, the whole rest is returned, and the minimum keeps
// the removal within its length.
std::string_view CutTo(std::string_view& rest, char end) {
    const std::string_view part = rest.substr(0, rest.find(end));
    rest.remove_prefix(std::min(part.size() + 1, rest.size()));
    while (rest.starts_with(' ')) rest.remove_prefix(1);
    return part;
}

// Appends the field's value and returns its size.
size_t AppendValue(std::string& json, std::string_view type, const char* field) {
    if (type == "Number") {
        engine::AppendJson(json, reinterpret_cast<const Number*>(field)->Value);
        return sizeof(Number);
    }
    if (type == "Fraction") {
        engine::AppendJson(json, reinterpret_cast<const Fraction*>(field)->Value, engine::JsonText::Packed);
        return sizeof(Fraction);
    }
    // Whatever isn't named Number or Fraction is read as a Text. A new type of field needs its own
    // branch above, and a place in the assertion on sizes.
    const Text& text = *reinterpret_cast<const Text*>(field);
    if (text.IsAbsent()) json += "null";
    else engine::AppendString(json, text.View(), engine::JsonText::Packed);
    return sizeof(Text);
}

// Writes each field with a comma after it, including the last, as ToJson needs. "Text mail_id,
// _friend_id" becomes "mail_id":"a","_friend_id":null, if the second is absent. A kind without
// fields gives an empty string.
std::string OwnFields(const RecordView& record) {
    std::string json;
    const auto* field = static_cast<const char*>(record.Record);
    std::string_view rest = record.Fields;
    while (!rest.empty()) {
        std::string_view names = CutTo(rest, ';');
        const std::string_view type = CutTo(names, ' ');
        while (!names.empty()) {
            const std::string_view name = CutTo(names, ',');
            json += '"';
            json += name;
            // The analytics server expects this key with a space at its end.
            json += name == "get_key_num" ? " \":" : "\":";
            // The size just read leads to the next field, so names must be handled in the order of
            // their declaration.
            field += AppendValue(json, type, field);
            json += ',';
        }
    }
    return json;
}

} // namespace

// Joins two objects into one: the state loses its opening brace, and the comma at the end of the
// record's own fields separates the two. A record without fields gives just the state.
Text ToJson(const RecordView& record) {
    const Text header = engine::MessagePack::ToJson(engine::MessagePack::Write(BaseSet_full()));
    return "{" + OwnFields(record) + std::string(header.View().substr(1));
}

void SendLog(const RecordView& record, bool sendsNow) {
    const Shared<Data::User::ActiionLogSaves> queue = Data::UserData::Instance()->mActionLogSaves;
    // Must come before ToJson, which uses the queue's object without a check of its own.
    if (!queue || StageHooks::IsTestPlay()) return;
    const Nullable<KIND> kind = ParseEnum<KIND>(record.Kind);
    if (!kind.HasValue()) return Log::Error(Format("The analytics have no kind {0}", record.Kind));
    queue->Stack(kind.Value(), ToJson(record), std::ranges::find(CertainKinds, kind.Value()) != std::end(CertainKinds));
    if (sendsNow) queue->Send();
}

void SendStack() {
    if (const auto queue = Data::UserData::Instance()->mActionLogSaves) queue->Send();
}

} // namespace ActionLog
