#pragma once

namespace engine {

class Camera;

// Draws the scene as a camera sees it. With a picture that shows something already, only what lies over it is added.
void DrawCamera(Camera& camera, bool isFirst = true);
// All cameras, and then what lies over the screen.
void DrawFrame();

} // namespace engine
