#pragma once

#include "engine/describe/MessagePack.h"

namespace engine {

// Reads MessagePack from untrusted sources. Invalid data cause an error that names the place.
class PackReader {
public:
    PackReader(ByteView bytes, PackRules rules)
        : m_Begin(bytes.Data), m_At(bytes.Data), m_End(bytes.Data + bytes.Size), m_Rules(rules) {}

    size_t Position() const { return m_At - m_Begin; }

    // Overwrites the value and everything in it.
    void Value(const TypeInfo& type, void* value);
    // Reads a value of any kind. Bytes become Base64, and dates and the keys of maps become texts.
    JsonValue Tree();
    // Skips one value and everything in it.
    void Skip();

    enum class Form : uint8_t { Nil, Bool, Int, UInt, Float, Double, String, Binary, Array, Map, Extension };
    struct Token {
        Form Is;
        uint8_t Width = 0; // the size of a number in bytes, 0 if the code contains the number
        int8_t ExtensionType = 0;
        uint64_t Bits = 0;        // the number, or the number of entries
        std::string_view Content; // the content of a string, binary or extension
    };
    // Reads the next value. The entries of an array or map follow as separate values.
    Token Next();

    // Call this before reading the entries of an array or map. Throws if the remaining bytes can't hold them all, or if
    // they are too few for entries that need this much memory.
    void Expect(uint64_t entries, size_t memory);
    // Call this before each entry.
    void Got(size_t entries) { m_Expected -= entries; }

    [[noreturn]] void Fail(const uint8_t* at, std::string_view what, ErrorKind kind = ErrorKind::Format) const;

private:
    size_t Left() const { return m_End - m_At; }
    uint64_t Number(int width);
    std::string_view Take(uint64_t size);
    [[noreturn]] void FailForm(const uint8_t* at, std::string_view expected) const;

    void Whole(void* to, size_t size, bool isSigned);
    double Real(bool isDouble);
    void String(Text& text);
    DateTime Date();
    JsonValue Members(uint64_t count);
    JsonValue Items(uint64_t count);
    void Record(const RecordInfo& info, void* record);
    void Row(const TypeInfo& type, void* row);
    bool TakeNil() {
        if (m_At == m_End || *m_At != 0xC0) return false;
        ++m_At;
        return true;
    }

    const uint8_t* m_Begin;
    const uint8_t* m_At;
    const uint8_t* m_End;
    PackRules m_Rules;
    int m_Depth = 0;
    uint64_t m_Expected = 0; // entries of open arrays and maps that are still to come; each needs at least a byte
};

} // namespace engine
