/*
 * Fits the board and its scenery into the window and loads what a stage shows. Each frame,
 * OnLateUpdate has PlaceBoard take the view from StagePhases, then derives the camera size and the
 * scale of the background from it. PutAside and SlideIn only change an offset that PlaceBoard
 * adds. Scenery prefabs go through Change, after which ShowScenery may put a picture of the event
 * or the island on the same renderer.
 */
#include "puzzle/stage/StageScene.h"

#include "assets/AddressCatalog.h"
#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/async/Reply.h"
#include "engine/colliders/BoxCollider.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TileMap.h"
#include "engine/files/Log.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/Tweens.h"
#include "engine/tween/ValueMotion.h"
#include "events/StageEvent.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/PhaseCover.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StagePhases.h"
#include "puzzle/stage/StageRoom.h"
#include "session/StageContext.h"

// Background and Cover may be unset and are checked before use. MainCamera, Pieces, BgGrid, Parked
// and BgTilemap are used without a check, so the scene has to provide them.
COMPONENT(StageScene, FIELD(MainCamera), FIELD(Pieces), FIELD(BgGrid), FIELD(Parked), FIELD(BgTilemap),
          FIELD(CarpetTilemap), FIELD(TrackTilemap), FIELD(HitPanel), FIELD(Background), FIELD(Cover));

void StageScene::OnAwake() {
    m_Game = GetComponent<PuzzleGame>();
    PieceViews& views = *m_Game->Views;
    views.mPuzzleObjectParent = Pieces->GetSceneObject();
    views.mGOCemetery = Parked->GetSceneObject();
    views.HitPanelColldier = HitPanel;
    views.mCamera = MainCamera;
    m_Game->Layout->mBgTileMap = BgTilemap;
    m_Game->Carpet->mCarpetTileMap = CarpetTilemap;
    m_Game->Actors->m_TrackTileMap = TrackTilemap;
    // OnLateUpdate divides by this distance, so the camera has to start at a negative z.
    m_Distance = -MainCamera->GetTransform()->LocalPosition().z;
}

// The camera is orthographic, so that the layers of the board stay aligned although their depths differ. To zoom in, it
// shows a smaller area instead of moving closer.
void StageScene::OnLateUpdate() {
    // Comes first because it updates m_Board, from which the size below is computed.
    PlaceBoard();
    constexpr Vector2 Frame(0.9f, 0.9f); // frame of the board, in cells
    constexpr float Smallest = 7.5f;     // cells; limits the size of pieces on small boards
    const float aspect = MainCamera->Aspect();
    const Vector2 seen = m_Board + Frame, free = Vector2::One - StageRoom::Of(aspect).Taken * 2;
    // Half the height to show, so that the board fits into the free part both ways. With 9 x 9
    // cells, a free share of 0.5 x 0.9 and an aspect of 2, the height needs 9.9 / 0.9 = 11 and the
    // width 9.9 / 0.5 / 2 = 9.9. The larger one gives 5.5.
    const float half = std::max(std::max(seen.y, Smallest) / free.y, std::max(seen.x, Smallest) / free.x / aspect) / 2;
    // At half the normal distance this is 0.5, which halves the visible height. The limit of 0.1
    // keeps the size positive if the camera reaches the board.
    const float nearness = -MainCamera->GetTransform()->LocalPosition().z / m_Distance;
    MainCamera->SetOrthographicSize(half * std::max(nearness, 0.1f));
    if (!Background || !Background->GetSprite()) return;
    // The background is scaled by half without nearness, so that it grows together with the board
    // when the camera zooms in.
    const Vector2 size = Background->GetSprite()->Size();
    // Slightly larger, so that shaking shows no edge.
    const float scale = std::max(2 * half / size.y, 2 * half * aspect / size.x) * 1.04f;
    Background->GetTransform()->SetLocalScale({scale, scale, 1});
}

void StageScene::PlaceBoard() {
    if (m_Game->Cells->mBoardPhaseData.IsEmpty()) return; // there is no stage yet
    const StagePhases& phases = *m_Game->Phases;
    const StagePhases::View seen = phases.Seen();
    // Updated before the early return below, since the cover can change while the board rests.
    if (Cover) {
        Cover->Edge = seen.Size / 2 + Vector2(0.2f, 0.2f);
        Cover->Covered = phases.Covered();
    }
    // A view centred at (5, 5) leaves the cells at 0. One centred at (5, 14) moves them by 5 - 14
    // = -9 in y.
    const Vector3 place(5 - seen.Centre.x + m_Aside, 5 - seen.Centre.y, 0);
    if (place == m_Place && seen.Size == m_Board) return;
    m_Place = place;
    m_Board = seen.Size;
    Pieces->SetLocalPosition(place);
    BgGrid->SetLocalPosition(place);
}

void StageScene::PutAside() { m_Aside = 20; }

Task<> StageScene::SlideIn() {
    constexpr float Seconds = 0.5f;
    if (m_Aside == 0) co_return;
    co_await TweenValue<float>(this, m_Aside, 0, Seconds, [this](float aside) {
        m_Aside = aside;
    }).SetEase(Ease::OutSine);
}

