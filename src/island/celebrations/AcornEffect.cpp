/*
 * Prepares the icon of an item for a flight: sets its place, asks for its picture and restarts the
 * trail, so the same object can fly again. Image and trail may each be missing.
 */
#include "island/celebrations/AcornEffect.h"

#include "design/items/ItemHelper.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TrailRenderer.h"
#include "engine/objects/Transform.h"

COMPONENT(AcornEffect, FIELD(mImage), FIELD(mTrail));

void AcornEffect::CreateEffect(int32_t itemId, Vector3 place) {
    GetTransform()->SetLocalPosition(place);
    if (mImage)
        ItemHelper::GetIconSprite(itemId, {mImage, [this](const Shared<Sprite>& icon) { mImage->SetSprite(icon); }});
    SetTrail(false); // clears the trail of an earlier flight
    SetTrail(true);
}

void AcornEffect::SetTrail(bool isOn) {
    if (mTrail) mTrail->SetEnabled(isOn);
}
