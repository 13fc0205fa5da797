/*
 * Turns the object by pos times sixty times the frame time, so the frame rate doesn't change its
 * speed.
 */
#include "island/celebrations/ObjectRotate.h"

#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"

COMPONENT(ObjectRotate, FIELD(pos));

void ObjectRotate::OnUpdate() {
    const Ref<Transform> place = GetTransform();
    place->SetLocalRotation(place->LocalRotation() * Quaternion::Euler(pos * (Time::Delta() * 60)));
}