namespace {

bool IsThere(const Text& address) {
    return static_cast<bool>(AddressablePseudo::Instance()->GetCatalogByAddress(address));
}

// Returns the address of the atlas with the event's scenery. Empty if the stage doesn't belong to an event with one.
Text AtlasOfEvent() {
    using Define::Stage::EventType;
    using Define::Stage::StageType;
    // An emergency quest takes precedence over the stage's own event, which counts only for stages
    // of type Event.
    const StageContext& stage = GetStageContext();
    const EventType event = stage.PuzzleEmergencyValidStage        ? EventType::EmergencyQuest
                            : stage.mStageType == StageType::Event ? stage.mEventType
                                                                   : EventType::None;
    const StageEvent* kind = StageEvent::Find(event);
    const int32_t id = kind ? kind->DataId().ValueOr(0) : 0;
    constexpr int32_t HomebodyMonster = 7; // in two seasons, it appears in the stage's own scenery
    const bool isAtHome = event == EventType::SeasonPassES && (id == 22 || id == 23) &&
                          stage.mPuzzleStageParData->mMonsterKind == HomebodyMonster;
    return id > 0 && !isAtHome ? Format(kind->Atlas, id) : Text("");
}

// True if the stage shows an image of the island as its background. That image may still exist from an earlier stage.
bool WantsIsland(const StageContext& stage) {
    const bool isBattleAtHome = stage.RepelDataId != 0 && !stage.IsStrayRepel;
    return isBattleAtHome || (stage.mPuzzleStage && stage.mPuzzleStage->capturecameraid != 0);
}

// Null if there is no address, no catalog entry, no atlas or no sprite in it. ShowScenery then
// tries the island.
Task<Shared<Sprite>> PictureOfEvent() {
    const Text address = AtlasOfEvent();
    if (address.IsEmpty() || !IsThere(address)) co_return nullptr;
    const Reply<Shared<SpriteAtlas>> loaded;
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(address, loaded, ResManager::CachePriority::Scene,
                                                              loaded.Tells<Types::WebRequestException>(nullptr),
                                                              loaded.Tells(nullptr));
    const Shared<SpriteAtlas> atlas = co_await loaded.Get();
    co_return atlas && atlas->SpriteCount() > 0 ? atlas->GetSprite("Bg") : nullptr;
}

} // namespace

Task<> StageScene::ShowScenery() {
    const StageContext& stage = GetStageContext();
    const int32_t id = stage.mPuzzleStage ? stage.mPuzzleStage->bgid : 0;
    const Text ofMasters = Format("PuzzleStageBG{0:D2}_MasterQuest", id);
    if (stage.IsMasterQuestStage && IsThere(ofMasters)) co_await Change(ofMasters);
    else co_await ShowBackground(id);
    // The special picture has no object of its own. It goes onto the current renderer, so the
    // normal scenery must be in place first.
    Shared<Sprite> own = co_await PictureOfEvent();
    if (!own && stage.IslandView && WantsIsland(stage)) own = New<Sprite>(stage.IslandView);
    if (!own || !Background) co_return;
    Background->SetSprite(own);
    m_BackgroundAddress = ""; // the next stage may need the same scenery without it
}

// Colours the renderer that exists now. One that Change makes later has its own colours until the
// next Tint.
void StageScene::Tint() {
    KillTweens(BgTilemap);
    BgTilemap->SetColor(m_Game->PuzzleAdapter->BgGridColor());
    if (Background) Background->SetColor(m_Game->PuzzleAdapter->BgColor());
}

Task<> StageScene::ShowBackground(int32_t id) { return Change(Format("PuzzleStageBG{0:D2}", id)); }

Task<> StageScene::Change(Text address) {
    // The address changes only after a successful load, so a scenery that couldn't be loaded is
    // tried again on the next request.
    if (address == m_BackgroundAddress) co_return;
    const Reply<Shared<Template>> reply;
    ResManager::Instance()->AddressableLoadAsset<Template>(address, reply, ResManager::CachePriority::Scene);
    const Shared<Template> scenery = co_await reply.Get();
    const Ref<SceneObject> made = scenery ? Instantiate(scenery->Root(), GetTransform()) : nullptr;
    const Ref<SpriteRenderer> picture = made ? made->GetComponent<SpriteRenderer>() : nullptr;
    if (!picture) {
        Log::Warning("The stage does without " + address.Str());
        if (made) Destroy(made);
        co_return;
    }
    if (Background) Destroy(Background->GetSceneObject());
    Background = picture;
    // The cover would otherwise keep referring to the renderer that was just destroyed.
    if (Cover) Cover->Background = picture;
    m_BackgroundAddress = address;
}

namespace {

// Loads all assets in the same bundle as a known one. Music isn't loaded before it is played.
Task<> LoadAllBeside(Text known) {
    const auto catalog = AddressablePseudo::Instance()->GetCatalogByAddress(known);
    if (!catalog) co_return;
    const Ref<ResManager> assets = ResManager::Instance();
    // Counts the open requests, plus 1 for the loop itself. Without that 1, an asset that answers
    // at once could bring the count to 0 while others are still to be requested.
    const Shared<int32_t> left = New<int32_t>(1);
    const Callback<> end(assets, [left] { --*left; });
    const Text bundle = catalog->AddressMap[known];
    for (const auto& asset : catalog->AddressMap) {
        if (asset.Value != bundle || asset.Key.StartsWith("RC_BGM")) continue;
        // Raised before the request, since the answer may come during the call. The wait at the
        // end relies on exactly one of the three callbacks being called per asset.
        ++*left;
        assets->AddressableLoadAsset<Asset>(asset.Key, {assets, [left] { --*left; }}, ResManager::CachePriority::Scene,
                                            {assets, [left] { --*left; }}, end);
    }
    end();
    co_await Until([&left] { return *left == 0; });
}

} // namespace

Task<> StageScene::LoadViews() { return LoadAllBeside("PuzzleRoot"); }
Task<> StageScene::LoadSounds() { return LoadAllBeside("RC_SE_162"); }
