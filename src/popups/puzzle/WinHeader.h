#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Counts the player's jewels and acorns above the result of a stage. The gains fly to the counters, which go up as each
// icon arrives.
class WinHeader : public Component {
public:
    // Holds back gains that have been granted already, so that they can fly here.
    void Expect(int32_t jewels, int32_t acorns);
    void Show(bool hasJewels, bool hasAcorns);
    // These fly at most the amount that is still held back.
    Task<> FlyJewels(Ref<Transform> from, int32_t num) { return Fly(true, from, num); }
    Task<> FlyAcorns(Ref<Transform> from, int32_t num) { return Fly(false, from, num); }
    void Finish();                           // counts everything that is still held back from Expect
    void OnEnable() override { OnUpdate(); } // updates at once, or the previous numbers would be visible
    void OnUpdate() override;
    void OnDisable() override; // counts the icons that are still flying

private:
    Task<> Fly(bool isJewel, Ref<Transform> from, int32_t num);
    void Arrive(bool isJewel, int32_t num);
    void Count(bool isJewel, int32_t num);
    static int32_t& Remain(bool isJewel);

    Ref<Label> Jewels, Acorns;
    Ref<Image> JewelIcon, AcornIcon;
    Ref<SceneObject> JewelCounter, AcornCounter;
    int32_t m_InFlight[2] = {}, m_Left[2] = {}; // by isJewel: icons in flight, and the amount that they still bring
    int32_t m_Before[2] = {};                   // by isJewel: the amount that was held back before Expect
    int32_t m_Jewels = -1, m_Acorns = -1;       // the displayed numbers
    DESCRIBED(WinHeader);
};
