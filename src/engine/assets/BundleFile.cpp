#include "engine/assets/BundleFile.h"

#include "engine/crypto/Digest.h"
#include "engine/files/MemoryStream.h"

namespace engine {

namespace {

constexpr std::string_view c_Mark = "BUNDLE01";
constexpr int64_t c_HeadSize = 16;
// Read in one go, and so the longest that closing waits for.
constexpr int64_t c_PartSize = 1 << 20;

void WriteNumber(Stream& to, int64_t number) { to.Write(reinterpret_cast<const uint8_t*>(&number), sizeof(number)); }

int64_t ReadNumber(Stream& from) {
    int64_t number;
    from.ReadFully(reinterpret_cast<uint8_t*>(&number), sizeof(number));
    return number;
}

void WriteTexts(Stream& to, const List<Text>& texts) {
    WriteNumber(to, texts.Count());
    for (const Text& text : texts) {
        WriteNumber(to, text.Size());
        to.WriteAll(text);
    }
}

List<Text> ReadTexts(Stream& from) {
    List<Text> texts = List<Text>::Empty();
    for (int64_t left = ReadNumber(from); left > 0; --left) {
        const int64_t size = ReadNumber(from);
        from.Expect(size);
        std::string text(size, 0);
        from.ReadFully(reinterpret_cast<uint8_t*>(text.data()), text.size());
        texts.Add(std::move(text));
    }
    return texts;
}

} // namespace

Bytes BundleFile::Pack(const List<BundleEntry>& index, const List<Bytes>& contents) {
    MemoryStream packedIndex;
    for (const BundleEntry& entry : index) {
        WriteTexts(packedIndex, {entry.Address, entry.Type});
        WriteNumber(packedIndex, entry.Place);
        WriteNumber(packedIndex, entry.Size);
        WriteTexts(packedIndex, entry.References);
    }
    MemoryStream head;
    head.WriteAll(c_Mark);
    WriteNumber(head, packedIndex.Length());
    Bytes file = head.Content();
    file.AddAll(packedIndex.Content());
    for (const Bytes& content : contents) file.AddAll(content);
    return file;
}

List<BundleEntry> BundleFile::ReadIndex(uint32_t crc) {
    const int64_t length = Length();
    uint32_t found = 0;
    Bytes part;
    for (int64_t place = 0; place < length; place += part.Count()) {
        part.Resize(std::min(c_PartSize, length - place));
        ReadAt(place, part.Data(), part.Count());
        found = Digest::Crc32(part, found);
    }
    if (found != crc) ThrowError(ErrorKind::Format, "the bundle's checksum is wrong");

    if (length < c_HeadSize) ThrowError(ErrorKind::Format, "not a bundle");
    MemoryStream head(Part(0, c_HeadSize));
    Bytes mark = Bytes::OfSize(c_Mark.size());
    head.ReadFully(mark.Data(), mark.Count());
    const int64_t indexSize = ReadNumber(head);
    if (ByteView(mark).View() != c_Mark || indexSize < 0 || indexSize > length - c_HeadSize)
        ThrowError(ErrorKind::Format, "not a bundle");
    m_ContentsPlace = c_HeadSize + indexSize;

    const int64_t contentsSize = length - m_ContentsPlace;
    List<BundleEntry> entries = List<BundleEntry>::Empty();
    MemoryStream index(Part(c_HeadSize, indexSize));
    while (index.Position() < indexSize) {
        const List<Text> names = ReadTexts(index);
        BundleEntry entry{names[0], names[1], ReadNumber(index), ReadNumber(index), ReadTexts(index)};
        if (entry.Place < 0 || entry.Size < 0 || entry.Size > contentsSize || entry.Place > contentsSize - entry.Size)
            ThrowError(ErrorKind::Format, "the bundle's index is damaged at " + entry.Address.Str());
        entries.Add(std::move(entry));
    }
    return entries;
}

Bytes BundleFile::Part(int64_t place, int64_t size) {
    Bytes part = Bytes::OfSize(size);
    for (int64_t done = 0; done < size; done += c_PartSize)
        ReadAt(place + done, part.Data() + done, std::min(c_PartSize, size - done));
    return part;
}

void BundleFile::Close() {
    const std::lock_guard guard(m_Lock);
    m_Stream = nullptr;
}

void BundleFile::ReadAt(int64_t place, uint8_t* to, size_t count) {
    const std::lock_guard guard(m_Lock);
    if (!m_Stream) ThrowError(ErrorKind::State, "the bundle was closed");
    m_Stream->Seek(place);
    m_Stream->ReadFully(to, count);
}

int64_t BundleFile::Length() {
    const std::lock_guard guard(m_Lock);
    if (!m_Stream) ThrowError(ErrorKind::State, "the bundle was closed");
    return m_Stream->Length();
}

} // namespace engine
