/*
 * Reads, writes, finds and removes files through system calls and the standard file system
 * library. Whole-file writes and copies go through Replacement, which fills a locked temporary
 * file and renames it over the target, while Append works on the file itself. Operations that
 * create, replace or delete first ask detail::MayChangeFiles, and File::Write asks again. Failed
 * system calls end in ThrowFileError.
 */
#include "engine/files/Files.h"

#include "engine/files/FileError.h"
#include "engine/files/SlowDisk.h"
#include "engine/files/WriteCut.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <sys/statvfs.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>

namespace engine::Files {
namespace {

constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

// Reports a refused change like an interrupted system call, with EINTR. Call it before the first
// step that touches the disk.
void BeginChange(std::string_view path) {
    if (!detail::MayChangeFiles()) ThrowFileError("change", path, EINTR);
}

int Flush(int handle) {
    detail::AwaitSlowDisk();
    return fsync(handle);
}

// Owns an open file handle and closes it at the end of its life. If the constructor throws, the
// destructor doesn't run, so an invalid handle is never closed.
class File {
public:
    File(std::string_view path, int flags, const char* action) : m_Path(FilePath(path)) {
        // Asked before opening, as O_CREAT can already leave an empty file behind.
        if (flags & O_CREAT) BeginChange(path);
        m_Handle = open(m_Path.c_str(), flags | O_CLOEXEC, 0666);
        if (m_Handle < 0) ThrowFileError(action, m_Path);
    }
    ~File() { close(m_Handle); }
    File(const File&) = delete;
    File& operator=(const File&) = delete;

    const char* Path() const { return m_Path.c_str(); }
    int Handle() const { return m_Handle; }
    struct stat Status() const {
        struct stat status;
        if (fstat(m_Handle, &status) != 0) ThrowFileError("read", m_Path);
        return status;
    }

    // 0 at the end.
    size_t Read(uint8_t* to, size_t count) {
        ssize_t got;
        // A signal can interrupt the call before any data arrives; then it is repeated. Fewer
        // bytes than requested are no error.
        do got = read(m_Handle, to, count);
        while (got < 0 && errno == EINTR);
        if (got < 0) ThrowFileError("read", m_Path);
        return got;
    }
    void Write(ByteView content) {
        // If changes are refused by now, this writes half of the content and then throws, as if
        // the write had been interrupted midway: of 10 bytes, 5 get into the file.
        const bool isCut = !detail::MayChangeFiles();
        if (isCut) content.Size /= 2;
        while (content.Size > 0) {
            const ssize_t written = write(m_Handle, content.Data, content.Size);
            if (written < 0 && errno == EINTR) continue;
            if (written < 0) ThrowFileError("write", m_Path);
            // The system may accept only a part. After 4 of 10 bytes, the next round continues at
            // byte 4 with the remaining 6.
            content = ByteView(content.Data + written, content.Size - written);
        }
        if (isCut) ThrowFileError("write", m_Path, EINTR);
    }

private:
    std::string m_Path;
    int m_Handle;
};

// A temporary file beside the target, which replaces it once it is complete.
class Replacement {
public:
    explicit Replacement(std::string_view path) : m_Target(FilePath(path)), m_Path(m_Target + ".new") {
        // Takes the lock of the temporary file. If another writer has moved that file away meanwhile, tries again with
        // a new one.
        for (;;) {
            // Opens without O_TRUNC, because another writer may still be filling this file. It is
            // emptied further below, once the lock is held. In a repeated round, the assignment
            // closes the previous handle, which also gives up its lock.
            m_File = std::make_unique<File>(m_Path, O_RDWR | O_CREAT, "write");
            if (flock(m_File->Handle(), LOCK_EX) != 0) {
                if (errno == EINTR) continue;
                ThrowFileError("write", m_Path);
            }
            struct stat named;
            // While this waited for the lock, the previous owner may have renamed the file to the
            // target. Writing to the handle would then damage the finished target, so the name
            // must still lead to the same inode.
            if (stat(m_Path.c_str(), &named) == 0 && named.st_ino == m_File->Status().st_ino) break;
        }
        if (ftruncate(m_File->Handle(), 0) != 0) ThrowFileError("write", m_Path);
    }
    ~Replacement() {
        // The members are destroyed after this body, so the lock is still held here. A waiting
        // writer then finds the name gone and starts over with a new file.
        if (!m_Done && detail::MayChangeFiles()) unlink(m_Path.c_str());
    }

