#pragma once

#include "ui/buttons/TavroButton.h"

// Previews clothes or companions. Unless SetItems is called, their ids are taken from the names of the sprites on the
// button.
class PreviewButton : public TavroButton {
public:
    // Clothes by item id, companions as 200000 plus their id.
    void SetItems(const List<int32_t>& itemIds);
    const List<int32_t>& GetItems() const { return itemIds; }
    // Sets a handler that is called before the preview opens.
    void AddOnClickAction(const Callback<>& addOnClick) { m_BeforePreview = addOnClick; }

    std::function<bool()> PreClickValidation; // if it returns false, the press is ignored
    Callback<> OnClosePreviewDressPopup;      // also called if there was nothing to show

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
