#pragma once

#include "assets/AddressablePseudo.h"
#include "assets/AssetHooks.h"
#include "assets/CipherMode.h"
#include "assets/Note.h"
#include "engine/testing/GameTest.h"

// An application with a package and a content server of its own. The assets of both are notes.
struct AssetTest : GameTest {
    AssetTest();
    ~AssetTest();

    struct Source {
        Text Bundle;
        List<Text> Notes; // each note's address, followed by the addresses that it refers to, separated by spaces
        List<Text> Labels = {"dl_other"};
        CipherMode Cipher = CipherMode::Fast;
    };
    // Writes bundles and their catalog into a folder. The content of a note is its address followed by the edition.
    void Publish(const Text& folder, const List<Source>& bundles, const Text& edition = "", bool isBuiltInOnly = false);
    void PublishInPackage(const List<Source>& bundles, bool isBuiltInOnly = false) {
        Publish(Package + "/assets/aa/Google", bundles, "", isBuiltInOnly);
    }
    // An asset of any class for a bundle in the package. Without content, a placeholder is generated.
    struct Made {
        Text Address, Class;
        std::string Content = {};
    };
    void PublishMade(const List<Made>& assets);
    // Publishes a version on the content server, and lets the game server name it as the current one.
    void PublishVersion(int version, const List<Source>& bundles, const Text& edition = "");

    static AddressablePseudo& Layer() { return *AddressablePseudo::Instance(); }
    // Starts or restarts the application.
    void Start();
    // Loads a note. Throws if that fails.
    Shared<Note> Load(const Text& address);
    // Returns the content of a note, or the error's text.
    Text Read(const Text& address);

    // What the callbacks of a download have received.
    struct Heard {
        List<float> Values;
        Text Error; // including its causes
        bool IsOver = false;
        Subscription Running;
    };
    Shared<Heard> BeginDownload(const List<Text>& labels = {"dl_other"});
    Heard Download(const List<Text>& labels = {"dl_other"});
    // Returns the names of the files requested since the last call, without hash and folder.
    List<Text> Requests();

    Text Package, Server;
    double Pause = 0; // seconds before each response of the server
    // Returns the path in the data folder.
    static Text OnDevice(const char* path) { return AddressablePseudo::OnDevice(path); }
    // Returns the only file in this folder of the device whose name begins with the bundle's.
    static Text FileOf(const char* folder, const char* bundle);

    // Sets the network and the server's version, which each restart resets.
    void Connect();

private:
    Text m_PackageBefore;
    int m_Version = 0;
};
