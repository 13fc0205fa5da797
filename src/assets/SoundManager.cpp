/*
 * Plays clips on a list of ports whose index is the Port value. LateAwake creates the sources, and
 * ReLoad then opens playback by setting IsReady. A request by address chooses a port, passes the
 * checks on priority and duplicates, and loads the clip asynchronously; Begin starts it when it
 * arrives. In between, the port's Loading and Cancels tell whether the clip is still wanted, which
 * Stop and the music methods rely on as well.
 */
#include "assets/SoundManager.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/AddressableKeyHelper.h"
#include "core/define/Item.h"
#include "core/define/LocalSettingFlag.h"
#include "core/hooks/PlayerHooks.h"
#include "engine/frame/Time.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/SoundSource.h"
#include "engine/text/Parse.h"
#include "engine/tween/ValueMotion.h"
#include "engine/values/Random.h"

COMPONENT(SoundManager, FIELD(AudioListenerGameMain));

namespace Key = AddressableKeyEnum;
using Option = Define::LocalSettingFlag::Id;

namespace {

constexpr int32_t c_CatVoices[] = {Key::RC_SE_034, Key::RC_SE_035, Key::RC_SE_036, Key::RC_SE_037,
                                   Key::RC_SE_038, Key::RC_SE_039, Key::RC_SE_040, Key::RC_SE_041,
                                   Key::RC_SE_043, Key::RC_SE_044, Key::RC_SE_045};

// Gives the name of the mixer's parameter for a group. Any group besides SE and BGM gets the
// master level.
const char* LevelOf(SoundManager::MixerGroups group) {
    switch (group) {
        case SoundManager::MixerGroups::SE: return "SEVolume";
        case SoundManager::MixerGroups::BGM: return "BGMVolume";
        default: return "MasterVolume";
    }
}

} // namespace

Text SoundManager::GetKeyName(int32_t _addresskey) { return AddressableKeyHelper::GetAddress(_addresskey); }

void SoundManager::LateAwake() {
    AutoDestroy = false;
    mixer = Resources::Load<SoundMixer>("Audio/tavroAudioMixer");
    const Shared<SoundGroup> music = mixer ? mixer->FindGroup("Master/BGM") : nullptr;
    const Shared<SoundGroup> effects = mixer ? mixer->FindGroup("Master/SE") : nullptr;
    // Must run in the order of Port, because At uses the port's value as an index into parameters.
    for (int port = 0; port < static_cast<int>(Port::Length); ++port) {
        // The ports up to BGM2 loop and belong to the music group; jingles and effects play once.
        const bool isMusic = port <= static_cast<int>(Port::BGM2);
        const Ref<SoundSource> source = GetSceneObject()->AddComponent<SoundSource>();
        source->SetPlaysOnEnable(false);
        source->SetGroup(isMusic ? music : effects);
        source->SetLoops(isMusic);
        parameters.Add({source});
    }
}

void SoundManager::ReLoad() {
    SetMixerGroupVolume(MixerGroups::MASTER, 0);
    IsReady = true;
}

void SoundManager::OnUpdate() {
    // Adds up frame times, so that the options are looked up about once a second and not in each
    // frame.
    MuteCheckTimer += Time::Delta();
    if (MuteCheckTimer < 1) return;
    MuteCheckTimer = 0;
    // Whatever has raised a level: the player's choice holds.
    if (!PlayerHooks::Option(Option::UseBGM)) SetMixerGroupVolume(MixerGroups::BGM, SoundMixer::Silence);
    if (!PlayerHooks::Option(Option::UseSE)) SetMixerGroupVolume(MixerGroups::SE, SoundMixer::Silence);
}

bool SoundManager::IsPlaying(const AudioParameter& port) { return port.Source && port.Source->IsPlaying(); }
Text SoundManager::ClipName(const AudioParameter& port) {
    return port.Source && port.Source->GetClip() ? port.Source->GetClip()->Name() : Text();
}

Nullable<SoundManager::Port> SoundManager::FindFree(Port first) const {
    for (int port = static_cast<int>(first); port < static_cast<int>(first) + 4; ++port)
        if (!IsPlaying(parameters[port])) return static_cast<Port>(port);
    return nullptr;
}

Nullable<SoundManager::Port> SoundManager::getSameAudioAutoPort(const Text& clipName) const {
    for (const Port port : {Port::AUTO_SE1, Port::AUTO_SE2, Port::AUTO_SE3, Port::AUTO_SE4})
        if (IsPlaying(At(port)) && ClipName(At(port)) == clipName) return port;
    return nullptr;
}

