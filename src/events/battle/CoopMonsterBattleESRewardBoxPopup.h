#pragma once

#include "core/define/ActionLog.h"
#include "popups/shop/SalePopup.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class RewardBox;
class RewardBoxUnit;
class TavroButton;

// The dialog that sells the chest of a battle. Each kind of battle has its own template.
class CoopMonsterBattleESRewardBoxPopup : public SalePopup {
public:
    // Shows the dialog, and hands over the content after the purchase. "purpose" is for the analytics.
    static Task<> Show(Shared<RewardBox> box, Define::ActionLog::CHARGE_LIST_TYPE purpose);
    static Task<> Explain(Shared<RewardBox> box);

private:
    void ShowSales() override;
    Task<> HandOver(Sale sale) override;
    void OnClick_Buy();
    void OnClick_Help();

    Ref<RewardBoxUnit> CoopMonsterBattleRewardBoxUnit;
    Ref<Label> TextTotalNum, TextMaxSaving, TextPrice, TextBody, RewardName;
    Ref<Image> GaugeFill;
    Ref<TavroButton> BtnBuy;
    Ref<SceneObject> BlockBuyMaterial; // visible when the battle is over
    Shared<RewardBox> m_Box;
    Sale m_Sale;
    int32_t m_Saved = 0; // the number shown
    int32_t m_Bought = 0;
    DESCRIBED(CoopMonsterBattleESRewardBoxPopup);
};
