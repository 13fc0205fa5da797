/*
 * Lets the player answer in a talk or choose the design of a building, then sends the story to the
 * label that belongs to the choice. An answer arrives through a Reply, while a design arrives in
 * story.mSelectKind, which CmdSelectImage clears and then watches. CmdSelectImageInfo lines must
 * store the pictures before CmdSelectImage runs, and CmdSelectImageEnd empties them again. The
 * mask has separate commands, whose skip variants set the final state at once.
 */
#include "analytics/IslandLogs.h"
#include "app/TalkView.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "engine/async/Reply.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/stories/StorySelector.h"
#include "guide/stories/StoryTalkSelectUIController.h"
#include "guide/stories/TalkArea.h"
#include "save/UserData.h"
#include "save/island/Island.h"

// The commands for the player's choices.

namespace {

using SELECT_KIND = Define::Story::SELECT_KIND;

// Darkness is the alpha at which the mask comes to rest.
constexpr float MaskSeconds = 0.3f, Darkness = 0.5f;

// Saves the chosen design at once, since the step of the island to which the story belongs is already saved.
void KeepDesign(const StoryLine& line, int32_t design) {
    const int32_t section = line.Int(0), place = line.Int(1);
    Data::UserData::Instance()->mIsland->SetSelectionPerSectionDic(section, place, design);
    // The choice must be set in the island's data before this call, or the old data would be
    // saved.
    Data::UserData::Instance()->SaveIslandData();
    const Shared<IslandSelectBuildingData> buildings = GetTables().IslandSelectBuildingMasterData;
    const auto building =
        buildings ? buildings->GetInfoFromSectionIdAndSelectionAndChoiceId(section, place, design) : nullptr;
    const Shared<IslandData> steps = GetTables().IslandMasterData;
    // A design or step that the tables don't contain is logged with the id 0 or an empty name; the
    // choice itself is saved by then.
    ActionLog::Send_build_choice({.task_id = line.ProgressId,
                                  .task_name = steps ? steps->GetProgressObjectNameFromId(line.ProgressId) : Text(""),
                                  .build_id = building ? building->id : 0,
                                  .build_id_before = 0,
                                  .build_seg = 1,
                                  .section_id = section,
                                  .section_sub_id = place});
}

} // namespace

// Each answer has a text, and the label at which the story continues.
Routine StoryCommands::CmdStoryTalkSelectStart(StoryDemoManager& story, StoryLine line) {
    const Ref<StoryTalkSelectUIController> choices = story.Area().Choices;
    const List<Text> answers = {line.At(0), line.At(2), line.At(4)};
    // With three empty answers, the wait for the reply below would never end.
    if (!answers.Find([](const Text& one) { return !one.IsEmpty(); })) co_return; // nothing to press
    const Reply<int32_t> chosen;
    choices->Hide();
    choices->Init(answers, !line.At(6).IsEmpty(), chosen);
    const int32_t board = co_await chosen.Get();
    co_await choices->FocusTalkSelect(board);
    // Board 0 reads its label from word 1, board 1 from word 3 and board 2 from word 5. Without a
    // label the story continues with the next line.
    if (const Text label = line.At(board * 2 + 1); !label.IsEmpty()) story.GoToLabel(label);
}

void StoryCommands::CmdStoryTalkSelectEnd(StoryDemoManager& story, const StoryLine&) { story.Area().Choices->Hide(); }

// --- The design of a building

static Ref<StorySelector> SelectorOf(const StoryDemoManager& story) {
    return story.View().Selector->GetComponent<StorySelector>();
}

void StoryCommands::CmdSelectImageInfo(StoryDemoManager& story, const StoryLine& line) {
    const Text letter = line.At(0);
    // Any other letter, or none, counts as A.
    const bool isB = letter == "B" || letter == "b", isC = letter == "C" || letter == "c";
    (isB ? story.cmdSelectImageInfoB : isC ? story.cmdSelectImageInfoC : story.cmdSelectImageInfoA) = line;
}

Routine StoryCommands::CmdSelectImage(StoryDemoManager& story, StoryLine line) {
    constexpr float Pause = 0.3f;
    const Ref<StorySelector> selector = SelectorOf(story);
    // The skip button stays hidden after this command, until CmdSelectImageEnd shows it again.
    story.ShowSkip(false);
    List<Nullable<StoryLine>> pictures = {story.cmdSelectImageInfoA, story.cmdSelectImageInfoB};
    // The stored picture C is only offered if word 2 is 3 or more.
    if (line.Int(2) > 2) pictures.Add(story.cmdSelectImageInfoC);
    co_await selector->InitSelector(pictures);
    // Cleared after the selector is ready, so that a value left from an earlier choice doesn't end
    // the wait at once.
    story.mSelectKind = SELECT_KIND::NONE;
    co_await Until([&] { return story.mSelectKind != SELECT_KIND::NONE; });
    // Kept in a local variable, since the field could change during the pauses below.
    const SELECT_KIND chosen = story.mSelectKind;
    // Saved before the closing animation, so the choice isn't lost if the game is closed during
    // it. The number of the enum value serves as the design.
    KeepDesign(line, static_cast<int32_t>(chosen));
    co_await Seconds(Pause);
    co_await selector->FocusSelected(chosen);
    // B continues at the label in word 3 and C at the one in word 4. A has no label and goes on
    // with the next line.
    const Text label = chosen == SELECT_KIND::C ? line.At(4) : chosen == SELECT_KIND::B ? line.At(3) : Text("");
    if (!label.IsEmpty()) story.GoToLabel(label);
}

void StoryCommands::CmdSelectImageEnd(StoryDemoManager& story, const StoryLine&) {
    story.ShowSkip(true);
    SelectorOf(story)->ClearSelector();
    story.View().Selector->SetActive(false);
    // Otherwise the next choice could show a picture of this one.
    story.cmdSelectImageInfoA = story.cmdSelectImageInfoB = story.cmdSelectImageInfoC = {};
}

// --- The mask that darkens the scene around a choice

static Ref<Image> ShowMask(const StoryDemoManager& story, float alpha) {
    const Ref<Image> mask = story.View().TalkSelectMask;
    // A fade that is still running would go on to overwrite the alpha set below.
    CompleteTweens(mask);
    Color color = mask->GetColor();
    color.a = alpha;
    mask->SetColor(color);
    mask->GetSceneObject()->SetActive(true);
    return mask;
}

Routine StoryCommands::CmdSelectMaskOn(StoryDemoManager& story, StoryLine) {
    co_await TweenAlpha(ShowMask(story, 0), Darkness, MaskSeconds);
}
void StoryCommands::SkipSelectMaskOn(StoryDemoManager& story, const StoryLine&) { ShowMask(story, Darkness); }

Routine StoryCommands::CmdSelectMaskOff(StoryDemoManager& story, StoryLine line) {
    // Starts from full darkness, whatever alpha the mask had before.
    const Ref<Image> mask = ShowMask(story, Darkness);
    GameStateManager::Instance()->mUIRoot->DisplayCharacter3D_LF(false);
    co_await TweenAlpha(mask, 0, MaskSeconds);
    // The fade leaves the mask active though invisible, so the skip variant is used to switch it
    // off.
    SkipSelectMaskOff(story, line);
}
void StoryCommands::SkipSelectMaskOff(StoryDemoManager& story, const StoryLine&) {
    story.View().TalkSelectMask->GetSceneObject()->SetActive(false);
}
