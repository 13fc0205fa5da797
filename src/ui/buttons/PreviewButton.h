#pragma once

#include "ui/buttons/TavroButton.h"

// Shows how clothes or companions look on the player. Which ones stands in the names of the pictures on it, unless code
// says so.
class PreviewButton : public TavroButton {
public:
    // Clothes by their ids, companions as 200000 and theirs.
    void SetItems(const List<int32_t>& itemIds);
    const List<int32_t>& GetItems() const { return itemIds; }
    // Hears of a click before the preview opens.
    void AddOnClickAction(const Callback<>& addOnClick) { m_BeforePreview = addOnClick; }

    std::function<bool()> PreClickValidation; // false refuses the press
    Callback<> OnClosePreviewDressPopup;      // also when there was nothing to show

    void OnStart() override;
    void OnPointerDown(PointerEvent& event) override;

private:
    void Preview();
    List<int32_t> FindItems() const;

    List<int32_t> itemIds;
    bool autoItemIdSet = true;
    Callback<> m_BeforePreview;
    DESCRIBED(PreviewButton);
};
