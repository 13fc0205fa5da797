#pragma once

#include "engine/values/Text.h"

#include <cstdio>
#include <source_location>

// A player whose game runs in a separate process, which can be killed at any time. Commands consist of a word and an
// id; PlayerProcess.cpp lists them.
//     PlayerProcess ann(folder + "/ann", server.Address());
//     const Text id = ann.Do("home");
//     ann.Do("ask", bob);
class PlayerProcess {
public:
    PlayerProcess(const engine::Text& folder, const engine::Text& server);
    ~PlayerProcess() { Kill(); }
    PlayerProcess(const PlayerProcess&) = delete;

    void Begin();                                             // starts the game with its existing files
    void Tell(const char* word, const engine::Text& of = ""); // sends a command without waiting for the answer
    engine::Text Hear(std::source_location place = std::source_location::current());
    engine::Text Do(const char* word, const engine::Text& of = "",
                    std::source_location place = std::source_location::current());
    void Kill();
    void End(); // quits the game; an error in its log fails the test

private:
    int Leave();

    const engine::Text m_Folder;
    int m_Id = 0;
    std::FILE *m_Words = nullptr, *m_Answers = nullptr;
};
