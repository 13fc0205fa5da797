#pragma once

#include "engine/objects/Component.h"

namespace engine {

// Settings that apply to its object and everything below it.
class CanvasGroup : public Component {
public:
    static constexpr uint8_t Roles = IsCanvasPart;

    // Multiplied with the alpha of the groups above.
    float Alpha() const { return m_Alpha; }
    void SetAlpha(float alpha) { m_Alpha = alpha; }
    // Whether buttons and other widgets can be used.
    bool Interactable() const { return m_Interactable; }
    void SetInteractable(bool interactable);
    // Whether taps end here, or reach the objects behind.
    bool BlocksTaps() const { return m_BlocksTaps; }
    void SetBlocksTaps(bool blocks) { m_BlocksTaps = blocks; }
    // Whether the groups above are ignored.
    bool IgnoresParents() const { return m_IgnoresParents; }
    void SetIgnoresParents(bool ignores) { m_IgnoresParents = ignores; }

private:
    float m_Alpha = 1;
    bool m_Interactable = true;
    bool m_BlocksTaps = true;
    bool m_IgnoresParents = false;

    DESCRIBED(CanvasGroup);
};

} // namespace engine
