#pragma once

#include "core/define/Migrate.h"
#include "engine/async/Task.h"
#include "ui/PopupBase.h"

namespace engine {
class Label;
}

// Shows a save that could take the place of a damaged one.
class DataTransferSelectPopup : public PopupBase {
public:
    // Whether the player wants it; none when it can't be shown.
    static Task<Nullable<bool>> Ask(Define::Migrate::MigrateDataInfo save);

private:
    void Fill(const Define::Migrate::MigrateDataInfo& save);

    Ref<Label> UserName, SupportId, PlayTime, StageLevel, MasterQuestLevel, JewelNum;
    DESCRIBED(DataTransferSelectPopup);
};
