/*
 * Loads the island, home screen and puzzle templates, then alternates between home and stages
 * until home can't be shown. OnPlay starts Play once, and Play loops over StayHome and PlayStages.
 * Each of them suspends on a Reply that a callback from the home screen or the puzzle answers.
 * They share mGameRoot, which Show replaces, so the island and the puzzle don't exist side by
 * side. The screen is covered before the roots are exchanged, and uncovered only when the new one
 * is ready.
 */
#include "app/states/GameStatePuzzle.h"

#include "analytics/ActionLogManager.h"
#include "app/loading/LoadingGaugeController.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ODRManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "design/puzzle/PuzzleStage.h"
#include "engine/assets/Bundle.h"
#include "engine/async/Reply.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "home/HomeEntry.h"
#include "home/HomeExits.h"
#include "home/HomeSetup.h"
#include "island/IslandBuild.h"
#include "island/IslandFocus.h"
#include "island/quests/IslandQuests.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageScene.h"
#include "puzzle/stage/StageStart.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/LoadWatch.h"
#include "session/StageContext.h"
#include "shop/adverts/VideoAdsManager.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(GameStatePuzzle);

namespace {

// Loads an asset by its key or address. Returns null on failure.
template <class T, class Key>
Task<Shared<T>> LoadScenePart(Key key) {
    const Reply<Shared<T>> loaded;
    // Both error callbacks answer the same reply with null, so the waiting coroutine goes on after
    // a failure too.
    ResManager::Instance()->AddressableLoadAsset<T>(key, loaded, ResManager::CachePriority::Scene,
                                                    loaded.template Tells<Types::WebRequestException>(nullptr),
                                                    loaded.Tells(nullptr));
    co_return co_await loaded.Get();
}

} // namespace

// Adverts expire, so the home screen calls this regularly to load new ones.
void GameStatePuzzle::VideoAdRequestAll(bool isForced) {
    constexpr double ADREQUEST_SPAN = 300;
    const double now = Time::RealSeconds();
    // Forced requests restart the span as well. After a request at 1000 s, an unforced call at
    // 1300 s still returns, and one at 1301 s loads again.
    if (!isForced && now - m_LastAdRequest <= ADREQUEST_SPAN) return;
    m_LastAdRequest = now;
    VideoAdsManager::Instance()->AdRequestAll();
}

// Goes on when a template is missing and leaves its pointer null. StayHome and PlayStages deal
// with that later, when a message can be shown.
Routine GameStatePuzzle::LoadGameState() {
    GetLoadWatch().StartResearchBugInfo();
    GetLoadWatch().UpdateResearchBugInfo(100);
    VideoAdRequestAll(true);
    m_Island = co_await LoadScenePart<Template>(AddressableKeyEnum::HomeRoot);
    m_Home = co_await LoadScenePart<Template>(Text("HomeGame"));
    LoadingGaugeController::SetPercentage(0.41f, false);
    co_await LoadScenePart<PuzzleObjectExchangeDatas>(AddressableKeyEnum::BLTIN_PuzzleObjectExchangeData);
    co_await StageScene::LoadViews();
    LoadingGaugeController::SetPercentage(0.8f, false);
    co_await StageScene::LoadSounds();
    m_Puzzle = co_await LoadScenePart<Template>(AddressableKeyEnum::PuzzleRoot);
    // All that is needed for playing without the server has been loaded.
    if (GetTables().mSettingManifest) {
        const Shared<Data::UserData> save = Data::UserData::Instance();
        save->mPlayer->OtherFlag.On(Define::OtherFlag::Id::IsInitScheduleSetting);
        save->SavePlayerData();
    }
    GetLoadWatch().UpdateResearchBugInfo(104);
    LoadingGaugeController::SetPercentage(1, true);
}

void GameStatePuzzle::OnPlay() {
    // May be called repeatedly, but Play must run only once.
    if (std::exchange(m_HasBegun, true)) return;
    // The title has set this so that the screen stays covered until StageStart::Uncover. It is
    // cleared so that it doesn't affect the next change of state.
    GameStateManager::Instance()->ManualFadeInSkip = false;
    StartTask(this, Play());
}

Task<> GameStatePuzzle::Play() {
    // A new player is led straight into the first stage.
    bool plays = std::exchange(GetStageContext().mHomeDirectStartPuzzleRequest, false) &&
                 co_await StageLaunch::Choose(StageLaunch::NextStageId());
    // A direct start skips StayHome in the first round only, since "plays" is cleared after it.
    // The loop ends when StayHome returns false.
    while (plays || co_await StayHome()) {
        co_await PlayStages();
        plays = false;
    }
    GoToTitle();
}

// Removes the current root first, so null just clears the screen and leaves mGameRoot null.
void GameStatePuzzle::Show(const Shared<Template>& root) {
    if (mGameRoot) Destroy(mGameRoot);
    mGameRoot = nullptr;
    if (!root) return;
    mGameRoot = Instantiate(root->Root());
    for (const Ref<Scene>& scene : Scenes::Loaded())
        if (scene->Name() == "PuzzleScene") Scenes::Move(mGameRoot, scene);
}

