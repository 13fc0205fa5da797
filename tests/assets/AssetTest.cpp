/*
 * Builds the small world in which the asset tests run: a package folder and a server folder,
 * filled with bundles made from short note files. Web requests are answered out of the server
 * folder, and a hook tells the application which version is current. Start restarts the
 * application, sets up network and version again and initialises the layer. The helpers for
 * loading and downloading then turn its asynchronous results into plain values or exceptions.
 */
#include "assets/AssetTest.h"

#include "assets/AssetHooks.h"
#include "assets/CatalogBuilder.h"
#include "engine/assets/Packer.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/platform/Device.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"

AssetTest::AssetTest() : m_PackageBefore(Folders::Package()) {
    Package = Folders::Temporary() + "/package";
    Server = Folders::Temporary() + "/server";
    // Read from the previous package, because the one made here receives only bundles and
    // catalogs.
    Settings::Load(m_PackageBefore + "/settings.ini");
    Folders::UsePackage(Package);
    Web.On("/AppResource/", [this](const WebCall& call) {
        // Keeps the part from "/Google/" on, so an address ending in
        // /Google/12/001201/catalog.hash is served from that path below Server.
        const Text file = Server + Text(call.Address.View().substr(call.Address.Str().find("/Google/")));
        if (!Files::Exists(file)) return ScriptedAnswer{.Status = 404, .Body = "<html>no such page</html>"};
        return ScriptedAnswer{.Body = std::string(ByteView(Files::Read(file)).View()), .Seconds = Pause};
    });
    PublishInPackage({{"builtin", {"BLTIN_Note"}, {}}});
    Publish(Server + "/Google/Font5", {});
    Connect();
}

AssetTest::~AssetTest() { Folders::UsePackage(m_PackageBefore); }

void AssetTest::Connect() {
    Device::Get().FixedReachability = Network::Local;
    if (m_Version == 0) return;
    AssetHooks::SettingManifest = [version = m_Version] {
        return Nullable<AssetHooks::ServerSettings>(AssetHooks::ServerSettings{version, 0});
    };
}

void AssetTest::Publish(const Text& folder, const List<Source>& bundles, const Text& edition, bool isBuiltInOnly) {
    Packer packer;
    for (const Source& source : bundles)
        for (const Text& note : source.Notes) {
            List<Text> lines = Split(note, " ");
            const Text address = lines[0], file = Folders::Temporary() + "/" + address + ".note";
            // The address was taken before, so the edition goes only into the content: "A B C"
            // with the edition " new" becomes the lines "A new", "B" and "C".
            lines[0] += edition;
            Files::Write(file, Join(lines, "\n"));
            packer.Add(source.Bundle, address, file);
        }
    CatalogBuilder catalog(folder);
    const List<PackedBundle> packed = packer.Pack();
    // Pairs by position, so every source needs a bundle name of its own and at least one note;
    // otherwise the bundles shift against their ciphers and labels.
    for (int i = 0; i < packed.Count(); ++i) catalog.Add(packed[i], bundles[i].Cipher, bundles[i].Labels);
    catalog.Write(isBuiltInOnly);
}

void AssetTest::PublishMade(const List<Made>& assets) {
    Packer packer;
    for (const Made& made : assets) packer.AddMade("made", made.Address, made.Class, ByteView(made.Content));
    CatalogBuilder catalog(Package + "/assets/aa/Google");
    for (const PackedBundle& bundle : packer.Pack()) catalog.Add(bundle, CipherMode::Fast);
    catalog.Write(true);
}

void AssetTest::PublishVersion(int version, const List<Source>& bundles, const Text& edition) {
    // Version 1201 goes to /Google/12/001201 and version 1 to /Google/0/000001.
    Publish(Server + Format("/Google/{0}/{1:D6}", version / 100, version), bundles, edition);
    m_Version = version;
    Connect();
}

void AssetTest::Start() {
    Restart();
    // Stands between the two because Init needs the network and the version that Restart has
    // reset.
    Connect();
    Complete(Layer().Init());
}

Shared<Note> AssetTest::Load(const Text& address) {
    std::exception_ptr error;
    const auto load = [](Text address, std::exception_ptr& error) -> Task<Shared<Note>> {
        try {
            co_return co_await Layer().LoadAssetAsync<Note>(address);
        } catch (...) {
            error = std::current_exception();
        }
        co_return nullptr;
    };
    // The coroutine catches everything and passes the exception out by reference, so the task ends
    // normally here and the caller gets the throw below.
    const Shared<Note> note = Complete(load(address, error));
    if (error) std::rethrow_exception(error);
    return note;
}

Text AssetTest::Read(const Text& address) {
    try {
        const Shared<Note> note = Load(address);
        return note ? note->Content : "none";
    } catch (const Error& error) {
        return error.what();
    }
}

Shared<AssetTest::Heard> AssetTest::BeginDownload(const List<Text>& labels) {
    const auto heard = New<Heard>();
    heard->Running = Layer().DownloadDependenciesAsObservable(labels).Subscribe(
        Process, [heard](float value) { heard->Values.Add(value); },
        [heard](std::exception_ptr error) {
            if (error) heard->Error = DescribeError(error);
            heard->IsOver = true;
        });
    return heard;
}

AssetTest::Heard AssetTest::Download(const List<Text>& labels) {
    const Shared<Heard> heard = BeginDownload(labels);
    RunUntil([&] { return heard->IsOver; }, 100000);
    return *heard;
}

List<Text> AssetTest::Requests() {
    List<Text> files = List<Text>::Empty();
    for (const WebCall& call : Web.Calls()) {
        const Text name = Files::NameOf(call.Address);
        // "a_2d79.bundle" becomes "a", so a bundle's name must not contain an underscore itself.
        files.Add(name.EndsWith(".bundle") ? Split(name, "_")[0] : name);
    }
    Web.ClearCalls();
    return files;
}

Text AssetTest::FileOf(const char* folder, const char* bundle) {
    const List<Text> found = Files::FindFiles(OnDevice(folder), Text(bundle) + "_*.bundle");
    // No match and several matches both give an empty path.
    return found.Count() == 1 ? found[0] : Text();
}
