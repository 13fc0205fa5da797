#pragma once

#include "core/Prelude.h"
#include "engine/describe/Json.h"

// The files in localserver/data that may be edited while the server runs. Errors in them are logged, and keep nobody
// out of the game.
namespace DataFile {

// Reads a JSON file. While that fails, for example because the file is only half written, returns its last readable
// content, or Null if there was none.
JsonValue Read(const Text& name);
// Like Read, but throws in place of returning Null.
JsonValue Need(const Text& name);

// Throws for empty values, and for fields that the type doesn't know. Json::Read accepts both, so a misspelt gift would
// be lost.
void CheckFields(const TypeInfo& type, const JsonValue& value);

void LogLeftOut(const Text& name, int entry, const Error& error);

// Reads the entries of a file's list. Leaves out those that don't fit the type.
template <class T>
List<T> ReadEntries(const Text& name, const JsonValue& entries) {
    auto read = List<T>::Empty();
    int number = 0;
    for (const JsonValue& entry : entries.Items()) {
        ++number;
        try {
            CheckFields(TypeOf<T>, entry);
            read.Add(Json::Read<T>(entry));
        } catch (const Error& error) {
            LogLeftOut(name, number, error);
        }
    }
    return read;
}

} // namespace DataFile
