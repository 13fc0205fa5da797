#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Nullable.h"

// A dialog with a list, which gets higher in an upright window, so that more of it is seen. What lies in its panel
// keeps its distance from the edges:
//     "TallDialog": {"Height": 1500}
// It stands beside the dialog.
class TallDialog : public Component {
public:
    void Fit(float window); // as high as that, in the dialog's own units; 0 for a flat one

private:
    float Height = 0; // at most
    Nullable<float> m_Drawn;
    DESCRIBED(TallDialog);
};
