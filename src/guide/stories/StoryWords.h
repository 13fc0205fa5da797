#pragma once

#include "engine/async/Routine.h"
#include "guide/stories/StoryLine.h"

#include <span>

class StoryDemoManager;

// The command words of story scripts.
namespace StoryWords {

// What a word does: an immediate action, or a routine for which the story waits.
struct Act {
    constexpr Act(std::nullptr_t = nullptr) {}
    constexpr Act(void (*now)(StoryDemoManager& story, const StoryLine& line)) : Now(now) {}
    constexpr Act(Routine (*play)(StoryDemoManager& story, StoryLine line)) : Play(play) {}
    explicit operator bool() const { return Now || Play; }

    void (*Now)(StoryDemoManager& story, const StoryLine& line) = nullptr;
    Routine (*Play)(StoryDemoManager& story, StoryLine line) = nullptr;
};

struct Row {
    std::string_view Word;
    Act Play;
    Act Skip = nullptr; // used while the player skips the story; has the same lasting effects as Play
};

std::span<const Row> All();
const Row* Find(const Text& word);
// Returns the address of the template that this line needs, or an empty text.
Text TemplateOf(const StoryLine& line);

} // namespace StoryWords
