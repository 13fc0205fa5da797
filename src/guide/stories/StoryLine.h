#pragma once

#include "core/define/Story.h"
#include "design/stories/TalkDatas.h"
#include "engine/values/Vector3.h"

// A command of a story's script, with the step of the island to which the story belongs. Missing parameters are read as
// an empty text, and invalid numbers as 0 or the given default.
class StoryLine {
public:
    StoryLine(const Shared<TalkDatas::TalkData>& data, int32_t progressId) : m_Data(data), ProgressId(progressId) {}

    Text Command() const { return m_Data ? m_Data->command : Text(""); }
    Text At(int i) const;
    int32_t Int(int i, int32_t otherwise = 0) const;
    float Float(int i, float otherwise = 0) const;
    Vector3 Vector(int i) const;
    Define::Story::POSKIND Place(int i) const; // L1 if it is invalid
    Text Words(int i) const { return Words(At(i)); }

    // Returns a text of a story, in which the player's name is inserted.
    static Text Words(const Text& key);

private:
    Shared<TalkDatas::TalkData> m_Data;

public:
    int32_t ProgressId = -1;
};
