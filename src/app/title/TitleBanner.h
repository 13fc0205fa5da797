#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Label;
class RawImage;
class Texture;
} // namespace engine

// A news banner on the title.
class TitleBanner : public Component {
public:
    void SetBanner(const Text& title, const Shared<Texture>& image, const Callback<>& tapped);
    void GiveWay(); // fades out the caption, while the next banner fades in above this one

private:
    void OnClick_Banner() { m_Tapped(); }

    Ref<CanvasGroup> Group;
    Ref<Label> Title;
    Ref<RawImage> BodyImage;
    Callback<> m_Tapped;
    DESCRIBED(TitleBanner);
};
