/*
 * Checks how the layer accounts for files on the device: how many bytes are left to fetch for some
 * labels, which files count as downloaded, and what verification and clean-up delete. The tests
 * publish a version, start, load assets, then change files or the list aa/downloaded.scsv by hand
 * and ask again. Since the layer remembers sizes, such changes need ClearDownloadSize before the
 * next question. The files aa/resv.tmp and aa/resc.tmp carry a due verification or clean-up over
 * to the next start, which raises the matching flag.
 */
#include "assets/AssetHooks.h"
#include "assets/AssetTest.h"
#include "engine/files/Files.h"

namespace {

struct DeviceFilesTest : AssetTest {
    // Runs the query to its end and returns the bytes that are not yet on the device for these
    // labels.
    int64_t Missing(const List<Text>& labels) { return Complete(Layer().GetDownloadSizeAsync(labels)); }
    static int64_t SizeOf(const char* address) { return Layer().GetDataSize(List<Text>{address}); }
    static Text DownloadedList() { return Files::ReadText(OnDevice("aa/downloaded.scsv")); }
};

TEST_F(DeviceFilesTest, LabelsOfAllCatalogsMakeOneKey) {
    PublishVersion(1, {{"a", {"A"}, {"dl_other", "x"}}});
    Publish(Server + "/Google/Font5", {{"font", {"Font"}, {"dl_font_EAJ", "x"}}});
    Start();
    EXPECT_EQ(Layer().GetAllLabels(), (List<Text>{"", "dl_other", "x", "dl_font_EAJ"}));
    EXPECT_TRUE(Layer().GetCatalogByLabel("dl_font_EAJ"));
    // The key does not depend on the order of the labels, so the same set asked for in another
    // order finds the same entry.
    EXPECT_EQ(Layer().ToDownloadDictKeys({"b", "a"}), Layer().ToDownloadDictKeys({"a", "b"}));
    EXPECT_EQ(Layer().ToDownloadDictKeys({}), "");
    // Empty parts between separators are kept, but a blank key gives no labels at all rather than
    // one blank label.
    EXPECT_EQ(Layer().ConvertFromDownloadDictKey("a;;b"), (List<Text>{"a", "", "b"}));
    EXPECT_EQ(Layer().ConvertFromDownloadDictKey(" "), List<Text>::Empty());
}

TEST_F(DeviceFilesTest, CountsWhatIsLeftToFetch) {
    // The server's "builtin" holds one asset more than the one in the package, which makes the two
    // sizes differ. It has no labels, so it does not add to the sums below.
    PublishVersion(1, {{"a", {"A"}, {"dl_other", "x"}}, {"b", {"B"}}, {"builtin", {"BLTIN_Note", "More"}, {}}});
    Publish(Server + "/Google/Font5", {{"font", {"Font"}, {"x"}}});
    PublishInPackage({{"builtin", {"BLTIN_Note"}}});
    Start();
    const int64_t a = SizeOf("A"), b = SizeOf("B"), font = SizeOf("Font");
    // Addresses are summed one by one: a repeated one counts again and an unknown one adds
    // nothing.
    EXPECT_EQ(Layer().GetDataSize(List<Text>{"A", "A", "unknown", "B"}), 2 * a + b);
    EXPECT_GT(SizeOf("BLTIN_Note"), Layer().GetBuiltinDataSize({"dl_other"})) << "the server's size goes first";

    // "a" bears both labels but is counted once: the sum is a + b + font, not 2 * a + b + font.
    EXPECT_EQ(Missing({"dl_other", "x"}), a + b + font);
    EXPECT_EQ(Layer().dlSizeMax, a + b + font);
    EXPECT_FALSE(AssetHooks::Player().CanOfflineMode);
    // Nothing is missing here because nothing was found. Such a zero must not allow offline mode;
    // that takes labels whose bundles exist and are all on the device, as after the three reads
    // below.
    EXPECT_EQ(Missing({}), 0);
    EXPECT_EQ(Missing({"unknown"}), 0);
    EXPECT_FALSE(AssetHooks::Player().CanOfflineMode);
    Read("A");
    EXPECT_EQ(Missing({"x", "dl_other"}), b + font);
    Read("B");
    Read("Font");
    EXPECT_EQ(Missing({"dl_other", "x"}), 0);
    EXPECT_TRUE(AssetHooks::Player().CanOfflineMode);

    // A file counts as downloaded only if it has the right length and is in the list with its current version.
    const Text file = FileOf("aa/Google/Remote", "a"), list = DownloadedList();
    const Bytes content = Files::Read(file);
    const auto missing = [&] {
        Layer().ClearDownloadSize();
        return Missing({"dl_other"});
    };
    Files::Write(file, "short");
    EXPECT_EQ(missing(), a);
    Files::Write(file, content);
    // The file is whole again, but its entry now names another version, so it is to be fetched
    // once more.
    Files::Write(OnDevice("aa/downloaded.scsv"), list.Replace("a;", "a;old"));
    EXPECT_EQ(missing(), a);
    // The list is read leniently: a byte order mark, repeated entries and lines with missing or
    // empty fields do not disturb the valid ones.
    Files::Write(OnDevice("aa/downloaded.scsv"), "\xEF\xBB\xBF" + list + list + "a;\nx;y;z;1\n;;\n");
    EXPECT_EQ(missing(), 0);

    EXPECT_GT(Layer().GetBuiltinDataSize({"dl_other"}), 0);
    // Reading a packaged asset puts its bundle on the device, after which nothing of the package
    // is left to copy.
    Read("BLTIN_Note");
    EXPECT_EQ(Layer().GetBuiltinDataSize({"dl_other"}), 0);
}

TEST_F(DeviceFilesTest, KeysStandForAddresses) {
    PublishVersion(1, {{"popups", {"CommonPopupMini"}}});
    Start();
    Read("CommonPopupMini");
    // The first key stands for "CommonPopupMini", the second for no address. An unknown key adds
    // no size and deletes nothing, while a known one removes the whole bundle that holds its
    // address.
    const int32_t key = 934, unknown = -1;
    EXPECT_EQ(Layer().GetDataSize(List<int32_t>{key, unknown}), SizeOf("CommonPopupMini"));
    Layer().DeleteRemoteAssetInDevice(unknown);
    EXPECT_TRUE(Layer().IsDownloaded("popups"));
    Layer().DeleteRemoteAssetInDevice(key);
    EXPECT_FALSE(Layer().IsDownloaded("popups"));
}

TEST_F(DeviceFilesTest, TheStartAfterADownloadDeletesFilesOfAWrongSize) {
    PublishVersion(1, {{"a", {"A"}}, {"b", {"B"}}});
    Start();
    // Before any download no verification is due, so the call finds nothing to delete.
    EXPECT_FALSE(Complete(Layer().VerifyDamagedResources()));
    Download();
    const Text list = DownloadedList();
    Start();
    EXPECT_TRUE(Layer().HasVerifyDamagedResource);
    EXPECT_FALSE(Complete(Layer().VerifyDamagedResources())) << "all are sound";
    EXPECT_EQ(DownloadedList(), list);
    EXPECT_FALSE(Files::Exists(OnDevice("aa/resv.tmp")));

    const Text file = FileOf("aa/Google/Remote", "a");
    // One byte too many is enough, as the size is what gives a damaged file away. The marker has
    // to be written by hand because the pass above has used it up.
    Files::Append(file, "x");
    Files::Write(OnDevice("aa/resv.tmp"), "");
    Start();
    EXPECT_TRUE(Complete(Layer().VerifyDamagedResources()));
    EXPECT_FALSE(Files::Exists(file) || Layer().HasVerifyDamagedResource);
    EXPECT_TRUE(DownloadedList().StartsWith("b;"));
}

TEST_F(DeviceFilesTest, OldVersionsGoWhenTheyAreOldEnough) {
    // The names are chosen to be mistaken for each other: "a" is a prefix of "a_b", and "folder/c"
    // lies in a subfolder. "gone" is missing from the second version.
    PublishVersion(1, {{"a", {"A"}}, {"a_b", {"B"}}, {"folder/c", {"C"}}, {"gone", {"Gone"}}}, " old");
    Start();
    Download();
    PublishVersion(2, {{"a", {"A"}}, {"a_b", {"B"}}, {"folder/c", {"C"}}}, " new");
    Start();
    EXPECT_FALSE(Layer().HasCleanUpResource);
    Download();
    const auto count = [](const char* folder) { return Files::FindFiles(OnDevice(folder)).Count(); };
    // Two versions each of "a" and "a_b" and one of "gone" make five; the subfolder is counted
    // apart.
    EXPECT_EQ(count("aa/Google/Remote"), 5);
    EXPECT_EQ(count("aa/Google/Remote/folder"), 2);
    Files::Write(FileOf("aa/Google/Remote", "gone") + ".new", "");
    // The pattern matches both versions of "a" and of "a_b", so four unfinished files are added.
    for (const Text& file : Files::FindFiles(OnDevice("aa/Google/Remote"), "a_*"))
        Files::Write(file + ".new", "cut off");

    Files::Write(OnDevice("aa/resc.tmp"), "1");
    Start();
    EXPECT_TRUE(Layer().HasCleanUpResource);
    Complete(Layer().CleanUpResources());
    // Left are the new "a", the new "a_b", "gone" and its unfinished file.
    EXPECT_EQ(count("aa/Google/Remote"), 4) << "that of no catalog stays, with its unfinished file";
    EXPECT_EQ(count("aa/Google/Remote/folder"), 1);
    EXPECT_EQ(Read("A") + Read("B") + Read("C"), "A newB newC new");
    EXPECT_FALSE(Layer().HasCleanUpResource || Files::Exists(OnDevice("aa/resc.tmp")));
    Requests();
    EXPECT_EQ(Missing({"dl_other"}), 0);

    // The clean-up also works the other way round: an entry whose file has vanished is struck from
    // the list, while those with a file stay.
    Files::DeleteTree(OnDevice("aa/Google/Remote/folder"));
    Layer().HasCleanUpResource = true;
    Complete(Layer().CleanUpResources());
    EXPECT_FALSE(DownloadedList().Contains("folder/c;"));
    EXPECT_TRUE(DownloadedList().Contains("a_b;"));
}

TEST_F(DeviceFilesTest, WordingsOfOldVersionsCanBeDeleted) {
    const char* old = "aa/iOS/Remote/wordingzhtw_0_6dd3e24cb7f160f6e54d1337b5889e94.bundle";
    const char* other = "aa/iOS/Remote/wordingzhtw_0_0.bundle";
    Files::MakeFolder(OnDevice("aa/iOS/Remote"));
    for (const char* file : {old, other}) Files::Write(OnDevice(file), "");
    // Deletes by full name: the second file shares the beginning of the name and stays. No start
    // is needed for this.
    Layer().DeleteSpecifiedAssetsFor2210();
    EXPECT_FALSE(Files::Exists(OnDevice(old)));
    EXPECT_TRUE(Files::Exists(OnDevice(other)));
}

} // namespace
