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

// The visible part of a stage: the board in the centre of the window, in front of a background. It belongs to the same
// scene as the PuzzleGame, which runs without graphics if there is no StageScene.
class StageScene : public Component {
public:
    void OnAwake() override;
    void OnLateUpdate() override;

    // Loads everything in the bundle of the board: pieces, effects and images. What can't be loaded stays invisible.
    static Task<> LoadViews();
    static Task<> LoadSounds(); // loaded in advance, since sounds would otherwise be late and delay frames
    void PlaceBoard();          // centres the current phase
    // PutAside moves the board out of the window, so that only the scenery is visible. SlideIn brings it back.
    void PutAside();
    Task<> SlideIn();
    // Shows the scenery with this bgid. The last one stays visible until it is loaded, or if it can't be loaded.
    Task<> ShowBackground(int32_t id);
    // Shows the scenery of the chosen stage. Events and the master quest may have their own.
    Task<> ShowScenery();
    void Tint(); // applies the colours for the type of the stage

private:
    Task<> Change(Text address);

    Ref<PuzzleGame> m_Game;
    Ref<Camera> MainCamera;
    Ref<Transform> Pieces, BgGrid, Parked;
    Ref<TileMap> BgTilemap, CarpetTilemap, TrackTilemap;
    Ref<BoxCollider> HitPanel;
    Ref<SpriteRenderer> Background;
    Ref<PhaseCover> Cover;
    Vector3 m_Place;       // position of the cells
    Vector2 m_Board{9, 9}; // number of visible cells
    float m_Aside = 0;     // distance of the board from its normal position
    float m_Distance = 0;  // normal distance of the camera
    Text m_BackgroundAddress;
    DESCRIBED(StageScene);
};
