#pragma once

#include "engine/objects/Scene.h"
#include "engine/testing/Driver.h"
#include "engine/ui/Label.h"
#include "popups/companions/DressUpItemUnitController.h"

// A piece of clothing in the list of the wardrobe, or one of its buttons.
inline void PressItem(engine::Driver& driver, std::string_view name, const std::string& button = "") {
    for (const auto& unit : Scenes::FindAll<DressUpItemUnitController>())
        for (const auto& label : unit->GetSceneObject()->GetComponents<engine::Label>(Search::Below)) {
            if (label->GetText() != name) continue;
            unit->GetSceneObject()->SetName("Found");
            driver.Press("Contents/Found" + button);
            unit->GetSceneObject()->SetName("Cell");
            return driver.Frames(30);
        }
    ThrowError(ErrorKind::Key, Text(name) + " is not in the list");
}
