#include "engine/describe/Lz4.h"

#include "engine/crypto/TextForms.h"

namespace {

using namespace engine;

TEST(Lz4, ShortDataStaysPlain) {
    const Bytes plain = Bytes::OfSize(63, 7);
    EXPECT_EQ(Lz4::Pack(plain), plain);
    EXPECT_EQ(Lz4::Unpack(plain), plain);
    EXPECT_EQ(Lz4::Unpack(Bytes::Empty()), Bytes::Empty());
}

TEST(Lz4, LongerDataIsFramed) {
    const Bytes plain = Bytes::OfSize(64, 7);
    const Bytes packed = Lz4::Pack(plain);
    const int block = packed.Count() - 11;
    EXPECT_EQ(packed[0], 0xC9);
    EXPECT_EQ(packed[4], block + 5);
    EXPECT_EQ(HexOf(ByteView(packed.Data() + 5, 6)), "63d200000040");
    EXPECT_EQ(Lz4::Unpack(packed), plain);

    // Written by hand: only literals, with the shortest form of header and length.
    EXPECT_EQ(Lz4::Unpack(BytesOfHex("c706630440c0c1c2c3")), BytesOfHex("c0c1c2c3"));
}

TEST(Lz4, RefusesWhatDoesNotFit) {
    const char* wrong[] = {
        "c706630540c0c1c2c3",               // one byte too short
        "c706630340c0c1c2c3",               // one byte too long
        "c706630440c0c1c2c300",             // additional byte after the frame
        "c706630440c0c1c2",                 // truncated
        "c90000000a63d27fffffff40c0c1c2c3", // claims to contain 2 GB
        "c90000000663d2ffffffff00",         // negative size
    };
    for (const char* hex : wrong) EXPECT_THROW(Lz4::Unpack(BytesOfHex(hex)), Error) << hex;
    // Other extension types are no LZ4 frames and are returned unchanged.
    EXPECT_EQ(Lz4::Unpack(BytesOfHex("d6ff00000000")), BytesOfHex("d6ff00000000"));
}

} // namespace
