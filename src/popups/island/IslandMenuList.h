/*
 * Declares the list of the island's menu and its cell, which keeps the row that it shows and
 * reports clicks through it.
 */
#pragma once

#include "engine/values/Color.h"
#include "popups/island/IslandMenuRow.h"
#include "ui/lists/TableViewController.h"

namespace engine {
class Image;
class Label;
} // namespace engine

class IslandMenuList : public VerticalViewController<IslandMenuRow> {
    DESCRIBED(IslandMenuList);
};

class IslandMenuCell : public TableViewCellBase<IslandMenuRow> {
public:
    // Tints the pictures of entries that the player hasn't discovered.
    static constexpr Color Shadow{0.3f, 0.24f, 0.2f, 0.55f};

    void UpdateItemData(const Shared<IslandMenuRow>& row) override;

private:
    // The action comes from the row and gets its id, so m_Row must be set before a click arrives.
    void OnClicked() { m_Row->OnClickIconAction(m_Row->Id); }

    Ref<Image> Icon;
    Ref<Label> TextNum;
    Ref<SceneObject> Selected, Notice;
    Shared<IslandMenuRow> m_Row;
    DESCRIBED(IslandMenuCell);
};
