/*
 * Runs the file functions and streams against real files in the fixture's test folders and checks
 * both results and errors. KindOf turns an expected error into its kind, so that a test can also
 * require the path in the message. Conditions that are hard to produce come from the system: a
 * size limit stands in for a full disk, /dev/full refuses data, and a file in /proc reports no
 * size. File and memory streams go through the same steps, so that they behave alike.
 */
#include "engine/files/Files.h"

#include "engine/files/FileStream.h"
#include "engine/files/Folders.h"
#include "engine/files/MemoryStream.h"
#include "engine/files/TestFolders.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <thread>

namespace engine {
namespace {

// Returns the kind of the Error that the action throws, whose message must contain the part; an
// empty part fits any message. Without an error the test fails but goes on with a default kind.
ErrorKind KindOf(const std::function<void()>& action, std::string_view part = {}) {
    try {
        action();
    } catch (const Error& error) {
        EXPECT_NE(std::string_view(error.what()).find(part), std::string_view::npos) << error.what();
        return error.Kind();
    }
    ADD_FAILURE() << "no error";
    return {};
}

// Limits the size of all files during its lifetime, which simulates a full disk.
class FullDisk {
public:
    // Writing beyond the limit raises SIGXFSZ, which would end the process by default. Ignored, it
    // lets the write fail with an error instead.
    explicit FullDisk(rlim_t size) : m_Signal(std::signal(SIGXFSZ, SIG_IGN)) {
        getrlimit(RLIMIT_FSIZE, &m_Before);
        // Only the soft limit is lowered. The hard one stays, since a process without privileges
        // couldn't raise it again in the destructor.
        const rlimit limit = {size, m_Before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &m_Before);
        std::signal(SIGXFSZ, m_Signal);
    }

private:
    rlimit m_Before;
    void (*m_Signal)(int);
};

class FilesTest : public testing::Test {
protected:
    Text At(std::string_view name) { return Files::Join(m_Folders.Home(), name); }
    TestFolders m_Folders;
};

TEST_F(FilesTest, NamesFromOutsideStayInTheirFolder) {
    EXPECT_EQ(Files::Join("/data", "Save/d1050.dat"), "/data/Save/d1050.dat");
    // Dots within a name are fine. A part that is exactly \"..\" is refused, even in \"a/..\",
    // which wouldn't leave the folder.
    EXPECT_EQ(Files::Join("/data/", "..a/b.."), "/data/..a/b..");
    EXPECT_EQ(Files::Join("/data", ""), "/data");
    for (const char* name : {"..", "../x", "a/../../x", "a/..", "/etc/passwd"})
        EXPECT_EQ(KindOf([&] { Files::Join("/data", name); }, name), ErrorKind::Argument);
    // The explicit length keeps the zero byte in the name. The system would end the path there and
    // write to \"a\" instead.
    EXPECT_EQ(KindOf([&] { Files::Write(At("a") + std::string_view("\0.txt", 5), "x"); }), ErrorKind::Argument);
    EXPECT_EQ(Files::NameOf("/a/b.txt"), "b.txt");
    EXPECT_EQ(Files::FolderOf("/a/b.txt"), "/a");
    EXPECT_EQ(Files::FolderOf("/b.txt"), "/");
}

TEST_F(FilesTest, AFailedWriteKeepsTheOldContent) {
    Files::Write(At("save"), "old");
    {
        // The limit is half of what is written, so the writes begin well and fail on the way.
        const FullDisk disk(100000);
        const std::string big(200000, 'x');
        EXPECT_EQ(KindOf([&] { Files::Write(At("save"), big); }, At("save")), ErrorKind::Io);
        EXPECT_EQ(KindOf([&] { Files::Append(At("save"), big); }, At("save")), ErrorKind::Io);
    }
    // The failed append must also take back the part it had stored.
    EXPECT_EQ(Files::ReadText(At("save")), "old");
    // A single file means that the failed write left nothing else behind.
    EXPECT_EQ(Files::FindFiles(m_Folders.Home()).Count(), 1);
    EXPECT_EQ(KindOf([&] { Files::Write(At("none/save"), "x"); }, "none/save"), ErrorKind::Io);
}

TEST_F(FilesTest, WritersOfOnePathNeverMix) {
    std::vector<std::thread> threads;
    for (char letter : {'a', 'b', 'c', 'd'})
        threads.emplace_back([this, letter] {
            // Each letter has its own length, from 5097 for a to 5100 for d, so the first letter
            // of the result tells its whole content. A mixture would differ in length or letters.
            for (int i = 0; i < 20; ++i) Files::Write(At("shared"), std::string(5000 + letter, letter));
        });
    for (std::thread& thread : threads) thread.join();
    const Text content = Files::ReadText(At("shared"));
    EXPECT_EQ(content.Str(), std::string(5000 + content.Str()[0], content.Str()[0]));
}

TEST_F(FilesTest, MarksAndLineEndsAreNotPartOfTheText) {
    Files::WriteMarked(At("list"), "a;1\r\n\nb");
    // The mark takes 3 bytes and the text 7, as the line ends are stored unchanged.
    EXPECT_EQ(Files::Read(At("list")).Count(), 10);
    EXPECT_EQ(Files::ReadLines(At("list")), (List<Text>{"a;1", "", "b"}));
    // A line end after the last line doesn't begin another one, so there are still three.
    Files::Append(At("list"), "\n");
    EXPECT_EQ(Files::ReadLines(At("list")).Count(), 3);
    EXPECT_EQ(KindOf([&] { Files::Read(At("missing")); }, At("missing")), ErrorKind::Io);
    EXPECT_GT(Files::ReadText("/proc/self/status").Size(), 100u); // the system reports a size of 0 for this file
}

TEST_F(FilesTest, FindsByPattern) {
    const Text folder = At("bundles");
    // This folder fits the patterns too, but only FindFolders may return it.
    Files::MakeFolder(folder + "/ui_0_x.bundle");
    for (const char* name : {"ui_0_ab.bundle", "ui_1_.bundle", "ui.bundle", "ui_0_ab.bundle.new", "a*b"})
        Files::Write(Files::Join(folder, name), "");
    const auto found = [&](const char* pattern) {
        std::string names;
        for (const Text& path : Files::FindFiles(folder, pattern)) names += Files::NameOf(path).Str() + " ";
        return names;
    };
    // A star also stands for nothing, as in ui_1_.bundle, and a pattern has to fit the whole name,
    // which excludes the one ending in .new. The expected text also fixes the order by name.
    EXPECT_EQ(found("ui_*_*.bundle"), "ui_0_ab.bundle ui_1_.bundle ");
    EXPECT_EQ(found("ui_?_*.b*e"), "ui_0_ab.bundle ui_1_.bundle ");
    EXPECT_EQ(found("*.bundle*"), "ui.bundle ui_0_ab.bundle ui_0_ab.bundle.new ui_1_.bundle ");
    EXPECT_EQ(Files::FindFolders(folder).Count(), 1);
    EXPECT_EQ(KindOf([&] { Files::FindFiles(At("none")); }, At("none")), ErrorKind::Io);
}

TEST_F(FilesTest, DeletingATreeLeavesWhatItsLinksPointTo) {
    Files::Write(At("outside"), "kept");
    Files::MakeFolder(At("tree/below/it"));
    Files::Copy(At("outside"), At("tree/below/copy"));
    // The link leads to the home folder, which contains the tree itself and the outside file.
    // Following it while deleting would remove that file.
    ASSERT_EQ(symlink(m_Folders.Home().Str().c_str(), At("tree/link").Str().c_str()), 0);
    Files::EmptyFolder(At("tree"));
    EXPECT_TRUE(Files::FolderExists(At("tree")));
    EXPECT_EQ(Files::FindFolders(At("tree")).Count(), 0);
    Files::DeleteTree(At("tree"));
    // Deleting what is already gone is no error, neither for a tree nor for a file whose folder is
    // missing.
    Files::DeleteTree(At("tree"));
    Files::Delete(At("tree/gone"));
    EXPECT_FALSE(Files::FolderExists(At("tree")));
    EXPECT_EQ(Files::ReadText(At("outside")), "kept");
    EXPECT_GT(Files::FreeSpace(Folders::Temporary()), 0);
}

TEST_F(FilesTest, StreamsReadWriteAndSeekAlike) {
    FileStream file(At("stream"), FileMode::Create);
    MemoryStream memory;
    for (Stream* stream : std::initializer_list<Stream*>{&file, &memory}) {
        stream->WriteAll("0123456789");
        // Four bytes before the end of ten is position 6. Reading one digit moves to 7, where the
        // x replaces the 7 and leaves 89 to read.
        EXPECT_EQ(stream->Seek(-4, SeekFrom::End), 6);
        uint8_t digit;
        stream->ReadFully(&digit, 1);
        EXPECT_EQ(digit, '6');
        stream->WriteAll("x"); // writes directly after reading
        EXPECT_EQ(ByteView(stream->ReadAll()).View(), "89");
        EXPECT_TRUE(stream->ReadAll().IsEmpty());
        EXPECT_EQ(KindOf([&] { stream->ReadFully(&digit, 1); }), ErrorKind::EndOfStream);
        // Position 12 is beyond the end at 10. Writing there fills bytes 10 and 11 with zeros and
        // makes the length 13.
        stream->Seek(12);
        stream->WriteAll("z");
        EXPECT_EQ(stream->Length(), 13);
        stream->Seek(0);
        EXPECT_EQ(ByteView(stream->ReadAll()).View(), std::string_view("0123456x89\0\0z", 13));
        stream->SetLength(8);
        // Shortening moves the position back from 13 to the new end.
        EXPECT_EQ(stream->Position(), 8);
        stream->Seek(-1, SeekFrom::Current);
        EXPECT_NO_THROW(stream->Expect(1));
        // One byte is left at position 7 of 8, so 2 is too many; a negative count is refused as
        // well.
        for (int64_t count : {int64_t(2), int64_t(-1), INT64_MAX})
            EXPECT_EQ(KindOf([&] { stream->Expect(count); }), ErrorKind::EndOfStream);
        // 2 to the power of 61, times 8, is 2 to the power of 64, which wraps to 0 in 64 bits and
        // must not pass as nothing.
        EXPECT_EQ(KindOf([&] { stream->Expect(int64_t(1) << 61, 8); }), ErrorKind::EndOfStream);
        EXPECT_THROW(stream->Seek(-1), Error);
    }
    file.Close();
    // Closing twice is allowed, but using the closed file is an error that names its path.
    file.Close();
    EXPECT_FALSE(file.CanRead());
    EXPECT_EQ(KindOf([&] { file.Seek(0); }, At("stream")), ErrorKind::State);

    FileStream more(At("stream"), FileMode::Append);
    // Appending starts at the end of the 8 bytes that SetLength left.
    EXPECT_EQ(more.Position(), 8);
    more.WriteAll("!");
    more.Close();
    EXPECT_EQ(Files::ReadText(At("stream")), "0123456x!");
    // Opened without a mode, the stream refuses to write.
    EXPECT_EQ(KindOf([&] { FileStream(At("stream")).WriteAll("x"); }, At("stream")), ErrorKind::NotSupported);
}

TEST_F(FilesTest, AStreamThatCannotBeStoredSaysSoWhenItCloses) {
    FileStream full("/dev/full", FileMode::Create);
    // The device fails each write as if the disk were full, but the byte is still held back here,
    // so the error has to come from Close.
    full.WriteAll("x");
    EXPECT_EQ(KindOf([&] { full.Close(); }, "/dev/full"), ErrorKind::Io);
}

} // namespace
} // namespace engine
