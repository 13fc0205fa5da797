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

// Plays stories over whatever the game shows: a script of commands, one after the other. StoryWords.h says what each of
// them does. A story always ends with one of the two calls, whatever is missing.
//     co_await StoryDemoManager::ShowIslandStory(3);
class StoryDemoManager : public SceneSingleton<StoryDemoManager> {
public:
    using SELECT_KIND = Define::Story::SELECT_KIND;
    using POSKIND = Define::Story::POSKIND;

    struct Telling {
        int32_t ProgressId = -1; // the step of the island that it belongs to
        Callback<bool> Finished; // whether the player has skipped it
        Callback<> Failed;       // it can't be shown
        Callback<> FirstFadeIn;  // the story shows the screen for the first time
        bool IsBuiltIn = !IsDownloaded();
    };
    void Play(int32_t storyId, const Telling& telling);
    void PlayIslandStory(int32_t storyId, const Telling& telling);
    void Play(const Text& address, const Telling& telling);
    // The same for a coroutine. False when there is no such story.
    static Task<bool> Show(int32_t storyId, int32_t progressId = -1);
    static Task<bool> ShowIslandStory(int32_t storyId, int32_t progressId = -1);

    bool IsPlaying() const { return _IsPlaying; } // from the request on
    bool IsScriptPlaying = false;                 // all that it needs is there
    Callback<> OnChangePlayingFlag;
    Observable<Text> OnCommand() const { return m_OnCommand; } // each word, when it has begun
    int32_t StoryId = -1;

    // The place in its section for which the story lets the player choose a building; -1 for none.
    void CheckIncludeBuildingSelect(int32_t storyId, const Callback<int32_t, int32_t>& answer);

    void OnSkipPushed();
    void OnNextPushed() { mNextPushed = true; }
    void OnScreenPushed() { mScreenPushed = true; }

    // --- For the commands
    TalkView& View() const;
    TalkArea& Area() const;
    void GoToLabel(const Text& label); // only forwards, and not beyond an end
    void ShowSkip(bool isShown);
    void ShowNext(bool isShown);
    void ShowHomeHud(bool isShown);
    void RememberMusic();
    void Clean();
    void LeaveIsland(); // as it was before the story
    void StopSkip(bool isEnd) { (isEnd ? m_IsAtEnd : m_IsAtPoint) = true; }
    bool IsSkippingOpening() const; // which has no stops then

    StoryObjects Objects;
    Callback<> mCmdFirstFadeInStartCB;
    bool ShowsCat = false; // the player's own, beside the scene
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
    Nullable<Text> mBeforeBGM; // empty when it was silent; none while the story has left the music alone
    Subject<Text> m_OnCommand;
    Tween m_SkipFade;
    bool m_IsReady = false, _IsPlaying = false, mSkipPushed = false, m_WasSkipped = false;
    bool m_IsAtPoint = false, m_IsAtEnd = false; // of what a skip passes over
    DESCRIBED(StoryDemoManager);
};
