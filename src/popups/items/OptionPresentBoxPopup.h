#pragma once

#include "engine/async/Task.h"
#include "save/items/Present.h"
#include "ui/dialogs/PopupManager.h"

class TavroButton;
class UnitPresetnBoxListController;

// The presents that the player has not opened yet. Opening it asks the server for more.
class OptionPresentBoxPopup : public PopupBase {
public:
    static Task<> Show();

private:
    using PresentData = Data::User::Present::PresentData;

    void InitPopup();
    Task<> Fetch();
    void ShowList();
    void OnClickedReceiveSingle(const Shared<PresentData>& present);
    void OnClickReceiveAll();
    Task<> Receive(List<Shared<PresentData>> presents);

    Ref<Transform> Contents;
    Ref<UnitPresetnBoxListController> Unit; // what the rows are copies of
    Ref<SceneObject> TextEmpty;
    Ref<TavroButton> GetAllButton;
    List<Ref<UnitPresetnBoxListController>> m_Rows;
    bool m_IsBusy = false; // shows what was in a present
    DESCRIBED(OptionPresentBoxPopup);
};
