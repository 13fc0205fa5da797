#pragma once

#include "engine/anim/BodyMotion.h"
#include "engine/draw/Mesh.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"

// What a ".glb" file holds, as modelling programs export it: a body with colours at its corners, which may hang on
// bones, and the motions of these. Textures, lights and cameras are left out.
struct GltfFile {
    engine::Shared<engine::Mesh> Body; // none in a file of motions alone
    engine::Dict<engine::Text, engine::Shared<engine::BodyMotion>> Motions;

    // Throws for damaged files, and for what the game would show in another way than the program.
    explicit GltfFile(const engine::Text& path);
};
