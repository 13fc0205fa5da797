#pragma once

#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"
#include "engine/testing/Driver.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "popups/companions/DressUpItemUnitController.h"

// Presses an item in the wardrobe's list, or one of its buttons. Scrolls the list until the item is visible.
inline void PressItem(engine::Driver& driver, std::string_view name, const std::string& button = "") {
    const auto list = engine::Driver::FindObject<engine::ScrollView>("Large");
    const float hidden = list->Content()->GetRect().height - list->Viewport()->GetRect().height;
    for (const auto& unit : Scenes::FindAll<DressUpItemUnitController>())
        for (const auto& label : unit->GetSceneObject()->GetComponents<engine::Label>(Search::Below)) {
            if (label->GetText() != name) continue;
            // Relative to the centre of the list.
            const float above = list->Viewport()->ToLocal(unit->GetTransform()->Position()).y;
            if (hidden > 0) list->SetVerticalPosition(std::clamp(list->Position().y + above / hidden, 0.0f, 1.0f));
            driver.Frames(2);
            unit->GetSceneObject()->SetName("Found");
            driver.Press("Contents/Found" + button);
            unit->GetSceneObject()->SetName("Cell");
            return driver.Frames(30);
        }
    ThrowError(ErrorKind::Key, Text(name) + " is not in the list");
}
