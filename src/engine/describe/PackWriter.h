#pragma once

#include "engine/describe/TypeInfo.h"
#include "engine/values/ByteView.h"

namespace engine {

// Writes MessagePack, each value in its shortest form.
class PackWriter {
public:
    void Nil() { Byte(0xC0); }
    void Bool(bool value) { Byte(value ? 0xC3 : 0xC2); }
    void Int(int64_t value);
    void UInt(uint64_t value);
    void Float(float value);
    void Double(double value);
    void String(std::string_view value);
    void Binary(ByteView value);
    void Date(DateTime value);
    void ArrayHeader(size_t count);
    void MapHeader(size_t count);

    // A value of any described type, with all that it holds.
    void Value(const TypeInfo& type, const void* value);

    Bytes Finish();

private:
    // Room for that many bytes; m_At goes on behind what was written there.
    uint8_t* Room(size_t size) {
        if (static_cast<size_t>(m_End - m_At) < size) Grow(size);
        return m_At;
    }
    void Grow(size_t size);
    void Byte(uint8_t value) {
        *Room(1) = value;
        ++m_At;
    }
    void Record(const RecordInfo& info, const void* record);
    void Row(const TypeInfo& type, const void* row);

    Bytes m_Bytes;
    uint8_t* m_At = nullptr;
    uint8_t* m_End = nullptr;
    int m_Depth = 0;
};

} // namespace engine
