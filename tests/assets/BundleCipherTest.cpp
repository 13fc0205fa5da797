/*
 * Checks the streams that encipher bundles by comparing their keystream with one computed
 * separately, by reading back random parts of what was written, and by watching when the stream
 * below is closed. Zeros serve as input wherever the keystream itself is wanted.
 */
#include "assets/BundleCipher.h"

#include "assets/SeekableAesStream_Fast.h"
#include "engine/crypto/Digest.h"
#include "engine/files/MemoryStream.h"
#include "engine/values/Random.h"

#include <gtest/gtest.h>

namespace {

Bytes Zeros(size_t count) { return Bytes::OfSize(count); }

// Decrypting zeros returns the keystream itself.
TEST(BundleCipherTest, KeysAreEncipheredBlockNumbers) {
    const Bytes salt = {1, 2, 3};
    Types::SeekableAesStream stream(New<MemoryStream>(Zeros(100)), "password", salt);
    // Position 20 is byte 4 of the second block. Blocks are numbered from 1, so its key is the
    // enciphered number 2, lowest byte first, and the ten bytes are compared from offset 4.
    stream.Seek(20);
    Bytes keys = Zeros(10);
    EXPECT_EQ(stream.Read(keys.Data(), 10), 10u);
    Bytes second = Zeros(16);
    second[0] = 2;
    Aes(Digest::DeriveKey("password", salt, 100, 16)).EncryptBlocks(second.Data(), 1);
    EXPECT_EQ(ByteView(keys).View(), ByteView(second.Data() + 4, 10).View());
}

TEST(BundleCipherTest, TheFastOneEnciphersOneBlockIn32) {
    const Text password = "password";
    Types::SeekableAesStream strong(New<MemoryStream>(Zeros(1100)), password, {});
    Types::SeekableAesStream_Fast fast(New<MemoryStream>(Zeros(1100)), password, {}, 'a');
    const Bytes strongKeys = strong.ReadAll(), keys = fast.ReadAll();
    for (int i = 0; i < keys.Count(); ++i) {
        // Blocks 0, 32 and 64 match the strong cipher. Elsewhere the four bytes at 16 to 19
        // repeat: byte 530 lies in block 33 and equals byte 18.
        if (i / 16 % 32 == 0) EXPECT_EQ(keys[i], strongKeys[i]) << i;
        else EXPECT_EQ(keys[i], keys[16 + i % 4]) << i;
    }
}

TEST(BundleCipherTest, AnyPartReadsAsItWasWritten) {
    Bytes plain = Zeros(5000);
    RandomSource random(1);
    for (uint8_t& byte : plain) byte = static_cast<uint8_t>(random.Next());
    Types::AddressManifest manifest{.Hash = "2d79", .Salt = {7}};
    for (const CipherMode mode : {CipherMode::Strong, CipherMode::Fast, CipherMode::None}) {
        manifest.CM = mode;
        const auto file = New<MemoryStream>();
        const Shared<Stream> stream = OpenBundleCipher(file, manifest);
        // 777 is no multiple of 16, so the second write begins inside a block, at its byte 9.
        stream->Write(plain.Data(), 777);
        stream->Write(plain.Data() + 777, 5000 - 777);
        EXPECT_EQ(file->Length(), 5000);
        EXPECT_EQ(file->Content() == plain, mode == CipherMode::None);
        for (int i = 0; i < 200; ++i) {
            // The count is limited by what follows the start, so no read is asked to go past the
            // end.
            const int from = random.Range(0, 5000), count = random.Range(0, 5000 - from);
            Bytes part = Zeros(count);
            stream->Seek(from);
            stream->ReadFully(part.Data(), count);
            ASSERT_EQ(ByteView(part).View(), ByteView(plain.Data() + from, count).View()) << from << " " << count;
        }
        uint8_t end;
        stream->Seek(5000);
        EXPECT_EQ(stream->Read(&end, 1), 0u);
    }
    manifest.CM = static_cast<CipherMode>(3);
    EXPECT_THROW(OpenBundleCipher(New<MemoryStream>(), manifest), Error);
}

TEST(BundleCipherTest, ClosesTheStreamBelowUnlessToldOtherwise) {
    struct Watched : MemoryStream {
        bool IsClosed = false;
        void Close() override { IsClosed = true; }
    };
    for (const bool closes : {true, false}) {
        const auto below = New<Watched>();
        Types::SeekableAesStream stream(below, "password", {});
        // Closing the stream below is the default, so only the other case has to be set.
        if (!closes) stream.autoDisposeBaseStream = false;
        stream.Close();
        EXPECT_EQ(below->IsClosed, closes);
    }
}

} // namespace
