#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

// The base of dialogs that sell offers. When it opens, it first completes earlier payments whose goods haven't arrived;
// then the player can buy. Buttons are disabled during both.
class SalePopup : public PopupBase {
public:
    using Tab = SaleItem::Product::Tab;
    using Sale = Shared<SaleItem>;

    using PopupBase::Close;
    void Close() override;
    void ScaleFit() override {} // its StageFrame scales it

    static List<Sale> OnSale(Tab tab); // returns the sales that the player can buy now
    // Downloads the pictures of the sales. Those that fail twice are left out, since the player can still buy.
    static Task<> LoadPictures(List<Sale> sales);

protected:
    void Begin(Tab tab);                      // starts the dialog; call it while filling the dialog
    virtual void ShowSales() {}               // called again when the payment store's prices have arrived
    virtual Task<> HandOver(Sale sale);       // shows what the player has bought
    virtual Task<> AfterSale(Sale sale);      // called after HandOver, when the dialog isn't busy any more
    virtual void OnRefused(const Sale& sale); // called if nothing was bought

    void Buy(const Sale& sale) { StartTask(this, Sell(sale)); }
    void OpenHelp(); // opens the help page
    bool IsBusy() const { return m_IsBusy; }
    Tab Sells() const { return m_Tab; }
    const List<int32_t>& Sold() const { return m_Sold; } // ids of the products that were bought in this dialog

private:
    Task<> Open();
    Task<> Sell(Sale sale);
    static Task<bool> Pay(Sale sale);
    Task<> Receive(Sale sale);

    Tab m_Tab{};
    bool m_IsBusy = false;
    List<int32_t> m_Sold;
    DESCRIBED(SalePopup);
};
