#pragma once

namespace engine {

class Camera;

// Draws the scene as seen by a camera. If isFirst is false, it is added to the existing image.
void DrawCamera(Camera& camera, bool isFirst = true);
// Draws all cameras, and then everything that is on top of the screen.
void DrawFrame();

} // namespace engine
