#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"

// What the board asks of the displays around it. A stage without a picture has none, and waits for none.
class StageHud : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool IsBusy() const;
    bool IsComboGaugeHidden() const;
    void NoticeShuffle(const Callback<>& finished = {});
    void ShowNekoCannonTargetSelect();
};
