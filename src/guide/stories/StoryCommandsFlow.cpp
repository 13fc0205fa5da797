/*
 * Controls the run of a script: jumps, waits, the skip button, the home screen's display and the
 * popups that hold the story until the player is done. CmdTapWait depends on story.mNextPushed,
 * which has to be set from elsewhere when the player taps. The commands that begin with SkipTo end
 * the skipping; SkipToEnd passes true to StopSkip, the others false.
 */
#include "analytics/MenuLogs.h"
#include "app/TalkView.h"
#include "engine/anim/Animator.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/stories/TalkArea.h"
#include "popups/island/EpisodeClearPopup.h"
#include "popups/missions/SubQuestAppearPopup.h"
#include "popups/player/NickNamePopup.h"
#include "social/FriendManager.h"
#include "ui/dialogs/PopupManager.h"

// The commands for the flow of the script, and for the screen around the story.

namespace {

// Shows or hides the sign that asks for a tap. It is only animated while it is visible.
void ShowTapSign(StoryDemoManager& story, bool isShown) {
    const Ref<SceneObject> sign = story.Area().TapStringParent;
    // Without a sign in the talk area, the tap wait still works.
    if (!sign) return;
    if (const Ref<Animator> animator = sign->GetComponent<Animator>())
        animator->SetCulling(isShown ? AnimatorCulling::AlwaysAnimate : AnimatorCulling::CullTransforms);
    sign->SetActive(isShown);
}

void Report(bool isRandom) {
    using Define::ActionLog::STEP;
    // Called after the popup has closed, so the profile is sent when the player has made the
    // choice.
    FriendManager::SendPutMeProfile();
    ActionLog::Send_step({.step = isRandom ? STEP::ISLAND_NAME_RANDOM : STEP::ISLAND_NAME_DECIDE,
                          .place = Define::ActionLog::TutorialPlace::Island});
}

} // namespace

void StoryCommands::CmdJump(StoryDemoManager& story, const StoryLine& line) { story.GoToLabel(line.At(0)); }
void StoryCommands::CmdSkipDisable(StoryDemoManager& story, const StoryLine&) { story.ShowSkip(false); }
void StoryCommands::CmdSkipEnable(StoryDemoManager& story, const StoryLine&) { story.ShowSkip(true); }
void StoryCommands::CmdUIIn(StoryDemoManager& story, const StoryLine&) { story.ShowHomeHud(true); }
void StoryCommands::CmdUIOut(StoryDemoManager& story, const StoryLine&) { story.ShowHomeHud(false); }
void StoryCommands::CmdClean(StoryDemoManager& story, const StoryLine&) { story.Clean(); }

Routine StoryCommands::CmdWait(StoryDemoManager&, StoryLine line) {
    // With 0 or a negative number the script goes on without waiting.
    if (const float seconds = line.Float(0); seconds > 0) co_await Seconds(seconds);
}

Routine StoryCommands::CmdTapWait(StoryDemoManager& story, StoryLine line) {
    // A tap from before this line would otherwise end the wait at once.
    story.mNextPushed = false;
    story.ShowNext(true);
    ShowTapSign(story, line.Int(0) == 1);
    co_await Until([&] { return story.mNextPushed; });
    // Uses up the tap, so that it counts for this wait only.
    story.mNextPushed = false;
    SkipTapWait(story, line);
}

void StoryCommands::SkipTapWait(StoryDemoManager& story, const StoryLine&) {
    ShowTapSign(story, false);
    story.ShowNext(false);
}

Routine StoryCommands::CmdShowPopup(StoryDemoManager& story, StoryLine line) {
    // Keeps the story visible behind the popup, so it has to be set before one opens.
    PopupManager::Instance()->SetBlackFilterColor(Color::Clear);
    if (line.At(0) == "Name") {
        story.ShowSkip(false);
        const NickNamePopup::Choice choice = co_await NickNamePopup::Show(false);
        Report(choice.IsRandom);
    } else if (line.At(0) == "SubQuestAppear") {
        story.ShowSkip(false);
        co_await SubQuestAppearPopup::Show();
    } else if (line.At(0) == "EpisodeClear") {
        story.ShowSkip(false);
        co_await EpisodeClearPopup::Show();
    }
    // Shows the skip button whatever its state was before. A script that wants it hidden after a
    // popup needs another CmdSkipDisable.
    story.ShowSkip(true);
}

void StoryCommands::SkipToEnd(StoryDemoManager& story, const StoryLine&) { story.StopSkip(true); }
void StoryCommands::SkipToChoice(StoryDemoManager& story, const StoryLine&) { story.StopSkip(false); }
void StoryCommands::SkipToPoint(StoryDemoManager& story, const StoryLine&) {
    // Skipping the opening passes over these points, whereas SkipToChoice stops it too.
    if (!story.IsSkippingOpening()) story.StopSkip(false);
}
// Stops the skipping at the dialog for the player's name, which nobody can skip.
void StoryCommands::SkipToName(StoryDemoManager& story, const StoryLine& line) {
    // The other popups don't stop the skipping.
    if (line.At(0) == "Name") SkipToPoint(story, line);
}
