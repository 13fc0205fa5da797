#include "guide/stories/StoryDemoManager.h"

#include "analytics/IslandLogs.h"
#include "app/TalkView.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/assets/TextAsset.h"
#include "engine/async/Reply.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Log.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "events/ABTests.h"
#include "guide/stories/StoryStage.h"
#include "guide/stories/StoryTalkSelectUIController.h"
#include "guide/stories/StoryWords.h"
#include "guide/stories/TalkArea.h"
#include "home/HomeGame.h"
#include "home/HomeHud.h"
#include "save/UserData.h"
#include "session/GameInput.h"
#include "session/MasterDataLoader.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(StoryDemoManager);

namespace {

using Timing = ABTestManager::OpeningSkipTiming;

constexpr float SkipFadeSeconds = 0.3f;
constexpr int32_t NamedInOpening = 120; // the line in the opening's script up to which the player has no name

// Returns the screen of stories; null before the game has started.
Ref<TalkView> Screen() {
    const Ref<UIRoot> root = GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr;
    return root && root->Talk && root->Talk->Area ? root->Talk : Ref<TalkView>();
}

} // namespace

bool StoryDemoManager::IsDownloaded() { return MasterDataLoader::IsRemoteDataLoaded; }

TalkView& StoryDemoManager::View() const { return *Screen(); }
TalkArea& StoryDemoManager::Area() const { return *View().Area; }

// Connects the screen's buttons.
void StoryDemoManager::Init() {
    if (std::exchange(m_IsReady, true)) return;
    View().TalkNextButton->OnClick.Append(this, &StoryDemoManager::OnNextPushed);
    View().TalkScreenButton->OnClick.Append(this, &StoryDemoManager::OnScreenPushed);
    View().TalkSkipButton->OnClick.Append(this, &StoryDemoManager::OnSkipPushed);
    const Ref<Button> pictures[] = {View().TalkImageAButton, View().TalkImageBButton, View().TalkImageCButton};
    for (int i = 0; i < 3; ++i)
        pictures[i]->OnClick.Append(this, [this, i] { mSelectKind = static_cast<SELECT_KIND>(i); });
}

// Resets the screen, which outlives this object.
void StoryDemoManager::OnDestroy() {
    if (_IsPlaying && Screen()) {
        LeaveIsland();
        Clean();
        EraseWindow();
    }
    SceneSingleton::OnDestroy();
}

void StoryDemoManager::Play(int32_t storyId, const Telling& telling) {
    using namespace Define::Story;
    StoryId = storyId;
    Play(Format(telling.IsBuiltIn ? BLTIN_STORY_ADDRESS_FORMAT : STORY_ADDRESS_FORMAT, storyId), telling);
}

void StoryDemoManager::PlayIslandStory(int32_t storyId, const Telling& telling) {
    using namespace Define::Story;
    StoryId = storyId;
    Play(Format(telling.IsBuiltIn ? BLTIN_ISLAND_STORY_ADDRESS_FORMAT : ISLAND_STORY_ADDRESS_FORMAT, storyId), telling);
}

void StoryDemoManager::Play(const Text& address, const Telling& telling) {
    mPlayRoutine.Stop();
    mNowRoutine.Stop();
    if (!Screen()) return telling.Failed();
    Init();
    mPlayRoutine = StartRoutine(PlayRoutine(address, telling));
}

static Task<bool> Await(void (StoryDemoManager::*play)(int32_t, const StoryDemoManager::Telling&), int32_t storyId,
                        int32_t progressId) {
    const Reply<bool> ended;
    (StoryDemoManager::Instance().Get()->*play)(
        storyId, {.ProgressId = progressId, .Finished = ended.Tells<bool>(true), .Failed = ended.Tells<>(false)});
    co_return co_await ended.Get();
}
Task<bool> StoryDemoManager::Show(int32_t storyId, int32_t progressId) {
    return Await(&StoryDemoManager::Play, storyId, progressId);
}
Task<bool> StoryDemoManager::ShowIslandStory(int32_t storyId, int32_t progressId) {
    return Await(&StoryDemoManager::PlayIslandStory, storyId, progressId);
}

Routine StoryDemoManager::PlayRoutine(Text address, Telling telling) {
    Begin();
    mCmdFirstFadeInStartCB = telling.FirstFadeIn;
    IsRepeated = telling.IsRepeated;
    mCurrentTalkData = co_await Load(address);
    const bool isThere = static_cast<bool>(mCurrentTalkData);
    try {
        if (isThere) co_await PlayLines(telling.ProgressId);
    } catch (const std::exception& error) {
        engine::Log::Error(address.Str() + ": " + error.what());
    }
    Finish();
    if (isThere) Log(telling.ProgressId);
    SetPlaying(false);
    isThere ? telling.Finished(m_WasSkipped) : telling.Failed();
}

void StoryDemoManager::Begin() {
    SetPlaying(true);
    LeaveIsland(); // in case the previous story was aborted
    Clean();
    mBeforeBGM.Reset();
    mCurrentIndex = 0;
    mSkipPushed = mNextPushed = mScreenPushed = m_WasSkipped = false;
    mSelectKind = SELECT_KIND::NONE;
    EraseWindow();
    ShowHomeHud(false);
}

