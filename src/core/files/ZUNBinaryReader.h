#pragma once

#include "core/Prelude.h"
#include "engine/files/Stream.h"

namespace engine {
class DateTime;
}

// Reads the program's own binary records: numbers with the high byte first, arrays and texts behind their count.
// Nothing in a record tells what it holds, so its owner reads the fields in the order in which it wrote them.
//     ZUNEncryptDataReader reader("Save/purchase.dat");
//     const int16_t version = reader.ReadShort();
//     const Text receipt = reader.ReadUTF(false);
// Counts have 16 bits, or 32 when isIntLength is set. What ends too early throws the end-of-stream error.
class ZUNBinaryReader {
public:
    ZUNBinaryReader() = default;
    explicit ZUNBinaryReader(std::unique_ptr<Stream> reader, Text path = {});
    virtual ~ZUNBinaryReader();
    ZUNBinaryReader(const ZUNBinaryReader&) = delete;
    ZUNBinaryReader& operator=(const ZUNBinaryReader&) = delete;

    const Text& Path() const { return m_Path; }
    // Doing it again does nothing.
    virtual void Close();
    void Dispose() { Close(); }

    // The new position; 0 once it is closed.
    int64_t Seek(int64_t offset, SeekFrom origin = SeekFrom::Begin);
    // What is left.
    Bytes ReadAll();
    // Returns how many bytes came.
    int32_t ReadRaw(Bytes& buffer, int32_t index, int32_t count);

    uint8_t ReadByte();
    bool ReadBool() { return ReadByte() != 0; }
    int16_t ReadShort();
    uint16_t ReadUShort();
    int32_t ReadInt();
    int64_t ReadLong();
    float ReadFloat();
    double ReadDouble();
    // An empty text reads back as an absent one.
    Text ReadUTF(bool isIntLength);
    // The smallest date when there is none. Dates are texts in UTC.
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
    // Throws unless so many elements can still follow.
    int32_t ReadCount(bool isIntLength, size_t elementSize);
    template <class T, class Read>
    List<T> ReadArray(bool isIntLength, size_t elementSize, Read read);

    std::unique_ptr<Stream> m_Reader;
    Text m_Path;
};
