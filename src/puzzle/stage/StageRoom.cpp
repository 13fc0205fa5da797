#include "puzzle/stage/StageRoom.h"

#include "core/Prelude.h"
#include "engine/ui/Canvas.h"

StageRoom StageRoom::Of(float aspect) {
    constexpr float Width = Canvas::ScreenWidth, Side = 440, Band = 410, Edge = 24; // in units of the canvas
    constexpr float Tallest = 1.05f;
    const float height = Width / std::max(aspect, 0.1f);
    StageRoom room;
    room.IsTall = aspect < Tallest;
    if (room.IsTall) {
        // The space that a board with the width of the window leaves free.
        room.Scale = std::clamp((height - Width) / 2 / Band, 1.0f, 1.95f);
        room.Taken = {Edge / Width, Band * room.Scale / height};
    } else {
        constexpr float Design = 1080; // the height for which the HUD is designed
        room.Scale = std::min(height / Design, 1.0f);
        room.Taken = {Side * room.Scale / Width, Edge / height};
    }
    return room;
}
