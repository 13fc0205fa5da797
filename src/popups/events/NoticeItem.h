#pragma once

#include "engine/async/Task.h"
#include "popups/events/NoticePopup.h"

namespace engine {
class Button;
class Image;
class Label;
class LayoutElement;
class RawImage;
} // namespace engine

// A notice on the news board. A notice with a picture appears once the picture has loaded, and stays hidden if that
// fails.
class NoticeItem : public Component {
public:
    void Show(const NoticePopup::Notice& notice, const Callback<>& tapped);
    bool IsLoading() const { return m_IsLoading; }

private:
    Task<> ShowPicture(Text url, float posY);

    Ref<SceneObject> HeaderRoot, Arrow;
    Ref<Image> HeaderImage;
    Ref<Label> HeaderText, UpdateTime, BodyText, FooterText;
    Ref<RawImage> BodyImage;
    Ref<LayoutElement> Size;
    Ref<Button> Tap;
    bool m_IsLoading = false;
    DESCRIBED(NoticeItem);
};
