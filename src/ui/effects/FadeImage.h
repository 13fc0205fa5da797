#pragma once

#include "core/Prelude.h"
#include "engine/ui/Graphic.h"
#include "ui/effects/IFade.h"

// A plain cover for Fade. It is opaque as long as any of the screen is covered.
class FadeImage : public engine::Graphic, public IFade {
public:
    float Range() const override { return m_Range; }
    void SetRange(float range) override;

    void Draw(engine::DrawList& list) override;
    bool IsPlainRect() const override { return true; }

private:
    float m_Range = 0;
    DESCRIBED(FadeImage);
};
