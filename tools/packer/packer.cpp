// Packs the files in content/ for the game: packer <content> <output>
// The output folder gets the folders "content" with all that ships with the program, "server" with the downloads, and
// "baked" with intermediate files.
#include "engine/assets/Packer.h"
#include "Baker.h"
#include "MadeUpRules.h"
#include "Output.h"
#include "assets/CatalogBuilder.h"
#include "assets/CipherMode.h"
#include "core/Prelude.h"
#include "engine/describe/Json.h"
#include "engine/files/Files.h"
#include "engine/files/Setting.h"
#include "engine/text/Format.h"
#include "engine/values/Vector2Int.h"

#include <unistd.h>
#include <cstdio>
#include <cstdlib>

namespace {

// How the player gets a bundle: with the program, or from the server. Fonts are downloaded as well, but have a catalog
// of their own.
ENUM(BundlePlace, int32_t, Package, Server, Fonts);

// A bundle, made from the folder content/bundles/<Name>. The address of an asset is its path in there without the
// extension.
struct BundleSource {
    Text Name;
    BundlePlace Place = BundlePlace::Package;
    CipherMode Cipher = CipherMode::Fast;
    List<Text> Labels; // used by the game to download the bundle, or to find those that it must unpack
    // Another bundle, listed earlier, whose assets this one contains as well, without "BLTIN_" in their names: the game
    // replaces built-in assets with downloaded ones. The bundle's own folder then only holds additional assets.
    Text TwinOf;
    // Ranges of keys in content/asset-keys.txt. Placeholders for missing assets in these ranges are put into this
    // bundle, see MadeUpRules.h.
    List<Vector2Int> MadeUp;
    DESCRIBED(BundleSource);
};
DESCRIBE(BundleSource, FIELD(Name), FIELD(Place), FIELD(Cipher), FIELD(Labels), FIELD(TwinOf), FIELD(MadeUp));

struct BundleList {
    int32_t Version = 1; // version of the server's catalog
    List<BundleSource> Bundles;
    DESCRIBED(BundleList);
};
DESCRIBE(BundleList, FIELD(Version), FIELD(Bundles));

void AddFolder(Packer& packer, const BundleSource& bundle, const Text& folder, const Text& above = "") {
    for (const Text& file : Files::FindFiles(folder)) {
        const Text name = Files::NameOf(file);
        const Text address = above + name.View().substr(0, name.View().find('.'));
        packer.Add(bundle.Name, bundle.TwinOf.IsEmpty() ? address : address.Replace("BLTIN_", ""), file);
    }
    for (const Text& inner : Files::FindFolders(folder))
        AddFolder(packer, bundle, inner, above + Files::NameOf(inner) + "/");
}

const BundleSource& Find(const BundleList& list, const Text& name) {
    return *list.Bundles.Find([&](const BundleSource& each) { return each.Name == name; });
}

void CheckNeeds(const List<PackedBundle>& bundles, const BundleList& list) {
    for (const PackedBundle& bundle : bundles)
        for (const Text& needed : bundle.Dependencies) {
            const BundlePlace other = Find(list, needed).Place;
            if (other != BundlePlace::Package && other != Find(list, bundle.Name).Place)
                ThrowError(ErrorKind::State, "the bundle " + bundle.Name.Str() + " needs " + needed.Str() +
                                                 ", which may not be there when it is opened");
        }
}

// Returns the folder for cached pictures. Several checkouts share it, like the compiler cache, and it lies beside that.
Text KeptPictures(const Text& output) {
    const auto folderBy = [](const char* name, const char* below) {
        const char* value = std::getenv(name);
        return value && *value == '/' ? Text(value) + below : Text();
    };
    for (const Text& folder :
         {folderBy("CCACHE_DIR", "/tavro"), folderBy("XDG_CACHE_HOME", "/tavro"), folderBy("HOME", "/.cache/tavro")}) {
        if (folder.IsEmpty()) continue;
        try {
            Files::MakeFolder(folder);
            if (access(folder.Str().c_str(), W_OK | X_OK) == 0) return folder;
        } catch (const Error&) {
            // No permission, so the next folder is tried.
        }
    }
    const Text own = output + "/baked/pictures";
    Files::MakeFolder(own);
    return own;
}

void Build(const Text& content, const Text& output) {
    Settings::Load(content + "/settings.ini"); // contains the encryption keys of the bundles
    const Text package = output + "/content", server = output + "/server";
    Baker baker(KeptPictures(output), output + "/baked/unfinished");
    Output::Write(package + "/settings.ini", Files::Read(content + "/settings.ini"));
    baker.Bake(content + "/resources", package + "/resources");

    BundleList list;
    const Text listFile = content + "/bundles.json";
    NameFile(listFile, [&] { list = Json::Read<BundleList>(Files::ReadText(listFile).View()); });
    Packer packer;
    for (const BundleSource& bundle : list.Bundles) {
        const Text source = content + "/bundles/" + bundle.Name, baked = output + "/baked/";
        if (!bundle.TwinOf.IsEmpty()) AddFolder(packer, bundle, baked + bundle.TwinOf);
        if (!Files::FolderExists(source)) continue;
        baker.Bake(source, baked + bundle.Name);
        AddFolder(packer, bundle, baked + bundle.Name);
    }
    const MadeUpRules rules(content);
    for (const BundleSource& bundle : list.Bundles)
        for (const Vector2Int& keys : bundle.MadeUp) rules.Add(packer, bundle.Name, keys.x, keys.y);
    const List<PackedBundle> bundles = packer.Pack();
    CheckNeeds(bundles, list);

    const Text folders[] = {package + "/assets/aa/Google",
                            server + Format("/AppResource/Google/{0}/{1:D6}", list.Version / 100, list.Version),
                            server + "/AppResource/Google/Font5"};
    for (int place = 0; place < 3; ++place) {
        CatalogBuilder catalog(folders[place]);
        for (const PackedBundle& bundle : bundles) {
            const BundleSource& source = Find(list, bundle.Name);
            if (source.Place != BundlePlace(place)) continue;
            catalog.Add(bundle, source.Cipher, source.Labels.IsEmpty() ? List<Text>{"builtin"} : source.Labels);
        }
        catalog.Write();
    }
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fputs("Usage: packer <content> <output>\n", stderr);
        return 2;
    }
    try {
        Build(argv[1], argv[2]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The content can't be packed: %s\n", error.what());
        return 1;
    }
}
