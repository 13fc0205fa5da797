#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The player's jewels and acorns over the result. What was won flies there, and they go up as it arrives.
class WinHeader : public Component {
public:
    void Expect(int32_t jewels, int32_t acorns); // they are the player's already, but not counted yet
    Task<> FlyJewels(Ref<Transform> from) { return Fly(true, from); }
    Task<> FlyAcorns(Ref<Transform> from) { return Fly(false, from); }
    void Finish(); // all have arrived
    void OnUpdate() override;

private:
    Task<> Fly(bool isJewel, Ref<Transform> from);
    void Arrive(bool isJewel, int32_t num);
    static int32_t& Remain(bool isJewel);

    Ref<Label> Jewels, Acorns;
    Ref<Image> JewelIcon, AcornIcon;
    Ref<SceneObject> AcornCounter;
    int32_t m_InFlight[2] = {};           // acorns and jewels
    int32_t m_Jewels = -1, m_Acorns = -1; // as they are shown
    DESCRIBED(WinHeader);
};
