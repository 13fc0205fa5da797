/*
 * Shows one dressed cat at a time below Stand, loading its model on first use and keeping it for
 * later outfits. Show() only stores the request, and the newest one is applied once the model is
 * there. The static functions find a picture below a canvas object or make one there, pass it the
 * outfit, and start the animation when the cat is ready.
 */
#include "characters/AvatarPicture.h"

#include "assets/ResManager.h"
#include "characters/AvatarController.h"
#include "core/StringUtils.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "save/UserData.h"

COMPONENT(AvatarPicture, FIELD(Stand), FIELD(CanTurn));

// Flattens the shadow: a picture has no ground, and often a name in its place.
static void FlattenShadow(const Ref<SceneObject>& cat) {
    // Scales what is there, so a second run on the same cat would flatten the shadow again, from 1
    // to 0.5 to 0.25.
    constexpr float Flat = 0.5f;
    for (const auto& each : cat->GetComponents<SpriteRenderer>(Search::Below, true)) {
        const Ref<Transform> place = each->GetTransform();
        const Vector3 size = place->LocalScale();
        if (place->Name() == "Shadow") place->SetLocalScale({size.x, size.y * Flat, size.z});
    }
}

// If Show(A) and Show(B) both come before the model arrives, it is loaded once, the cat wears B,
// and A's callback is dropped.
void AvatarPicture::Show(const Data::User::DressUpItems& outfit, const Callback<>& ready) {
    m_Outfit = outfit;
    m_Ready = ready;
    if (m_Avatar) return Dress();
    if (std::exchange(m_IsLoading, true)) return;
    const auto arrive = [this](const Shared<Template>& model) {
        m_IsLoading = false;
        const Ref<SceneObject> made = ResManager::InstantiateSceneObject(model, Stand);
        m_Avatar = made->GetComponent<AvatarController>(Search::Below, true);
        FlattenShadow(made);
        // A model without an AvatarController still answers the caller. m_Avatar stays null, so
        // the next Show() loads again.
        m_Avatar ? Dress() : std::exchange(m_Ready, {})();
    };
    const auto fail = [this] {
        m_IsLoading = false;
        // m_Ready is emptied before it runs, so a callback that calls Show() can leave a new one
        // there.
        std::exchange(m_Ready, {})();
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(StringUtils::GetAvatarAssetDataKeyName(), {this, arrive},
                                                           ResManager::CachePriority::Scene, {this, fail},
                                                           {this, fail});
}

bool AvatarPicture::ShowMyMewkin(const Ref<SceneObject>& view, const Text& animation) {
    return ShowWearing(view, 0, animation);
}

bool AvatarPicture::ShowWearing(const Ref<SceneObject>& view, int32_t itemId, const Text& animation) {
    const Shared<Data::User::DressUp> worn = Data::UserData::Instance()->mDressUp;
    if (!worn) return false;
    Data::User::DressUpItems outfit = *worn;
    // Changes a copy, so trying something on leaves the saved outfit alone. An id without a kind
    // changes nothing.
    if (const ClothesKind* kind = ClothesKind::Find(itemId)) outfit.*(kind->Worn) = itemId;
    ShowOutfit(view, outfit, animation);
    return true;
}

void AvatarPicture::ShowOutfit(const Ref<SceneObject>& view, const Data::User::DressUpItems& outfit,
                               const Text& animation) {
    const auto show = [=](const Ref<AvatarPicture>& picture) {
        const auto play = [picture, animation] {
            // Show() also reports back when loading failed, and then there is no cat to animate.
            if (picture->Avatar()) picture->Avatar()->PlayAnimation(animation);
        };
        picture->Show(outfit, {picture, play});
    };
    const auto find = [view] { return view->GetComponent<AvatarPicture>(Search::Below, true); };
    if (const Ref<AvatarPicture> present = find()) return show(present);
    const auto make = [=](const Shared<Template>& original) {
        if (const Ref<AvatarPicture> present = find()) return show(present); // an earlier call has made it meanwhile
        const Ref<SceneObject> made = Instantiate(original->Root(), view->GetTransform(), false);
        const float side = view->GetRect()->Size().y;
        // A square as high as the view: 300 by 200 gives 200 by 200.
        made->GetRect()->SetSizeDelta({side, side});
        show(made->GetComponent<AvatarPicture>());
    };
    ResManager::Instance()->AddressableLoadAsset<Template>("AvatarScreen", {view->GetTransform(), make},
                                                           ResManager::CachePriority::Scene);
}

void AvatarPicture::Dress() {
    FaceViewer();
    // Takes m_Ready when Setup() reports back, not now, so a callback replaced meanwhile isn't
    // called.
    m_Avatar->Setup(m_Outfit, {this, [this] { std::exchange(m_Ready, {})(); }});
}

void AvatarPicture::FaceViewer() {
    if (m_Avatar) m_Avatar->GetTransform()->SetLocalRotation(Quaternion::Identity);
}

void AvatarPicture::OnDrag(engine::PointerEvent& event) {
    constexpr float DegreesPerPixel = 0.27f;
    if (!m_Avatar || !CanTurn) return;
    const Vector3 angles = m_Avatar->GetTransform()->LocalEulerAngles();
    // Only sideways movement counts: 100 pixels to the right lower the angle by 27 degrees.
    m_Avatar->GetTransform()->SetLocalEulerAngles({angles.x, angles.y - event.Movement.x * DegreesPerPixel, angles.z});
}
