#pragma once

#include "core/define/Migrate.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// A summary of a save, by which the player can tell it from another.
class SaveSummary : public Component {
public:
    void Show(const Define::Migrate::MigrateDataInfo& save);

private:
    Ref<Label> UserName, SupportId, PlayTime, StageLevel, MasterQuestLevel, JewelNum;
    DESCRIBED(SaveSummary);
};
