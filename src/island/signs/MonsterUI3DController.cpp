/*
 * Loads the picture of a monster by its id, and can let the sign pop up. OnStart passes the id
 * from the scene to Init, and later calls of Init replace it. PlayGeneAnim works through the
 * IslandBillBoard beside it, which it forces to show for as long as the animation lasts.
 */
#include "island/signs/MonsterUI3DController.h"

#include "assets/ResManager.h"
#include "engine/async/Wait.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "island/signs/IslandBillBoard.h"

COMPONENT(MonsterUI3DController, FIELD(mIconSprite), FIELD(mInWaitTime), FIELD(mOutWaitTime), FIELD(monsterId));

void MonsterUI3DController::Init(int32_t id) {
    monsterId = id;
    if (id < 0) return;
    const auto arrived = [this, id](const Shared<Sprite>& face) {
        // Init may run again while a picture is loading. A picture that arrives for an earlier id
        // is dropped, so that it can't replace the newer one.
        if (id == monsterId && mIconSprite) mIconSprite->SetSprite(face);
    };
    // Id 7 loads "monster_0007".
    ResManager::Instance()->AddressableLoadAsset<Sprite>(Format("IconTargetAtlas/monster_{0:D4}", id), {this, arrived},
                                                         ResManager::CachePriority::Scene);
}

Task<> MonsterUI3DController::PlayGeneAnim() {
    const Ref<IslandBillBoard> sign = GetComponent<IslandBillBoard>();
    if (!sign || !mIconSprite) co_return;
    constexpr float Pop = 0.45f;
    const Ref<Transform> face = mIconSprite->GetTransform();
    const Vector3 size = face->LocalScale();
    // The size was read before this, since the tween has to end at it.
    face->SetLocalScale(Vector3());
    co_await Seconds(mInWaitTime);
    // The sign or the picture may have been destroyed during the wait.
    if (!sign || !face) co_return;
    sign->IsForceActive = true;
    TweenScale(face, size, Pop).SetEase(Ease::OutBack);
    co_await Seconds(Pop + mOutWaitTime);
    if (sign) sign->IsForceActive = false;
}
