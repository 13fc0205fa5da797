#pragma once

#include "core/define/Migrate.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class SaveSummary;

// Shows another save, and asks whether it should replace the present one, or whether it may lose its linked account to
// the present one.
class DataTransferSelectPopup : public PopupBase {
public:
    using SaveInfo = Define::Migrate::MigrateDataInfo;
    ENUM(SelectMode, int32_t, MIGRATE, BACKUP, CONFIRM_LINKID, APPRESTORED);

    // Returns whether the player agrees, or null if the dialog can't be shown. If "present" is given, the present save
    // is shown beside the other.
    static Task<Nullable<bool>> Ask(SelectMode mode, SaveInfo save, Nullable<SaveInfo> present = nullptr);

private:
    void Fill(SelectMode mode, const SaveInfo& save, const Nullable<SaveInfo>& present);

    Ref<Label> Title, Message, CloudDataName, OKText;
    Ref<SaveSummary> CloudData, LocalData;
    DESCRIBED(DataTransferSelectPopup);
};
