#pragma once

#include "engine/describe/Describe.h"
#include "engine/values/ByteView.h"

namespace engine {

// What a reader accepts.
enum class PackRules {
    Strict,  // rejects numbers that are wider than their type, and repeated keys in a Dict: for saves and logs
    Lenient, // accepts any number that fits, and uses the last of repeated keys: for tables and manifests
};

// Described values as MessagePack:
//     const Bytes bytes = MessagePack::Write(purchase);
//     auto purchase = MessagePack::Read<Purchase>(bytes);
// All stored fields are written in the order of the description. When reading, they may come in any order, unknown ones
// are skipped, and missing ones become 0 or null, whatever the constructor says. If the record itself may be null, read
// a Shared<Purchase>.
namespace MessagePack {

// Reuses the memory of "room", so that repeated writing doesn't allocate.
Bytes Write(const TypeInfo& type, const void* value, Bytes room = Bytes());
// Overwrites the value, and returns how many bytes were read. After an error the value is incomplete.
size_t Read(const TypeInfo& type, void* value, ByteView bytes, PackRules rules);

// Converts JSON to MessagePack. The members keep their order, and fractions become doubles.
Bytes FromJson(std::string_view text);
// Converts MessagePack to JSON. The members keep their order, and fractions have up to 15 digits.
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
