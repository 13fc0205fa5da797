/*
 * Turns a script into a packed list of commands, and checks such a list for jumps that lead
 * nowhere. PackStory splits lines at white space, so a parameter can't contain a space, and
 * refuses unknown commands. It doesn't look at labels: CheckJumps does that separately, from the
 * packed bytes.
 */
#include "StoryFile.h"

#include "design/stories/TalkDatas.h"
#include "engine/text/Split.h"
#include "guide/stories/StoryWords.h"

#include <sstream>

namespace {

// The commands that lead to labels, and the parameters with these labels.
constexpr struct {
    std::string_view Command;
    // Positions count from 0. The 4 is repeated because a place left out would become 0, and
    // parameter 0 of SELECT_IMAGE would be checked as a label. For JUMP the added zeros merely
    // repeat its check.
    int Labels[3];
} Jumps[] = {{"JUMP", {0}}, {"STORY_TALK_SELECT_START", {1, 3, 5}}, {"SELECT_IMAGE", {3, 4, 4}}};

bool IsBelow(const TalkDatas& story, int line, const Text& label) {
    for (int i = line + 1; i < story.datas.Count() && story.datas[i]->command != "END"; ++i)
        if (story.datas[i]->command == "LABEL" && story.datas[i]->parameters[0] == label) return true;
    return false;
}

} // namespace

Bytes PackStory(const Text& script) {
    TalkDatas story;
    story.version = 1;
    int number = 0;
    for (const Text& line : Split(script, "\n")) {
        // Counts blank lines and comments too, so that errors name the line of the script.
        ++number;
        std::istringstream words(line.Str());
        std::string word;
        if (!(words >> word) || word.starts_with("//")) continue;
        if (!StoryWords::Find(word))
            ThrowError(ErrorKind::Format, "line " + std::to_string(number) + ": no story knows the word " + word);
        const auto command = New<TalkDatas::TalkData>();
        command->command = word;
        for (int i = 0; words >> word; ++i) {
            const Text parameter = word == "-" ? Text("") : Text(word);
            // A new command may already have parameters. The words fill these first, and further
            // ones are appended.
            if (i < command->parameters.Count()) command->parameters[i] = parameter;
            else command->parameters.Add(parameter);
        }
        for (Text& parameter : command->parameters)
            if (parameter.IsAbsent()) parameter = "";
        story.datas.Add(command);
    }
    return TalkDatas::Serialize(story);
}

void CheckJumps(ByteView packed) {
    const Shared<TalkDatas> story = TalkDatas::Deserialize(packed);
    for (int i = 0; i < story->datas.Count(); ++i)
        for (const auto& jump : Jumps) {
            const auto& [command, parameters] = *story->datas[i];
            if (command != jump.Command) continue;
            // Places beyond the last parameter and empty labels, such as those from a "-", are
            // skipped as unused choices.
            for (const int place : jump.Labels)
                if (place < parameters.Count() && !parameters[place].IsEmpty() &&
                    !IsBelow(*story, i, parameters[place]))
                    ThrowError(ErrorKind::Format,
                               "no LABEL " + parameters[place].Str() + " follows its " + command.Str());
        }
}
