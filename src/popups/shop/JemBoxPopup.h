#pragma once

#include "core/define/ActionLog.h"
#include "popups/shop/SalePopup.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class TavroButton;

// The box that gets some jewels with each stage. Who buys it gets all that it holds.
class JemBoxPopup : public SalePopup {
public:
    struct Visit {
        int32_t Jewels = 0; // that were bought; the opener shows them
        bool Plays = false; // the player leaves for a stage, to fill it
    };
    enum class Help { Asked, WithStage, AtOnce }; // whether it leads to a stage, and when it opens
    // The analytics hear what the jewels are wanted for.
    static Task<Visit> Show(Define::ActionLog::CHARGE_LIST_TYPE purpose, Help help = Help::Asked);

private:
    void InitPopup(Help help);
    void ShowSales() override;
    Task<> HandOver(Sale sale) override;
    void OnClick_Buy();
    void OnClick_Help();
    Task<> Explain();

    List<Ref<SceneObject>> Fillings; // of the box, from nearly empty to full
    Ref<Label> TextJemTotalNum, TextDescription, TextJemPurchasable, TextJemMaxSaving, TextPrice;
    Ref<Image> GaugeFill;
    Ref<RectTransform> Enough; // on the gauge
    Ref<TavroButton> BtnBuy;
    Sale m_Sale;
    Help m_Help{};
    int32_t m_Saved = 0; // as it is shown
    Visit m_Visit;
    DESCRIBED(JemBoxPopup);
};
