/*
 * Writes and reads the raw format of bundles: 8 bytes of signature, 4 bytes for the length of the
 * index, the index, and the contents end to end. ReadIndex verifies a file and sets
 * m_ContentsPlace, so it has to run before Read. The stream is used only under the lock, which is
 * taken anew for each piece, so that Close can get in between two pieces.
 */
#include "engine/assets/BundleFile.h"

#include "engine/crypto/Digest.h"
#include "engine/describe/MessagePack.h"

namespace engine {

DESCRIBE(BundleEntry, POSITIONAL, FIELD(Address), FIELD(Type), FIELD(Place), FIELD(Size), FIELD(References));

namespace {

constexpr std::string_view c_Mark = "BUNDLE01";
constexpr int64_t c_HeadSize = 12;
// The size of a single read, which limits how long Close() may wait.
constexpr int64_t c_PartSize = 1 << 20;

} // namespace

Bytes BundleFile::Pack(const List<BundleEntry>& index, const List<Bytes>& contents) {
    const Bytes packedIndex = MessagePack::Write(index);
    Bytes file = ByteView(c_Mark).Copy();
    // Low byte first: an index of 300 bytes gives 2C 01 00 00.
    for (int shift = 0; shift < 32; shift += 8) file.Add(static_cast<uint8_t>(packedIndex.Count() >> shift));
    file.AddAll(packedIndex);
    for (const Bytes& content : contents) file.AddAll(content);
    return file;
}

List<BundleEntry> BundleFile::ReadIndex(uint32_t crc) {
    const int64_t length = Length();
    uint32_t found = 0;
    Bytes part;
    // Goes through the whole file in pieces, passing the checksum on: 2.5 MiB are read as 1, 1 and
    // 0.5 MiB.
    for (int64_t place = 0; place < length; place += part.Count()) {
        part.Resize(std::min(c_PartSize, length - place));
        ReadAt(place, part.Data(), part.Count());
        found = Digest::Crc32(part, found);
    }
    if (found != crc) ThrowError(ErrorKind::Format, "the bundle's checksum is wrong");

    if (length < c_HeadSize) ThrowError(ErrorKind::Format, "not a bundle");
    const Bytes head = Part(0, c_HeadSize);
    int64_t indexSize = 0;
    // Starts at the highest byte: 2C 01 00 00 gives 0, 0, 1 and then 1 * 256 + 44 = 300.
    for (int i = 3; i >= 0; --i) indexSize = indexSize << 8 | head[c_Mark.size() + i];
    if (!ByteView(head).View().starts_with(c_Mark) || indexSize > length - c_HeadSize)
        ThrowError(ErrorKind::Format, "not a bundle");
    m_ContentsPlace = c_HeadSize + indexSize;

    const int64_t contentsSize = length - m_ContentsPlace;
    const auto entries = MessagePack::Read<List<BundleEntry>>(Part(c_HeadSize, indexSize));
    // Subtracts instead of adding Place and Size, whose sum could overflow. With 100 bytes of
    // contents, an entry of 40 may start at 60 at the latest.
    for (const BundleEntry& entry : entries)
        if (entry.Place < 0 || entry.Size < 0 || entry.Size > contentsSize || entry.Place > contentsSize - entry.Size)
            ThrowError(ErrorKind::Format, "the bundle's index is damaged at " + entry.Address.Str());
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
    // Seeking and reading share one lock, since workers would otherwise move each other's position
    // in the stream.
    m_Stream->Seek(place);
    m_Stream->ReadFully(to, count);
}

int64_t BundleFile::Length() {
    const std::lock_guard guard(m_Lock);
    if (!m_Stream) ThrowError(ErrorKind::State, "the bundle was closed");
    return m_Stream->Length();
}

} // namespace engine
