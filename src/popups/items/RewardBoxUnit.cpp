/*
 * Shows the contents of a box and animates what a stage has added. Init sets the state at once,
 * while OpenBox starts from the earlier state, runs several FlyIn tasks side by side and then
 * shows the new total.
 */
#include "popups/items/RewardBoxUnit.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/Common.h"
#include "design/items/ItemHelper.h"
#include "engine/objects/Instantiate.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(RewardBoxUnit, FIELD(Steps), FIELD(TotalNum), FIELD(AddNum), FIELD(Icon));

using BoxData = ShopItemDatas::BoxData;

void RewardBoxUnit::ShowSteps(const BoxData& size, int32_t num) const {
    const int32_t borders[] = {1, size.purchasable, size.maxsaving};
    // With purchasable 10 and maxsaving 30, a number of 12 shows the first two steps. The test for
    // num > 0 keeps an empty box bare even if a border is 0.
    for (int32_t i = 0; i < std::min(Steps.Count(), 3); ++i) Steps[i]->SetActive(num > 0 && num >= borders[i]);
}

void RewardBoxUnit::Init(const BoxData& size, int32_t item, int32_t num) {
    ShowSteps(size, num);
    if (TotalNum) TotalNum->SetText(ToText(num));
    if (AddNum) AddNum->SetText("+" + ToText(size.addperstage));
    if (!Icon) return;
    // Hidden until the sprite arrives, so no old picture shows; without an item or a sprite it
    // stays hidden.
    Icon->SetEnabled(false);
    if (item < 1) return;
    const auto show = [this](const Shared<Sprite>& icon) {
        Icon->SetSprite(icon);
        Icon->SetEnabled(static_cast<bool>(icon));
    };
    ItemHelper::GetIconSprite(item, {this, show}, false, {});
}

Task<> RewardBoxUnit::FlyIn(int32_t icon) {
    constexpr float Between = 0.05f, Flight = 0.25f, High = 260, Wide = 40, Hop = 0.12f;
    co_await Seconds(Between * static_cast<float>(icon));
    const Ref<Transform> flying = Instantiate(Icon, GetTransform())->GetTransform();
    flying->GetSceneObject()->SetActive(true);
    // Icons 0, 1 and 2 start at x = -40, 0 and 40, and icon 3 at -40 again.
    flying->SetLocalPosition({Wide * static_cast<float>(icon % 3 - 1), High, 0});
    co_await TweenLocalPosition(flying, {0, 0, 0}, Flight);
    Destroy(flying->GetSceneObject());
    TweenPunchScale(GetTransform(), {0.1f, 0.1f, 0}, Hop, 1);
    // Only the first icon to land plays the sound; OpenBox resets the count.
    if (m_Arrived++ == 0)
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_019, {.Port = Define::Common::Port::SE3});
}

Task<> RewardBoxUnit::OpenBox(Shared<BoxData> size, int32_t item, int32_t num, int32_t added) {
    constexpr float Pop = 0.25f, Look = 0.3f;
    constexpr int32_t Most = 5;
    // With 12 in the box and 3 added, this starts at 9.
    Init(*size, item, num - added);
    if (AddNum) AddNum->SetText("+" + ToText(added));
    GetSceneObject()->SetActive(true);
    GetTransform()->SetLocalScale({0.3f, 0.3f, 1});
    co_await TweenScale(GetTransform(), 1, Pop).SetEase(Ease::OutBack);
    co_await Seconds(Look);
    m_Arrived = 0;
    List<Task<>> flights;
    // Adding 0 still sends one icon, and adding 8 sends five.
    for (int32_t i = 0; Icon && i < std::clamp(added, 1, Most); ++i) flights.Add(StartTask(this, FlyIn(i)));
    for (const Task<>& flight : flights) co_await flight;
    if (TotalNum) TotalNum->SetText(ToText(num));
    ShowSteps(*size, num);
    co_await Seconds(Look);
}
