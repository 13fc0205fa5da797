/*
 * Declares a row of the present box, the data behind it, and the list that holds such rows. The
 * row keeps the shared view data from UpdateItemData and reads it again at each update and at each
 * press of the button.
 */
#pragma once

#include "engine/async/Callback.h"
#include "save/items/Present.h"
#include "ui/lists/TableViewController.h"

namespace engine {
class Label;
}
class PresentBoxItemUnitController;
class TavroButton;

struct OptionPresentBoxListVerticalViewData {
    Shared<Data::User::Present::PresentData> Data;
    // The row grants nothing itself; it passes the present to this callback.
    Callback<Shared<Data::User::Present::PresentData>> OnClickedReceive;
};

// A present in the present box, represented by its first item.
class UnitPresetnBoxListController : public TableViewCellBase<OptionPresentBoxListVerticalViewData> {
public:
    void UpdateItemData(const Shared<OptionPresentBoxListVerticalViewData>& row) override;
    void OnUpdate() override { UpdateExpirationText(); }

private:
    void UpdateExpirationText();
    // Needs ItemData, so UpdateItemData must have run before the first press.
    void OnClickedReceive() { ItemData->OnClickedReceive(ItemData->Data); }

    List<Ref<PresentBoxItemUnitController>> UnitControllerList;
    Ref<SceneObject> IconEtc; // shown if the present has more than one item
    Ref<Label> DescriptionText, ExpirationText;
    Ref<TavroButton> ReceiveButton;

    Shared<OptionPresentBoxListVerticalViewData> ItemData;
    DESCRIBED(UnitPresetnBoxListController);
};

// Adds no behavior to the template; it is a concrete type that can be registered as a component.
class OptionPresentBoxVerticalViewController : public VerticalViewController<OptionPresentBoxListVerticalViewData> {
    DESCRIBED(OptionPresentBoxVerticalViewController);
};
