/*
 * Implements a stream on a buffered C file. Operations get the file through File, which throws if
 * it is closed or opened for the other direction, and Read and Write announce themselves to Begin.
 * Because of the buffer, a write error may surface only in Flush or Close.
 */
#include "engine/files/FileStream.h"

#include "engine/files/FileError.h"
#include "engine/files/Log.h"

#include <sys/stat.h>
#include <unistd.h>

#include <utility>

namespace engine {

FileStream::FileStream(std::string_view path, FileMode mode) : m_Path(path), m_Mode(mode) {
    // In the order of FileMode. The e keeps the file from being inherited by programs started
    // later.
    constexpr const char* Modes[] = {"rbe", "w+be", "abe"};
    m_File = std::fopen(FilePath(path).c_str(), Modes[static_cast<int>(mode)]);
    if (!m_File) ThrowFileError(mode == FileMode::Read ? "read" : "write", path);
}

FileStream::~FileStream() {
    // A destructor must not throw, so call Close first if a failed last write matters.
    try {
        Close();
    } catch (const Error& error) {
        Log::Error(error.what());
    }
}

FILE* FileStream::File(bool can) {
    // Checked first, since CanRead and CanWrite are also false for a closed file.
    if (!m_File) ThrowError(ErrorKind::State, "the stream is closed: " + m_Path.Str());
    if (!can) ThrowError(ErrorKind::NotSupported, "the stream is open for the opposite only: " + m_Path.Str());
    return m_File;
}

// The C library requires a seek between reading and writing.
void FileStream::Begin(Step step) {
    if (m_Last != Step::None && m_Last != step) fseeko(m_File, 0, SEEK_CUR);
    m_Last = step;
}

int64_t FileStream::Length() {
    // fstat doesn't count bytes that are still in the buffer.
    if (CanWrite()) Flush();
    struct stat status;
    if (fstat(fileno(File()), &status) != 0) ThrowFileError("read", m_Path);
    return status.st_size;
}

int64_t FileStream::Position() { return ftello(File()); }

int64_t FileStream::Seek(int64_t offset, SeekFrom from) {
    constexpr int Origins[] = {SEEK_SET, SEEK_CUR, SEEK_END};
    if (fseeko(File(), offset, Origins[static_cast<int>(from)]) != 0) ThrowFileError("seek in", m_Path);
    // This seek already satisfies the rule that Begin takes care of.
    m_Last = Step::None;
    return Position();
}

void FileStream::SetLength(int64_t length) {
    File(CanWrite());
    // Bytes flushed after the cut could lengthen the file again.
    Flush();
    if (ftruncate(fileno(m_File), length) != 0) ThrowFileError("write", m_Path);
    if (Position() > length) Seek(length);
}

size_t FileStream::Read(uint8_t* to, size_t count) {
    File(CanRead());
    Begin(Step::Read);
    const size_t got = std::fread(to, 1, count, m_File);
    if (got < count && std::ferror(m_File)) {
        // The error mark would otherwise persist and make a later short read at the end look like
        // a failure.
        std::clearerr(m_File);
        ThrowFileError("read", m_Path);
    }
    return got;
}

void FileStream::Write(const uint8_t* from, size_t count) {
    File(CanWrite());
    Begin(Step::Write);
    if (std::fwrite(from, 1, count, m_File) != count) ThrowFileError("write", m_Path);
}

void FileStream::Flush() {
    if (std::fflush(File()) != 0) ThrowFileError("write", m_Path);
}

void FileStream::Close() {
    // Forgets the file first, as fclose gives it up even on failure. A second Close does nothing.
    FILE* file = std::exchange(m_File, nullptr);
    if (file && std::fclose(file) != 0) ThrowFileError("write", m_Path);
}

} // namespace engine
