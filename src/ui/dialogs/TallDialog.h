#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Nullable.h"

// Makes a dialog with a list higher in portrait windows, so that more of the list is visible. The contents of its panel
// keep their distance from the edges:
//     "TallDialog": {"Height": 1500}
// Add it to the object of the dialog.
class TallDialog : public Component {
public:
    void Fit(float window); // fits the dialog to this window height, in the dialog's own units; 0 for landscape windows

private:
    float Height = 0; // the maximum
    Nullable<float> m_Drawn;
    DESCRIBED(TallDialog);
};
