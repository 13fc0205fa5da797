#pragma once

#include "engine/ui/LayoutController.h"

namespace engine {

// Gives its rectangle the preferred size of its text or layout group, for lists and balloons that grow with their
// content.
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
