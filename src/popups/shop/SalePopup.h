#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

// What all dialogs have that sell offers. First comes what was paid for earlier and has not arrived, then the player
// can buy. The buttons do nothing meanwhile.
class SalePopup : public PopupBase {
public:
    using Tab = SaleItem::Product::Tab;
    using Sale = Shared<SaleItem>;

    using PopupBase::Close;
    void Close() override;
    void ScaleFit() override {} // its StageFrame scales it

    static List<Sale> OnSale(Tab tab); // what the player can buy there now
    // Fetches the pictures that lie on the web. What doesn't come the second time is left out: the player can still
    // buy.
    static Task<> LoadPictures(List<Sale> sales);

protected:
    void Begin(Tab tab);                      // while it is filled
    virtual void ShowSales() {}               // also anew, with the prices of the store
    virtual Task<> HandOver(Sale sale);       // shows the player what he has got
    virtual Task<> AfterSale(Sale sale);      // the player has seen what he has got
    virtual void OnRefused(const Sale& sale); // nothing was bought

    void Buy(const Sale& sale) { StartTask(this, Sell(sale)); }
    void OpenHelp(); // "?"
    bool IsBusy() const { return m_IsBusy; }
    Tab Sells() const { return m_Tab; }
    const List<int32_t>& Sold() const { return m_Sold; } // products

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
