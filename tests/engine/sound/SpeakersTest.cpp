#include "engine/sound/Speakers.h"

#include "Tone.h"
#include "engine/async/WorkerPool.h"
#include "engine/crypto/TextForms.h"
#include "engine/sound/OpusSound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/SoundSource.h"
#include "engine/testing/GameTest.h"

#include <cstdlib>

namespace engine {
namespace {

struct SpeakersTest : GameTest {};

TEST_F(SpeakersTest, SoundWhatTheSourcesPlay) {
    setenv("ALSOFT_DRIVERS", "null", true); // an output that nobody hears
    const std::unique_ptr<Speakers> speakers = Speakers::Find();
    ASSERT_TRUE(speakers);
    SoundDevice::Use(speakers.get());
    const Ref<SoundSource> source = SceneObject::Create("source")->AddComponent<SoundSource>();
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

// It is fed to the output at first, and unpacked meanwhile for the next times.
TEST_F(SpeakersTest, SoundPackedClipsEachTime) {
    setenv("ALSOFT_DRIVERS", "null", true);
    const std::unique_ptr<Speakers> speakers = Speakers::Find();
    ASSERT_TRUE(speakers);
    SoundDevice::Use(speakers.get());
    const Shared<Bytes> file = New<Bytes>(BytesOfBase64(Tone));
    const Ref<SoundSource> source = SceneObject::Create("source")->AddComponent<SoundSource>();
    source->SetClip(New<SoundClip>(file, OpusSound(file)));
    for (int time = 0; time < 4; ++time) {
        source->SetLoops(time % 2 == 1);
        source->Play();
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

} // namespace
} // namespace engine
