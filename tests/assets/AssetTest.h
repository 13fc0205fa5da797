#pragma once

#include "assets/AddressablePseudo.h"
#include "assets/AssetHooks.h"
#include "assets/CipherMode.h"
#include "assets/Note.h"
#include "engine/testing/GameTest.h"

// An application with a package of its own, and a content server. Both hold notes.
struct AssetTest : GameTest {
    AssetTest();
    ~AssetTest();

    struct Source {
        Text Bundle;
        List<Text> Notes; // the address, and behind blanks those it refers to
        List<Text> Labels = {"dl_other"};
        CipherMode Cipher = CipherMode::Fast;
    };
    // Each note contains its address and the edition.
    void Publish(const Text& folder, const List<Source>& bundles, const Text& edition = "", bool isBuiltInOnly = false);
    void PublishInPackage(const List<Source>& bundles, bool isBuiltInOnly = false) {
        Publish(Package + "/assets/aa/Google", bundles, "", isBuiltInOnly);
    }
    // One bundle in the package with assets of any class, made up where there is no content.
    struct Made {
        Text Address, Class;
        std::string Content = {};
    };
    void PublishMade(const List<Made>& assets);
    // The game server tells this version from now on.
    void PublishVersion(int version, const List<Source>& bundles, const Text& edition = "");

    static AddressablePseudo& Layer() { return *AddressablePseudo::Instance(); }
    // The application starts, for the first time or again.
    void Start();
    // Throws when it cannot be loaded.
    Shared<Note> Load(const Text& address);
    // Its content, or the error.
    Text Read(const Text& address);

    // What a download told.
    struct Heard {
        List<float> Values;
        Text Error; // with its causes
        bool IsOver = false;
        Subscription Running;
    };
    Shared<Heard> BeginDownload(const List<Text>& labels = {"dl_other"});
    Heard Download(const List<Text>& labels = {"dl_other"});
    // The files that were asked for since the last time, without hash and folder.
    List<Text> Requests();

    Text Package, Server;
    double Pause = 0; // before each answer of the server, in seconds
    // In the data folder.
    static Text OnDevice(const char* path) { return AddressablePseudo::OnDevice(path); }
    // The only file in this folder there whose name begins so.
    static Text FileOf(const char* folder, const char* bundle);

    // The network and the game server's version are there after each start.
    void Connect();

private:
    Text m_PackageBefore;
    int m_Version = 0;
};
