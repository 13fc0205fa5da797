#pragma once

#include "engine/describe/Describe.h"
#include "engine/values/ByteView.h"

namespace engine {

// Which forms a reader takes.
enum class PackRules {
    Strict,  // numbers in no wider form than their type, no repeated keys in a Dict: for saves and logs
    Lenient, // any number that fits, and the last of repeated keys counts: for tables and manifests
};

// Described values as MessagePack bytes:
//     const Bytes bytes = MessagePack::Write(purchase);
//     auto purchase = MessagePack::Read<Purchase>(bytes);
// Every stored field is written in the order of the description. On reading they may come in any order, unknown ones
// are skipped, and a missing one becomes 0 or absent, whatever the constructor says. Where a record may be absent, read
// a Shared<Purchase>.
namespace MessagePack {

// Takes the memory of room, so that repeated writing needs no new one.
Bytes Write(const TypeInfo& type, const void* value, Bytes room = Bytes());
// Overwrites the value and answers how many bytes it took; after an error it is half read.
size_t Read(const TypeInfo& type, void* value, ByteView bytes, PackRules rules);

// Both keep the order. Fractions become double numbers, which have 15 digits in the text.
Bytes FromJson(std::string_view text);
Text ToJson(ByteView bytes);

template <class T>
Bytes Write(const T& value) {
    return Write(TypeOf<T>, &value);
}
template <class T>
T Read(ByteView bytes, PackRules rules = PackRules::Strict, size_t* size = nullptr) {
    T value{};
    const size_t read = Read(TypeOf<T>, &value, bytes, rules);
    if (size) *size = read;
    return value;
}

} // namespace MessagePack

} // namespace engine
