#pragma once

#include "core/define/Migrate.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// What a player looks at to tell one save from another.
class SaveSummary : public Component {
public:
    void Show(const Define::Migrate::MigrateDataInfo& save);

private:
    Ref<Label> UserName, SupportId, PlayTime, StageLevel, MasterQuestLevel, JewelNum;
    DESCRIBED(SaveSummary);
};
