#pragma once

#include "engine/ui/LayoutController.h"

namespace engine {

// Gives its rectangle the size that the text or the layout group on it wants: lists and balloons that grow with what
// they hold.
class SizeFitter : public LayoutController {
public:
    void SetFits(bool width, bool height);

protected:
    void FitOwnSize(Axis axis) override;

private:
    bool m_FitsWidth = false;
    bool m_FitsHeight = false;

    DESCRIBED(SizeFitter);
};

} // namespace engine
