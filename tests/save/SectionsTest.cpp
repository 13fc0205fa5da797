#include "FilledRecord.h"
#include "core/define/Common.h"
#include "engine/describe/Lz4.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"

namespace Data {
namespace {

struct SectionsTest : GameTest {};

TEST_F(SectionsTest, ComeThroughWithAllTheirValues) {
    RandomSource random(1);
    for (const SectionFile& file : SectionFile::All()) {
        for (int i = 0; i < 20; ++i) {
            SCOPED_TRACE(file.Name);
            const Shared<SaveSection> filled = file.Make();
            FillRecord(file.Record, dynamic_cast<void*>(filled.Get()), random);
            filled->version = Define::Common::Ver;
            // Reading may complete what random values lack; from then on nothing changes any more.
            const Shared<SaveSection> read =
                file.Unpack(MessagePack::Write(file.Record, dynamic_cast<void*>(filled.Get())));
            const Bytes stored = file.Pack(*read);
            const Shared<SaveSection> again = file.Unpack(stored);
            ASSERT_TRUE(EqualFields(file.Record, dynamic_cast<void*>(read.Get()), dynamic_cast<void*>(again.Get())));
            ASSERT_EQ(file.Pack(*again), stored);
        }
    }
}

// Plain sections never take the compressed frame, the others do from 64 bytes on.
TEST_F(SectionsTest, HaveTheirFrame) {
    for (const SectionFile& file : SectionFile::All()) {
        const Shared<SaveSection> section = file.Make();
        const Bytes stored = file.Pack(*section);
        const int length = MessagePack::Write(file.Record, dynamic_cast<void*>(section.Get())).Count();
        EXPECT_EQ(stored[0] == 0xC9, file.IsPacked && length >= 64) << file.Name;
        if (file.IsPacked) continue;
        EXPECT_THROW(file.Unpack(Lz4::Pack(stored)), Error) << file.Name;
    }
}

} // namespace
} // namespace Data
