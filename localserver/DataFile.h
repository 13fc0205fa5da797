#pragma once

#include "core/Prelude.h"
#include "engine/describe/Json.h"
#include "engine/text/Format.h"

// The files in localserver/data, which operators edit by hand. A mistake in one is logged with the file's name, and
// keeps nobody out of the game.
namespace DataFile {

// Reads a JSON file. While that fails, for example because the file is only half written, returns its last readable
// content, or Null if there was none.
JsonValue Read(const Text& name);
// Reads the files of another folder from now on, for tests. Without an argument, returns to localserver/data.
void Use(const Text& folder = "");

// Throws for empty values, and for fields that the type doesn't know. Json::Read accepts both, so a misspelt gift would
// be lost.
void CheckFields(const TypeInfo& type, const JsonValue& value);

void LogLeftOut(const Text& name, const Text& what, const Error& error);

// Reads a part of a file that can't be left out. Throws with the file's name if it doesn't fit the type.
template <class T>
T ReadWhole(const Text& name, const JsonValue& value) {
    try {
        CheckFields(TypeOf<T>, value);
        return Json::Read<T>(value);
    } catch (const Error& error) {
        throw Error(error.Kind(), name.Str() + ": " + error.what());
    }
}

// Reads the entries of a file's list. Leaves out those that don't fit the type.
template <class T>
List<T> ReadEntries(const Text& name, const JsonValue& entries) {
    auto read = List<T>::Empty();
    if (entries.GetKind() != JsonValue::Kind::List)
        LogLeftOut(name, "a list", Error(ErrorKind::Format, "it is missing"));
    int number = 0;
    for (const JsonValue& entry : entries.Items()) {
        ++number;
        try {
            CheckFields(TypeOf<T>, entry);
            read.Add(Json::Read<T>(entry));
        } catch (const Error& error) {
            LogLeftOut(name, Format("entry {0}", number), error);
        }
    }
    return read;
}

} // namespace DataFile
