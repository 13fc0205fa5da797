/*
 * Checks sound sources, listeners, the mixer and the reading of sound files without any sound
 * hardware. A source advances with the frames of the game, and after a frame the device in use is
 * handed the list of voices to be heard, each with its final gain. A recording device keeps that
 * list, so the tests can compare what would be heard and how loud. The clips are mostly silent
 * ones of a chosen length, since only time and gain matter here.
 */
#include "Tone.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TestResources.h"
#include "engine/crypto/TextForms.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Transform.h"
#include "engine/sound/OpusSound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/SoundSource.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

// Each call replaces the list, so Voices holds what was last reported and not a history. An empty
// list means silence.
struct Ear : SoundDevice {
    List<SoundVoice> Voices = List<SoundVoice>::Empty();
    void Play(const List<SoundVoice>& voices) override { Voices = voices; }
};

struct SoundTest : GameTest {
    // With one channel and 1000 samples a second, a length of 0.25 seconds takes 250 samples.
    static Shared<SoundClip> Silence(float seconds) {
        return New<SoundClip>(List<int16_t>::OfSize(static_cast<size_t>(seconds * 1000)), 1, 1000);
    }

    TestResources Files;
    Ref<SoundSource> Source = SceneObject::Create("source")->AddComponent<SoundSource>();
};

TEST_F(SoundTest, AdvancesAndEndsWithTheFrames) {
    Source->Play();
    EXPECT_FALSE(Source->IsPlaying()) << "without a clip";
    Source->SetClip(Silence(1));
    Source->SetPosition(0.25f);
    Source->Play();
    EXPECT_EQ(Source->Position(), 0.25f);
    // Two frames of 0.125 seconds lead from 0.25 to 0.5. The times in this test are sums of powers
    // of two, so they can be compared exactly.
    Frames(2, 0.125f);
    EXPECT_EQ(Source->Position(), 0.5f);
    Source->Pause();
    Frames(5, 0.125f);
    EXPECT_FALSE(Source->IsPlaying());
    Source->Resume();
    // At double pitch a frame of 0.125 seconds advances by 0.25, first to 0.75 and then to the end
    // at 1, where the source stops and returns to 0.
    Source->SetPitch(2);
    Frames(1, 0.125f);
    EXPECT_EQ(Source->Position(), 0.75f);
    Frames(1, 0.125f);
    EXPECT_FALSE(Source->IsPlaying());
    EXPECT_EQ(Source->Position(), 0);

    Source->SetLoops(true);
    Source->Play();
    // The pitch is still 2, so five frames advance by 1.25 seconds, and in a clip of one second
    // the loop goes on at 0.25.
    Frames(5, 0.125f);
    EXPECT_EQ(Source->Position(), 0.25f);
    Source->Play();
    EXPECT_EQ(Source->Position(), 0) << "it starts anew";
    Source->SetClip(Silence(2));
    EXPECT_FALSE(Source->IsPlaying());
}

TEST_F(SoundTest, PlaysWhenSwitchedOnAndStopsWhenSwitchedOff) {
    Source->SetClip(Silence(1));
    Source->GetSceneObject()->SetActive(false);
    Source->Play();
    EXPECT_FALSE(Source->IsPlaying());
    // Switching the object on starts the source by itself, as long as SetPlaysOnEnable has not
    // turned that off.
    Source->GetSceneObject()->SetActive(true);
    EXPECT_TRUE(Source->IsPlaying());
    Source->SetEnabled(false);
    EXPECT_FALSE(Source->IsPlaying());
    Source->SetPlaysOnEnable(false);
    Source->SetEnabled(true);
    EXPECT_FALSE(Source->IsPlaying());
}

