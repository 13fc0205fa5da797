#pragma once

#include "engine/describe/TypeInfo.h"

namespace engine {

// Writes MessagePack, with each value in its shortest form.
class PackWriter {
public:
    // Reuses the memory of these bytes.
    explicit PackWriter(Bytes room = Bytes());

    // Writes a value of any described type, with everything in it.
    void Value(const TypeInfo& type, const void* value) { m_At = Put(Room(m_At, Spare), type, value); }
    void Value(const JsonValue& value) { m_At = PutTree(Room(m_At, Spare), value); }

    Bytes Finish();

private:
    // The most bytes that a number, date or header needs.
    static constexpr size_t Spare = 16;

    // The functions below write at a position with Spare bytes of room, and return the position behind the data.
    // Passing it as an argument is twice as fast as storing it in a member.
    uint8_t* Room(uint8_t* at, size_t size) { return static_cast<size_t>(m_End - at) < size ? Grow(at, size) : at; }
    uint8_t* Grow(uint8_t* at, size_t size);
    uint8_t* Put(uint8_t* at, const TypeInfo& type, const void* value);
    uint8_t* PutAny(uint8_t* at, const TypeInfo& type, const void* value);
    uint8_t* PutText(uint8_t* at, const Text& text);
    uint8_t* PutBytes(uint8_t* at, const Bytes& bytes);
    uint8_t* PutRow(uint8_t* at, const TypeInfo& type, const void* row);
    uint8_t* PutRecord(uint8_t* at, const RecordInfo& info, const void* record);
    uint8_t* PutTree(uint8_t* at, const JsonValue& value);

    Bytes m_Bytes;
    uint8_t* m_At = nullptr;
    uint8_t* m_End = nullptr;
    int m_Depth = 0;
};

} // namespace engine
