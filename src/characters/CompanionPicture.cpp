/*
 * Shows a 3D model of a companion or creature on a canvas object, whose flat image serves until
 * the model has loaded. A request turns an id into an asset address and passes it to the picture
 * below that object, which is loaded and made first if there is none. Both loads end later, so
 * their callbacks check again what has happened in between. m_Shown holds the address asked for
 * last and decides which model may still be placed. The animation is stored apart from the model,
 * so that it can start again whenever the component is enabled.
 */
#include "characters/CompanionPicture.h"

#include "assets/ResManager.h"
#include "design/companions/MewkinData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "island/companions/IslandCompanions.h"
#include "island/creatures/EnvironmentBiologyBaseController.h"

COMPONENT(CompanionPicture, FIELD(Stand));

// Starts the animation, also after each activation: a disabled animator forgets its state.
void CompanionPicture::Play() {
    const Ref<Animator> animator = m_Companion ? m_Companion->GetComponent<Animator>(Search::Below, true) : nullptr;
    if (animator && !m_Animation.IsEmpty()) animator->Play(m_Animation, 0, 0);
}

void CompanionPicture::ShowMewkin(const Ref<SceneObject>& view, int32_t mewkinId, const Text& animation) {
    const auto info = MewkinData::Find(mewkinId);
    // An id without data leaves the view as it was, with any model shown earlier.
    if (info) ShowBody(view, IslandCompanions::GetMewkinAssetDataKeyName(info->templateid), animation);
}

void CompanionPicture::ShowEnvironmentBiology(const Ref<SceneObject>& view, int32_t id, const Text& animation) {
    const auto info = EnvironmentBiologyData::Find(id);
    if (info) ShowBody(view, EnvironmentBiologyBaseController::AddressOf(info->templateid), animation);
}

void CompanionPicture::ShowBody(const Ref<SceneObject>& view, const Text& address, const Text& animation) {
    // Captures copies, since it runs again after the load, when the caller's arguments may be
    // gone.
    const auto showInPresent = [=] {
        const Ref<CompanionPicture> present = view->GetComponent<CompanionPicture>(Search::Below, true);
        if (present) present->Show(address, animation);
        return static_cast<bool>(present);
    };
    if (showInPresent()) return;
    const auto make = [=](const Shared<Template>& original) {
        constexpr float Larger = 1.35f; // than a flat picture, since the model has space around it
        if (showInPresent()) return;    // an earlier call has made it meanwhile
        const Ref<SceneObject> made = Instantiate(original->Root(), view->GetTransform(), false);
        const Vector2 size = view->GetRect()->Size();
        // The square follows the longer side: a view of 200 by 100 gives 200 * 1.35 = 270 for
        // both.
        const float side = std::max(size.x, size.y) * Larger;
        made->GetRect()->SetSizeDelta({side, side});
        made->GetComponent<CompanionPicture>()->Show(address, animation);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>("CompanionScreen", {view->GetTransform(), make},
                                                           ResManager::CachePriority::Scene);
}

// Replaces the simple mesh, as the island uses it, by the detailed one with the same bones.
void CompanionPicture::Refine(const Ref<SkinnedMeshRenderer>& body) const {
    // The rest of the mesh name is the colour: "FarAmber" leaves "Amber", which loads "Cat", while
    // "FarGrey" would load "CatGrey". Meshes with other names stay as they are.
    constexpr std::string_view Simple = "Far", First = "Amber";
    const Text name = body->GetMesh() ? body->GetMesh()->Name() : Text();
    if (!name.StartsWith(Simple)) return;
    const Text color = name.View().substr(Simple.size());
    // A skin refers to its bones by position, so the list needs one entry for each bone, in the
    // order of the new mesh.
    const auto change = [body](const Shared<Mesh>& fine) {
        List<Ref<Transform>> bones = List<Ref<Transform>>::Empty();
        for (const MeshSkin::Bone& each : fine->Skin().Bones) {
            // A bone that the present body lacks is replaced by the root bone, which keeps the
            // positions after it right.
            const auto* known = body->Bones().Find([&](const auto& bone) { return bone && bone->Name() == each.Name; });
            bones.Add(known ? *known : body->RootBone());
        }
        body->SetMesh(fine);
        body->SetBones(std::move(bones));
    };
    ResManager::Instance()->AddressableLoadAsset<Mesh>(color == First ? Text("Cat") : "Cat" + color, {body, change},
                                                       ResManager::CachePriority::Scene);
}

void CompanionPicture::Turn(float pixels) {
    constexpr float DegreesPerPixel = 0.27f;
    if (!m_Companion) return;
    const Vector3 angles = m_Companion->GetTransform()->LocalEulerAngles();
    // A drag of 100 pixels turns the model by 27 degrees, from its first angle of 180 to 153.
    m_Companion->GetTransform()->SetLocalEulerAngles({angles.x, angles.y - pixels * DegreesPerPixel, angles.z});
}

void CompanionPicture::HidePicture(bool isHidden) const {
    if (const Ref<Image> flat = GetTransform()->Parent()->GetComponent<Image>()) flat->SetEnabled(!isHidden);
}

void CompanionPicture::Show(const Text& address, const Text& animation) {
    m_Animation = animation;
    // Stores the new address and compares the old one. If that model already stands there, only
    // its animation starts again. If it is still loading, a further load begins, and place drops
    // the surplus model.
    if (std::exchange(m_Shown, address) == address && m_Companion) return Play();
    // m_Companion isn't cleared, so place relies on a Ref to a destroyed object testing as empty.
    if (m_Companion) Destroy(m_Companion);
    HidePicture(false);
    const auto place = [=, this](const Shared<Template>& model) {
        // Drops a model that is no longer wanted, and the second one after repeated requests for
        // the same address.
        if (m_Shown != address || m_Companion) return;
        m_Companion = ResManager::InstantiateSceneObject(model, Stand);
        // The model stays in its place, and faces the viewer.
        for (const auto& agent : m_Companion->GetComponents<NavigationAgent>(Search::Below, true))
            agent->SetEnabled(false);
        m_Companion->GetTransform()->SetLocalEulerAngles({0, 180, 0});
        if (const auto creature = m_Companion->GetComponent<EnvironmentBiologyBaseController>())
            creature->InitRenderTextureMode();
        for (const auto& body : m_Companion->GetComponents<SkinnedMeshRenderer>(Search::Below, true)) Refine(body);
        // Uses m_Animation instead of the captured text, so that a newer request for the same
        // model decides the animation.
        Play();
        HidePicture(true);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(address, {this, place}, ResManager::CachePriority::Scene);
}
