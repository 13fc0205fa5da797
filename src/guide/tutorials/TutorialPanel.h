#pragma once

#include "assets/AddressableKeyEnum.h"
#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class Image;
}

// What the windows of tutorials have in common: how they come and go.
class TutorialPanel : public Component {
public:
    ENUM(OpenType, int32_t, None, Scale, FromRight);
    ENUM(CloseType, int32_t, None, Scale, ToLeft);

    struct Look {
        OpenType Open{};
        bool HasMarker = true;  // which asks for a tap
        bool HasFilter = false; // darkens everything else
        int32_t Sound = AddressableKeyEnum::RC_SE_013;
    };

    // Destroys it in the end.
    void CloseWindow(CloseType type, const Callback<>& closed);

    void SetFilter(bool isOn);
    void SetFilterColor(Color color);
    void SetFilterColorDefault();

protected:
    // From where it stands.
    void Open(const Look& look, const Callback<>& opened);

    Ref<SceneObject> mWindow;
    Ref<Image> mFilter;

private:
    DESCRIBED(TutorialPanel);
};
