#pragma once

#include "engine/draw/DrawList.h"

namespace engine {

// Where the meshes of a list and their bones lie, as a texture that the shaders of meshes read.
class GlPlaces {
public:
    static constexpr int Unit = 12; // materials have fewer textures

    GlPlaces();
    void Upload(const std::vector<DrawList::Place>& places);

private:
    unsigned m_Texture = 0; // as old as the connection to the card
    int m_Rows = 0;
    std::vector<DrawList::Place> m_Whole; // the last row too
};

} // namespace engine
