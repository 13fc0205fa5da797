#pragma once

#include "engine/draw/PictureFile.h"
#include "engine/values/Vector2Int.h"

// The texture of an atlas: many pictures side by side, with gaps between them.
class AtlasPicture {
public:
    explicit AtlasPicture(const engine::List<engine::Pixels>& pictures);

    // The lower left corner of each picture.
    const engine::List<engine::Vector2Int>& Places() const { return m_Places; }
    engine::Bytes ToPng() const;

private:
    // Places the pictures in rows, the highest first. Returns the height of all rows, or 0 if a picture is too wide.
    int Arrange(const engine::List<engine::Pixels>& pictures, int width);
    void Copy(const engine::Pixels& picture, engine::Vector2Int place);

    engine::Pixels m_Whole;
    engine::List<engine::Vector2Int> m_Places;
};
