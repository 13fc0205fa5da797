#include "assets/SoundManager.h"
#include "engine/text/Format.h"
#include "engine/tween/Tweens.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"

// The commands for sounds and music. The story never waits for them.

namespace {

SoundManager& Sound() { return *SoundManager::Instance(); }

// Returns the address for a number above 0, and otherwise the parameter itself.
Text AddressOf(const StoryLine& line, const char* format) {
    const int32_t id = line.Int(0);
    return id > 0 ? Format(format, id) : line.At(0);
}

// Plays a sound, maybe after a delay. It is then played even if the story has ended.
void PlaySound(const Text& address, const StoryLine& line, Nullable<SoundManager::Port> port) {
    const auto play = [=, volume = line.Float(1)] { Sound().Play(address, {.Port = port, .Volume = volume}); };
    if (const float delay = line.Float(2); delay > 0) CallAfter(SoundManager::Instance(), delay, play);
    else play();
}

} // namespace

void StoryCommands::CmdPlaySe(StoryDemoManager&, const StoryLine& line) {
    PlaySound(Format("RC_SE_{0:D3}", line.Int(0)), line, {});
}
void StoryCommands::CmdPlayJingle(StoryDemoManager&, const StoryLine& line) {
    PlaySound(AddressOf(line, "RC_SE_{0:D3}"), line, SoundManager::Port::JINGLE1);
}

void StoryCommands::CmdPlayBgm(StoryDemoManager& story, const StoryLine& line) {
    story.RememberMusic();
    Sound().PlayBGM(AddressOf(line, "RC_BGM_{0:D3}"), line.Float(1));
}
void StoryCommands::CmdStopBgm(StoryDemoManager& story, const StoryLine&) {
    story.RememberMusic();
    Sound().StopBGM(0.5f);
}
void StoryCommands::CmdVolumeBgm(StoryDemoManager&, const StoryLine& line) { Sound().SetBGMVolume(line.Float(0)); }
void StoryCommands::CmdMuteBgm(StoryDemoManager&, const StoryLine&) { Sound().MuteBGM(); }
void StoryCommands::CmdUnMuteBgm(StoryDemoManager&, const StoryLine&) { Sound().UnMuteBGM(); }