Task<bool> GameStatePuzzle::StayHome() {
    GetLoadWatch().UpdateResearchBugInfo(200);
    CurrentMode = MODE::HOME;
    ODRManager::Instance()->Enter(ODRManager::Mode::Other);
    Show(m_Island);
    if (IslandManager::HasInstance()) IslandManager::Instance()->Build->Begin();
    if (!mGameRoot) mGameRoot = SceneObject::Create("HomeRoot"); // stages can be played even if the island is missing
    // Placed below mGameRoot, the only object that Show destroys.
    const Ref<SceneObject> root = m_Home ? Instantiate(m_Home->Root(), mGameRoot->GetTransform()) : nullptr;
    const Ref<HomeGame> home = root ? root->GetComponent<HomeGame>() : nullptr;
    // The puzzle is checked here too, since a home screen without it couldn't start any stage. The
    // screen is uncovered first so that the message can be seen.
    if (!home || !m_Puzzle) {
        co_await StageStart::Uncover();
        co_await StageLaunch::TellNotLoaded();
        co_return false;
    }
    const Reply<bool> plays;
    const Callback<> play = plays.Tells(true); // a copy, since the home screen may be destroyed without calling it
    home->Exits->mStagePlayCB = play;
    home->Entry->mOnEnterCB.Set(this, [this] { VideoAdRequestAll(false); });
    // Finishes behind the cover, before Uncover shows the screen.
    co_await home->Setup->InitRoutine();
    ODRManager::Instance()->Enter(ODRManager::Mode::Island);
    Bundle::UnloadUnused(); // unloads what the title or a stage has left behind
    co_await StageStart::Uncover();
    ActionLogManager::Instance()->SetPlaySessionsTimeMap(false);
    // Stays suspended for the whole visit, until the home screen calls mStagePlayCB.
    co_return co_await plays.Get();
}

// Takes the picture of the player's island that many stages show behind the board.
static void CaptureIsland() {
    StageContext& stage = GetStageContext();
    const int32_t camera = stage.mPuzzleStage ? stage.mPuzzleStage->capturecameraid : 0;
    const bool isRepel = stage.RepelDataId != 0 && !stage.IsStrayRepel;
    // Cleared first, so that a stage without a picture doesn't show the one of the stage before.
    stage.IslandView = nullptr;
    if ((!camera && !isRepel) || !IslandManager::HasInstance()) return;
    const Ref<IslandManager> island = IslandManager::Instance();
    // A battle camera takes precedence. RepelDataId 7 without IsStrayRepel uses the battle camera
    // of 7 whatever capturecameraid is, while RepelDataId 0 and capturecameraid 3 use camera 3.
    stage.IslandView = island->Focus->CapturePuzzleBg(isRepel ? island->Quests->GetBattleCamera(stage.RepelDataId)
                                                              : island->Focus->GetPuzzleBgCamera(camera));
}

Task<> GameStatePuzzle::PlayStages() {
    ActionLogManager::Instance()->SetPlaySessionsTimeMap(true);
    // Remembers the island's music, which continues when the player comes home.
    if (CurrentMode == MODE::HOME) SoundManager::Instance()->EvacuateIslandBgm();
    co_await StageStart::Cover(TipsDisplay::InPuzzle);
    PopupManager::Instance()->DeleteAll();
    // Needs the island, which Show destroys in the next step.
    CaptureIsland();
    Show(m_Puzzle);
    const Ref<PuzzleGame> game = mGameRoot ? mGameRoot->GetComponent<PuzzleGame>(Search::Below) : nullptr;
    // The mode is unchanged and the screen still covered. Play then returns to StayHome, which
    // uncovers it.
    if (!game) co_return;
    CurrentMode = MODE::PUZZLE;
    ODRManager::Instance()->Enter(ODRManager::Mode::Puzzle);
    const Reply<Define::Puzzle::RESULT> left;
    // Watches before the stage begins, so that its end can't be missed.
    game->End->Watch(left);
    game->Views->InitialPuzzlePool({});
    game->Start->Begin(StageStart::Way::First);
    // Only the moment of leaving matters here; the result itself isn't used.
    co_await left.Get();
    ActionLogManager::Instance()->SetPlaySessionsTime(true);
    Time::SetScale(1);
    PopupManager::Instance()->DeleteAll();
}

void GameStatePuzzle::GoToTitle() {
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    manager->SetFadeParam(Color::Black, 0.5f, FadeType::WAVESCREEN, TipsDisplay::GameToTitle);
    manager->SetNextGameState(GameStateManager::GameStateType::Title);
}

Routine GameStatePuzzle::UnloadGameState() {
    GetLoadWatch().ResetResearchBugInfo();
    if (ActionLogManager::IsExist()) ActionLogManager::Instance()->SetPlaySessionsTime(true);
    // Repeats the end of PlayStages, because the state can be left in the middle of a stage,
    // before that code is reached.
    Time::SetScale(1);
    Show(nullptr);
    // These caches would keep the atlases loaded.
    PuzzleUtil::ClearPuzzleSpriteCache();
    LocalizeManager::ClearSpriteCache();
    ItemHelper::ClearSpriteCache();
    co_return;
}
