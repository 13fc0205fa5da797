#include "StoryFile.h"

#include "design/stories/TalkDatas.h"
#include "engine/text/Split.h"
#include "guide/stories/StoryWords.h"

#include <sstream>

Bytes PackStory(const Text& script) {
    TalkDatas story;
    story.version = 1;
    for (const Text& line : Split(script, "\n")) {
        std::istringstream words(line.Str());
        std::string word;
        if (!(words >> word) || word.starts_with("//")) continue;
        if (!StoryWords::Find(word)) ThrowError(ErrorKind::Format, "no story knows the word " + word);
        const auto command = New<TalkDatas::TalkData>();
        command->command = word;
        for (int i = 0; words >> word; ++i) {
            const Text parameter = word == "-" ? Text("") : Text(word);
            if (i < command->parameters.Count()) command->parameters[i] = parameter;
            else command->parameters.Add(parameter);
        }
        for (Text& parameter : command->parameters)
            if (parameter.IsAbsent()) parameter = "";
        story.datas.Add(command);
    }
    return TalkDatas::Serialize(story);
}
