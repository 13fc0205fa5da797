#pragma once

#include "engine/async/UiEvent.h"
#include "engine/objects/Component.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector2.h"

namespace engine {

class RectTransform;

// Shows a part of a larger content and moves it.
class ScrollView : public Component {
public:
    // In every frame in which the content has moved, for whatever reason, with the position.
    UiEvent<Vector2> OnChanged;

    Ref<RectTransform> Content() const;
    void SetContent(Ref<RectTransform> content);
    // Where the content shows; the object's own rectangle until another one is set.
    Ref<RectTransform> Viewport() const;
    void SetViewport(Ref<RectTransform> viewport);

    // x from 0 at the left to 1 at the right, y from 0 at the bottom to 1 at the top.
    // Content that fits stands at the left and at the top.
    Vector2 Position() const;
    // Moves the content at once.
    void SetPosition(Vector2 position);
    void SetHorizontalPosition(float position) { SetPosition({position, Position().y}); }
    void SetVerticalPosition(float position) { SetPosition({Position().x, position}); }

    void OnLateUpdate() override;

private:
    // The content as the viewport sees it.
    Rect ContentArea() const;

    Ref<RectTransform> m_Content;
    Ref<RectTransform> m_Viewport;
    Rect m_LastArea;

    DESCRIBED(ScrollView);
};

} // namespace engine
