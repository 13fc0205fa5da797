#pragma once

#include <string_view>

namespace engine {

class Mesh;

// Reads the Wavefront form of a body, in which many drawing programs save: "v", "vt", "vn" and "f" lines, with a new
// part at each "usemtl". Normals that the file does not have are computed. Errors name the line.
// Two kinds of lines are our own, for meshes that bend; other programs pass over them. "bone 0 1.5 0" is a bone and
// where it was when the mesh was made. "hold 2 0.7 3 0.3" says that the last "v" hangs on bones 2 and 3, counted from
// 0, with these shares.
void ReadObj(std::string_view text, Mesh& into);

} // namespace engine
