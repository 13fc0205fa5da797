/*
 * Loads a template, places a copy of it over a cat's head, lets it rise with the icon and number
 * of a reward, and destroys it again. Show is a coroutine that holds the object for its whole
 * life, while Rise fills it and starts the tweens, which run on while Show waits. Both use
 * ShownSeconds, so the climb and the display end at about the same time.
 */
#include "home/items/GetReturnGift.h"

#include "assets/ResManager.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Reply.h"
#include "engine/async/Wait.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "home/HomeGame.h"
#include "island/IslandFocus.h"
#include "island/companions/AvatarFriendIslandController.h"

COMPONENT(GetReturnGift, FIELD(Icon), FIELD(Num));

static constexpr float ShownSeconds = 1.6f;

Task<> GetReturnGift::Show(Ref<AvatarFriendIslandController> cat, Reward reward) {
    using Original = Shared<Template>;
    // Both failure callbacks answer with an empty Original, so the wait below also ends when the
    // load fails.
    const Reply<Original> loaded;
    ResManager::Instance()->AddressableLoadAsset<Template>(
        Text("GetReturnGift"), Callback<Original>(loaded), ResManager::CachePriority::Scene,
        loaded.Tells<Types::WebRequestException>({}), loaded.Tells<>({}));
    const Original original = co_await loaded.Get();
    // The cat or the island may have gone during the load, so they are checked after the wait and
    // not before it.
    if (!original || !cat || !HomeGame::IsExist() || !IslandManager::HasInstance()) co_return;
    const Ref<GetReturnGift> gift =
        Instantiate(original->Get<GetReturnGift>(), HomeGame::Instance()->TalkWindowMoveArea);
    const Vector3 head = cat->GetTransform()->Position() + Vector3(0, 1.5f, 0);
    const Ref<Canvas> canvas = gift->GetSceneObject()->GetComponent<Canvas>(Search::Above);
    // The head is a point in the 3D world. It goes through screen coordinates into those of the
    // gift's parent, since it becomes a local position.
    const Vector2 at = canvas->FromScreen(Vector2(IslandManager::Instance()->Camera->WorldToScreen(head)),
                                          gift->GetTransform()->Parent());
    gift->GetTransform()->SetLocalPosition({at.x, at.y, 0});
    gift->Rise(reward);
    // It disappears as soon as something else covers the island.
    const double end = Time::Seconds() + ShownSeconds;
    // The gift is tested first, as it may be destroyed from elsewhere during the wait.
    co_await Until([=] {
        return !gift || Time::Seconds() > end || !IslandManager::HasInstance() ||
               !IslandManager::Instance()->Focus->IsDispIcon3D();
    });
    if (gift) Destroy(gift->GetSceneObject());
}

void GetReturnGift::Rise(const Reward& reward) {
    const auto show = [this](const Shared<Sprite>& icon) { Icon->SetSprite(icon); };
    ItemHelper::GetIconSprite(reward.itemId, {this, show});
    Num->SetText(Format("+{0}", reward.num));
    const Ref<Transform> all = GetTransform();
    all->SetLocalScale({0.4f, 0.4f, 1});
    // OutBack grows a little beyond full size before it settles at 1.
    TweenScale(all, 1, 0.3f).SetEase(Ease::OutBack);
    // The goal is relative to the present position, so Show must place the gift before it calls
    // Rise.
    TweenLocalPosition(all, all->LocalPosition() + Vector3(0, 90, 0), ShownSeconds).SetEase(Ease::OutQuad);
}
