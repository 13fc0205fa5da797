#pragma once

#include "assets/AddressablePseudo.h"
#include "assets/AssetHooks.h"
#include "assets/CatalogBuilder.h"
#include "engine/assets/Packer.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"

// An application with a package of its own and a content server, both filled by the test.
struct AssetTest : GameTest {
    AssetTest() {
        Settings::Load(m_PackageBefore + "/settings.ini");
        Folders::UsePackage(Package);
        Device::Get().FixedReachability = Network::Local;
        Web.On("/AppResource/", [this](const WebCall& call) {
            const Text file = Server + call.Address.View().substr(call.Address.Str().find("/Google/"));
            if (!Files::Exists(file)) return ScriptedAnswer{.Status = 404, .Body = "<html>no such page</html>"};
            return ScriptedAnswer{.Body = std::string(ByteView(Files::Read(file)).View())};
        });
        Publish(Package + "/assets/aa/Google", {{"builtin", {"BLTIN_Note"}}});
        Publish(Server + "/Google/Font5", {});
    }
    ~AssetTest() { Folders::UsePackage(m_PackageBefore); }

    struct Source {
        Text Bundle;
        List<Text> Addresses; // each holds its own name and the edition
        List<Text> Labels = {"dl_other"};
        CipherMode Cipher = CipherMode::Fast;
    };
    void Publish(const Text& folder, const List<Source>& bundles, const char* edition = "", bool builtInOnly = false) {
        Packer packer;
        for (const Source& source : bundles)
            for (const Text& address : source.Addresses) {
                const Text file = Folders::Temporary() + "/" + address + ".txt";
                Files::Write(file, address + edition);
                packer.Add(source.Bundle, address, file);
            }
        CatalogBuilder catalog(folder);
        const List<PackedBundle> packed = packer.Pack();
        for (int i = 0; i < packed.Count(); ++i) catalog.Add(packed[i], bundles[i].Cipher, bundles[i].Labels);
        catalog.Write(builtInOnly);
    }
    // Makes the server tell this version, and puts its catalog there.
    void PublishVersion(int version, const List<Source>& bundles, const char* edition = "") {
        const std::string number = std::to_string(version);
        Publish(
            Server + "/Google/" + std::to_string(version / 100) + "/" + std::string(6 - number.size(), '0') + number,
            bundles, edition);
        GetAssetHooks().SettingManifest = [version] {
            return Nullable<AssetHooks::ServerSettings>(AssetHooks::ServerSettings{version, 0});
        };
    }

    static AddressablePseudo& Layer() { return *AddressablePseudo::Instance(); }
    template <class T>
    T Await(Task<T> task) {
        const Task<T> running = StartProcessTask(std::move(task));
        RunUntil([&] { return !running.IsRunning(); }, 10000);
        if constexpr (!std::is_void_v<T>) return *running.Result();
    }
    void Start() { Await(Layer().Init()); }
    // The text of the asset, or the error.
    Text Load(const Text& address) {
        const auto load = [](Text address) -> Task<Text> {
            try {
                const Shared<TextAsset> asset = co_await Layer().LoadAssetAsync<TextAsset>(address);
                co_return asset ? asset->GetText() : "none";
            } catch (const Error& error) {
                co_return error.what();
            }
        };
        return Await(load(address));
    }

    Text Package = Folders::Temporary() + "/package", Server = Folders::Temporary() + "/server";

private:
    Text m_PackageBefore = Folders::Package();
};