    File& Content() { return *m_File; }
    void Finish(bool isFlushed = true) {
        BeginChange(m_Target);
        // Flushes before renaming; otherwise a crash could leave the target's name on content that
        // never reached the disk.
        if ((isFlushed && Flush(m_File->Handle()) != 0) || rename(m_Path.c_str(), m_Target.c_str()) != 0)
            ThrowFileError("write", m_Target);
        // From here on, the temporary name may belong to another writer, so the destructor must
        // not remove it.
        m_Done = true;
    }

private:
    std::string m_Target, m_Path;
    std::unique_ptr<File> m_File;
    bool m_Done = false;
};

bool IsKind(std::string_view path, mode_t kind) {
    struct stat status;
    return stat(FilePath(path).c_str(), &status) == 0 && (status.st_mode & S_IFMT) == kind;
}

// Lets the latest star match as little as possible and, on a mismatch, one byte more. For
// "a.b.txt" and "*.txt", the star first takes nothing, then "a", then "a." and finally "a.b",
// after which ".txt" fits. Going back to the latest star is enough; earlier ones needn't be
// retried.
bool Matches(std::string_view name, std::string_view pattern) {
    size_t at = 0, next = 0, star = std::string_view::npos, retry = 0;
    while (at < name.size()) {
        if (next < pattern.size() && pattern[next] == '*') {
            star = next++;
            retry = at;
        } else if (next < pattern.size() && (pattern[next] == '?' || pattern[next] == name[at])) {
            ++at, ++next;
        } else if (star != std::string_view::npos) {
            next = star + 1;
            at = ++retry;
        } else {
            return false;
        }
    }
    // The name is used up, so only stars may remain: "a" matches "a**" but not "a?".
    return pattern.find_first_not_of('*', next) == std::string_view::npos;
}

List<Text> Find(std::string_view folder, std::string_view pattern, bool folders) {
    const std::string path = FilePath(folder);
    List<Text> found = List<Text>::Empty();
    std::error_code error;
    for (std::filesystem::directory_iterator entry(path, error), end; !error && entry != end; entry.increment(error)) {
        std::error_code gone; // an entry that has disappeared meanwhile is skipped
        // is_directory is also false for an entry that has disappeared, which would then pass for
        // a file. So exists is asked, too.
        if (entry->is_directory(gone) == folders && entry->exists(gone) &&
            Matches(NameOf(entry->path().native()), pattern))
            found.Add(entry->path().native());
    }
    // A failed step ends the loop as well, so an incomplete list is never returned.
    if (error) ThrowFileError("list", path, error.value());
    found.Sort();
    return found;
}

} // namespace

bool Exists(std::string_view path) { return IsKind(path, S_IFREG); }
bool FolderExists(std::string_view path) { return IsKind(path, S_IFDIR); }

bool IsMissing(std::string_view path) {
    struct stat status;
    // ENOTDIR means that a parent in the path is a file, so nothing can exist below it.
    return stat(FilePath(path).c_str(), &status) != 0 && (errno == ENOENT || errno == ENOTDIR);
}

int64_t Size(std::string_view path) {
    struct stat status;
    if (stat(FilePath(path).c_str(), &status) != 0) ThrowFileError("read", path);
    return status.st_size;
}

Bytes Read(std::string_view path) {
    File file(path, O_RDONLY, "read");
    Bytes content = Bytes::OfSize(file.Status().st_size);
    size_t count = 0;
    // Some files don't report their size, and a size may change meanwhile.
    for (;;) {
        // Once the expected size is reached, a small block on the stack probes for the end, so a
        // file of the reported size needs no larger buffer. A file that reports 0 grows by up to
        // 4096 bytes per round.
        if (count == static_cast<size_t>(content.Count())) {
            uint8_t more[4096];
            const size_t got = file.Read(more, sizeof more);
            if (got == 0) break;
            content.Resize(count + got);
            std::copy_n(more, got, content.Data() + count);
            count += got;
        } else {
            const size_t got = file.Read(content.Data() + count, content.Count() - count);
            if (got == 0) break;
            count += got;
        }
    }
    // Cuts off the unused rest if the file turned out shorter than reported.
    content.Resize(count);
    return content;
}

Text ReadText(std::string_view path) {
    const Bytes content = Read(path);
    std::string_view text = ByteView(content).View();
    if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
    return text;
}

// Accepts both kinds of line ends and adds no empty line after the last one: "a\r\n\nb\n" gives
// "a", "" and "b".
List<Text> ReadLines(std::string_view path) {
    const Text text = ReadText(path);
    List<Text> lines = List<Text>::Empty();
    for (std::string_view rest = text; !rest.empty();) {
        const size_t end = std::min(rest.find('\n'), rest.size());
        std::string_view line = rest.substr(0, end);
        if (line.ends_with('\r')) line.remove_suffix(1);
        lines.Add(line);
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    return lines;
}

void Write(std::string_view path, ByteView content) {
    Replacement replacement(path);
    replacement.Content().Write(content);
    replacement.Finish();
}

void Refresh(std::string_view path, ByteView content) {
    // The cheap checks come first, so the content is read only if the sizes agree.
    const bool isSame = Exists(path) && Size(path) == static_cast<int64_t>(content.Size) &&
                        ByteView(Read(path)).View() == content.View();
    if (!isSame) Write(path, content);
}

void WriteMarked(std::string_view path, std::string_view text) {
    Replacement replacement(path);
    replacement.Content().Write(ByteOrderMark);
    replacement.Content().Write(text);
    replacement.Finish();
}

void Append(std::string_view path, ByteView content) {
    File file(path, O_WRONLY | O_CREAT | O_APPEND, "write");
    // The length to which a failed write is cut back.
    const off_t before = file.Status().st_size;
    try {
        file.Write(content);
    } catch (...) {
        // A partly written entry would damage the following ones.
        if (detail::MayChangeFiles()) {
            // The result is ignored because the error from the write is the one to report.
            [[maybe_unused]] const int ignored = ftruncate(file.Handle(), before);
        }
        throw;
    }
}

void Sync(std::string_view path) {
    const File file(path, O_RDONLY, "read");
    if (Flush(file.Handle()) != 0) ThrowFileError("write", path);
}

void Copy(std::string_view from, std::string_view to, bool isFlushed) {
    File source(from, O_RDONLY, "read");
    Replacement replacement(to);
    // Copies in blocks of 262144 bytes, so the memory needed doesn't depend on the file's size.
    Bytes block = Bytes::OfSize(1 << 18);
    while (const size_t count = source.Read(block.Data(), block.Count()))
        replacement.Content().Write({block.Data(), count});
    replacement.Finish(isFlushed);
}

void Move(std::string_view from, std::string_view to) {
    BeginChange(to);
    if (rename(FilePath(from).c_str(), FilePath(to).c_str()) != 0) ThrowFileError("write", to);
}

void Delete(std::string_view path) {
    BeginChange(path);
    // Accepts a missing file here instead of checking beforehand, as it could disappear between
    // check and deletion.
    if (unlink(FilePath(path).c_str()) != 0 && errno != ENOENT && errno != ENOTDIR) ThrowFileError("delete", path);
}

void MakeFolder(std::string_view path) {
    BeginChange(path);
    std::error_code error;
    std::filesystem::create_directories(FilePath(path), error);
    if (error) ThrowFileError("make the folder", path, error.value());
}

void DeleteTree(std::string_view folder) {
    BeginChange(folder);
    std::error_code error;
    std::filesystem::remove_all(FilePath(folder), error); // links are removed, not followed
    if (error) ThrowFileError("delete", folder, error.value());
}

void EmptyFolder(std::string_view folder) {
    // A missing folder counts as empty.
    if (!FolderExists(folder)) return;
    std::error_code error;
    // Collects the entries before deleting any, because it is unspecified whether a running
    // iterator notices removed ones.
    std::vector<std::filesystem::path> entries;
    for (std::filesystem::directory_iterator entry(FilePath(folder), error), end; !error && entry != end;
         entry.increment(error))
        entries.push_back(entry->path());
    if (error) ThrowFileError("list", folder, error.value());
    for (const std::filesystem::path& entry : entries) DeleteTree(entry.native());
}

List<Text> FindFiles(std::string_view folder, std::string_view pattern) { return Find(folder, pattern, false); }
List<Text> FindFolders(std::string_view folder, std::string_view pattern) { return Find(folder, pattern, true); }

int64_t FreeSpace(std::string_view folder) {
    struct statvfs volume;
    if (statvfs(FilePath(folder).c_str(), &volume) != 0) ThrowFileError("read the free space of", folder);
    // f_bavail leaves out blocks reserved for privileged users and counts in units of f_frsize:
    // 1000 blocks of 4096 bytes are 4096000 bytes.
    return static_cast<int64_t>(volume.f_bavail) * static_cast<int64_t>(volume.f_frsize);
}

} // namespace engine::Files