TEST_F(SoundTest, TellsTheDeviceWhatIsHeardWhere) {
    Ear ear;
    SoundDevice::Use(&ear);
    // A line names a group, the parameter for its volume and, if there is one, the parameter for
    // its pitch.
    Files.Add("Main.mixer", "Master MasterVolume\nMaster/BGM BGMVolume Shift\nMaster/SE SEVolume\n");
    const Shared<SoundMixer> mixer = Resources::Load<SoundMixer>("Main");
    Source->SetClip(Silence(10));
    Source->SetVolume(0.5f);
    Source->SetGroup(mixer->FindGroup("Master/BGM"));
    Source->Play();
    const auto gain = [&] {
        Frames();
        // Returns -1 unless exactly one voice is reported, so a missing voice cannot pass for one
        // with a gain of 0.
        return ear.Voices.Count() == 1 ? ear.Voices[0].Gain : -1;
    };
    EXPECT_EQ(gain(), 0.5f);
    // Volumes are in decibels: -20 is a factor of 0.1, and it reaches the group below Master too,
    // so 0.5 becomes 0.05.
    mixer->Set("MasterVolume", -20);
    EXPECT_FLOAT_EQ(gain(), 0.05f);
    // The lowest volume gives a gain of exactly 0 and not a very small one, while the mixer still
    // returns the -80 that was set.
    mixer->Set("BGMVolume", -80);
    EXPECT_EQ(gain(), 0);
    EXPECT_EQ(mixer->Get("BGMVolume"), Nullable<float>(-80));
    EXPECT_FALSE(mixer->Get("Unknown").HasValue());
    EXPECT_FALSE(mixer->FindGroup("Master/Voices"));

    Source->SetGroup(nullptr);
    Source->SetFlat(false);
    EXPECT_EQ(gain(), 0) << "nobody listens";
    SceneObject::Create("near")->AddComponent<SoundListener>();
    // Of two listeners the one added last counts, so the gain falls with its distance. Once it is
    // disabled, the one at the place of the source takes over with the full 0.5.
    const Ref<SoundListener> far = SceneObject::Create("far")->AddComponent<SoundListener>();
    far->GetTransform()->SetPosition({0, 10.5f, 0});
    EXPECT_EQ(gain(), 0.25f);
    far->SetEnabled(false);
    EXPECT_EQ(gain(), 0.5f);
}

TEST_F(SoundTest, IsHeardWhenTheGameStartsAfterTheDevice) {
    Ear ear;
    SoundDevice::Use(&ear);
    Restart();
    // The source made with the fixture belongs to the game before the restart, so a new one is
    // needed. The device was set earlier and must still be told.
    Source = SceneObject::Create("source")->AddComponent<SoundSource>();
    Source->SetClip(Silence(1));
    Source->Play();
    Frames();
    EXPECT_EQ(ear.Voices.Count(), 1);
}

struct PausesMusic : Component {
    void OnPause(bool paused) override {
        const Ref<SoundSource> source = GetComponent<SoundSource>();
        if (paused) source->Pause();
        else source->Resume();
    }
};

TEST_F(SoundTest, AMinimisedGameIsQuietAtOnce) {
    Ear ear;
    SoundDevice::Use(&ear);
    Source->AddComponent<PausesMusic>();
    Source->SetClip(Silence(10));
    Source->Play();
    Frames();
    EXPECT_EQ(ear.Voices.Count(), 1);
    // The music is paused by a component during the same frame that carries out the request, and
    // the device has to hear of it in that frame, since a paused game may run no more of them.
    FrameLoop::RequestPause(true);
    Frames();
    EXPECT_EQ(ear.Voices.Count(), 0);
    FrameLoop::RequestPause(false);
    Frames();
    EXPECT_EQ(ear.Voices.Count(), 1);
}

TEST_F(SoundTest, ReadsWavFiles) {
    const auto wave = [](int bits) {
        const char head[] = "RIFF....WAVEjunk\3\0\0\0abc\0fmt \20\0\0\0\1\0\2\0\4\0\0\0\20\0\0\0\4\0";
        // The header contains zero bytes, so its length is given. Without it the string would end
        // at the first zero.
        std::string file(head, sizeof(head) - 1);
        return file + std::string{static_cast<char>(bits), 0} + std::string("data\x12\0\0\0", 8) +
               std::string(18, '\1');
    };
    Files.Add("Good.wav", wave(16));
    const Shared<SoundClip> clip = Resources::Load<SoundClip>("Good");
    // The data has 18 bytes and a pair of 16-bit samples takes 4, which makes four whole pairs
    // with 2 bytes left over. At four pairs a second that lasts one second.
    EXPECT_EQ(clip->Length(), 1) << "four samples for each of two channels, and a half one that is left out";
    EXPECT_EQ(clip->Samples()[0], 0x0101);
    ExpectError("Eight.wav");
    Files.Add("Eight.wav", wave(8));
    EXPECT_FALSE(Resources::Load<SoundClip>("Eight"));
}

TEST_F(SoundTest, ReadsOpusFiles) {
    Files.Add("Tone.opus", BytesOfBase64(Tone));
    const Shared<SoundClip> clip = Resources::Load<SoundClip>("Tone");
    EXPECT_EQ(clip->Length(), 0.05f);
    EXPECT_EQ(clip->Channels(), 1);
    const List<int16_t> samples = OpusSound(clip->Packed()).Read(OpusSound::Rate);
    // The peak shows that a tone was decoded and not just silence of the right length.
    EXPECT_GT(*std::max_element(samples.Data(), samples.Data() + samples.Count()), 4000);
    ExpectError("Broken.opus");
    // A hundred Base64 characters are 75 bytes, so the file breaks off early.
    Files.Add("Broken.opus", BytesOfBase64(Tone.substr(0, 100)));
    EXPECT_FALSE(Resources::Load<SoundClip>("Broken"));
}

} // namespace
} // namespace engine
