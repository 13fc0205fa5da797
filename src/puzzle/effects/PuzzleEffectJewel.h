#pragma once

#include "engine/values/Vector2.h"
#include "puzzle/effects/PuzzlePoolObject.h"

class PuzzleGame;
namespace engine {
class Sprite;
}

// A jewel or an event token that flies over the board to its counter. It spins, and comes closest to the camera at the
// top of its path.
class PuzzleEffectJewel : public PuzzlePoolObject {
public:
    struct Flight {
        Ref<SceneObject> Icon; // the counter's icon
        float Delay = 0, Seconds = 1.25f;
        float Turning = 0; // degrees per 1/60 second
    };
    void SetPicture(const Shared<Sprite>& picture) const; // replaces the jewel's sprite
    void Fly(PuzzleGame& game, const Flight& flight);
    void OnUpdate() override;

protected:
    bool EndsByItself() const override { return true; }

private:
    void Start();
    void Land();

    Ref<Transform> Mesh;
    Ref<PuzzleGame> m_Game;
    Flight m_Flight;
    float m_Seconds = 0;
    bool m_IsFlying = false;
    Vector2 m_From, m_Top, m_To; // in the space of the HUD
    DESCRIBED(PuzzleEffectJewel);
};
