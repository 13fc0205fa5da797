#pragma once

#include "engine/values/Text.h"

#include <string_view>
#include <vector>

// A sound written as notes. The first line gives the beats a minute; each other line is a voice from the beginning:
// its instrument, its volume, and notes with their lengths in beats. "-" is a rest, and "+" joins the notes of a chord.
//     132
//     # when a present is opened
//     bell 0.5  C5 E5 G5 C6:3
//     wood 0.3  C4:2 G3+C4:4
class Tune {
public:
    explicit Tune(const engine::Text& notes);

    std::string ToWav() const;

private:
    void AddNote(std::string_view instrument, float volume, std::string_view name, float start, float seconds);

    std::vector<float> m_Samples;
};
