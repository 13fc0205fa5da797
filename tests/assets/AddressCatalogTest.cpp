/*
 * Checks that address catalogs are read from MessagePack and written back correctly, and that
 * damaged or dangerous ones are refused. Stored builds a small valid catalog from hex digits, and
 * tests replace its manifest or flags to get variants. The last test goes the other way: it fills
 * a catalog in memory and writes it, so that unusual names reach Read in a well-formed catalog.
 */
#include "assets/AddressCatalog.h"

#include "engine/crypto/TextForms.h"
#include "engine/describe/MessagePack.h"

#include <gtest/gtest.h>

using Types::AddressCatalog;

namespace {

// Returns a catalog with the bundle "b" and its asset "A". The test can replace the bytes of the manifest and of the
// flags.
Bytes Stored(const char* manifest = "98 A2 3061 05 CD0100 C0 C402 0102 C0 90 01", const char* flags = "91 01") {
    // The spaces only make the digits readable and are removed before the conversion. A
    // replacement must be one complete MessagePack value, or the parts after it are misread.
    Text hex = Text("94 81 A1 62 ") + manifest + "81 A1 41 A1 62 81 A1 6C 91 A1 62 " + flags;
    return BytesOfHex(hex.Replace(" ", ""));
}

TEST(AddressCatalogTest, ReadsItsStoredForm) {
    const Shared<AddressCatalog> catalog = AddressCatalog::Read(Stored());
    EXPECT_TRUE(catalog->IsBuiltInOnly);
    EXPECT_EQ(catalog->AddressMap["A"], "b");
    EXPECT_EQ(catalog->LabelMap["l"], (List<Text>{"b"}));
    const Types::AddressManifest& manifest = *catalog->Find("b");
    EXPECT_TRUE(manifest.Equals(Text("0a"), 5, 256));
    // Equals accepts the hash as text and in its converted form.
    EXPECT_TRUE(manifest.Equals(manifest.ConvertedHash(), 5, 256));
    EXPECT_TRUE(manifest.Dependencies.IsAbsent());
    EXPECT_EQ(manifest.Salt, (Bytes{1, 2}));
    EXPECT_EQ(manifest.FileName("b"), "b_1_0a.bundle");
    // Writing gives back exactly the bytes that were read.
    EXPECT_EQ(MessagePack::Write(*catalog), Stored());
}

TEST(AddressCatalogTest, BearsMoreAndFewerFieldsThanItKnows) {
    const auto modeOf = [](const char* manifest) { return AddressCatalog::Read(Stored(manifest))->Find("b")->CM; };
    // The first manifest has nine fields: the unknown ninth is skipped, and the eighth still sets
    // the mode. The second ends after seven, so the mode falls back to Strong.
    EXPECT_EQ(modeOf("99 A2 3061 05 CD0100 C0 C402 0102 C0 90 01 82 01 02 03 04"), CipherMode::Fast);
    EXPECT_EQ(modeOf("97 A2 3061 05 CD0100 C0 C402 0102 C0 90"), CipherMode::Strong);
    EXPECT_FALSE(AddressCatalog::Read(Stored("C0"))->Find("b"));
}

TEST(AddressCatalogTest, KnowsOneFlag) {
    // Only the lowest bit of the first flag counts: 03 has it and 02 doesn't. Further flags are
    // ignored, and an empty list means false.
    const struct {
        const char* Flags;
        bool IsBuiltInOnly;
    } cases[] = {{"91 01", true}, {"92 03 07", true}, {"91 00", false}, {"91 02", false}, {"90", false}};
    for (const auto& each : cases) {
        const Shared<AddressCatalog> catalog = AddressCatalog::Read(Stored("C0", each.Flags));
        EXPECT_EQ(catalog->IsBuiltInOnly, each.IsBuiltInOnly) << each.Flags;
        // Writing keeps just the known flag, so 92 03 07 comes back as 91 01.
        EXPECT_EQ(MessagePack::Write(*catalog), Stored("C0", each.IsBuiltInOnly ? "91 01" : "91 00")) << each.Flags;
    }
}

TEST(AddressCatalogTest, RefusesWhatIsDamaged) {
    EXPECT_THROW(AddressCatalog::Read(Stored("C0", "C0")), Error) << "no flags";
    EXPECT_THROW(AddressCatalog::Read(Bytes{0xC0}), Error);
    EXPECT_THROW(AddressCatalog::Read(Text("<html>Not found</html>")), Error);
    const Bytes whole = Stored();
    // Every shorter beginning must fail, including the empty one. The full length is left out
    // because it is valid.
    for (int length = 0; length < whole.Count(); ++length)
        EXPECT_THROW(AddressCatalog::Read(ByteView(whole.Data(), length)), Error) << length;
}

TEST(AddressCatalogTest, NoWrongBitDoesHarm) {
    const Bytes whole = Stored();
    for (int bit = 0; bit < whole.Count() * 8; ++bit) {
        Bytes damaged = whole;
        // Flips a single bit: for bit 10, this is byte 1 with the mask 4.
        damaged[bit / 8] ^= 1 << bit % 8;
        // Some flips still give a readable catalog, so both success and Error are accepted. Any
        // other exception fails the test.
        try {
            AddressCatalog::Read(damaged);
        } catch (const Error&) {
        }
    }
}

TEST(AddressCatalogTest, RefusesBundlesThatWouldLieOutsideTheirFolder) {
    const auto read = [](const char* name, const char* hash) {
        AddressCatalog catalog;
        catalog.Manifest.Add(name, New<Types::AddressManifest>());
        catalog.Manifest[name]->Hash = hash;
        AddressCatalog::Read(MessagePack::Write(catalog));
    };
    // Folders and dots within a name are allowed. Refused below are empty, "." and ".." parts,
    // backslashes, semicolons and line breaks.
    EXPECT_NO_THROW(read("folder/some..name", "0a"));
    for (const char* name : {"/etc/x", "..", "a/../../x", "a//b", "a/", "", "a\\b", "a;b", "a\nb", "./a"})
        EXPECT_THROW(read(name, "0a"), Error) << name;
    // The hash becomes part of the file name, as in b_1_0a.bundle, so it could lead out of the
    // folder just as a name could.
    for (const char* hash : {"/../x", "a/b", "a\\b", "0;1"}) EXPECT_THROW(read("b", hash), Error) << hash;
}

} // namespace
