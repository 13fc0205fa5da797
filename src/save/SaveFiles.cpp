#include "save/SaveFiles.h"

#include "core/device/ZUNBridge.h"
#include "engine/async/WorkerPool.h"
#include "engine/crypto/Digest.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/FileStream.h"
#include "engine/files/Files.h"

#include <atomic>
#include <cstring>
#include <mutex>

namespace Data::SaveFiles {

DESCRIBE(File, POSITIONAL, FIELD(Name), FIELD(Content));

namespace {

// Precedes the files of each call in the journal.
struct Header {
    uint32_t Mark, Size, Check;
};
constexpr uint32_t Mark = 0x45564153;

// Code that needs both must lock them in this order. It must not wait for the disk while it holds the second one.
std::mutex s_Files, s_Journal;
std::atomic<bool> s_IsStoreDue = false, s_IsMirrorDue = false;

Text InData(std::string_view name) { return Files::Join(ZUNBridge::getDataPath(), name); }

// Returns the newest content of each file in this part of the journal. Skips incomplete calls, which are left if the
// process or the power ends.
Dict<Text, Bytes> ReadCalls(ByteView journal) {
    auto files = Dict<Text, Bytes>::Empty();
    Header header;
    while (journal.Size >= sizeof header) {
        std::memcpy(&header, journal.Data, sizeof header);
        const ByteView call(journal.Data + sizeof header, header.Size);
        size_t passed = 1;
        if (header.Mark == Mark && journal.Size - sizeof header >= header.Size && Digest::Crc32(call) == header.Check) {
            for (const File& file : MessagePack::Read<List<File>>(call)) files.Put(file.Name, file.Content);
            passed = sizeof header + header.Size;
        }
        journal = ByteView(journal.Data + passed, journal.Size - passed);
    }
    return files;
}

Bytes ReadPiece(const Text& path, int64_t from, int64_t to) {
    FileStream file(path);
    file.Seek(from);
    Bytes piece = Bytes::OfSize(to - from);
    piece.Resize(static_cast<int>(file.Read(piece.Data(), piece.Count())));
    return piece;
}

// Writes the whole journal to the files. The caller must hold s_Files.
void Store() {
    const Text journal = InData(Journal);
    for (int64_t done = 0;;) {
        int64_t size = 0;
        {
            const std::lock_guard guard(s_Journal);
            if (!Files::Exists(journal)) return;
            size = Files::Size(journal);
            if (size == done) return Files::Delete(journal);
        }
        // From now on, all files of a call survive a power cut in the journal, or none of them has changed.
        Files::Sync(journal);
        for (const auto& [name, content] : ReadCalls(ReadPiece(journal, done, size))) {
            const Text path = InData(name);
            if (!Files::FolderExists(Files::FolderOf(path))) Files::MakeFolder(Files::FolderOf(path));
            Files::Write(path, content);
        }
        done = size;
    }
}

// Copies file by file, so that the mirror always contains each section.
void CopyToMirror() {
    const Text mirror = InData(MirrorFolder);
    Files::MakeFolder(mirror);
    List<Text> copies = List<Text>::Empty();
    for (const Text& file : Files::FindFiles(InData(Folder))) {
        copies.Add(Files::Join(mirror, Files::NameOf(file)));
        Files::Copy(file, copies.Last());
    }
    for (const Text& file : Files::FindFiles(mirror))
        if (!copies.Contains(file)) Files::Delete(file);
}

void StoreSoon() {
    if (s_IsStoreDue.exchange(true)) return;
    RunOnWorker([] {
        const std::lock_guard guard(s_Files);
        s_IsStoreDue = false;
        const bool isMirrorDue = s_IsMirrorDue.exchange(false);
        Store();
        if (isMirrorDue) CopyToMirror();
    });
}

} // namespace

void Write(const List<File>& files) {
    const Bytes call = MessagePack::Write(files);
    const Header header{Mark, static_cast<uint32_t>(call.Count()), Digest::Crc32(call)};
    {
        const std::lock_guard guard(s_Journal);
        if (!Files::FolderExists(ZUNBridge::getDataPath())) Files::MakeFolder(ZUNBridge::getDataPath());
        Files::Append(InData(Journal), ByteView(reinterpret_cast<const uint8_t*>(&header), sizeof header));
        Files::Append(InData(Journal), call);
    }
    StoreSoon();
}

Bytes Read(const Text& name) {
    const std::lock_guard guard(s_Files);
    if (Files::Exists(InData(Journal))) {
        const Dict<Text, Bytes> files = ReadCalls(Files::Read(InData(Journal)));
        if (const Bytes* content = files.Find(name)) return *content;
    }
    return Files::Read(InData(name));
}

void Mirror() {
    s_IsMirrorDue = true;
    StoreSoon();
}

void Keep() {
    const std::lock_guard guard(s_Files);
    Store();
    if (!Files::FolderExists(InData(Folder))) return;
    int number = 1;
    const auto path = [&] { return Files::Join(InData(KeptFolder), std::to_string(number)); };
    while (Files::FolderExists(path())) ++number;
    Files::MakeFolder(InData(KeptFolder));
    Files::Move(InData(Folder), path());
}

void Clear() {
    const std::lock_guard guard(s_Files);
    s_IsMirrorDue = false; // otherwise the mirror would be emptied, too
    Files::Delete(InData(Journal));
    Files::EmptyFolder(InData(Folder));
}

} // namespace Data::SaveFiles
