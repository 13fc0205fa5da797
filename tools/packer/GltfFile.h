#pragma once

#include "engine/anim/BodyMotion.h"
#include "engine/draw/Mesh.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"

// Reads a ".glb" file, as modelling programs export it: a mesh with vertex colours, which may have bones, and their
// animations. Ignores textures, lights and cameras.
struct GltfFile {
    engine::Shared<engine::Mesh> Body; // null if the file only holds animations
    engine::Dict<engine::Text, engine::Shared<engine::BodyMotion>> Motions;

    // Throws if the file is damaged, or if it uses features that the game would show differently from the modelling
    // program.
    explicit GltfFile(const engine::Text& path);
};
