#pragma once

#include "engine/draw/PictureFile.h"
#include "engine/values/Vector2Int.h"

// Many pictures on one, with room between them.
class AtlasPicture {
public:
    explicit AtlasPicture(const engine::List<engine::Pixels>& pictures);

    // The lower left corner of each.
    const engine::List<engine::Vector2Int>& Places() const { return m_Places; }
    engine::Bytes ToPng() const;

private:
    // In rows, the highest first. Gives the height that they need; 0 when one of them is too wide.
    int Arrange(const engine::List<engine::Pixels>& pictures, int width);
    void Copy(const engine::Pixels& picture, engine::Vector2Int place);

    engine::Pixels m_Whole;
    engine::List<engine::Vector2Int> m_Places;
};
