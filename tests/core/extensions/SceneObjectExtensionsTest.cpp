/*
 * Runs the helpers for scene objects against a small tree: switching, sibling order, reparenting,
 * layers, component lookup, removal from lists and material handling. GoogleTest builds the
 * fixture anew for each test, so the children a, b and c start out below their parent in that
 * order. Results are read back through the engine's getters or through Order(). Many calls pass
 * destroyed or empty references on purpose, because callers rely on the helpers to bear them.
 */
#include "core/define/Common.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Shader.h"
#include "engine/objects/Layers.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Image.h"

#include <variant>

namespace {

using Define::Common::Sibling;

struct Lamp : Component {};

struct SceneObjectExtensionsTest : GameTest {
    Ref<SceneObject> Parent = SceneObject::Create("parent");
    Ref<SceneObject> A = SceneObject::Create("a", Parent->GetTransform());
    Ref<SceneObject> B = SceneObject::Create("b", Parent->GetTransform());
    Ref<SceneObject> C = SceneObject::Create("c", Parent->GetTransform());

    // Joins the child names without a separator, which stays readable only while the names are
    // single letters: a, b, c gives "abc".
    Text Order() const {
        Text names = "";
        for (const Ref<Transform>& child : Parent->GetTransform()->Children()) names += child->Name();
        return names;
    }
};

TEST_F(SceneObjectExtensionsTest, SwitchesOnlyWhatIsThere) {
    SafeSetActive(Parent, false);
    // With the third argument true the call leaves an object alone that is not active in the
    // hierarchy. Here the parent is off, so A keeps its own flag; below, A itself is off and is
    // not switched on either.
    SafeSetActive(A, false, true);
    EXPECT_TRUE(A->IsActive());
    SafeSetActive(A->GetTransform(), false);
    EXPECT_FALSE(A->IsActive());
    SafeSetActive(Parent, true);
    SafeSetActive(A, true, true);
    EXPECT_FALSE(A->IsActive());
    SafeSwitchActive(A->GetTransform());
    EXPECT_TRUE(A->IsActive());

    const Ref<Lamp> lamp = A->AddComponent<Lamp>();
    Destroy(lamp);
    // The lamp is gone but its object A lives on, so a call through the dead reference must not
    // reach A and switch it off.
    SafeSetActive(lamp, false);
    EXPECT_TRUE(A->IsActive());
    Destroy(A);
    Frames();
    // Nothing is compared from here on; these calls only have to return without throwing.
    SafeSetActive(A, false);
    SafeSwitchActive(A);
    SafeSetActive(Ref<Lamp>(), true);
}

TEST_F(SceneObjectExtensionsTest, OrdersSiblings) {
    // Each case starts from "abc". A stands first, so Prev takes it to the end just as the index
    // -1 does, while C stands last and Next leaves it there. An index past the end, such as 100,
    // means the last place.
    const struct {
        Ref<SceneObject> Moved;
        std::variant<int, Sibling> Place;
        const char* Expected;
    } Cases[] = {
        {A, -1, "bca"},
        {A, 100, "bca"},
        {C, 0, "cab"},
        {A, Sibling::Prev, "bca"},
        {B, Sibling::Prev, "bac"},
        {C, Sibling::Next, "abc"},
        {A, Sibling::Next, "bac"},
        {A, Sibling::Last, "bca"},
        {C, Sibling::First, "cab"},
        {A, Sibling(9), "abc"},
    };
    int number = 0;
    for (const auto& [moved, place, expected] : Cases) {
        // Sending a, b and c to the end one after another restores "abc" whatever the last case
        // left behind.
        for (const Ref<SceneObject>& object : {A, B, C}) SafeSetSibling(object, Sibling::Last);
        // The generic lambda lets the held alternative, index or Sibling, choose the overload. The
        // initialiser in the capture is needed because a C++17 lambda cannot capture a structured
        // binding by its name.
        std::visit([&moved = moved](auto place) { SafeSetSibling(moved, place); }, place);
        EXPECT_EQ(Order(), expected) << "case " << number++;
    }
}

TEST_F(SceneObjectExtensionsTest, MovesBelowATarget) {
    Parent->SetLayer(5);
    Parent->GetTransform()->SetLocalScale({2, 2, 2});
    const Ref<SceneObject> object = SceneObject::Create("o"),
                           below = SceneObject::Create("below", object->GetTransform());
    object->GetTransform()->SetLocalPosition({5, 0, 0});
    // The moved object gives up its own placement: position 5 becomes 0, and the local scale is 1
    // rather than the 0.5 that would keep its size below a parent scaled by 2. It takes the
    // parent's layer too, but its child keeps layer 0.
    SafeSetSibling(object, Parent, Sibling::First);
    EXPECT_EQ(Order(), "oabc");
    EXPECT_EQ(object->GetTransform()->LocalPosition(), Vector3());
    EXPECT_EQ(object->GetTransform()->LocalScale(), Vector3::One);
    EXPECT_EQ(object->Layer(), 5);
    EXPECT_EQ(below->Layer(), 0);
    EXPECT_EQ(GetHierarchyName(below->GetTransform()), "parent/o/below");

    SetLayerRecursively(Parent, 3);
    EXPECT_EQ(below->Layer(), 3);
    Layers::SetNames({"Default", "UI"});
    // A layer name stands for its index in the list just set, so "UI" gives 1.
    SetLayerRecursively(Parent, "UI");
    EXPECT_EQ(below->Layer(), 1);

    const Ref<SceneObject> gone = SceneObject::Create("gone");
    // Fetched before the destroy, since the two dead references behave differently: a dead scene
    // object as target stops the whole move, while a dead transform only drops the change of
    // parent, and the object still goes last among its present siblings.
    const Ref<Transform> place = gone->GetTransform();
    Destroy(gone);
    SafeSetSibling(object, gone, Sibling::Last);
    EXPECT_EQ(Order(), "oabc");
    SafeSetSibling(object, place, Sibling::Last);
    EXPECT_EQ(Order(), "abco");
    SafeSetParent(object, gone);
    EXPECT_EQ(Order(), "abco");
    EXPECT_EQ(GetHierarchyName(gone), "");
}

TEST_F(SceneObjectExtensionsTest, FindsComponents) {
    EXPECT_FALSE(HasComponent<Lamp>(A) || HasComponent<Lamp>(Ref<SceneObject>()));
    const Ref<Lamp> lamp = GetOrAddComponent<Lamp>(A->GetTransform());
    EXPECT_EQ(GetOrAddComponent<Lamp>(A), lamp);
    // The search upwards begins at the lamp's own object; the parent has no lamp that could be
    // found instead.
    EXPECT_TRUE(HasComponentInChildren<Lamp>(Parent) && HasComponentInParent<Lamp>(lamp));

    // Filled beforehand to show that a search without result clears the variable instead of
    // leaving the old value.
    Ref<Lamp> found = lamp;
    EXPECT_FALSE(TryGetComponentInParent(B, found));
    EXPECT_TRUE(found.IsNull());
    EXPECT_TRUE(TryGetComponentInChildren(Parent, found));
    EXPECT_EQ(found, lamp);
    A->SetActive(false);
    List<Ref<Lamp>> all;
    // Inactive objects are passed over unless the last argument asks for them.
    EXPECT_FALSE(TryGetComponentsInChildren(Parent, all));
    EXPECT_TRUE(TryGetComponentsInChildren(Parent, all, true));
    EXPECT_EQ(all.Count(), 1);
}

TEST_F(SceneObjectExtensionsTest, RemovesAndDestroys) {
    List<Ref<SceneObject>> list = {A, B, B};
    RemoveAndDestroy(list, C);
    EXPECT_TRUE(C);
    RemoveAndDestroy(list, B);
    EXPECT_TRUE(B.IsNull());
    // The first call took one of the two entries of B. This one gets a destroyed B and takes
    // nothing more, so A and a dead entry remain.
    RemoveAndDestroy(list, B);
    EXPECT_EQ(list.Count(), 2);
    RemoveFirstAndDestory(list);
    EXPECT_TRUE(A.IsNull());
    RemoveLast(list);
    EXPECT_TRUE(list.IsEmpty());
    // Unlike a missing element, an empty list is an error here.
    EXPECT_THROW(RemoveLastAndDestroy(list), Error);
    Set<Ref<SceneObject>> set = {C};
    RemoveAndDestroy(set, C);
    EXPECT_TRUE(set.IsEmpty() && C.IsNull());
}

TEST_F(SceneObjectExtensionsTest, RenewsShadersAndLetsMaterialsGo) {
    // This shader only shares its name with the one that Shader::Find returns. Reattaching looks
    // the name up again and has to replace it in both the renderer and the image.
    const auto foreign = New<Material>(New<Shader>("Fur"));
    const Ref<MeshRenderer> renderer = A->AddComponent<MeshRenderer>();
    const Ref<Image> image = SceneObject::CreateRect("image", Parent->GetTransform())->AddComponent<Image>();
    renderer->SetMaterial(foreign);
    image->SetMaterial(New<Material>(*foreign));
    ReattachShaderInChildren(Parent);
    EXPECT_EQ(renderer->OwnMaterial()->GetShader(), Shader::Find("Fur"));
    EXPECT_EQ(image->GetMaterial()->GetShader(), Shader::Find("Fur"));
    DettachMaterialInChildren(Parent);
    EXPECT_FALSE(renderer->SharedMaterial() || image->GetMaterial());
}

} // namespace