void StoryDemoManager::Finish() {
    mNowRoutine.Stop();
    LeaveIsland();
    Clean();
    mCmdFirstFadeInStartCB = {};
    IsScriptPlaying = false;
    EraseWindow();
    ShowHomeHud(false);
    if (const Text before = std::exchange(mBeforeBGM, {}).ValueOr(""); !before.IsEmpty())
        SoundManager::Instance()->PlayBGM(before, 90, 5);
    Data::UserData::Instance()->SavePlayerData();
    ResManager::Instance()->RemoveAddressableCachesLessThan(ResManager::CachePriority::StoryScript);
}

void StoryDemoManager::SetPlaying(bool isPlaying) {
    if (std::exchange(_IsPlaying, isPlaying) != isPlaying) OnChangePlayingFlag();
}

Task<Shared<TalkDatas>> StoryDemoManager::Load(Text address) {
    const Reply<Shared<TextAsset>> loaded;
    ResManager::Instance()->AddressableLoadAsset<TextAsset>(address, loaded, ResManager::CachePriority::Scene,
                                                            loaded.Tells<Types::WebRequestException>({}),
                                                            loaded.Tells<>({}));
    const Shared<TextAsset> script = co_await loaded.Get();
    if (script) {
        try {
            co_return MessagePack::Read<Shared<TalkDatas>>(script->Content(), PackRules::Lenient);
        } catch (const std::exception& error) {
            engine::Log::Error(address.Str() + ": " + error.what());
        }
    }
    co_return nullptr;
}

// Loads all templates of the script in parallel. If one fails, the story runs without it.
Task<> StoryDemoManager::PreLoadingStart() {
    List<Task<Shared<Template>>> loads = List<Task<Shared<Template>>>::Empty();
    for (const auto& data : mCurrentTalkData->datas)
        if (const Text address = StoryWords::TemplateOf({data, -1}); !address.IsEmpty())
            loads.Add(StoryObjects::Load(address));
    co_await All(this, loads);
}

void StoryDemoManager::SetWindow() {
    View().TalkFilter->SetActive(true);
    View().TalkAreaParent->GetSceneObject()->SetActive(true);
    ShowSkip(true);
}

void StoryDemoManager::EraseWindow() {
    m_SkipFade.Kill();
    Area().WindowDeactive();
    Area().BgEnable(false);
    Area().SkipFadeFilter->SetAlpha(0);
    Area().SkipFadeFilter->GetSceneObject()->SetActive(false);
    mLastTakerID = "";
    ShowNext(false);
    ShowSkip(false);
    View().Selector->SetActive(false);
    View().TalkSelectMask->GetSceneObject()->SetActive(false);
    View().TalkFadeFilter->GetSceneObject()->SetActive(false);
    View().TalkAreaParent->GetSceneObject()->SetActive(false);
    View().TalkFilter->SetActive(false);
}

void StoryDemoManager::Clean() {
    Objects.Clear();
    Area().Choices->Hide();
    Area().WindowDeactive();
    Area().BgEnable(false);
    mLastTakerID = "";
}

void StoryDemoManager::LeaveIsland() {
    if (const Ref<StoryStage> stage = StoryStage::Find()) stage->Restore(m_WasSkipped);
    if (std::exchange(ShowsCat, false)) GameStateManager::Instance()->mUIRoot->DisplayCharacter3D_LF(false);
}

void StoryDemoManager::ShowSkip(bool isShown) { View().TalkSkipButton->GetSceneObject()->SetActive(isShown); }
void StoryDemoManager::ShowNext(bool isShown) { View().TalkNextButton->GetSceneObject()->SetActive(isShown); }

void StoryDemoManager::ShowHomeHud(bool isShown) {
    if (!HomeGame::IsExist()) return;
    isShown ? HomeGame::Instance()->Hud->ShowHeaderFooter() : HomeGame::Instance()->Hud->HideHeaderFooter();
}

void StoryDemoManager::RememberMusic() {
    if (!mBeforeBGM.HasValue()) mBeforeBGM = SoundManager::Instance()->GetPlayBGM();
}

void StoryDemoManager::Log(int32_t progressId) const {
    const Shared<IslandData> island = GetTables().IslandMasterData;
    const bool isStep = island && progressId >= 0 && progressId < island->progressList.Count();
    ActionLog::Send_story({.story_id = StoryId,
                           .task_id = progressId,
                           .task_name = isStep ? island->progressList[progressId]->objectname : Text(""),
                           .result = m_WasSkipped ? 2 : 1});
}

// --- Playing the commands

