/*
 * Encodes values into a stream that the writer owns, in the layout that ZUNBinaryReader expects.
 * Numbers pass through WriteNumber, and texts and arrays put their count in front with WriteCount.
 * Both get the stream from Target, which throws once the writer is closed. Any change to the
 * layout must be made in both classes, and records already stored would no longer be readable.
 */
#include "core/files/ZUNBinaryWriter.h"

#include "core/files/ZUNBinaryReader.h"
#include "engine/text/Format.h"
#include "engine/values/DateTime.h"

#include <bit>

namespace {
// The largest count that fits in the 16 unsigned bits written by WriteUShort.
constexpr int32_t s_LongestShort = 65535;
}

ZUNBinaryWriter::ZUNBinaryWriter(std::unique_ptr<Stream> writer, Text path) {
    Open(std::move(writer), std::move(path));
}

ZUNBinaryWriter::~ZUNBinaryWriter() = default;

void ZUNBinaryWriter::Open(std::unique_ptr<Stream> writer, Text path) {
    m_Writer = std::move(writer);
    m_Path = std::move(path);
}

// Takes the stream out of the member first, so the writer counts as closed even if the stream's
// Close throws, and a second call does nothing. The stream is destroyed on return.
void ZUNBinaryWriter::Close() {
    const std::unique_ptr<Stream> writer = std::move(m_Writer);
    if (writer) writer->Close();
}

Stream& ZUNBinaryWriter::Target() {
    if (!m_Writer) ThrowError(ErrorKind::State, "the writer is closed: " + m_Path.Str());
    return *m_Writer;
}

int64_t ZUNBinaryWriter::Seek(int64_t offset, SeekFrom origin) { return m_Writer ? m_Writer->Seek(offset, origin) : 0; }

// Does nothing on a closed writer, whereas the write methods throw.
void ZUNBinaryWriter::Flush() {
    if (m_Writer) m_Writer->Flush();
}

// Flushes at once, unlike WriteRaw.
void ZUNBinaryWriter::WriteAll(const Bytes& bytes) {
    Target().WriteAll(bytes);
    Flush();
}

void ZUNBinaryWriter::WriteRaw(const Bytes& bytes, int32_t index, int32_t count) {
    // Written as a subtraction so that a large index and count can't overflow. An index of 4 and a
    // count of 6 just fit in 10 bytes.
    if (index < 0 || count < 0 || count > bytes.Count() - index) ThrowIndex(int64_t{index} + count, bytes.Count());
    Target().Write(bytes.Data() + index, count);
}

// Mirrors ReadNumber: on a little-endian processor, the short 258 is 02 01 in memory and is
// written as 01 02.
template <class T>
void ZUNBinaryWriter::WriteNumber(T v) {
    auto bytes = std::bit_cast<std::array<uint8_t, sizeof(T)>>(v);
    std::reverse(bytes.begin(), bytes.end());
    Target().Write(bytes.data(), bytes.size());
}

void ZUNBinaryWriter::WriteByte(uint8_t v) { WriteNumber(v); }
void ZUNBinaryWriter::WriteShort(int16_t v) { WriteNumber(v); }
void ZUNBinaryWriter::WriteUShort(uint16_t v) { WriteNumber(v); }
void ZUNBinaryWriter::WriteInt(int32_t v) { WriteNumber(v); }
void ZUNBinaryWriter::WriteLong(int64_t v) { WriteNumber(v); }
void ZUNBinaryWriter::WriteFloat(float v) { WriteNumber(v); }
void ZUNBinaryWriter::WriteDouble(double v) { WriteNumber(v); }

// Throws before the count is written, so the stream stays unchanged. A count of 65535 still fits,
// but 65536 needs isIntLength.
void ZUNBinaryWriter::WriteCount(int32_t count, bool isIntLength) {
    if (isIntLength) return WriteInt(count);
    if (count > s_LongestShort)
        ThrowError(ErrorKind::Argument, m_Path.Str() + ": " + std::to_string(count) + " entries need a long count");
    WriteUShort(static_cast<uint16_t>(count));
}

// The write method must produce the element size that the matching read method of ZUNBinaryReader
// expects.
template <class T, class Write>
void ZUNBinaryWriter::WriteArray(const List<T>& v, bool isIntLength, Write write) {
    WriteCount(v.Count(), isIntLength);
    for (const T& value : v) (this->*write)(value);
}

// An empty array is stored as a count of 0 alone.
void ZUNBinaryWriter::WriteByteArray(const Bytes& v, bool isIntLength) {
    WriteCount(v.Count(), isIntLength);
    Target().WriteAll(v);
}

// Counts the text's bytes, so a text with characters of several bytes reaches the 16-bit limit
// with fewer characters.
void ZUNBinaryWriter::WriteUTF(const Text& v, bool isIntLength) { WriteByteArray(ByteView(v).Copy(), isIntLength); }

void ZUNBinaryWriter::WriteBoolArray(const List<bool>& v, bool isIntLength) {
    WriteArray(v, isIntLength, &ZUNBinaryWriter::WriteBool);
}
void ZUNBinaryWriter::WriteShortArray(const List<int16_t>& v, bool isIntLength) {
    WriteArray(v, isIntLength, &ZUNBinaryWriter::WriteShort);
}
void ZUNBinaryWriter::WriteIntArray(const List<int32_t>& v, bool isIntLength) {
    WriteArray(v, isIntLength, &ZUNBinaryWriter::WriteInt);
}
void ZUNBinaryWriter::WriteLongArray(const List<int64_t>& v, bool isIntLength) {
    WriteArray(v, isIntLength, &ZUNBinaryWriter::WriteLong);
}
void ZUNBinaryWriter::WriteFloatArray(const List<float>& v, bool isIntLength) {
    WriteArray(v, isIntLength, &ZUNBinaryWriter::WriteFloat);
}
void ZUNBinaryWriter::WriteDoubleArray(const List<double>& v, bool isIntLength) {
    WriteArray(v, isIntLength, &ZUNBinaryWriter::WriteDouble);
}

// Checks every text before writing the list's count. If WriteUTF found a long one halfway through,
// the stream would be left with an incomplete list.
void ZUNBinaryWriter::WriteUTFArray(const List<Text>& v, bool isIntLength) {
    if (!isIntLength)
        for (const Text& text : v)
            if (text.Size() > s_LongestShort)
                ThrowError(ErrorKind::Argument, m_Path.Str() + ": a text in a list needs a long count");
    WriteCount(v.Count(), isIntLength);
    for (const Text& text : v) WriteUTF(text, isIntLength);
}

// Converts to UTC and uses a 16-bit count, as ReadDateTime expects. A date with a four-digit year
// takes 2 + 19 = 21 bytes.
void ZUNBinaryWriter::WriteDateTime(const DateTime& v) {
    WriteUTF(ToText(v.ToUtc(), ZUNBinaryReader::DateFormat), false);
}
