#pragma once

#include "core/SceneSingleton.h"
#include "core/define/Story.h"
#include "engine/async/Callback.h"
#include "engine/async/Subject.h"
#include "engine/async/Task.h"
#include "engine/tween/Tween.h"
#include "guide/stories/StoryLine.h"
#include "guide/stories/StoryObjects.h"

class TalkArea;
class TalkView;
namespace StoryWords {
struct Act;
}

// Plays stories over the current screen. A story is a script of commands, which run one after another; StoryWords.h
// describes them. At the end of each story, Finished or Failed is called, even if parts of it are missing, unless
// another story has replaced it:
//     co_await StoryDemoManager::ShowIslandStory(3);
class StoryDemoManager : public SceneSingleton<StoryDemoManager> {
public:
    using SELECT_KIND = Define::Story::SELECT_KIND;
    using POSKIND = Define::Story::POSKIND;

    struct Telling {
        int32_t ProgressId = -1; // the step of the island to which the story belongs; -1 for none
        Callback<bool> Finished; // called with whether the player has skipped the story
        Callback<> Failed;       // called if the story can't be shown
        Callback<> FirstFadeIn;  // called when the story shows the screen for the first time
        bool IsBuiltIn = !IsDownloaded();
        bool IsRepeated = false; // the player watches it again, so it shows no present
    };
    void Play(int32_t storyId, const Telling& telling);
    void PlayIslandStory(int32_t storyId, const Telling& telling);
    void Play(const Text& address, const Telling& telling);
    // Plays a story, for coroutines. Returns false if it can't be shown.
    static Task<bool> Show(int32_t storyId, int32_t progressId = -1);
    static Task<bool> ShowIslandStory(int32_t storyId, int32_t progressId = -1);

    bool IsPlaying() const { return _IsPlaying; } // true as soon as a story is requested
    bool IsScriptPlaying = false;                 // true once everything for the story is loaded
    Callback<> OnChangePlayingFlag;
    Observable<Text> OnCommand() const { return m_OnCommand; } // raised with each command that has started
    int32_t StoryId = -1;

    // Calls back with the section and the place for which the story lets the player choose a building; -1 for none.
    // Doesn't call back if the story can't be loaded.
    void CheckIncludeBuildingSelect(int32_t storyId, const Callback<int32_t, int32_t>& answer);

    void OnSkipPushed();
    void OnNextPushed() { mNextPushed = true; }
    void OnScreenPushed() { mScreenPushed = true; }

    // --- For the commands
    TalkView& View() const;
    TalkArea& Area() const;
    void GoToLabel(const Text& label); // jumps forwards only, and not beyond an END
    void ShowSkip(bool isShown);
    void ShowNext(bool isShown);
    void ShowHomeHud(bool isShown);
    void RememberMusic();
    void Clean();
    void LeaveIsland(); // restores the island
    void StopSkip(bool isEnd) { (isEnd ? m_IsAtEnd : m_IsAtPoint) = true; }
    bool IsSkippingOpening() const; // true for the opening, if the player can skip it without a stop

    StoryObjects Objects;
    Callback<> mCmdFirstFadeInStartCB;
    bool ShowsCat = false; // the player's cat stands beside the scene
    bool IsRepeated = false;
    bool mNextPushed = false, mScreenPushed = false;
    SELECT_KIND mSelectKind = SELECT_KIND::NONE;
    Nullable<StoryLine> cmdSelectImageInfoA, cmdSelectImageInfoB, cmdSelectImageInfoC;
    Text mLastTakerID = "";

    void OnDestroy() override;

private:
    static bool IsDownloaded();
    Routine PlayRoutine(Text address, Telling telling);
    Task<Shared<TalkDatas>> Load(Text address);
    Task<> PreLoadingStart();
    Routine PlayLines(int32_t progressId);
    void ExecuteCommand(int32_t progressId);
    Routine FastForward(int32_t progressId);
    void Perform(const StoryWords::Act& act, const StoryLine& line);
    bool IsEnableSkip() const;
    void Init();
    void Begin();
    void Finish();
    void SetPlaying(bool isPlaying);
    void SetWindow();
    void EraseWindow();
    void Log(int32_t progressId) const;

    StoryLine LineAt(int32_t index, int32_t progressId) const { return {mCurrentTalkData->datas[index], progressId}; }
    bool HasEnded() const { return mCurrentIndex >= mCurrentTalkData->datas.Count(); }

    Shared<TalkDatas> mCurrentTalkData;
    int32_t mCurrentIndex = 0;
    Routine mPlayRoutine, mNowRoutine;
    // The music before the story; empty for silence, and without a value while the story has not changed it.
    Nullable<Text> mBeforeBGM;
    Subject<Text> m_OnCommand;
    Tween m_SkipFade;
    bool m_IsReady = false, _IsPlaying = false, mSkipPushed = false, m_WasSkipped = false;
    bool m_IsAtPoint = false, m_IsAtEnd = false; // where the skipping has stopped
    DESCRIBED(StoryDemoManager);
};
