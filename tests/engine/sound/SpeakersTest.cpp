/*
 * Checks the output through OpenAL, from playing sources down to the rendered samples. Most tests
 * render into memory through a loopback device, which moves on only when samples are asked for, so
 * they take turns: Frames passes the voices to the speakers and Listen renders the next piece.
 * That makes clicks, leftover buffers and pitch measurable. The other way of checking is
 * SoundingCount, which tells how many sounds are playing.
 */
#include "engine/sound/Speakers.h"

#include "Tone.h"
#include "engine/async/WorkerPool.h"
#include "engine/crypto/TextForms.h"
#include "engine/sound/OpusSound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/SoundSource.h"
#include "engine/testing/GameTest.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <cstdlib>
#include <numbers>

namespace engine {
namespace {

struct SpeakersTest : GameTest {};

// Receives the sound output frame by frame.
struct Ear {
    // One rendered piece is 48000 / 60 = 800 samples. The output has one channel, so this is also
    // the number of floats.
    static constexpr int Rate = 48000, PerFrame = Rate / 60;
    ALCdevice* Device = alcLoopbackOpenDeviceSOFT(nullptr);

    std::unique_ptr<Speakers> Connect() const {
        const ALCint format[] = {
            ALC_FORMAT_CHANNELS_SOFT, ALC_MONO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, Rate, 0};
        return std::make_unique<Speakers>(Device, alcCreateContext(Device, format));
    }
    std::vector<float> Listen() const {
        std::vector<float> heard(PerFrame);
        alcRenderSamplesSOFT(Device, heard.data(), PerFrame);
        return heard;
    }
};

TEST_F(SpeakersTest, SoundWhatTheSourcesPlay) {
    // OpenAL Soft reads this variable when it starts, so it has to be set before the device is
    // opened.
    setenv("ALSOFT_DRIVERS", "null", true); // a null device
    const std::unique_ptr<Speakers> speakers = Speakers::Find();
    ASSERT_TRUE(speakers);
    SoundDevice::Use(speakers.get());
    const Ref<SoundSource> source = SceneObject::Create("source")->AddComponent<SoundSource>();
    // 80000 values in two channels at 8000 a second last five seconds, so the single frame of ten
    // seconds at the end goes past the end of the clip.
    source->SetClip(New<SoundClip>(List<int16_t>::OfSize(80000), 2, 8000));
    const auto mixer = New<SoundMixer>("Music Level Shift");
    mixer->Set("Shift", 1.5f);
    source->SetGroup(mixer->FindGroup("Music"));
    source->Play();
    Frames(2);
    EXPECT_EQ(speakers->SoundingCount(), 1);
    source->Pause();
    Frames();
    EXPECT_EQ(speakers->SoundingCount(), 0);
    source->Resume();
    Frames();
    EXPECT_EQ(speakers->SoundingCount(), 1);
    Frames(1, 10);
    EXPECT_EQ(speakers->SoundingCount(), 0);
}

// A compressed clip is decoded while it plays for the first time, and from the decoded samples afterwards.
TEST_F(SpeakersTest, SoundPackedClipsEachTime) {
    const Ear ear;
    const std::unique_ptr<Speakers> speakers = ear.Connect();
    SoundDevice::Use(speakers.get());
    const Shared<Bytes> file = New<Bytes>(BytesOfBase64(Tone));
    const Ref<SoundSource> source = SceneObject::Create("source")->AddComponent<SoundSource>();
    source->SetClip(New<SoundClip>(file, OpusSound(file)));
    for (int time = 0; time < 4; ++time) {
        // The rounds with an odd number loop. After a frame of ten seconds they still sound and
        // the others have ended, so the expected count is 0, 1, 0, 1.
        source->SetLoops(time % 2 == 1);
        source->Play();
        // The tone lasts only a twentieth of a second, so this frame has to be much shorter for
        // the sound to be caught playing.
        Frames(1, 0.001f);
        EXPECT_EQ(speakers->SoundingCount(), 1) << time;
        FinishWorkers();
        Frames(1, 10);
        EXPECT_EQ(speakers->SoundingCount(), time % 2) << time;
        source->Stop();
        Frames();
        EXPECT_EQ(speakers->SoundingCount(), 0) << time;
    }
}

TEST_F(SpeakersTest, DoNotClickWhenASoundIsCutOff) {
    const Ear ear;
    const std::unique_ptr<Speakers> speakers = ear.Connect();
    SoundDevice::Use(speakers.get());
    auto samples = List<int16_t>::OfSize(Ear::Rate);
    // A constant level has no steps of its own, so any jump between neighbouring samples comes
    // from the way the sound is cut off.
    for (int16_t& sample : samples) sample = 16000;
    const Ref<SoundSource> source = SceneObject::Create("source")->AddComponent<SoundSource>();
    source->SetClip(New<SoundClip>(samples, 1, Ear::Rate));
    source->Play();
    for (int i = 0; i < 3; ++i) {
        Frames();
        ear.Listen();
    }
    // Holds the last sample before the stop, so the step into the first piece after it is measured
    // too. An abrupt end would be a jump of more than 0.2, far over the limit of 0.01.
    float before = ear.Listen().back(), greatest = 0;
    EXPECT_GT(before, 0.2f);
    source->Stop();
    for (int i = 0; i < 10; ++i) {
        Frames();
        for (const float sample : ear.Listen())
            greatest = std::max(greatest, std::abs(sample - std::exchange(before, sample)));
    }
    EXPECT_EQ(before, 0);
    EXPECT_LT(greatest, 0.01f);
    SoundDevice::Use(nullptr);
}

TEST_F(SpeakersTest, KeepNoMemoryOfWhatIsCutOffForGood) {
    const Ear ear;
    const std::unique_ptr<Speakers> speakers = ear.Connect();
    SoundDevice::Use(speakers.get());
    // OpenAL has no call that lists its buffers, so the low ids are tried one by one. This counts
    // in the current context.
    const auto buffers = [] {
        int count = 0;
        for (unsigned id = 1; id < 100; ++id) count += alIsBuffer(id);
        return count;
    };
    for (int i = 0; i < 5; ++i) {
        const Ref<SoundSource> source = SceneObject::Create("source")->AddComponent<SoundSource>();
        source->SetClip(New<SoundClip>(List<int16_t>::OfSize(Ear::Rate), 1, Ear::Rate));
        source->Play();
        Frames(2);
        EXPECT_EQ(buffers(), 1);
        Destroy(source->GetSceneObject());
        // The rendering has to go on after the source is gone, because the sound fades out before
        // its buffer can be released. Five rounds show that nothing adds up.
        for (int frame = 0; frame < 10; ++frame) {
            Frames();
            ear.Listen();
        }
        EXPECT_EQ(buffers(), 0);
    }
    SoundDevice::Use(nullptr);
}

TEST_F(SpeakersTest, ShiftThePitchByAnyShareOfASemitone) {
    const Ear ear;
    const std::unique_ptr<Speakers> speakers = ear.Connect();
    SoundDevice::Use(speakers.get());
    // Four seconds of sound outlast the 2.5 seconds that are rendered for each shift, so the end
    // of the clip does not disturb the count.
    auto samples = List<int16_t>::OfSize(Ear::Rate * 4);
    for (int i = 0; i < samples.Count(); ++i)
        samples[i] = static_cast<int16_t>(16000 * std::sin(2 * std::numbers::pi * 440 * i / Ear::Rate));
    const auto mixer = New<SoundMixer>("Music Level Shift");
    for (const float shift : {1.25f, 0.8f}) { // 3.86 semitones up and down
        const Ref<SoundSource> source = SceneObject::Create("source")->AddComponent<SoundSource>();
        source->SetClip(New<SoundClip>(samples, 1, Ear::Rate));
        source->SetGroup(mixer->FindGroup("Music"));
        mixer->Set("Shift", shift);
        source->Play();
        int waves = 0;
        float before = 0;
        for (int frame = 0; frame < 150; ++frame) {
            Frames();
            for (const float sample : ear.Listen()) {
                // Counts the moments when the signal rises through zero, one for each wave. The
                // first 30 pieces are left out so that the start does not count.
                waves += frame >= 30 && before < 0 && sample >= 0;
                before = sample;
            }
        }
        // The 120 counted pieces of 800 samples are two seconds, so half the count is the
        // frequency: 550 for a shift of 1.25 and 352 for 0.8.
        EXPECT_NEAR(waves / 2.0, 440 * shift, 3);
        source->Stop();
        Frames();
    }
    SoundDevice::Use(nullptr);
}

} // namespace
} // namespace engine
