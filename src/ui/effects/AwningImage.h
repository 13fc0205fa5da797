#pragma once

#include "core/Prelude.h"
#include "engine/ui/RawImage.h"

// The picture of an awning. The pieces of cloth along its lower edge swing a little, one after the other.
class AwningImage : public engine::RawImage {
public:
    void Draw(engine::DrawList& list) override;

private:
    int32_t Pieces = 17;
    float Edge = 0.36f; // the part of its height that hangs loose
    float Swing = 5, Seconds = 4;
    DESCRIBED(AwningImage);
};
