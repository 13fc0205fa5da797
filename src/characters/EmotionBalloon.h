#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"

// A speech balloon with a symbol for what a character feels.
class EmotionBalloon : public Component {
public:
    ENUM(KIND, int32_t, ONPU, HEART, SWEAT);

    void SetInner(KIND kind);
    void SetLeft(); // mirrors the balloon

private:
    Ref<SceneObject> mWindow;
    List<Ref<SceneObject>> Innners = List<Ref<SceneObject>>::Empty(); // by kind
    DESCRIBED(EmotionBalloon);
};
