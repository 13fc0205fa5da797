#include "engine/async/Reply.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/stories/StoryTalkSelectUIController.h"
#include "guide/stories/TalkArea.h"

// What the player answers.

// Each answer has its words and the label at which the story goes on.
Routine StoryCommands::CmdStoryTalkSelectStart(StoryDemoManager& story, StoryLine line) {
    const Ref<StoryTalkSelectUIController> choices = story.Area().Choices;
    const Reply<int32_t> chosen;
    choices->Hide();
    choices->Init({line.At(0), line.At(2), line.At(4)}, !line.At(6).IsEmpty(), chosen);
    const int32_t board = co_await chosen.Get();
    co_await choices->FocusTalkSelect(board);
    if (const Text label = line.At(board * 2 + 1); !label.IsEmpty()) story.GoToLabel(label);
}

void StoryCommands::CmdStoryTalkSelectEnd(StoryDemoManager& story, const StoryLine&) { story.Area().Choices->Hide(); }
