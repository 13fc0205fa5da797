/*
 * Decodes numbers, texts, dates and arrays from a stream that the reader owns. The typed reads end
 * in ReadNumber or ReadByteArray, which get the stream from Source and so throw once the reader is
 * closed. Arrays first pass through ReadCount, which checks the count against the remaining data
 * before elements are read. Derived classes supply the stream through the constructor or Open.
 */
#include "core/files/ZUNBinaryReader.h"

#include "engine/text/Dates.h"

#include <bit>

ZUNBinaryReader::ZUNBinaryReader(std::unique_ptr<Stream> reader, Text path) {
    Open(std::move(reader), std::move(path));
}

ZUNBinaryReader::~ZUNBinaryReader() = default;

void ZUNBinaryReader::Open(std::unique_ptr<Stream> reader, Text path) {
    m_Reader = std::move(reader);
    m_Path = std::move(path);
}

// Destroys the stream but keeps the path, which Source needs for its error message.
void ZUNBinaryReader::Close() { m_Reader = nullptr; }

Stream& ZUNBinaryReader::Source() {
    if (!m_Reader) ThrowError(ErrorKind::State, "the reader is closed: " + m_Path.Str());
    return *m_Reader;
}

int64_t ZUNBinaryReader::Seek(int64_t offset, SeekFrom origin) { return m_Reader ? m_Reader->Seek(offset, origin) : 0; }

Bytes ZUNBinaryReader::ReadAll() { return Source().ReadAll(); }

int32_t ZUNBinaryReader::ReadRaw(Bytes& buffer, int32_t index, int32_t count) {
    // Subtracting on the right avoids the overflow that index + count could cause. With 10 bytes,
    // index 8 and count 3, 3 > 2 throws and reports 11.
    if (index < 0 || count < 0 || count > buffer.Count() - index) ThrowIndex(int64_t{index} + count, buffer.Count());
    return static_cast<int32_t>(Source().Read(buffer.Data() + index, count));
}

// Reads exactly sizeof(T) bytes, or throws.
template <class T>
T ZUNBinaryReader::ReadNumber() {
    std::array<uint8_t, sizeof(T)> bytes;
    Source().ReadFully(bytes.data(), bytes.size());
    // The record is big-endian and the processor is taken to be little-endian. The bytes 01 02
    // become 02 01 in memory, which is the short 258.
    std::reverse(bytes.begin(), bytes.end());
    return std::bit_cast<T>(bytes);
}

uint8_t ZUNBinaryReader::ReadByte() { return ReadNumber<uint8_t>(); }
int16_t ZUNBinaryReader::ReadShort() { return ReadNumber<int16_t>(); }
uint16_t ZUNBinaryReader::ReadUShort() { return ReadNumber<uint16_t>(); }
int32_t ZUNBinaryReader::ReadInt() { return ReadNumber<int32_t>(); }
int64_t ZUNBinaryReader::ReadLong() { return ReadNumber<int64_t>(); }
float ZUNBinaryReader::ReadFloat() { return ReadNumber<float>(); }
double ZUNBinaryReader::ReadDouble() { return ReadNumber<double>(); }

// A damaged count is caught here, before the callers reserve memory for it.
int32_t ZUNBinaryReader::ReadCount(bool isIntLength, size_t elementSize) {
    const int32_t count = isIntLength ? ReadInt() : ReadUShort();
    Source().Expect(count, elementSize);
    return count;
}

// The elementSize is the size in the record and must match what read consumes, or the check in
// ReadCount is wrong.
template <class T, class Read>
List<T> ZUNBinaryReader::ReadArray(bool isIntLength, size_t elementSize, Read read) {
    List<T> values = List<T>::Empty();
    const int32_t count = ReadCount(isIntLength, elementSize);
    values.Reserve(count);
    for (int32_t i = 0; i < count; ++i) values.Add((this->*read)());
    return values;
}

// Copies the block in one read, as single bytes have no byte order.
Bytes ZUNBinaryReader::ReadByteArray(bool isIntLength) {
    Bytes bytes = Bytes::OfSize(ReadCount(isIntLength, 1));
    Source().ReadFully(bytes.Data(), bytes.Count());
    return bytes;
}

// The count is in bytes, not characters.
Text ZUNBinaryReader::ReadUTF(bool isIntLength) {
    const Bytes bytes = ReadByteArray(isIntLength);
    return bytes.IsEmpty() ? Text() : Text(ByteView(bytes).View());
}

List<bool> ZUNBinaryReader::ReadBoolArray(bool isIntLength) {
    return ReadArray<bool>(isIntLength, 1, &ZUNBinaryReader::ReadBool);
}
List<int16_t> ZUNBinaryReader::ReadShortArray(bool isIntLength) {
    return ReadArray<int16_t>(isIntLength, 2, &ZUNBinaryReader::ReadShort);
}
List<int32_t> ZUNBinaryReader::ReadShortArrayToIntList(bool isIntLength) {
    // Widens each element after reading it as 16 bits, so the sign is kept: FF FF becomes -1, not
    // 65535.
    List<int32_t> values = List<int32_t>::Empty();
    for (const int16_t value : ReadShortArray(isIntLength)) values.Add(value);
    return values;
}
List<int32_t> ZUNBinaryReader::ReadIntArray(bool isIntLength) {
    return ReadArray<int32_t>(isIntLength, 4, &ZUNBinaryReader::ReadInt);
}
List<int64_t> ZUNBinaryReader::ReadLongArray(bool isIntLength) {
    return ReadArray<int64_t>(isIntLength, 8, &ZUNBinaryReader::ReadLong);
}
List<float> ZUNBinaryReader::ReadFloatArray(bool isIntLength) {
    return ReadArray<float>(isIntLength, 4, &ZUNBinaryReader::ReadFloat);
}
List<double> ZUNBinaryReader::ReadDoubleArray(bool isIntLength) {
    return ReadArray<double>(isIntLength, 8, &ZUNBinaryReader::ReadDouble);
}

// The flag sets the width of the list's count and also of the count in front of each text.
List<Text> ZUNBinaryReader::ReadUTFArray(bool isIntLength) {
    List<Text> texts = List<Text>::Empty();
    // Texts vary in length, but each has at least its own count, so that is the smallest element
    // size. Three texts with short counts need at least 6 bytes.
    const int32_t count = ReadCount(isIntLength, isIntLength ? 4 : 2);
    for (int32_t i = 0; i < count; ++i) texts.Add(ReadUTF(isIntLength));
    return texts;
}

// The text is read in full before it is parsed, so an invalid date doesn't disturb the fields
// after it.
DateTime ZUNBinaryReader::ReadDateTime() { return ParseDate(ReadUTF(false), DateFormat).ValueOr(DateTime()); }
