#pragma once

#include "core/define/ActionLog.h"
#include "popups/shop/SalePopup.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class TavroButton;

// Sells the jewel box, which fills up a little with each stage. The player gets all jewels in it.
class JemBoxPopup : public SalePopup {
public:
    struct Visit {
        int32_t Jewels = 0; // the bought jewels, which the caller has to show
        bool Plays = false; // the player wants to play a stage to fill the box
    };
    enum class Help { Asked, WithStage, AtOnce }; // when the help opens, and whether it offers a stage
    // The purpose tells the analytics what the player needs jewels for.
    static Task<Visit> Show(Define::ActionLog::CHARGE_LIST_TYPE purpose, Help help = Help::Asked);

private:
    void InitPopup(Help help);
    void ShowSales() override;
    Task<> HandOver(Sale sale) override;
    void OnClick_Buy();
    void OnClick_Help();
    Task<> Explain();

    List<Ref<SceneObject>> Fillings; // pictures of the box, from nearly empty to full
    Ref<Label> TextJemTotalNum, TextDescription, TextJemPurchasable, TextJemMaxSaving, TextPrice;
    Ref<Image> GaugeFill;
    Ref<RectTransform> Enough; // marks on the gauge how many jewels the box needs to be sold
    Ref<TavroButton> BtnBuy;
    Sale m_Sale;
    Help m_Help{};
    int32_t m_Saved = 0; // the displayed number of jewels
    Visit m_Visit;
    DESCRIBED(JemBoxPopup);
};
