#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"
#include "engine/values/Vector3.h"

namespace engine {
class BoxCollider;
class Camera;
class SpriteRenderer;
class TileMap;
} // namespace engine

class PhaseCover;
class PuzzleGame;

// What is seen of a stage: the board in the middle of the window, whatever its shape, before a background. It stands
// beside the PuzzleGame, which plays without a picture where it is missing.
class StageScene : public Component {
public:
    void OnAwake() override;
    void OnLateUpdate() override;

    // All that lies in the bundle of the board: pieces, effects, pictures. What can't be loaded stays invisible.
    static Task<> LoadViews();
    static Task<> LoadSounds(); // which would come late, and take frames from the play
    void PlaceBoard();          // what is played of it in the middle
    // Out of the window, so that its scenery is seen alone, and back.
    void PutAside();
    Task<> SlideIn();
    // The scenery of a stage, by its bgid. Until it is there, and when it can't be loaded, the one before stays.
    Task<> ShowBackground(int32_t id);
    // That of the chosen stage. Events and the master quest may have others.
    Task<> ShowScenery();
    void Tint(); // as the kind of stage wants it

private:
    Task<> Change(Text address);

    Ref<PuzzleGame> m_Game;
    Ref<Camera> MainCamera;
    Ref<Transform> Pieces, BgGrid, Parked;
    Ref<TileMap> BgTilemap, CarpetTilemap, TrackTilemap;
    Ref<BoxCollider> HitPanel;
    Ref<SpriteRenderer> Background;
    Ref<PhaseCover> Cover;
    Vector3 m_Place;       // of the cells
    Vector2 m_Board{9, 9}; // how many are in view
    float m_Aside = 0;     // of where the board belongs
    float m_Distance = 0;  // of the camera, where it belongs
    Text m_BackgroundAddress;
    DESCRIBED(StageScene);
};
