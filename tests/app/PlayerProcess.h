#pragma once

#include "engine/values/Text.h"

#include <cstdio>
#include <source_location>

// A player with a game in a process of its own, which can be killed at any moment. It does what it is told by a word
// and an id; PlayerProcess.cpp holds the words.
//     PlayerProcess ann(folder + "/ann", server.Address());
//     const Text id = ann.Do("home");
//     ann.Do("ask", bob);
class PlayerProcess {
public:
    PlayerProcess(const engine::Text& folder, const engine::Text& server);
    ~PlayerProcess() { Kill(); }
    PlayerProcess(const PlayerProcess&) = delete;

    void Begin();                                             // anew, with the files as they are
    void Tell(const char* word, const engine::Text& of = ""); // and doesn't wait for it
    engine::Text Hear(std::source_location place = std::source_location::current());
    engine::Text Do(const char* word, const engine::Text& of = "",
                    std::source_location place = std::source_location::current());
    void Kill();
    void End(); // by itself; an error in its log fails the test

private:
    int Leave();

    const engine::Text m_Folder;
    int m_Id = 0;
    std::FILE *m_Words = nullptr, *m_Answers = nullptr;
};
