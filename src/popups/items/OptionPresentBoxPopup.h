#pragma once

#include "engine/async/Task.h"
#include "save/items/Present.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
} // namespace engine
class OptionPresentBoxVerticalViewController;
class TavroButton;

// The present box: lists the presents that the player hasn't opened yet. It fetches new ones from the server when it
// opens.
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
    bool m_IsBusy = false;   // the contents of a present are being shown
    bool m_IsListed = false; // the server has answered, so an empty list is final
    DESCRIBED(OptionPresentBoxPopup);
};
