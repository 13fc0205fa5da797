#pragma once

#include "engine/values/Vector2.h"
#include "puzzle/effects/PuzzlePoolObject.h"

class PuzzleGame;
namespace engine {
class Sprite;
}

// A jewel, or the token of an event, that flies to its counter over the board, turning, and nearest to the viewer at
// the top of its way.
class PuzzleEffectJewel : public PuzzlePoolObject {
public:
    struct Flight {
        Ref<SceneObject> Icon; // of the counter
        float Delay = 0, Seconds = 1.25f;
        float Turning = 0; // degrees in each frame, of which there are 60 a second
    };
    void SetPicture(const Shared<Sprite>& picture) const; // in place of a jewel's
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
    Vector2 m_From, m_Top, m_To; // among the displays
    DESCRIBED(PuzzleEffectJewel);
};
