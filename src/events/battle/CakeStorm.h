#pragma once

#include "engine/objects/Component.h"

// The storm of whipped cream, and the rainbow behind it. With each monster that is full some of its colours are back.
class CakeStorm : public Component {
public:
    void ShowColors(int32_t colors); // from the first look on new ones rise out of the sea
    int32_t Colors() const { return Rainbow.Count(); }
    void Break(); // the sky is blue until it gathers again
    void Gather();
    void Fit(bool isTall); // so that the rainbow can be seen whole

    void OnUpdate() override;

private:
    void Move(bool isClear);

    Ref<Transform> Swirl, Clouds, Clear; // the last one is the blue that spreads
    List<Ref<Transform>> Rainbow;        // from within
    Ref<SceneObject> Sprinkles;
    int32_t m_Colors = -1;
    bool m_IsClear = false;
    DESCRIBED(CakeStorm);
};
