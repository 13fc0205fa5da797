/*
 * Publishes an enciphered and a plain bundle as version 1201, starts the application and checks
 * that notes load alike from the package and from the server.
 */
#include "assets/AssetTest.h"

namespace {

using Type = AddressablePseudo::CatalogType;

struct AddressablePseudoTest : AssetTest {};

TEST_F(AddressablePseudoTest, LoadsAssetsFromThePackageAndFromTheServer) {
    PublishVersion(1201, {{"notes", {"Note"}, {}, CipherMode::Strong}, {"plain", {"Plain"}, {}, CipherMode::None}});
    Start();
    EXPECT_TRUE(Layer().IsInitialised());
    EXPECT_TRUE(Layer().CanLoadFont);
    EXPECT_EQ(Layer().ServerResourceVersion, 1201);
    for (const char* address : {"BLTIN_Note", "Note", "Plain"}) EXPECT_EQ(Load(address), address);
}

} // namespace
