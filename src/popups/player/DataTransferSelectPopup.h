#pragma once

#include "core/define/Migrate.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class SaveSummary;

// Shows a save that could take the place of the present one, or that loses the account which this one is linked to.
class DataTransferSelectPopup : public PopupBase {
public:
    using SaveInfo = Define::Migrate::MigrateDataInfo;
    ENUM(SelectMode, int32_t, MIGRATE, BACKUP, CONFIRM_LINKID, APPRESTORED);

    // Whether the player wants it; none when it can't be shown. The present save shows beside it, if there is one.
    static Task<Nullable<bool>> Ask(SelectMode mode, SaveInfo save, Nullable<SaveInfo> present = nullptr);

private:
    void Fill(SelectMode mode, const SaveInfo& save, const Nullable<SaveInfo>& present);

    Ref<Label> Title, Message, CloudDataName, OKText;
    Ref<SaveSummary> CloudData, LocalData;
    DESCRIBED(DataTransferSelectPopup);
};