// Only a port that is playing can refuse. Against a sound of priority 127, a request with 10 is
// refused, while one with 127 or 0 replaces it.
bool SoundManager::IsRefused(Port port, int32_t priority) const {
    return priority > 0 && IsPlayPort(static_cast<int32_t>(port)) && At(port).Priority > priority;
}

void SoundManager::Play(const Text& _address, const PlayOptions& options) {
    if (!IsReady) return;
    // Prefers a free automatic port, then the one already playing this sound, which restarts it,
    // and finally AUTO_SE1.
    const Port automatic = getAvailableAutoPort().ValueOr(getSameAudioAutoPort(_address).ValueOr(Port::AUTO_SE1));
    const Port port = options.Port.ValueOr(automatic);
    AudioParameter& parameter = At(port);
    if (!options.Overwrites && IsPlaying(parameter)) return;
    if (IsRefused(port, options.Priority)) return;
    // Asked for twice in one frame it starts once.
    if (options.Priority == parameter.Priority && parameter.PlayFrame == Time::FrameCount() &&
        parameter.Source->Position() == options.StartTime && ClipName(parameter) == _address)
        return;

    // Counts from the request on, even while the clip loads and an older one still plays.
    parameter.Priority = options.Priority;
    ++parameter.Loading;
    // Identifies the request. If Cancels is 2 now and Stop raises it to 3, the clip finds a
    // different number on arrival and is dropped. Loading isn't lowered then, since CancelLoads
    // has already set it to 0.
    const uint32_t cancels = parameter.Cancels;
    // Whether the clip, or its failure, still matters to the port.
    const auto arrive = [this, port, cancels] {
        const bool isWanted = At(port).Cancels == cancels;
        if (isWanted) --At(port).Loading;
        return isWanted;
    };
    const auto fail = [=] {
        arrive();
        options.Played();
    };
    ResManager::Instance()->AddressableLoadAsset<SoundClip>(_address,
                                                            {this,
                                                             [=, this](const Shared<SoundClip>& clip) {
                                                                 if (!arrive()) return;
                                                                 // ClipName is compared with addresses, and StopBGM
                                                                 // uses it to remove the clip from the cache, so the
                                                                 // name has to be the address.
                                                                 clip->SetName(_address);
                                                                 Begin(port, clip, options);
                                                                 // Lets the check for duplicates recognise a second
                                                                 // request in the frame in which the sound started.
                                                                 At(port).PlayFrame = Time::FrameCount();
                                                                 options.Played();
                                                             }},
                                                            options.CachePriority, {this, fail}, {this, fail});
}

void SoundManager::Begin(Port port, const Shared<SoundClip>& clip, const PlayOptions& options) {
    AudioParameter& parameter = At(port);
    // A fade left over from the previous sound would go on changing the volume, and could stop the
    // source at its end.
    EndFade(parameter);
    SoundSource& source = *parameter.Source;
    source.SetClip(clip);
    const Nullable<float>& from = options.FitsTimeScaleFrom;
    const float pitch = port <= Port::BGM2 ? source.Pitch() : options.Pitch; // of music since it was asked for
    // With a limit of 2 seconds, a clip of 3 seconds takes the clock's scale as its pitch, while
    // one of 1 second keeps the ordinary pitch.
    source.SetPitch(from.HasValue() && clip->Length() >= from.Value() ? Time::Scale() : pitch);
    // Keeps the full volume from 0 to 100, whatever fades do to the source. Music returns to it
    // after a jingle or ResetBGMVolume.
    parameter.Volume = options.Volume;
    // The source takes 0 to 1, so 50 becomes 0.5. With a fade it starts silent and the tween
    // raises it.
    source.SetVolume(options.FadeSeconds > 0 ? 0 : options.Volume / 100);
    if (options.FadeSeconds > 0)
        parameter.Fade = TweenProperty<&SoundSource::Volume, &SoundSource::SetVolume>(
                             parameter.Source, options.Volume / 100, options.FadeSeconds)
                             .SetEase(Ease::OutQuart);
    source.SetPosition(options.StartTime);
    source.Play();
}

void SoundManager::Play(const Shared<SoundClip>& clip, Nullable<Port> wanted, int32_t priority, float volume) {
    if (!IsReady || !clip) return;
    const Port port = wanted.ValueOr(getAvailableAutoPort().ValueOr(Port::AUTO_SE1));
    if (IsRefused(port, priority)) return;
    At(port).Priority = priority;
    // Passes on the port's present pitch, because Begin would otherwise set an effect's pitch to
    // the default of 1.
    Begin(port, clip, {.Volume = volume, .Pitch = At(port).Source->Pitch()});
}

