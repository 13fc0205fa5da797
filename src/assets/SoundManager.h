#pragma once

#include "assets/ResManager.h"
#include "core/define/Common.h"
#include "engine/tween/Tween.h"

namespace engine {
class SoundClip;
class SoundGroup;
class SoundListener;
class SoundMixer;
class SoundSource;
} // namespace engine
namespace Define::Item {
enum class Id : int32_t;
}

// How a sound is played.
struct PlayOptions {
    Nullable<Define::Common::Port> Port = {}; // if empty, one of AUTO_SE1 to 4
    int32_t Priority = 127;                   // doesn't replace sounds with a higher one; 0 replaces all
    float Volume = 100;
    float FadeSeconds = 0;
    float Pitch = 1;
    // Clips of at least this many seconds are played at the speed of the game's clock.
    Nullable<float> FitsTimeScaleFrom = {};
    bool Overwrites = true; // if false, isn't played while the port is in use
    ResManager::CachePriority CachePriority = ResManager::CachePriority::Se;
    float StartTime = 0;
    Callback<> Played = {}; // when it starts or can't be loaded, but not if it is refused
};

// Plays all music, jingles and effects on eleven ports, each a sound source of its own:
//     SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_014, {.Port = Port::SE3, .Priority = 10});
//     SoundManager::Instance()->PlayBGM(AddressableKeyEnum::RC_BGM_001, 100, 0.5f);
// Volumes go from 0 to 100, those of the mixer's groups are in decibels.
class SoundManager : public SceneSingleton<SoundManager> {
public:
    using Port = Define::Common::Port;
    using MixerGroups = Define::Common::MixerGroups;

    void Play(const Text& _address, const PlayOptions& options = {});
    void Play(int32_t _addresskey, const PlayOptions& options = {}) { Play(GetKeyName(_addresskey), options); }
    void PlaySE(int32_t _addresskey, const PlayOptions& options = {}) { Play(_addresskey, options); }
    void Play(const Shared<SoundClip>& clip, Nullable<Port> port = {}, int32_t priority = 127, float volume = 100);
    void PlaySeItemGet(Define::Item::Id itemId);
    void PlayRandomTabbixVoice();
    // Plays an object's own sound, unless the player has switched effects off. From now on the source doesn't start by
    // itself when it is enabled.
    void PlayIslandSE(const Ref<SoundSource>& source) const;

    // Cross-fades to other music within "dulation" seconds. Does nothing if it is playing already, or the music is
    // fixed.
    void PlayBGM(const Text& _address, float volume = 100, float dulation = 0, float startTime = 0);
    void PlayBGM(int32_t _addresskey, float volume = 100, float dulation = 0, float startTime = 0) {
        PlayBGM(GetKeyName(_addresskey), volume, dulation, startTime);
    }
    void StopBGM(float dulation);
    void PauseBGM() const;
    void UnPauseBGM() const;
    // Changes the volume until the next music starts or ResetBGMVolume is called.
    void SetBGMVolume(float volume, float dulation = 0, Callback<> callback = {});
    void ResetBGMVolume();
    float GetBGMVolume() const;
    void SetBGMPitch(float pitch) const;
    void ResetBGMPitch() const { SetBGMPitch(1); }
    void SetBGMPitchShifter(float value) const;
    // If true, PlayBGM does nothing.
    void SetFixBgm(bool isFix) { IsFixBgm = isFix; }
    bool IsBgmFixed() const { return IsFixBgm; }
    bool IsPlayBGM() const;
    Text GetPlayBGM() const;
    float GetNowPlayBgmVolume() const { return NowPlayBgmVolume; }
    float BgmPlayingTime() const;
    bool IsNearTheEndBgm() const;
    // Saves the current music and its position, so that the island can resume it after a stage.
    void EvacuateIslandBgm();
    const Text& GetIslandBgmEvacuate() const { return IslandBgmEvacuate; }
    float GetIslandBgmTimeEvacuate() const { return IslandBgmTimeEvacuate; }

    // Lowers the music until the jingle ends.
    void PlayJingle(const Text& _address, Nullable<Port> port = {}, int32_t volume = 100);
    void PlayJingle(int32_t _addresskey, Nullable<Port> port = {}, int32_t volume = 100) {
        PlayJingle(GetKeyName(_addresskey), port, volume);
    }

    // Converts the port number in an animation event; a number out of range gives the nearest port for effects. Empty
    // if there is no number.
    static Nullable<Port> EffectPort(const Text& number);
    void Stop(Port port, float fadeSeconds = 0);
    void StopAutoPort();
    void StopAll();
    bool IsPlayPort(int32_t portId) const;
    // Returns whether this sound is playing. Only checks the first port that has it.
    bool isPlayAudioClip(int32_t _addresskey) const;
    Nullable<Port> getAvailablePort() const { return FindFree(Port::SE1); }
    Nullable<Port> getAvailableAutoPort() const { return FindFree(Port::AUTO_SE1); }
    Nullable<Port> getSameAudioAutoPort(const Text& clipName) const;

    void SetMixerGroupVolume(MixerGroups group, float decibels) const;
    float GetMixerGroupVolume(MixerGroups group) const;
    // Switches the music and the effects on or off. Does nothing if there is no manager.
    static void SetSounds(bool music, bool effects);
    void MuteBGM();
    void UnMuteBGM();

    void SetIslandCameraListener(Ref<SoundListener> listener) { AudioListenerIslandCamera = listener; }
    void SwitchAudioListnerToGameMain() const { HearFrom(true); }
    void SwitchAudioListnerToIslandCamera() const { HearFrom(false); }

    static Text GetKeyName(int32_t _addresskey);

    bool IsReady = false; // nothing plays before
    void ReLoad();
    void LateAwake() override;
    void OnStart() override { ReLoad(); }
    void OnUpdate() override;

private:
    struct AudioParameter {
        Ref<SoundSource> Source;
        int32_t Priority = 0;
        float Volume = 0;
        int Loading = 0;      // clips that are being loaded
        uint32_t Cancels = 0; // clips requested before the last one are dropped
        uint64_t PlayFrame = 0;
        Tween Fade;
        bool IsStopping = false; // fades out
    };
    AudioParameter& At(Port port) { return parameters[static_cast<int>(port)]; }
    const AudioParameter& At(Port port) const { return parameters[static_cast<int>(port)]; }
    static bool IsPlaying(const AudioParameter& port);
    static Text ClipName(const AudioParameter& port);
    // Returns a free port among the four from this one on, or an empty value.
    Nullable<Port> FindFree(Port first) const;
    bool IsRefused(Port port, int32_t priority) const;
    void Begin(Port port, const Shared<SoundClip>& clip, const PlayOptions& options);
    void CancelLoads(AudioParameter& port);
    void EndFade(AudioParameter& port);
    void FadeBGM(float volume, float seconds);
    Routine JingleRoutine(Text address, Port port, float volume);
    void HearFrom(bool isGameMain) const;

    Ref<SoundListener> AudioListenerGameMain, AudioListenerIslandCamera;
    Shared<SoundMixer> mixer;
    List<AudioParameter> parameters;
    Port CurrentBGMPort = Port::BGM1;
    bool IsFixBgm = false;
    Text mNowPlayBgm = "", IslandBgmEvacuate = "";
    float NowPlayBgmVolume = 0, IslandBgmTimeEvacuate = 0;
    float MuteCheckTimer = 0;
    Nullable<float> mBeforeMuteBol; // while the music is muted
    Routine mPlayJingleRoutine;
    DESCRIBED(SoundManager);
};
