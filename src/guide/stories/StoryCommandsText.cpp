#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "engine/ui/Label.h"
#include "guide/stories/Story3DCharacterBase.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/stories/StoryStage.h"
#include "guide/stories/TalkArea.h"
#include "ui/effects/TypeText.h"

// The commands for texts and their speakers.

namespace {

using Kind = Define::Story::FUKIDASHI_KIND;
using Direction = Define::Story::FUKIDASHI_DIR;

constexpr float NEXTSE_VOL = 30;
const Color Spoken(241 / 255.0f, 235 / 255.0f, 215 / 255.0f), Written(90 / 255.0f, 61 / 255.0f, 14 / 255.0f);

void FillPage(TalkArea& area, const Text& words, Color color) {
    area.line->SetColor(color);
    area.typeText->GetText()->SetText(words);
    area.typeText->Play();
}

struct Turning {
    float TypesFor = 0; // seconds until all of the text is shown; 0 if there is no limit
    float ShowsFor = 0; // seconds until the story continues by itself; 0 to wait for a tap
};

// Types the page and waits. The first tap shows all of its text, the next one ends the page.
Routine TurnPage(StoryDemoManager& story, Turning how) {
    TalkArea& area = story.Area();
    const bool isTimed = how.ShowsFor > 0;
    story.mNextPushed = isTimed;
    if (!isTimed) story.ShowNext(true);
    for (float time = 0; area.typeText->IsPlaying() && !story.mNextPushed; time += Time::Delta()) {
        if (how.TypesFor > 0 && time >= how.TypesFor) break;
        co_await Frame();
    }
    area.typeText->Stop();
    area.typeText->SetProgress(1);
    co_await Until([&] { return !area.IsBalloonAnimePlaying(); });
    story.mNextPushed = false;
    if (isTimed) {
        co_await Seconds(how.ShowsFor);
        co_return;
    }
    area.TextArrowStart();
    co_await Until([&] { return story.mNextPushed; });
    area.TextArrowFinish();
    story.mNextPushed = false;
    story.ShowNext(false);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_193, {.Volume = NEXTSE_VOL});
}

} // namespace

Routine StoryCommands::CmdMewkinText(StoryDemoManager& story, StoryLine line) {
    TalkArea& area = story.Area();
    area.WindowActive(static_cast<Kind>(line.Int(1)), Direction::C);
    area.NameChange({}, line.Place(0));
    area.FukidashiArrowSetPos(line.Place(0));
    FillPage(area, line.Words(2), Spoken);
    co_await TurnPage(story, {});
}

Routine StoryCommands::Cmd3DCharacterText(StoryDemoManager& story, StoryLine line) {
    TalkArea& area = story.Area();
    area.WindowActive(static_cast<Kind>(line.Int(3)), Direction::C);
    const Ref<StoryStage> stage = StoryStage::Find();
    const Ref<Story3DCharacterBase> who = stage ? stage->Get3DCharacter(line) : nullptr;
    area.NameChange(who ? who->GetDisplayName() : story.Objects.NameOf(line.At(1)), line.Place(4));
    if (stage) stage->Speak(line, area.typeText);
    area.FukidashiArrowSetPos(line.Place(4));
    if (who) area.PointAt(who->GetTransform());
    FillPage(area, line.Words(2), Spoken);
    co_await TurnPage(story, {.ShowsFor = line.Float(5)});
}

Routine StoryCommands::CmdTextTutorial(StoryDemoManager& story, StoryLine line) {
    TalkArea& area = story.Area();
    area.FukidashiArrowErase();
    area.WindowActive(Kind::TUTORIAL, Direction::NONE);
    area.NameChange({}, {});
    FillPage(area, line.Words(0), Written);
    co_await TurnPage(story, {.TypesFor = line.Float(1)});
}

void StoryCommands::CmdTextFlush(StoryDemoManager& story, const StoryLine&) {
    story.Area().NameChange({}, {});
    story.Area().typeText->GetText()->SetText("");
}

void StoryCommands::CmdWindowOff(StoryDemoManager& story, const StoryLine&) {
    story.Area().WindowDeactive();
    story.mLastTakerID = "";
}

// Shows the text of a skipped page, which is only visible where the skipping stops. It has no speaker, since flat
// characters are not supported.
void StoryCommands::SkipText(StoryDemoManager& story, const StoryLine& line) {
    TalkArea& area = story.Area();
    if (std::exchange(story.mLastTakerID, line.At(0)) != line.At(0)) area.WindowDeactive();
    area.NameChange({}, {});
    area.FukidashiArrowErase();
    area.WindowActive(static_cast<Kind>(line.Int(1)), Direction::NONE);
    FillPage(area, line.Words(2), Spoken);
    area.typeText->Stop();
    area.typeText->SetProgress(1);
    story.ShowNext(false);
}
