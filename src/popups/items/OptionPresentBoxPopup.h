#pragma once

#include "engine/async/Task.h"
#include "save/items/Present.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
} // namespace engine
class OptionPresentBoxVerticalViewController;
class TavroButton;

// The presents that the player has not opened yet. Opening it asks the server for more.
class OptionPresentBoxPopup : public PopupBase {
public:
    static Task<> Show();

    using PopupBase::Close;
    void Close() override;
    void OnUpdate() override;

private:
    using PresentData = Data::User::Present::PresentData;

    void InitPopup();
    Task<> Fetch();
    void ShowList();
    void OnClickedReceiveSingle(const Shared<PresentData>& present);
    void OnClickReceiveAll();
    Task<> Receive(List<Shared<PresentData>> presents);

    Ref<OptionPresentBoxVerticalViewController> VerticalViewController;
    Ref<Label> TextEmpty;
    Ref<TavroButton> GetAllButton;
    bool m_IsBusy = false;   // shows what was in a present
    bool m_IsListed = false; // the server has been asked
    DESCRIBED(OptionPresentBoxPopup);
};
