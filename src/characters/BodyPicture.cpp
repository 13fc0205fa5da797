#include "characters/BodyPicture.h"

#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/Transform.h"
#include "engine/ui/RawImage.h"

COMPONENT(BodyPicture, FIELD_AS(m_Image, "Image"), FIELD_AS(m_Camera, "Camera"), FIELD_AS(m_Studio, "Studio"),
          FIELD_AS(m_Width, "Width"), FIELD_AS(m_Height, "Height"));

void BodyPicture::OnAwake() {
    const auto picture = New<RenderTexture>(m_Width, m_Height);
    m_Camera->SetTarget(picture);
    m_Image->SetTexture(picture);
    FitStudio();
}

void BodyPicture::FitStudio() {
    const Vector3 scale = GetTransform()->WorldScale();
    if (scale.x != 0 && scale.y != 0 && scale.z != 0) m_Studio->SetLocalScale({1 / scale.x, 1 / scale.y, 1 / scale.z});
}
