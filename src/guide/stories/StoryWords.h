#pragma once

#include "engine/async/Routine.h"
#include "guide/stories/StoryLine.h"

#include <span>

class StoryDemoManager;

// The words in which the scripts of stories are written.
namespace StoryWords {

// What a word does: at once, or in a routine, for whose end the story waits.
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
    Act Skip = nullptr; // while the player skips the story: leaves everything as the word would
};

std::span<const Row> All();
const Row* Find(const Text& word);
// The address of the template that the line will need, or an empty text.
Text TemplateOf(const StoryLine& line);

} // namespace StoryWords
