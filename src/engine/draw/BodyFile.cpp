/*
 * Converts a mesh to the bytes of a body file and back. WriteBody turns the mesh's arrays into
 * blocks, adds the bones as records and packs everything as one MessagePack value; ReadBody undoes
 * these steps. For assets, BodyReader decodes into a mesh of its own, which Finish hands out.
 */
#include "engine/draw/BodyFile.h"

#include "engine/assets/AssetReader.h"
#include "engine/describe/Block.h"
#include "engine/describe/MessagePack.h"
#include "engine/draw/Mesh.h"

namespace engine {

namespace {

struct PackedBone {
    Text Name;
    int32_t Parent = -1;
    Vector3 Position, Scale;
    Quaternion Rotation;
    DESCRIBED(PackedBone);
};
DESCRIBE(PackedBone, FIELD(Name), FIELD(Parent), FIELD(Position), FIELD(Scale), FIELD(Rotation));

struct PackedBody {
    Bytes Vertices, Triangles, Parts, Holds, ToBones;
    List<PackedBone> Bones = List<PackedBone>::Empty();
    DESCRIBED(PackedBody);
};
DESCRIBE(PackedBody, FIELD(Vertices), FIELD(Triangles), FIELD(Parts), FIELD(Holds), FIELD(ToBones), FIELD(Bones));

struct BodyReader : AssetReader {
    void Decode(Bytes content) override { ReadBody(content, *Made); }
    Shared<Asset> Finish(const AssetLinks&) override { return Made; }

    const Shared<Mesh> Made = New<Mesh>();
};
const AssetFormat<BodyReader> s_Bodies("Body", ".body");

} // namespace

Bytes WriteBody(const Mesh& mesh) {
    // The blocks go by position and are all Bytes, so the compiler wouldn't notice a changed order
    // of the members in PackedBody. Bones starts out empty.
    PackedBody packed{ToBlock(mesh.Vertices()), ToBlock(mesh.Triangles()), ToBlock(mesh.Parts()),
                      ToBlock(mesh.Skin().Holds), ToBlock(mesh.Skin().ToBones)};
    for (const MeshSkin::Bone& bone : mesh.Skin().Bones)
        packed.Bones.Add({bone.Name, bone.Parent, bone.Position, bone.Scale, bone.Rotation});
    return MessagePack::Write(packed);
}

void ReadBody(ByteView file, Mesh& into) {
    const auto packed = MessagePack::Read<PackedBody>(file);
    into.SetVertices(FromBlock<Vertex>(packed.Vertices));
    const std::vector<uint32_t> triangles = FromBlock<uint32_t>(packed.Triangles);
    for (const Mesh::Part& part : FromBlock<Mesh::Part>(packed.Parts)) {
        // Subtracting instead of adding avoids a sum that could wrap: of 12 indices, a part of 9
        // that starts at 6 is refused, as 9 exceeds 12 - 6.
        if (part.FirstIndex > triangles.size() || part.IndexCount > triangles.size() - part.FirstIndex)
            ThrowError(ErrorKind::Format, "a part of a body lies behind its triangles");
        const auto first = triangles.begin() + part.FirstIndex;
        into.AddPart({first, first + part.IndexCount});
    }
    MeshSkin skin;
    skin.Holds = FromBlock<MeshSkin::Hold>(packed.Holds);
    skin.ToBones = FromBlock<Matrix4>(packed.ToBones);
    // Rotation and scale trade places here, since PackedBone has them the other way round.
    for (const PackedBone& bone : packed.Bones)
        skin.Bones.push_back({bone.Name, bone.Parent, bone.Position, bone.Rotation, bone.Scale});
    // Without matrices the mesh gets no skin, even if bones were read.
    if (!skin.ToBones.empty()) into.SetSkin(std::move(skin));
}

} // namespace engine