// Items outside these ranges make no sound.
void SoundManager::PlaySeItemGet(Define::Item::Id itemId) {
    const int32_t id = static_cast<int32_t>(itemId);
    if (id == 1 || id == 2) Play(Key::RC_SE_017); // jewels
    // Boosters, and lives without end for a time.
    else if ((id >= 10001 && id <= 11808) || (id >= 100 && id <= 107)) Play(Key::RC_SE_023);
}

void SoundManager::PlayRandomTabbixVoice() {
    // The bound follows the size of the list, so voices can be added there alone.
    Play(c_CatVoices[Random::Range(0, static_cast<int>(std::size(c_CatVoices)))], {.Volume = 50});
}

// The source belongs to the object and not to a port, so priorities, Stop and StopAll don't apply
// to it.
void SoundManager::PlayIslandSE(const Ref<SoundSource>& source) const {
    source->SetPlaysOnEnable(false);
    if (IsReady && PlayerHooks::Option(Option::UseSE)) source->Play();
}

// Makes clips that are still on their way arrive with an outdated number, so Play ignores them.
// Loading restarts at 0 for the requests that follow.
void SoundManager::CancelLoads(AudioParameter& port) {
    ++port.Cancels;
    port.Loading = 0;
}

// Clears the flag together with the fade, so that PlayBGM doesn't take music for ending when its
// fade-out is gone.
void SoundManager::EndFade(AudioParameter& port) {
    port.Fade.Kill();
    port.IsStopping = false;
}

// Text that isn't a number gives SE1. The clamp relies on the effect ports lying in one run from
// SE1 to AUTO_SE4.
Nullable<SoundManager::Port> SoundManager::EffectPort(const Text& number) {
    if (number.IsEmpty()) return {};
    constexpr auto First = static_cast<int32_t>(Port::SE1), Last = static_cast<int32_t>(Port::AUTO_SE4);
    return static_cast<Port>(std::clamp(ParseOr<int32_t>(number.View(), First), First, Last));
}

void SoundManager::Stop(Port port, float fadeSeconds) {
    AudioParameter& parameter = At(port);
    // Without this, a clip requested earlier could start after the stop.
    CancelLoads(parameter);
    EndFade(parameter);
    if (fadeSeconds <= 0) return parameter.Source->Stop();
    parameter.Fade = TweenProperty<&SoundSource::Volume, &SoundSource::SetVolume>(parameter.Source, 0.0f, fadeSeconds);
    // Holds the source itself, so the end of the fade doesn't depend on the parameter reference.
    parameter.Fade.OnComplete(this, [source = parameter.Source] { source->Stop(); });
}

void SoundManager::StopAutoPort() {
    for (const Port port : {Port::AUTO_SE1, Port::AUTO_SE2, Port::AUTO_SE3, Port::AUTO_SE4}) Stop(port);
}

void SoundManager::StopAll() {
    for (AudioParameter& port : parameters) {
        EndFade(port);
        port.Source->Stop();
    }
}

// Takes a plain number, so the range is checked before indexing. This also makes it false while
// there are no ports.
bool SoundManager::IsPlayPort(int32_t portId) const {
    return portId >= 1 && portId < parameters.Count() && IsPlaying(parameters[portId]);
}

bool SoundManager::isPlayAudioClip(int32_t _addresskey) const {
    const Text address = GetKeyName(_addresskey);
    const AudioParameter* port = parameters.Find([&](const AudioParameter& each) { return ClipName(each) == address; });
    return port && IsPlaying(*port);
}

void SoundManager::SetMixerGroupVolume(MixerGroups group, float decibels) const {
    if (mixer) mixer->Set(LevelOf(group), decibels);
}

// Without a mixer or a value for the group the result is 0 decibels, which is the unchanged level.
float SoundManager::GetMixerGroupVolume(MixerGroups group) const {
    return mixer ? mixer->Get(LevelOf(group)).ValueOr(0) : 0;
}

void SoundManager::SetSounds(bool music, bool effects) {
    // Checked first because this is static and may be called when there is no instance.
    if (!IsExist()) return;
    for (const auto& [group, isOn] : {std::pair(MixerGroups::BGM, music), {MixerGroups::SE, effects}})
        Instance()->SetMixerGroupVolume(group, isOn ? 0 : SoundMixer::Silence);
}

// Switches both listeners together, so that one hears when the other doesn't. Either may be unset.
void SoundManager::HearFrom(bool isGameMain) const {
    if (AudioListenerGameMain) AudioListenerGameMain->SetEnabled(isGameMain);
    if (AudioListenerIslandCamera) AudioListenerIslandCamera->SetEnabled(!isGameMain);
}
