/*
 * Saves and reloads enciphered files, damages them in several ways and compares digests with fixed
 * values. Save() writes through the enciphering writer, whose Close puts the finished file in
 * place, and the reader deciphers it again under the same name. The digest tests need no such
 * file; they compare the text, number, byte and file forms with each other.
 */
#include "core/ciphers/CryptograpUtil.h"
#include "core/ciphers/ZUNMD5.h"
#include "core/files/Throws.h"
#include "core/files/ZUNEncryptDataReader.h"
#include "core/files/ZUNEncryptDataWriter.h"
#include "engine/crypto/Aes.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"

namespace {

struct EncryptFilesTest : GameTest {};
struct DigestsTest : GameTest {};

const Text s_Name = "Save/d1050.dat";

Text PathOfSave() { return Files::Join(Folders::Data(), s_Name); }
void Save(const Bytes& content) {
    ZUNEncryptDataWriter writer(s_Name);
    writer.WriteAll(content);
    writer.Close();
}

TEST_F(EncryptFilesTest, KeepEveryLength) {
    // Padding is always added, so a length that already fills its blocks grows by a whole one: 16
    // becomes 32, and even an empty content takes 16 bytes. For 10000 the result is 625 * 16 + 16
    // = 10016.
    for (const auto& [length, stored] :
         {std::pair(0, 16), {1, 16}, {15, 16}, {16, 32}, {17, 32}, {10000, 10000 / 16 * 16 + 16}}) {
        Bytes content = Bytes::OfSize(length);
        for (int i = 0; i < length; ++i) content[i] = static_cast<uint8_t>(i);
        Save(content);
        EXPECT_EQ(Files::Size(PathOfSave()), stored);
        EXPECT_EQ(ZUNEncryptDataReader(s_Name).ReadAll(), content);
    }
}

TEST_F(EncryptFilesTest, DamagedOnesThrow) {
    EXPECT_EQ(KindOfError([] { ZUNEncryptDataReader("Save/none.dat"); }), ErrorKind::Io);
    Files::MakeFolder(Files::FolderOf(PathOfSave()));
    // None of these lengths is a positive multiple of 16, and the constructor already refuses
    // them, before any read.
    for (const size_t length : {0, 1, 17}) {
        Files::Write(PathOfSave(), Bytes::OfSize(length));
        EXPECT_EQ(KindOfError([] { ZUNEncryptDataReader reader(s_Name); }), ErrorKind::Format) << length;
    }
}

TEST_F(EncryptFilesTest, TheOldFileStaysUntilTheNewOneIsWhole) {
    Save({1});
    try {
        ZUNEncryptDataWriter writer(s_Name);
        writer.WriteByte(2);
        // 70000 does not fit a two-byte count, so this throws. The writer is then destroyed
        // without Close, and the byte 2 already written must not reach the old file.
        writer.WriteByteArray(Bytes::OfSize(70000), false);
        FAIL() << "the array is too long";
    } catch (const Error&) {
    }
    EXPECT_EQ(ZUNEncryptDataReader(s_Name).ReadAll(), Bytes{1});
}

TEST_F(EncryptFilesTest, ClosingCanBeTriedAgain) {
    const Text folder = Files::Join(Folders::Data(), "Later");
    ZUNEncryptDataWriter writer("a.dat", folder, false);
    writer.WriteByte(7);
    // The folder does not exist yet, so closing fails. The writer has to keep its content, because
    // the second Close below must still write the 7.
    EXPECT_EQ(KindOfError([&] { writer.Close(); }), ErrorKind::Io);
    Files::MakeFolder(folder);
    writer.Close();
    EXPECT_EQ(ZUNEncryptDataReader("a.dat", folder).ReadByte(), 7);
}

TEST_F(EncryptFilesTest, ReadsEncipheredTexts) {
    static const Setting s_Key("Keys.Text"), s_Vector("Keys.TextVector");
    const Text text = Base64Of(Aes(s_Key.Get()).Encrypt(s_Vector.Get(), Text("plain")));
    // The input is Base64 text, and the result is as long as that text, not as long as the plain
    // one. The rest begins with a zero byte, hence the explicit length of 6 in the comparison.
    const Bytes bytes = ZUNEncryptDataReader::Decrypt(ByteView(text).Copy(), ZUNEncryptDataReader::MODE::RJ256);
    EXPECT_EQ(bytes.Count(), static_cast<int>(text.Size()));
    EXPECT_EQ(ByteView(bytes).View().substr(0, 6), std::string_view("plain\0", 6));
}

TEST_F(DigestsTest, AreThoseThatPeersExpect) {
    using namespace CryptograpUtil;
    EXPECT_EQ(ZUNMD5("abc").ToString(), "900150983cd24fb0d6963f7d28e17f72");
    // A number is hashed as its four bytes with the lowest first: 61 62 63 00, the same as "abc"
    // and a zero. The explicit length keeps that zero in the string.
    EXPECT_EQ(ZUNMD5(0x00636261).ToString(), ZUNMD5(Text(std::string("abc\0", 4))).ToString());
    EXPECT_EQ(GetStringCRC("abc"), "757F0DEA9AA0C1F8DD5AB5AC9B30E7A7212BB11B7028C0211EBD5125CAA277FD");
    EXPECT_EQ(GetStringCRC(""), GetStringCRC(nullptr));
    EXPECT_FALSE(GetStringCRC(std::string(70000, 'a')).IsEmpty());
    EXPECT_TRUE(GetByteCRC(nullptr).IsAbsent());
    const Text path = Files::Join(Folders::Temporary(), "abc");
    // A missing file gives an empty text and no exception.
    EXPECT_EQ(getFileHash(path), "");
    EXPECT_EQ(GetFileCRC(path), "");
    Files::Write(path, Text("abc"));
    EXPECT_EQ(getFileHash(path), ZUNMD5("abc").ToString());
    EXPECT_EQ(GetFileCRC(path), GetByteCRC({'a', 'b', 'c'}));
}

} // namespace
