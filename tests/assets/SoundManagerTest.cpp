/*
 * Tests the ports, priorities, fades and mixer volumes of the sound manager with silent WAV data
 * that is made in memory. The fixture publishes the sounds and the mixer, starts the layer and
 * waits for IsReady before a test begins. A port selects one SoundSource of the manager, and
 * Playing tells which clip runs there. Sounds take time to load, so the tests wait for them or
 * load them beforehand with Keep. Music changes between BGM1 and BGM2, so that two pieces can
 * overlap in a fade.
 */
#include "assets/SoundManager.h"

#include "assets/AssetTest.h"
#include "assets/SoundHelper.h"
#include "core/define/Item.h"
#include "core/define/LocalSettingFlag.h"
#include "core/hooks/PlayerHooks.h"
#include "engine/assets/TestResources.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/SoundSource.h"

namespace {

using Port = Define::Common::Port;
using Group = Define::Common::MixerGroups;

// Returns a silent WAV file with ten samples per second.
std::string Wave(int seconds) {
    // Ten samples of two bytes each make 20 bytes per second.
    const uint32_t size = seconds * 20;
    // The header is copied as it lies in memory. This relies on a little-endian machine and on an
    // order of members that needs no padding: they add up to 44 bytes. Rest counts what follows
    // it, which is 44 - 8 = 36 bytes plus the samples.
    const struct {
        char Riff[4] = {'R', 'I', 'F', 'F'};
        uint32_t Rest;
        char Kind[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        uint32_t FormatSize = 16;
        uint16_t Plain = 1, Channels = 1;
        uint32_t Rate = 10, BytesPerSecond = 20;
        uint16_t Block = 2, Bits = 16;
        char Data[4] = {'d', 'a', 't', 'a'};
        uint32_t Size;
    } header{.Rest = 36 + size, .Size = size};
    return std::string(reinterpret_cast<const char*>(&header), sizeof(header)) + std::string(size, '\0');
}

struct SoundManagerTest : AssetTest {
    SoundManagerTest() {
        PublishMade({{"Song", "Sound", Wave(100)},
                     {"Tune", "Sound", Wave(100)},
                     {"Bell", "Sound", Wave(2)},
                     {"Drum", "Sound", Wave(2)},
                     {"Text", "Text", "no sound"},
                     {"RC_SE_017", "Sound", Wave(2)},
                     {"RC_SE_023", "Sound", Wave(2)}});
        // The mixer is added before the manager is first asked for. Each line holds a group and
        // then its parameters.
        TestResources().Add(
            "Audio/tavroAudioMixer.mixer",
            ByteView("Master MasterVolume\nMaster/BGM BGMVolume BGMPitchShifter\nMaster/SE SEVolume\n"));
        Folders::UsePackage(Package);
        Start();
        Manager = SoundManager::Instance();
        RunUntil([&] { return Manager->IsReady; });
    }

    SoundSource& Source(Port port) {
        // The number of the port is the index, so the sources must be attached in the order of the
        // Port values.
        return *Manager->GetSceneObject()->GetComponents<SoundSource>()[static_cast<int>(port)];
    }
    Text Playing(Port port) { return Source(port).IsPlaying() ? Source(port).GetClip()->Name() : Text(""); }
    void PlayMusic(const char* address) {
        Manager->PlayBGM(address, 80);
        RunUntil([&] { return Manager->GetPlayBGM() == address; });
    }
    // Loads these sounds, so that they start at once later.
    void Keep(const List<Text>& addresses) {
        for (const Text& address : addresses) {
            Manager->Play(address, {.Port = Port::SE4});
            RunUntil([&] { return Playing(Port::SE4) == address; });
        }
        Manager->StopAll();
    }

    Ref<SoundManager> Manager;
};

} // namespace

TEST_F(SoundManagerTest, FindsFreePorts) {
    Keep({"Bell", "Drum"});
    // The first four sounds fill the automatic ports. The fifth finds none free and is dropped
    // without pushing another one out.
    for (const char* address : {"Bell", "Drum", "Bell", "Bell", "Drum"}) Manager->Play(address);
    EXPECT_EQ(Playing(Port::AUTO_SE1), "Bell");
    EXPECT_EQ(Playing(Port::AUTO_SE2), "Drum");
    EXPECT_EQ(Playing(Port::AUTO_SE4), "Bell");
    EXPECT_FALSE(Manager->getAvailableAutoPort().HasValue());
    EXPECT_EQ(Manager->getSameAudioAutoPort("Drum"), Port::AUTO_SE2);
    // A step of three seconds outlasts the sounds, which last two, so their ports become free.
    Frames(1, 3);
    EXPECT_EQ(Manager->getAvailableAutoPort(), Port::AUTO_SE1);
}

TEST_F(SoundManagerTest, KeepsSoundsThatMatterMore) {
    Keep({"Bell", "Drum"});
    // Bell was last requested with 127. A Drum with 100 can't replace it, but an equal 127 can.
    // 200 fails because Overwrites is false. 0 gets through as well, so it doesn't act as the
    // lowest priority.
    const struct {
        int Priority;
        bool Overwrites;
        const char* Playing;
    } cases[] = {{100, true, "Bell"}, {200, false, "Bell"}, {127, true, "Drum"}, {0, true, "Drum"}};
    for (const auto& each : cases) {
        Manager->Play("Bell", {.Port = Port::SE1, .Priority = 0});
        Manager->Play("Bell", {.Port = Port::SE1, .Priority = 127});
        Manager->Play("Drum", {.Port = Port::SE1, .Priority = each.Priority, .Overwrites = each.Overwrites});
        EXPECT_EQ(Playing(Port::SE1), each.Playing) << each.Priority;
    }
}

TEST_F(SoundManagerTest, FadesFromMusicToMusic) {
    PlayMusic("Song");
    EXPECT_EQ(Playing(Port::BGM2), "Song");
    Manager->PlayBGM("Tune", 100, 1);
    RunUntil([&] { return Playing(Port::BGM1) == "Tune"; });
    // The old piece goes on under the new one while the fade lasts.
    EXPECT_EQ(Playing(Port::BGM2), "Song");
    Frames(60);
    EXPECT_EQ(Playing(Port::BGM2), "");
    EXPECT_FLOAT_EQ(Manager->GetBGMVolume(), 100);
    // The old clip must leave the cache after its fade, or the music of a whole session would pile
    // up in memory.
    EXPECT_FALSE(ResManager::Instance()->GetAddressableCacheAsset<SoundClip>("Song"));
}

TEST_F(SoundManagerTest, PlaysTheMusicThatWasAskedForLast) {
    for (const char* address : {"Song", "Tune", "Song", "Tune"}) Manager->PlayBGM(address);
    Frames(20);
    // Joining both ports also proves that just one of them plays: a leftover Song would make the
    // text longer.
    EXPECT_EQ(Playing(Port::BGM1) + Playing(Port::BGM2), "Tune");
}

TEST_F(SoundManagerTest, KeepsThePitchOfMusicThatIsStillLoading) {
    Manager->PlayBGM("Song");
    // There is no clip yet, so the manager has to remember the pitch until the music starts. The
    // pitch belongs to this piece alone, and Tune begins at 1 again.
    Manager->SetBGMPitch(1.5f);
    RunUntil([&] { return Manager->GetPlayBGM() == "Song"; });
    EXPECT_FLOAT_EQ(Source(Port::BGM2).Pitch(), 1.5f);
    PlayMusic("Tune");
    EXPECT_FLOAT_EQ(Source(Port::BGM1).Pitch(), 1);
}

TEST_F(SoundManagerTest, KeepsMusicThatIsAskedForWhileItEnds) {
    PlayMusic("Song");
    Manager->StopBGM(1);
    // The fade has begun by now, but Song isn't over. The new request has to revoke the pending
    // stop, and the 100 frames after it give a forgotten stop the time to show.
    Frames(25);
    EXPECT_LT(Manager->GetBGMVolume(), 80);
    Manager->PlayBGM("Song", 80);
    Frames(100);
    EXPECT_EQ(Manager->GetPlayBGM(), "Song");
    EXPECT_FLOAT_EQ(Manager->GetBGMVolume(), 80);
}

TEST_F(SoundManagerTest, RaisesTheMusicAfterEveryJingle) {
    PlayMusic("Song");
    // Text has the wrong class and Missing doesn't exist. The music is lowered to 80 * 0.3 = 24
    // for them too, so a failed jingle must also lead back to the old volume.
    for (const char* address : {"Bell", "Text", "Missing"}) {
        Manager->PlayJingle(address);
        Frames(25);
        EXPECT_FLOAT_EQ(Manager->GetBGMVolume(), 24) << address;
        RunUntil([&] { return Manager->GetBGMVolume() >= 79.9f; });
    }
    // The first jingle is refused because of its priority, and the second one is replaced by the third.
    Keep({"Bell"});
    Manager->Play("Bell", {.Port = Port::JINGLE1, .Priority = 200});
    Manager->PlayJingle("Drum");
    Frames(10);
    Manager->PlayJingle("Drum");
    // The fall has to be awaited first, because the second wait would succeed at once while the
    // music is still at its old volume.
    RunUntil([&] { return Manager->GetBGMVolume() < 25; });
    RunUntil([&] { return Manager->GetBGMVolume() >= 79.9f; });
}

TEST_F(SoundManagerTest, HoldsToThePlayersOptions) {
    // Switches the music off and leaves every other option on.
    PlayerHooks::Option = [](Define::LocalSettingFlag::Id flag) {
        return flag != Define::LocalSettingFlag::Id::UseBGM;
    };
    Manager->SetMixerGroupVolume(Group::BGM, 0);
    Frames(60);
    // The requested volume must not get past the option that is off.
    EXPECT_EQ(Manager->GetMixerGroupVolume(Group::BGM), SoundMixer::Silence);
    EXPECT_EQ(Manager->GetMixerGroupVolume(Group::SE), 0);
}

TEST_F(SoundManagerTest, HasSoundsForItems) {
    // 107 and 11808 have a sound, but the items right after them have none. An item without a
    // sound must leave the port silent and not fall back to another sound.
    const std::pair<int, const char*> items[] = {{1, "RC_SE_017"},     {3, ""},    {107, "RC_SE_023"}, {108, ""},
                                                 {11808, "RC_SE_023"}, {11809, ""}};
    for (const auto& [item, address] : items) {
        Manager->PlaySeItemGet(static_cast<Define::Item::Id>(item));
        Frames(10);
        EXPECT_EQ(Playing(Port::AUTO_SE1), address) << item;
        // Frees the port, so that the next sound is again expected in AUTO_SE1.
        Manager->StopAutoPort();
    }
    // 5 is padded to three digits, while the four digits of 1234 are kept whole.
    EXPECT_EQ(SoundHelper::SE_IdToAddress(5), "RC_SE_005");
    EXPECT_EQ(SoundHelper::BGM_IdToAddress(1234), "RC_BGM_1234");
}
