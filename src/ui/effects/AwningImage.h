#pragma once

#include "core/Prelude.h"
#include "engine/ui/RawImage.h"

// An image of an awning. The flaps along its lower edge swing a little, one after the other.
class AwningImage : public engine::RawImage {
public:
    void Draw(engine::DrawList& list) override;

private:
    int32_t Pieces = 17;
    float Edge = 0.36f; // the part of the height that the flaps take
    float Swing = 5, Seconds = 4;
    DESCRIBED(AwningImage);
};
