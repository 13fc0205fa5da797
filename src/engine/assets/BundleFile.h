#pragma once

#include "engine/describe/Describe.h"
#include "engine/files/Stream.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

#include <mutex>

namespace engine {

// An asset in a bundle. The offset is relative to the end of the index.
struct BundleEntry {
    Text Address;
    Text Type;
    int64_t Place = 0;
    int64_t Size = 0;
    List<Text> References;
    DESCRIBED(BundleEntry);
};

// The raw bundle: a signature, the length of the index, the index, and the contents. Worker threads may read it while
// the main thread closes it.
class BundleFile {
public:
    explicit BundleFile(Shared<Stream> stream) : m_Stream(std::move(stream)) {}

    static Bytes Pack(const List<BundleEntry>& index, const List<Bytes>& contents);

    // Throws if the file isn't a bundle or has another checksum.
    List<BundleEntry> ReadIndex(uint32_t crc);
    Bytes Read(const BundleEntry& entry) { return Part(m_ContentsPlace + entry.Place, entry.Size); }
    // Waits for a running read; later reads fail. Doesn't close the stream.
    void Close();

private:
    Bytes Part(int64_t place, int64_t size);
    void ReadAt(int64_t place, uint8_t* to, size_t count);
    int64_t Length();

    std::mutex m_Lock;
    Shared<Stream> m_Stream;
    int64_t m_ContentsPlace = 0;
};

} // namespace engine
