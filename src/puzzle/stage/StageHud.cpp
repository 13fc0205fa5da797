#include "puzzle/stage/StageHud.h"

bool StageHud::IsBusy() const { return false; }
bool StageHud::IsComboGaugeHidden() const { return true; }
void StageHud::NoticeShuffle(const Callback<>& finished) { finished(); }
void StageHud::ShowNekoCannonTargetSelect() {}
