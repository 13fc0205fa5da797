#pragma once

#include <string_view>

namespace engine {

class Mesh;

// Reads the Wavefront form of a body, in which many drawing programs save: "v", "vt", "vn" and "f" lines, with a new
// part at each "usemtl". Normals that the file does not have are computed. Errors name the line.
void ReadObj(std::string_view text, Mesh& into);

} // namespace engine
