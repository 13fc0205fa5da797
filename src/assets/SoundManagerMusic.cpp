/*
 * Plays music on two ports in turn, so that the old piece can fade out on one while the new one
 * fades in on the other. CurrentBGMPort names the port of the latest request, and the other
 * methods act on it. Fades change the source's volume but not the port's Volume, which stays the
 * level to return to.
 */
#include "assets/SoundManager.h"
#include "engine/async/Wait.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/SoundSource.h"
#include "engine/tween/ValueMotion.h"

void SoundManager::PlayBGM(const Text& _address, float volume, float dulation, float startTime) {
    if (IsFixBgm) return;
    AudioParameter& current = At(CurrentBGMPort);
    if (current.Loading > 0) {
        // This music hasn't begun, so dropping its load is enough and there is nothing to fade.
        CancelLoads(current);
    } else if (IsPlaying(current)) {
        if (ClipName(current) == _address) {
            // It was about to end.
            if (current.IsStopping) FadeBGM(current.Volume, dulation);
            return;
        }
        // Must come before the ports are switched, since StopBGM acts on CurrentBGMPort.
        StopBGM(dulation);
    }
    CurrentBGMPort = CurrentBGMPort == Port::BGM1 ? Port::BGM2 : Port::BGM1;
    // Priority 0 is never refused, so the new music can take a port that is still fading out.
    Play(_address, {.Port = CurrentBGMPort,
                    .Priority = 0,
                    .Volume = volume,
                    .FadeSeconds = dulation,
                    .CachePriority = ResManager::CachePriority::Manual,
                    .StartTime = startTime});
    // Set at the request and not when the clip arrives, so a pitch chosen during loading survives;
    // Begin keeps it for music.
    SetBGMPitch(1);
    mNowPlayBgm = _address;
    NowPlayBgmVolume = volume;
}

void SoundManager::StopBGM(float dulation) {
    const Port port = CurrentBGMPort;
    AudioParameter& current = At(port);
    if (current.Loading > 0) return CancelLoads(current);
    // Remembers the port by value, because CurrentBGMPort may name the other one by the time the
    // fade ends.
    const auto stop = [this, port] {
        At(port).IsStopping = false;
        At(port).Source->Stop();
        const Text name = ClipName(At(port));
        if (!name.IsEmpty()) ResManager::Instance()->RemoveAddressableCache(name);
    };
    EndFade(current);
    if (dulation == 0) return stop();
    FadeBGM(0, dulation);
    // FadeBGM clears this flag and replaces the tween, so the flag and the handler must be set
    // after it.
    current.IsStopping = true;
    current.Fade.OnComplete(this, stop);
}

void SoundManager::FadeBGM(float volume, float seconds) {
    AudioParameter& current = At(CurrentBGMPort);
    EndFade(current);
    current.Fade = TweenProperty<&SoundSource::Volume, &SoundSource::SetVolume>(current.Source, volume / 100, seconds);
    if (seconds <= 0) current.Fade.Complete();
}

void SoundManager::SetBGMVolume(float volume, float dulation, Callback<> callback) {
    FadeBGM(volume, dulation);
    // Without a duration the fade has already completed in FadeBGM, so the callback is called
    // directly.
    if (dulation <= 0) callback();
    else At(CurrentBGMPort).Fade.OnComplete(this, [callback] { callback(); });
}

void SoundManager::ResetBGMVolume() { SetBGMVolume(At(CurrentBGMPort).Volume); }
float SoundManager::GetBGMVolume() const { return At(CurrentBGMPort).Source->Volume() * 100; }
void SoundManager::PauseBGM() const { At(CurrentBGMPort).Source->Pause(); }
void SoundManager::UnPauseBGM() const { At(CurrentBGMPort).Source->Resume(); }
void SoundManager::SetBGMPitch(float pitch) const { At(CurrentBGMPort).Source->SetPitch(pitch); }
void SoundManager::SetBGMPitchShifter(float value) const {
    if (mixer) mixer->Set("BGMPitchShifter", value);
}

bool SoundManager::IsPlayBGM() const { return !parameters.IsEmpty() && IsPlaying(At(CurrentBGMPort)); }
Text SoundManager::GetPlayBGM() const { return IsPlayBGM() ? mNowPlayBgm : Text(""); }
float SoundManager::BgmPlayingTime() const { return parameters.IsEmpty() ? 0 : At(CurrentBGMPort).Source->Position(); }

// A clip of 60 seconds is near its end once its position is past 55. Without a clip the answer is
// false.
bool SoundManager::IsNearTheEndBgm() const {
    const Shared<SoundClip>& clip = At(CurrentBGMPort).Source->GetClip();
    return clip && clip->Length() - BgmPlayingTime() < 5;
}

void SoundManager::EvacuateIslandBgm() {
    IslandBgmEvacuate = GetPlayBGM();
    IslandBgmTimeEvacuate = BgmPlayingTime();
}

// By several at once the volume comes back with the first who is done.
void SoundManager::MuteBGM() {
    // Only the first mute saves the level; a second one would save silence.
    if (!mBeforeMuteBol.HasValue()) mBeforeMuteBol = GetMixerGroupVolume(MixerGroups::BGM);
    SetMixerGroupVolume(MixerGroups::BGM, SoundMixer::Silence);
}

void SoundManager::UnMuteBGM() {
    if (mBeforeMuteBol.HasValue()) SetMixerGroupVolume(MixerGroups::BGM, mBeforeMuteBol.Value());
    mBeforeMuteBol = nullptr;
}

void SoundManager::PlayJingle(const Text& _address, Nullable<Port> port, int32_t volume) {
    // Otherwise the earlier jingle's routine would raise the music again during the new one.
    mPlayJingleRoutine.Stop();
    mPlayJingleRoutine = StartRoutine(JingleRoutine(_address, port.ValueOr(Port::JINGLE1), static_cast<float>(volume)));
}

// Takes its arguments by value, as it runs on after PlayJingle has returned. A volume of 80 falls
// to 24 and later returns to 80.
Routine SoundManager::JingleRoutine(Text address, Port port, float volume) {
    // Music that is ending, or has not begun, keeps its own volume.
    const auto fade = [this](float share, float seconds) {
        AudioParameter& current = At(CurrentBGMPort);
        if (!current.IsStopping) FadeBGM(share * current.Volume, seconds);
    };
    fade(0.3f, 0.3f);
    // Leaves time for the fade of 0.3 seconds to finish before the jingle is requested.
    co_await Seconds(0.6);
    Play(address, {.Port = port, .Volume = volume});
    // Whether it begins, is refused or cannot be loaded.
    co_await Until([=, this] { return At(port).Loading == 0; });
    // Needs the wait for loading before it, since a port with nothing but a loading clip isn't
    // playing and this would end at once.
    co_await Until([=, this] { return !IsPlayPort(static_cast<int32_t>(port)); });
    fade(1, 0.8f);
}
