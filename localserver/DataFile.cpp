#include "DataFile.h"

#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"

#include <mutex>

JsonValue DataFile::Read(const Text& name) {
    static std::mutex s_Lock; // tests may run several servers
    static auto s_Last = Dict<Text, JsonValue>::Empty();
    const std::lock_guard guard(s_Lock);
    try {
        s_Last.Put(name, Json::Parse(Files::ReadText(LOCALSERVER_DATA "/" + name).View()));
    } catch (const Error& error) {
        Log::Counted(Log::Level::Error, Format("{0} can't be read: {1}", name, error.what()));
    }
    return s_Last.Get(name);
}

JsonValue DataFile::Need(const Text& name) {
    const JsonValue content = Read(name);
    if (content.IsNull()) ThrowError(ErrorKind::State, name + " can't be read");
    return content;
}

void DataFile::CheckFields(const TypeInfo& type, const JsonValue& value) {
    if (value.IsNull()) ThrowError(ErrorKind::Format, "a value is missing");
    if (type.Kind == TypeKind::Shared) return CheckFields(*type.Element, value);
    if (type.Kind == TypeKind::List)
        for (const JsonValue& item : value.Items()) CheckFields(*type.Element, item);
    if (type.Kind == TypeKind::Dict)
        for (const auto& [key, item] : value.Members()) CheckFields(*type.Element, item);
    if (type.Kind != TypeKind::Record) return;
    for (const auto& [key, item] : value.Members()) {
        const Field* field = type.Record->Find(key);
        if (!field) ThrowError(ErrorKind::Format, "there is no field \"" + key.Str() + "\"");
        CheckFields(*field->Type, item);
    }
}

void DataFile::LogLeftOut(const Text& name, int entry, const Error& error) {
    Log::Counted(Log::Level::Error, Format("{0}: entry {1} is left out: {2}", name, entry, error.what()));
}
