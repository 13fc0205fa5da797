#pragma once

#include "engine/objects/Component.h"

// The storm of whipped cream, and the rainbow behind it. Each monster that is fed brings back some colours of the
// rainbow.
class CakeStorm : public Component {
public:
    void ShowColors(int32_t colors); // after the first call, new colours rise out of the sea
    int32_t Colors() const { return Rainbow.Count(); }
    void Break(); // shows a blue sky until the storm gathers again
    void Gather();
    void Fit(bool isTall); // moves the view, so that the whole rainbow is visible

    void OnUpdate() override;

private:
    void Move(bool isClear);

    Ref<Transform> Swirl, Clouds, Clear; // Clear is the blue sky, which spreads
    List<Ref<Transform>> Rainbow;        // the colours, innermost first
    Ref<SceneObject> Sprinkles;
    int32_t m_Colors = -1;
    bool m_IsClear = false;
    DESCRIBED(CakeStorm);
};
