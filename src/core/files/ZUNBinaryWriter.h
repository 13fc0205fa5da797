#pragma once

#include "core/Prelude.h"
#include "engine/files/Stream.h"

namespace engine {
class DateTime;
}

// Writes records for ZUNBinaryReader.
//     ZUNEncryptDataWriter writer("Save/purchase.dat");
//     writer.WriteShort(version);
//     writer.WriteUTF(receipt, false);
//     writer.Close();
// Counts have 16 bits, or 32 if isIntLength is set. Throws before writing anything if a text or array is too long for
// its count.
class ZUNBinaryWriter {
public:
    ZUNBinaryWriter() = default;
    explicit ZUNBinaryWriter(std::unique_ptr<Stream> writer, Text path = {});
    virtual ~ZUNBinaryWriter();
    ZUNBinaryWriter(const ZUNBinaryWriter&) = delete;
    ZUNBinaryWriter& operator=(const ZUNBinaryWriter&) = delete;

    const Text& Path() const { return m_Path; }
    // Throws if the data can't be stored. May be called repeatedly.
    virtual void Close();
    void Dispose() { Close(); }

    // Returns the new position, or 0 if the writer is closed.
    int64_t Seek(int64_t offset, SeekFrom origin = SeekFrom::Begin);
    void Flush();

    // Writes the bytes without a count.
    void WriteAll(const Bytes& bytes);
    void WriteRaw(const Bytes& bytes, int32_t index, int32_t count);

    void WriteByte(uint8_t v);
    void WriteBool(bool v) { WriteByte(v); }
    void WriteShort(int16_t v);
    void WriteUShort(uint16_t v);
    void WriteInt(int32_t v);
    void WriteLong(int64_t v);
    void WriteFloat(float v);
    void WriteDouble(double v);
    void WriteUTF(const Text& v, bool isIntLength);
    // Writes the date without fractions of a second.
    void WriteDateTime(const DateTime& v);

    void WriteByteArray(const Bytes& v, bool isIntLength);
    void WriteBoolArray(const List<bool>& v, bool isIntLength);
    void WriteShortArray(const List<int16_t>& v, bool isIntLength);
    void WriteIntArray(const List<int32_t>& v, bool isIntLength);
    void WriteLongArray(const List<int64_t>& v, bool isIntLength);
    void WriteFloatArray(const List<float>& v, bool isIntLength);
    void WriteDoubleArray(const List<double>& v, bool isIntLength);
    void WriteUTFArray(const List<Text>& v, bool isIntLength);

    void WriteUTF_32L(const Text& v) { WriteUTF(v, true); }
    void WriteByteArray_32L(const Bytes& v) { WriteByteArray(v, true); }
    void WriteBoolArray_32L(const List<bool>& v) { WriteBoolArray(v, true); }
    void WriteShortArray_32L(const List<int16_t>& v) { WriteShortArray(v, true); }
    void WriteIntArray_32L(const List<int32_t>& v) { WriteIntArray(v, true); }
    void WriteLongArray_32L(const List<int64_t>& v) { WriteLongArray(v, true); }
    void WriteFloatArray_32L(const List<float>& v) { WriteFloatArray(v, true); }
    void WriteDoubleArray_32L(const List<double>& v) { WriteDoubleArray(v, true); }
    void WriteUTFArray_32L(const List<Text>& v) { WriteUTFArray(v, true); }

protected:
    void Open(std::unique_ptr<Stream> writer, Text path);
    bool IsOpen() const { return m_Writer != nullptr; }

private:
    Stream& Target();
    template <class T>
    void WriteNumber(T v);
    void WriteCount(int32_t count, bool isIntLength);
    template <class T, class Write>
    void WriteArray(const List<T>& v, bool isIntLength, Write write);

    std::unique_ptr<Stream> m_Writer;
    Text m_Path;
};
