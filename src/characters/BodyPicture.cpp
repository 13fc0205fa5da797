/*
 * Lets a camera draw into a texture that an image on the canvas shows. After each frame's updates
 * the studio's scale is set against that of the canvas, and with m_FitsScreen the texture is
 * replaced by a larger one when the picture has grown on the screen.
 */
#include "characters/BodyPicture.h"

#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"

COMPONENT(BodyPicture, FIELD_AS(m_Image, "Image"), FIELD_AS(m_Camera, "Camera"), FIELD_AS(m_Studio, "Studio"),
          FIELD_AS(m_Width, "Width"), FIELD_AS(m_Height, "Height"), FIELD_AS(m_FitsScreen, "FitsScreen"));

void BodyPicture::OnAwake() {
    constexpr int32_t First = 10; // begins with a tenth of the full size
    const int32_t part = m_FitsScreen ? First : 1;
    // With the default size this is 960 by 600, or 96 by 60 if it is to grow.
    Paint(m_Width / part, m_Height / part);
    FitStudio();
}

void BodyPicture::OnLateUpdate() {
    FitStudio();
    if (m_FitsScreen) FitScreen();
}

void BodyPicture::Paint(int32_t width, int32_t height) {
    m_Picture = New<RenderTexture>(width, height);
    m_Camera->SetTarget(m_Picture);
    m_Image->SetTexture(m_Picture);
}

void BodyPicture::FitStudio() {
    const Vector3 scale = GetTransform()->WorldScale();
    // A scale of 0 has no inverse, so the studio then keeps its last scale. At 0.5 it gets 2.
    if (scale.x != 0 && scale.y != 0 && scale.z != 0) m_Studio->SetLocalScale({1 / scale.x, 1 / scale.y, 1 / scale.z});
}

// Enlarges the texture to its size on the screen. It only grows, in a few steps, since dialogs open from a point.
void BodyPicture::FitScreen() {
    constexpr float Finer = 1.25f, Step = 1.5f;
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    if (!canvas || m_Picture->Width() >= m_Width) return;
    const Rect place = GetTransform()->AsRect()->GetRect();
    const auto onScreen = [&](Vector2 point) { return canvas->ToScreen(GetTransform()->ToWorld(point)).x; };
    const float wanted = (onScreen(place.Max()) - onScreen(place.Min())) * Finer;
    if (wanted <= static_cast<float>(m_Picture->Width())) return;
    float width = static_cast<float>(m_Picture->Width());
    while (width < wanted) width *= Step;
    // One share for both sides keeps the proportions, and the limit of 1 keeps to the full size.
    // For 200 pixels on screen, 250 are wanted: 96 grows to 144, 216, then 324, a share of 0.3375,
    // so about 324 by 202.
    const float share = std::min(width / static_cast<float>(m_Width), 1.0f);
    Paint(static_cast<int32_t>(static_cast<float>(m_Width) * share),
          static_cast<int32_t>(static_cast<float>(m_Height) * share));
}
