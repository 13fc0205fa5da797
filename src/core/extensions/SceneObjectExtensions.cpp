/*
 * Changes the activity, parent, order, layer and materials of scene objects. AnyObject has already
 * turned a component into its object when a function starts, so a null component arrives as a null
 * object. The sibling functions work within the current parent, so an object must be moved below
 * its new parent first. The material functions hand renderers and graphics to GameUtil as two
 * separate lists.
 */
#include "core/extensions/SceneObjectExtensions.h"

#include "core/GameUtilMaterials.h"
#include "core/define/Common.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Layers.h"
#include "engine/ui/Graphic.h"

#include <climits>

namespace Extensions {

using Define::Common::Sibling;

void SafeSetActive(const AnyObject& self, bool value, bool check_hierarchy) {
    // With check_hierarchy this can only switch an object off, because one that is off isn't
    // active in the hierarchy either.
    if (self && self->IsActive() != value && (!check_hierarchy || self->IsActiveInHierarchy())) self->SetActive(value);
}
void SafeSwitchActive(const AnyObject& self) {
    if (self) self->SetActive(!self->IsActive());
}

void SafeSetParent(const AnyObject& self, const AnyObject& parent) {
    if (!self || !parent) return;
    const Ref<Transform> place = self->GetTransform();
    place->SetParent(parent->GetTransform(), !parent->GetRect());
    // The local values count from the parent, so they are reset only after the parent has changed.
    place->SetLocalPosition(Vector3::Zero);
    place->SetLocalEulerAngles(Vector3::Zero);
    place->SetLocalScale(Vector3::One);
    self->SetLayer(parent->Layer());
}

void SafeSetSibling(const AnyObject& self, int index) {
    const Ref<Transform> parent = self ? self->GetTransform()->Parent() : nullptr;
    // With four children, -1 becomes 3, the last index.
    if (parent) self->GetTransform()->SetSiblingIndex(index < 0 ? parent->ChildCount() - 1 : index);
}
void SafeSetSibling(const AnyObject& self, Sibling type) {
    if (!self) return;
    const Ref<Transform> place = self->GetTransform();
    switch (type) {
        // First and Last go straight to the transform, so the check for a parent applies only to
        // Next and Prev.
        case Sibling::First: return place->SetSiblingIndex(0);
        case Sibling::Last: return place->SetSiblingIndex(INT_MAX);
        case Sibling::Next: return SafeSetSibling(self, place->SiblingIndex() + 1);
        // For the first sibling this passes 0 - 1 = -1, which the other overload takes as the end.
        case Sibling::Prev: return SafeSetSibling(self, place->SiblingIndex() - 1);
    }
}

Text GetHierarchyName(const AnyObject& self) { return self ? self->Path() : ""; }
// Unlike the "Safe" functions, this one needs an object that isn't null.
void SetLayerRecursively(const AnyObject& self, int layer) { self->SetLayerOfTree(layer); }
void SetLayerRecursively(const AnyObject& self, const Text& layer) { SetLayerRecursively(self, Layers::Find(layer)); }

void ReattachShader(const AnyObject& self) {
    if (!self) return;
    GameUtil::ReattachShader(self->GetComponents<Renderer>());
    GameUtil::ReattachShader(self->GetComponents<Graphic>());
}
void ReattachShaderInChildren(const AnyObject& self, bool include_inactive) {
    if (!self) return;
    GameUtil::ReattachShader(self->GetComponents<Renderer>(Search::Below, include_inactive));
    GameUtil::ReattachShader(self->GetComponents<Graphic>(Search::Below, include_inactive));
}
void DettachMaterial(const AnyObject& self) {
    if (!self) return;
    GameUtil::DettachMaterial(self->GetComponents<Renderer>());
    GameUtil::DettachMaterial(self->GetComponents<Graphic>());
}
void DettachMaterialInChildren(const AnyObject& self, bool include_inactive) {
    if (!self) return;
    GameUtil::DettachMaterial(self->GetComponents<Renderer>(Search::Below, include_inactive));
    GameUtil::DettachMaterial(self->GetComponents<Graphic>(Search::Below, include_inactive));
}

} // namespace Extensions
