/*
 * Keeps the last content of each file that could be parsed, so that a failed read can fall back on
 * it. The folder and these contents share one lock, which Read holds while it loads and parses,
 * and Use while it switches folders. CheckFields follows a value along its type description and
 * throws at the first misfit; the templates in the header turn that into a log line or an error
 * with the file's name.
 */
#include "DataFile.h"

#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"

#include <mutex>

namespace {

struct Known {
    std::mutex Lock; // tests may run several servers
    Text Folder = LOCALSERVER_DATA;
    Dict<Text, JsonValue> Last; // the last readable contents, by file name
};
Known& GetKnown() {
    static Known s_Known;
    return s_Known;
}

} // namespace

void DataFile::Use(const Text& folder) {
    Known& known = GetKnown();
    const std::lock_guard guard(known.Lock);
    known.Folder = folder.IsEmpty() ? LOCALSERVER_DATA : folder;
    // Without this, a file that is missing in the new folder would be answered with content from
    // the old one.
    known.Last.Clear();
}

JsonValue DataFile::Read(const Text& name) {
    Known& known = GetKnown();
    const std::lock_guard guard(known.Lock);
    try {
        // Put is reached after a successful parse, so when reading or parsing throws, the older
        // entry stays as it was.
        known.Last.Put(name, Json::Parse(Files::ReadText(known.Folder + "/" + name).View()));
    } catch (const Error& error) {
        Log::Counted(Log::Level::Error, Format("{0} can't be read: {1}", name, error.what()));
    }
    return known.Last.Get(name);
}

void DataFile::CheckFields(const TypeInfo& type, const JsonValue& value) {
    if (value.IsNull()) ThrowError(ErrorKind::Format, "a value is missing");
    if (type.Kind == TypeKind::Shared) return CheckFields(*type.Element, value);
    if (type.Kind == TypeKind::List)
        for (const JsonValue& item : value.Items()) CheckFields(*type.Element, item);
    if (type.Kind == TypeKind::Dict)
        for (const auto& [key, item] : value.Members()) CheckFields(*type.Element, item);
    if (type.Kind != TypeKind::Record) return;
    // Goes through the fields that the value has, not those of the type, so a field that is left
    // out passes.
    for (const auto& [key, item] : value.Members()) {
        const Field* field = type.Record->Find(key);
        if (!field) ThrowError(ErrorKind::Format, "there is no field \"" + key.Str() + "\"");
        CheckFields(*field->Type, item);
    }
}

void DataFile::LogLeftOut(const Text& name, const Text& what, const Error& error) {
    Log::Counted(Log::Level::Error, Format("{0}: {1} is left out: {2}", name, what, error.what()));
}
