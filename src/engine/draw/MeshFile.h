#pragma once

#include <string_view>

namespace engine {

class Mesh;

// Reads a Wavefront OBJ file: "v", "vt", "vn" and "f" lines, with a new part at each "usemtl". Missing normals are
// computed. Errors name the line. Two extensions describe skinned meshes; other programs ignore them: "bone 0 1.5 0" is
// a bone with its position in the mesh, and "hold 2 0.7 3 0.3" attaches the last "v" to the bones 2 and 3, counted from
// 0, with these weights.
void ReadObj(std::string_view text, Mesh& into);

} // namespace engine
