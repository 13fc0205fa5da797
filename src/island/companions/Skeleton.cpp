/*
 * Makes a skinned mesh follow another body by exchanging its bones for those of the same name.
 */
#include "island/companions/Skeleton.h"

#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/objects/Transform.h"

void BindToSkeleton(const Ref<SkinnedMeshRenderer>& mesh, const Ref<Transform>& skeleton) {
    if (!mesh || !skeleton) return;
    mesh->FitBones();
    Dict<Text, Ref<Transform>> byName = Dict<Text, Ref<Transform>>::Empty();
    // If two bones share a name, the first one found counts.
    for (const Ref<Transform>& bone : skeleton->GetSceneObject()->GetComponents<Transform>(Search::Below))
        byName.TryAdd(bone->Name(), bone);
    const auto find = [&](const Ref<Transform>& own) { return own ? byName.Get(own->Name()) : Ref<Transform>(); };
    const Ref<Transform> root = find(mesh->RootBone());
    if (!root) return;
    List<Ref<Transform>> bones = List<Ref<Transform>>::Empty();
    // A missing bone still takes up its place in the list, because the mesh refers to its bones by
    // index.
    for (const Ref<Transform>& bone : mesh->Bones()) bones.Add(find(bone));
    mesh->SetRootBone(root);
    mesh->SetBones(std::move(bones));
}
