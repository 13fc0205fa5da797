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
    void Show(bool hasJewels, bool hasAcorns);
    // Of those that are not counted yet.
    Task<> FlyJewels(Ref<Transform> from, int32_t num) { return Fly(true, from, num); }
    Task<> FlyAcorns(Ref<Transform> from, int32_t num) { return Fly(false, from, num); }
    void Finish();                           // all that were expected have arrived
    void OnEnable() override { OnUpdate(); } // not with the number of the last time
    void OnUpdate() override;
    void OnDisable() override; // nobody would see the rest arrive

private:
    Task<> Fly(bool isJewel, Ref<Transform> from, int32_t num);
    void Arrive(bool isJewel, int32_t num);
    void Count(bool isJewel, int32_t num);
    static int32_t& Remain(bool isJewel);

    Ref<Label> Jewels, Acorns;
    Ref<Image> JewelIcon, AcornIcon;
    Ref<SceneObject> JewelCounter, AcornCounter;
    int32_t m_InFlight[2] = {}, m_Left[2] = {}; // icons of acorns and jewels, and how many they still bring
    int32_t m_Before[2] = {};                   // held back for the island
    int32_t m_Jewels = -1, m_Acorns = -1;       // as they are shown
    DESCRIBED(WinHeader);
};
