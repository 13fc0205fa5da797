/*
 * Keeps a list of all event kinds, through which the game finds one by its type, its stages or a
 * dialog's address. Each object enters itself on construction and leaves on destruction, so the
 * list holds no dangling pointers. The rest is the default behaviour that a kind may override.
 */
#include "events/GameEvent.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/text/Format.h"

#include <vector>

using Define::Stage::EventType;

namespace {

// A function-local static, because events register before main.
std::vector<const GameEvent*>& All() {
    static std::vector<const GameEvent*> s_All;
    return s_All;
}

} // namespace

GameEvent::GameEvent(Type type, const char* name, EventType stages) : Kind(type), Stages(stages), Name(name) {
    All().push_back(this);
}
GameEvent::~GameEvent() { std::erase(All(), this); }

const GameEvent* GameEvent::Find(Type type) {
    for (const GameEvent* event : All())
        if (event->Kind == type) return event;
    return nullptr;
}

const GameEvent* GameEvent::Find(EventType stages) {
    // Events without stages of their own have None too, so None must not match them.
    for (const GameEvent* event : All())
        if (event->Stages == stages && stages != EventType::None) return event;
    return nullptr;
}

const GameEvent* GameEvent::FindByDialog(std::string_view address) {
    const GameEvent* found = nullptr; // prefers the longest name, since one may begin with another
    // With the names Foo and FooBar, the address FooBarStart fits both, and FooBar wins in either
    // order of registration.
    for (const GameEvent* event : All())
        if (address.starts_with(event->Name) && (!found || std::string_view(event->Name).starts_with(found->Name)))
            found = event;
    return found;
}

Task<> GameEvent::TellOfWin(const Shared<WinParamter>& win) {
    // Stops at the first task, so later events aren't asked about this win.
    for (const GameEvent* event : All())
        if (const Task<> show = event->TellWin(win)) return show;
    return {};
}

Text GameEvent::AddressOf(const char* dialog) const {
    // Pads the number to five digits: Foo, Start and 7 give FooStart_00007. Value needs a running
    // event.
    return Format("{0}{1}_{2:D5}", Name, dialog, Running().Value().DataId);
}

// Unlike the empty task that TellWin returns by default, these are real tasks that finish at once.
Task<> GameEvent::LoadIcons() const { co_return; }
Task<> GameEvent::SellBox() const { co_return; }

void GameEvent::PlayMusic(float fade) const {
    constexpr float Volume = 90, FirstNote = 0.1f;
    const Nullable<About> about = Running();
    if (!about.HasValue() || about.Value().Music.IsEmpty()) return;
    const Ref<SoundManager> sound = SoundManager::Instance();
    sound->SetFixBgm(false);
    // Once it is over, the event's own volume and pitch no longer apply. Before that, a
    // MusicVolume of 0.5 plays at 45.
    if (about.Value().IsOver) sound->PlayBGM(AddressableKeyEnum::RC_BGM_035, Volume, fade, FirstNote);
    else sound->PlayBGM(about.Value().Music, Volume * about.Value().MusicVolume, fade);
    sound->SetBGMPitch(about.Value().IsOver ? 1 : about.Value().MusicPitch);
    sound->SetFixBgm(true); // overrides the island's music
}
