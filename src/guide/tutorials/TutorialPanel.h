#pragma once

#include "assets/AddressableKeyEnum.h"
#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class Image;
}

// The base class of tutorial windows: opens and closes them.
class TutorialPanel : public Component {
public:
    ENUM(OpenType, int32_t, None, Scale, FromRight);
    ENUM(CloseType, int32_t, None, Scale, ToLeft);

    struct Look {
        OpenType Open{};
        bool HasMarker = true;  // the mark that asks for a tap
        bool HasFilter = false; // darkens everything else
        int32_t Sound = AddressableKeyEnum::RC_SE_013;
    };

    // Closes the window, and then destroys it.
    void CloseWindow(CloseType type, const Callback<>& closed);

    void SetFilter(bool isOn);
    void SetFilterColor(Color color);
    void SetFilterColorDefault();

protected:
    // Opens it at its current position.
    void Open(const Look& look, const Callback<>& opened);

    Ref<SceneObject> mWindow;
    Ref<Image> mFilter;

private:
    DESCRIBED(TutorialPanel);
};
