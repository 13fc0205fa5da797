/*
 * Fixes the byte layout of the binary writers and checks that the readers return the same values,
 * fail in one known way on damaged data, and find files in the right folders. The format tests
 * work purely in memory through Written(), which hands back the bytes a callback has written. The
 * file tests go through the data, temporary, plain file and resource variants, which share the
 * same reading and writing calls.
 */
#include "core/files/Throws.h"
#include "core/files/ZUNBinaryWriter.h"
#include "core/files/ZUNDataBinaryReader.h"
#include "core/files/ZUNDataBinaryWriter.h"
#include "core/files/ZUNFileBinaryReader.h"
#include "core/files/ZUNMemoryBinaryReader.h"
#include "core/files/ZUNResourceBinaryReader.h"
#include "core/files/ZUNTempFileBinaryReader.h"
#include "core/files/ZUNTempFileBinaryWriter.h"
#include "engine/assets/TestResources.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/Files.h"
#include "engine/files/MemoryStream.h"
#include "engine/testing/GameTest.h"
#include "engine/values/DateTime.h"
#include "engine/values/Random.h"

namespace {

Bytes Written(const std::function<void(ZUNBinaryWriter&)>& write) {
    auto stream = std::make_unique<MemoryStream>();
    // Taken before the stream moves into the writer. The stream lies on the heap, so the reference
    // stays valid while the writer lives, and the returned copy is made before the writer is
    // destroyed. Nobody closes the writer, so each write has to reach the stream at once.
    const Bytes& content = stream->Content();
    ZUNBinaryWriter writer(std::move(stream), "memory");
    write(writer);
    return content;
}

TEST(BinaryFormat, IsWhatStoredFilesHold) {
    // Numbers are stored with the highest byte first. The flag chooses the width of the count in
    // front of a text or array: two bytes for false, four for true. An absent text is stored as
    // the count 0.
    struct {
        const char* Hex;
        std::function<void(ZUNBinaryWriter&)> Write;
    } const cases[] = {
        {"01", [](auto& w) { w.WriteBool(true); }},
        {"ffff", [](auto& w) { w.WriteShort(-1); }},
        {"fffffffe", [](auto& w) { w.WriteInt(-2); }},
        {"0000000000000001", [](auto& w) { w.WriteLong(1); }},
        {"3f800000", [](auto& w) { w.WriteFloat(1); }},
        {"3ff0000000000000", [](auto& w) { w.WriteDouble(1); }},
        {"0003616263", [](auto& w) { w.WriteUTF("abc", false); }},
        {"00000003616263", [](auto& w) { w.WriteUTF_32L("abc"); }},
        {"0000", [](auto& w) { w.WriteUTF(nullptr, false); }},
        {"00020001fffe",
         [](auto& w) {
             // The count 0002 is the number of elements, not of bytes, followed by 1 and by -2 as
             // fffe.
             w.WriteShortArray({1, -2}, false);
         }},
        {"0000000200000001610000000162",
         [](auto& w) {
             // The flag reaches the texts inside as well: a four-byte 2, then each text behind its
             // own four-byte length.
             w.WriteUTFArray({"a", "b"}, true);
         }},
        {"6162",
         [](auto& w) {
             // Raw bytes without any count, so a reader can only take them as the rest of the
             // data.
             w.WriteAll({'a', 'b'});
         }},
    };
    for (const auto& test : cases) EXPECT_EQ(HexOf(Written(test.Write)), test.Hex);
}

TEST(BinaryFormat, ReadsWhatItWrites) {
    // A leap day just before midnight in UTC, so a slip in the date, the seconds or the kind would
    // show.
    const DateTime moment(2024, 2, 29, 23, 59, 58, DateKind::Utc);
    const Bytes record = Written([&](ZUNBinaryWriter& writer) {
        writer.WriteByte(2);
        writer.WriteUShort(65534);
        writer.WriteLong(INT64_MIN);
        writer.WriteFloat(-0.1f);
        writer.WriteUTF("", true);
        writer.WriteUTF("ねこ", true);
        writer.WriteDateTime(moment);
        writer.WriteBoolArray({true, false}, false);
        writer.WriteShortArray({-7, 7}, true);
        writer.WriteDoubleArray({0.5}, false);
        writer.WriteUTFArray({"x", ""}, false);
    });
    // The reads must follow the order of the writes and use the same count widths, since the data
    // holds no type marks.
    ZUNMemoryBinaryReader reader(record);
    // The byte written was 2; any value other than zero reads as true.
    EXPECT_TRUE(reader.ReadBool());
    EXPECT_EQ(reader.ReadUShort(), 65534);
    EXPECT_EQ(reader.ReadLong(), INT64_MIN);
    EXPECT_EQ(reader.ReadFloat(), -0.1f);
    // An empty text and an absent one are both stored as length 0, and reading gives back the
    // absent one. The same holds for texts inside an array, as the null at the end of the list
    // below shows.
    EXPECT_TRUE(reader.ReadUTF(true).IsAbsent());
    EXPECT_EQ(reader.ReadUTF(true), "ねこ");
    EXPECT_EQ(reader.ReadDateTime(), moment);
    EXPECT_EQ(reader.ReadBoolArray(false), (List<bool>{true, false}));
    // The shorts are widened with their sign, so -7 does not turn into 65529.
    EXPECT_EQ(reader.ReadShortArrayToIntList(true), (List<int32_t>{-7, 7}));
    EXPECT_EQ(reader.ReadDoubleArray(false), (List<double>{0.5}));
    EXPECT_EQ(reader.ReadUTFArray(false), (List<Text>{"x", nullptr}));
    // Nothing is left over, which proves that the reads took exactly the bytes written. At the end
    // of the data ReadAll returns an empty result and does not throw.
    EXPECT_TRUE(reader.ReadAll().IsEmpty());
}

TEST(BinaryFormat, CountsBeyondTheDataThrowInsteadOfTakingMemory) {
    // As a four-byte count this promises 2147483647 elements with a single byte behind it. As a
    // two-byte count it is 32767 with three bytes left, and a long would need eight bytes where
    // there are five.
    const Bytes damaged = BytesOfHex("7fffffff00");
    const std::function<void(ZUNBinaryReader&)> reads[] = {
        [](auto& r) { r.ReadByteArray(true); },   [](auto& r) { r.ReadUTF(true); },
        [](auto& r) { r.ReadLongArray(true); },   [](auto& r) { r.ReadUTFArray(true); },
        [](auto& r) { r.ReadShortArray(false); }, [](auto& r) { r.ReadLong(); },
    };
    for (const auto& read : reads) {
        ZUNMemoryBinaryReader reader(damaged);
        EXPECT_EQ(KindOfError([&] { read(reader); }), ErrorKind::EndOfStream);
    }
    // Read as a signed number this count is -1, and it must end in the same kind of error as one
    // that is too large.
    ZUNMemoryBinaryReader negative(BytesOfHex("ffffffff00"));
    EXPECT_EQ(KindOfError([&] { negative.ReadIntArray(true); }), ErrorKind::EndOfStream);
}

TEST(BinaryFormat, RandomBytesEndInErrorsAtMost) {
    // The fixed seed gives the same bytes on every run, so a failure can be repeated.
    RandomSource random(7);
    const std::function<void(ZUNBinaryReader&)> reads[] = {
        [](auto& r) { r.ReadUTF(false); },        [](auto& r) { r.ReadUTFArray(true); },
        [](auto& r) { r.ReadDateTime(); },        [](auto& r) { r.ReadBoolArray(false); },
        [](auto& r) { r.ReadDoubleArray(true); }, [](auto& r) { r.ReadShortArrayToIntList(false); },
        [](auto& r) { r.ReadByteArray(false); },  [](auto& r) { r.ReadFloat(); },
    };
    for (int round = 0; round < 2000; ++round) {
        Bytes bytes = Bytes::OfSize(random.Range(0, 200));
        // Mostly small numbers, since they make plausible lengths.
        for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(random.Range(0, random.Range(0, 2) ? 256 : 3));
        ZUNMemoryBinaryReader reader(bytes);
        try {
            // The loop has no end of its own: every read uses up some bytes, so sooner or later
            // one runs past the data and throws. The upper bound of Range is exclusive, which
            // keeps the index inside the table.
            for (;;) reads[random.Range(0, std::size(reads))](reader);
        } catch (const Error& error) {
            // Odd dates or lengths may not raise any other kind of error. An exception of a
            // foreign type, such as std::bad_alloc, is not caught here and fails the test by
            // itself.
            ASSERT_EQ(error.Kind(), ErrorKind::EndOfStream) << error.what();
        }
    }
}

TEST(BinaryFormat, RefusesWhatTheShortCountCannotTell) {
    // True if the stream is still empty after the refused write. The count has to be checked
    // before the first byte goes out, or a broken record would be left behind.
    const auto isRefused = [](const std::function<void(ZUNBinaryWriter&)>& write) {
        return Written([&](ZUNBinaryWriter& writer) {
                   EXPECT_EQ(KindOfError([&] { write(writer); }), ErrorKind::Argument);
               })
            .IsEmpty();
    };
    EXPECT_TRUE(isRefused([](auto& w) { w.WriteByteArray(Bytes::OfSize(65536), false); }));
    // The first text would fit, but the second is one byte too long for a two-byte length. Since
    // nothing at all may be written, every text has to be measured before the array's count is
    // stored.
    EXPECT_TRUE(isRefused([](auto& w) { w.WriteUTFArray({"a", std::string(65536, 'b')}, false); }));
    // The longest array that fits: 65535 bytes and two for the count.
    EXPECT_EQ(Written([](auto& w) { w.WriteByteArray(Bytes::OfSize(65535), false); }).Count(), 65537);
}

struct BinaryFilesTest : GameTest {};

TEST_F(BinaryFilesTest, LieInTheirFolders) {
    Files::MakeFolder(Files::Join(ZUNDataBinaryWriter::GetBasePath(), "Catalog"));
    for (const int32_t number : {1, 2}) {
        // The second round opens the file for appending, so it holds 1 and then 2 in eight bytes.
        // Disposing after closing must do no harm.
        ZUNDataBinaryWriter writer("Catalog/a.dat", {}, number == 2);
        writer.WriteInt(number);
        writer.Close();
        writer.Dispose();
    }
    ZUNDataBinaryReader reader("Catalog/a.dat");
    // Skips the first number, which takes four bytes.
    reader.Seek(4);
    EXPECT_EQ(reader.ReadInt(), 2);
    EXPECT_EQ(KindOfError([] { ZUNDataBinaryReader("Catalog/b.dat"); }), ErrorKind::Io);
    // A path that climbs out of the base folder is refused as a bad argument before it matters
    // whether the file exists.
    EXPECT_EQ(KindOfError([] { ZUNDataBinaryReader("../a.dat"); }), ErrorKind::Argument);

    // The folder New is not made beforehand, unlike Catalog above. The writer is a temporary,
    // destroyed at the end of the statement, and the next line already finds its text on disk.
    ZUNTempFileBinaryWriter("New/b.dat").WriteUTF("b", false);
    EXPECT_EQ(ZUNTempFileBinaryReader("New/b.dat").ReadUTF(false), "b");
    const Text path = Files::Join(ZUNTempFileBinaryReader::GetBasePath(), "New/b.dat");
    // With true as second argument the reader deletes its file when it is closed.
    ZUNFileBinaryReader(path, true).Close();
    EXPECT_FALSE(Files::Exists(path));

    const TestResources resources;
    resources.Add("Res/Notes.txt", "hello");
    EXPECT_EQ(KindOfError([] { ZUNResourceBinaryReader("Res/None"); }), ErrorKind::Io);
    // Resources are named without their extension; "hello" gives the five bytes.
    EXPECT_EQ(ZUNResourceBinaryReader("Res/Notes").ReadAll().Count(), 5);
}

} // namespace
