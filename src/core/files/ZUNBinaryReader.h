#pragma once

#include "core/Prelude.h"
#include "engine/files/Stream.h"

namespace engine {
class DateTime;
}

// Reads the game's own binary records: big-endian numbers, and arrays and texts with their count in front. The records
// don't describe their fields, so the reader must read them in the order in which they were written.
//     ZUNEncryptDataReader reader("Save/purchase.dat");
//     const int16_t version = reader.ReadShort();
//     const Text receipt = reader.ReadUTF(false);
// Counts have 16 bits, or 32 if isIntLength is set. Throws an end-of-stream error if the record is too short.
class ZUNBinaryReader {
public:
    ZUNBinaryReader() = default;
    explicit ZUNBinaryReader(std::unique_ptr<Stream> reader, Text path = {});
    virtual ~ZUNBinaryReader();
    ZUNBinaryReader(const ZUNBinaryReader&) = delete;
    ZUNBinaryReader& operator=(const ZUNBinaryReader&) = delete;

    const Text& Path() const { return m_Path; }
    // May be called repeatedly.
    virtual void Close();
    void Dispose() { Close(); }

    // Returns the new position, or 0 if the reader is closed.
    int64_t Seek(int64_t offset, SeekFrom origin = SeekFrom::Begin);
    // Reads everything from the current position to the end.
    Bytes ReadAll();
    // Returns the number of bytes read, which may be less than count.
    int32_t ReadRaw(Bytes& buffer, int32_t index, int32_t count);

    uint8_t ReadByte();
    bool ReadBool() { return ReadByte() != 0; }
    int16_t ReadShort();
    uint16_t ReadUShort();
    int32_t ReadInt();
    int64_t ReadLong();
    float ReadFloat();
    double ReadDouble();
    // Returns null for an empty text.
    Text ReadUTF(bool isIntLength);
    // Dates are stored as texts in UTC. ReadDateTime returns the default DateTime if there is no valid date.
    static constexpr std::string_view DateFormat = "yyyy/MM/dd HH:mm:ss";
    DateTime ReadDateTime();

    Bytes ReadByteArray(bool isIntLength);
    List<bool> ReadBoolArray(bool isIntLength);
    List<int16_t> ReadShortArray(bool isIntLength);
    List<int32_t> ReadShortArrayToIntList(bool isIntLength);
    List<int32_t> ReadIntArray(bool isIntLength);
    List<int64_t> ReadLongArray(bool isIntLength);
    List<float> ReadFloatArray(bool isIntLength);
    List<double> ReadDoubleArray(bool isIntLength);
    List<Text> ReadUTFArray(bool isIntLength);

    Text ReadUTF_32L() { return ReadUTF(true); }
    Bytes ReadByteArray_32L() { return ReadByteArray(true); }
    List<bool> ReadBoolArray_32L() { return ReadBoolArray(true); }
    List<int16_t> ReadShortArray_32L() { return ReadShortArray(true); }
    List<int32_t> ReadShortArrayToIntList_32L() { return ReadShortArrayToIntList(true); }
    List<int32_t> ReadIntArray_32L() { return ReadIntArray(true); }
    List<int64_t> ReadLongArray_32L() { return ReadLongArray(true); }
    List<float> ReadFloatArray_32L() { return ReadFloatArray(true); }
    List<double> ReadDoubleArray_32L() { return ReadDoubleArray(true); }
    List<Text> ReadUTFArray_32L() { return ReadUTFArray(true); }

protected:
    void Open(std::unique_ptr<Stream> reader, Text path);

private:
    Stream& Source();
    template <class T>
    T ReadNumber();
    // Throws if the rest of the record is too short for so many elements.
    int32_t ReadCount(bool isIntLength, size_t elementSize);
    template <class T, class Read>
    List<T> ReadArray(bool isIntLength, size_t elementSize, Read read);

    std::unique_ptr<Stream> m_Reader;
    Text m_Path;
};
