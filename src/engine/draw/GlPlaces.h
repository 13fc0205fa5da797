#pragma once

#include "engine/draw/DrawList.h"

namespace engine {

// A texture with the matrices of all meshes and bones of a list, which the shaders of meshes read.
class GlPlaces {
public:
    static constexpr int Unit = 12; // the texture unit; materials use fewer textures

    GlPlaces();
    void Upload(const std::vector<DrawList::Place>& places);

private:
    unsigned m_Texture = 0; // created once per context
    int m_Rows = 0;
    std::vector<DrawList::Place> m_Whole; // padded to complete rows of the texture
};

} // namespace engine
