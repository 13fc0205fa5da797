#include "puzzle/stage/StageScene.h"

#include "assets/AddressCatalog.h"
#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "engine/async/Reply.h"
#include "engine/colliders/BoxCollider.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TileMap.h"
#include "engine/files/Log.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/PhaseCover.h"
#include "puzzle/stage/StagePhases.h"
#include "puzzle/stage/StageRoom.h"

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
    m_Game->Acts->mTrackTileMap = TrackTilemap;
    m_Distance = -MainCamera->GetTransform()->LocalPosition().z;
}

// The layers of the board lie at different depths, but above each other: the camera sees no perspective. When it comes
// nearer it sees less instead.
void StageScene::OnLateUpdate() {
    PlaceBoard();
    constexpr Vector2 Frame(0.9f, 0.9f); // of the board, in cells
    constexpr float Smallest = 7.5f;     // pieces don't grow without end
    const float aspect = MainCamera->Aspect();
    const Vector2 seen = m_Board + Frame, free = Vector2::One - StageRoom::Of(aspect).Taken * 2;
    const float half = std::max(std::max(seen.y, Smallest) / free.y, std::max(seen.x, Smallest) / free.x / aspect) / 2;
    const float nearness = -MainCamera->GetTransform()->LocalPosition().z / m_Distance;
    MainCamera->SetOrthographicSize(half * std::max(nearness, 0.1f));
    if (!Background || !Background->GetSprite()) return;
    const Vector2 size = Background->GetSprite()->Size();
    const float scale = std::max(2 * half / size.y, 2 * half * aspect / size.x) * 1.04f; // shakes show no edge
    Background->GetTransform()->SetLocalScale({scale, scale, 1});
}

void StageScene::PlaceBoard() {
    if (m_Game->Cells->mBoardPhaseData.IsEmpty()) return; // no stage yet
    const StagePhases& phases = *m_Game->Phases;
    const StagePhases::View seen = phases.Seen();
    if (Cover) {
        Cover->Edge = seen.Size.y / 2 + 0.2f;
        Cover->IsAbove = phases.IsCovered(true);
        Cover->IsBelow = phases.IsCovered(false);
    }
    if (seen.Centre == m_Centre && seen.Size == m_Board) return;
    m_Centre = seen.Centre;
    m_Board = seen.Size;
    const Vector3 at(5 - m_Centre.x, 5 - m_Centre.y, 0);
    Pieces->SetLocalPosition(at);
    BgGrid->SetLocalPosition(at);
}

Task<> StageScene::ShowBackground(int32_t id) {
    if (id == m_BackgroundId) co_return;
    const Text address = Format("PuzzleStageBG{0:D2}", id);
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
    if (Cover) Cover->Background = picture;
    m_BackgroundId = id;
}

namespace {

// Music comes when it is played.
Task<> LoadAllBeside(Text known) {
    const auto catalog = AddressablePseudo::Instance()->GetCatalogByAddress(known);
    if (!catalog) co_return;
    const Ref<ResManager> assets = ResManager::Instance();
    const Shared<int32_t> left = New<int32_t>(1);
    const Callback<> end(assets, [left] { --*left; });
    const Text bundle = catalog->AddressMap[known];
    for (const auto& asset : catalog->AddressMap) {
        if (asset.Value != bundle || asset.Key.StartsWith("RC_BGM")) continue;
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