// Runs the commands one after another. Commands that take no time run in the same frame.
Routine StoryDemoManager::PlayLines(int32_t progressId) {
    co_await PreLoadingStart();
    SetWindow();
    IsScriptPlaying = true;
    while (!HasEnded()) {
        ExecuteCommand(progressId);
        while (mNowRoutine.IsRunning() && !mSkipPushed) {
            const bool canSkip = View().TalkSkipButton->GetSceneObject()->IsActiveInHierarchy() &&
                                 !View().TalkFadeFilter->GetSceneObject()->IsActive() &&
                                 // Otherwise the key is meant for the dialog.
                                 PopupManager::Instance()->GetActivePopupCount() == 0;
            if (canSkip && GetGameInput().BackKeyTrgStoryDemo()) OnSkipPushed();
            co_await Frame();
        }
        if (mSkipPushed) co_await FastForward(progressId);
        else ++mCurrentIndex;
    }
}

void StoryDemoManager::ExecuteCommand(int32_t progressId) {
    const StoryLine line = LineAt(mCurrentIndex, progressId);
    const StoryWords::Row* row = StoryWords::Find(line.Command());
    Perform(row ? row->Play : nullptr, line);
    m_OnCommand.Next(line.Command());
}

// Runs a command. If it throws, only this command is lost, not the rest of the story.
void StoryDemoManager::Perform(const StoryWords::Act& act, const StoryLine& line) {
    mNowRoutine = {};
    try {
        if (act.Play) mNowRoutine = StartRoutine(act.Play(*this, line));
        else if (act.Now) act.Now(*this, line);
    } catch (const std::exception& error) {
        engine::Log::Error("Story, " + line.Command().Str() + ": " + error.what());
    }
}

void StoryDemoManager::GoToLabel(const Text& label) {
    for (; !HasEnded(); ++mCurrentIndex) {
        const StoryLine line = LineAt(mCurrentIndex, -1);
        if (line.Command() == "END" || (line.Command() == "LABEL" && line.At(0) == label)) return;
    }
}

// --- Skipping

bool StoryDemoManager::IsEnableSkip() const {
    if (!IsScriptPlaying || HasEnded()) return false;
    const StoryLine line = LineAt(mCurrentIndex, -1);
    return line.Command() != "SELECT_IMAGE" && !(line.Command() == "SHOW_POPUP" && line.At(0) == "Name");
}

bool StoryDemoManager::IsSkippingOpening() const {
    return StoryId == 0 && ABTestManager::GetOpeningSkipTiming() != Timing::None;
}

void StoryDemoManager::OnSkipPushed() {
    if (StoryId == 0 && ABTestManager::GetOpeningSkipState() == ABTestManager::OpeningSkipState::SkipMovieAndStory)
        ABTestManager::EnableOpeningSkip(mCurrentIndex > NamedInOpening ? Timing::OpeningStoryAfterName
                                                                        : Timing::OpeningStoryBeforeName);
    if (mSkipPushed || !IsEnableSkip()) return;
    mSkipPushed = true;
    const Ref<CanvasGroup> filter = Area().SkipFadeFilter;
    m_SkipFade.Kill();
    filter->SetAlpha(0);
    filter->GetSceneObject()->SetActive(true);
    m_SkipFade = TweenAlpha(filter, 1, SkipFadeSeconds).CompleteOnDisable(filter->GetSceneObject());
}

// Covers the screen, and runs the Skip actions of the commands, which have the same lasting effects. Ends at the next
// command that the player must see.
Routine StoryDemoManager::FastForward(int32_t progressId) {
    co_await m_SkipFade;
    m_WasSkipped = true;
    mNowRoutine.Stop();
    Area().TextArrowFinish();
    m_IsAtPoint = m_IsAtEnd = false;
    for (; !HasEnded(); ++mCurrentIndex) {
        const StoryLine line = LineAt(mCurrentIndex, progressId);
        const StoryWords::Row* row = StoryWords::Find(line.Command());
        Perform(row ? row->Skip : nullptr, line);
        co_await Until([this] { return !mNowRoutine.IsRunning(); });
        if (!m_IsAtPoint && !m_IsAtEnd) continue;
        ShowNext(false);
        mSkipPushed = mNextPushed = false;
        if (m_IsAtEnd) co_return; // the rest isn't shown
        const Ref<CanvasGroup> filter = Area().SkipFadeFilter;
        m_SkipFade = TweenAlpha(filter, 0, SkipFadeSeconds).CompleteOnDisable(filter->GetSceneObject());
        co_await m_SkipFade;
        filter->GetSceneObject()->SetActive(false);
        co_return;
    }
}

void StoryDemoManager::CheckIncludeBuildingSelect(int32_t storyId, const Callback<int32_t, int32_t>& answer) {
    using namespace Define::Story;
    const Text address =
        Format(IsDownloaded() ? ISLAND_STORY_ADDRESS_FORMAT : BLTIN_ISLAND_STORY_ADDRESS_FORMAT, storyId);
    StartTask(this, [](Ref<StoryDemoManager> stories, Text address, Callback<int32_t, int32_t> answer) -> Task<> {
        const Shared<TalkDatas> script = co_await stories->Load(address);
        if (!script) co_return;
        for (const auto& data : script->datas)
            if (const StoryLine line(data, -1); line.Command() == "SELECT_IMAGE")
                co_return answer(line.Int(0), line.Int(1));
        answer(-1, -1);
    }(this, address, answer));
}
