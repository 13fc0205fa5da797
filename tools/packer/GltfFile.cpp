/*
 * Reads a binary glTF file into a mesh, an optional skin and motions sampled at a fixed frame
 * rate. The Reader loads the model and sorts its bones first, because vertex weights and the skin
 * both refer to that order; then it reads the body and the motions. Lists of numbers go through
 * Read, which checks their bounds and turns them into floats. The z axis is mirrored on the way,
 * which affects positions, rotations, bone matrices and the order of triangle corners, so these
 * conversions have to change together.
 */
#include "GltfFile.h"

#include "engine/files/Files.h"

#include <tiny_gltf.h>
#include <cmath>
#include <cstring>
#include <map>

using namespace engine;

namespace {

// A table of numbers with a fixed number of columns.
struct Rows {
    std::vector<float> Numbers;
    size_t Width = 1;

    // An empty table still has a width of 1, so this gives 0 for a missing attribute and never
    // divides by zero.
    size_t Count() const { return Numbers.size() / Width; }
    const float* operator[](size_t row) const { return Numbers.data() + row * Width; }
};

// Converts a position or direction. In the file, the z axis points towards the viewer; in the game, away from them.
Vector3 ToPlace(const float* n) { return {n[0], n[1], -n[2]}; }
// Mirroring z reverses turns around the x and y axes but keeps those around z, so x and y change
// their sign while z and w stay.
Quaternion ToRotation(const float* n) { return {-n[0], -n[1], n[2], n[3]}; }

class Reader {
public:
    explicit Reader(const Text& path) : m_Path(path) {
        tinygltf::TinyGLTF loader;
        // Accepts each image without decoding it, so a texture in an unsupported format can't make
        // the loading fail.
        loader.SetImageLoader([](tinygltf::Image*, const int, std::string*, std::string*, int, int,
                                 const unsigned char*, int, void*) { return true; },
                              nullptr);
        const Bytes file = Files::Read(path);
        std::string error, warning;
        if (!loader.LoadBinaryFromMemory(&m_Model, &error, &warning, file.Data(), static_cast<unsigned>(file.Count())))
            Refuse(error);
        if (m_Model.skins.size() > 1) Refuse("it has more than one skeleton");
        FindBones();
    }

    // Returns null if there is no mesh. The primitives become parts of one mesh with a common
    // vertex list, and without bones the mesh gets no skin.
    Shared<Mesh> ReadBody() {
        if (m_Model.meshes.empty()) return nullptr;
        if (m_Model.meshes.size() > 1) Refuse("it has more than one mesh; join them");
        // The transforms of these nodes aren't carried over into the mesh, so a node that is
        // moved, turned or scaled would show up differently in the game.
        for (const tinygltf::Node& node : m_Model.nodes)
            if (node.mesh >= 0 || node.skin >= 0) CheckStandsStill(node);
        const Shared<Mesh> body = New<Mesh>();
        std::vector<Vertex> vertices;
        std::vector<std::vector<uint32_t>> parts;
        MeshSkin skin;
        for (const tinygltf::Primitive& part : m_Model.meshes[0].primitives) {
            // Each primitive counts its vertices from 0. If 100 vertices are already in the list,
            // its corner 5 becomes 105.
            const uint32_t first = static_cast<uint32_t>(vertices.size());
            ReadVertices(part, vertices);
            // Has to follow ReadVertices, because the new length of the vertex list tells how many
            // holds there must be.
            if (!m_Bones.empty()) ReadHolds(part, vertices.size(), skin.Holds);
            std::vector<uint32_t>& triangles = parts.emplace_back();
            // A primitive without an index list has -1 here and is refused by Read.
            const Rows corners = Read(part.indices);
            for (size_t i = 0; i + 2 < corners.Count(); i += 3)
                for (const size_t corner : {i, i + 2, i + 1}) // the file's triangles are anticlockwise
                    triangles.push_back(first + static_cast<uint32_t>(*corners[corner]));
        }
        body->SetVertices(std::move(vertices));
        for (const std::vector<uint32_t>& part : parts) body->AddPart(part);
        if (m_Bones.empty()) return body;
        ReadBones(skin);
        body->SetSkin(std::move(skin));
        return body;
    }

    Dict<Text, Shared<BodyMotion>> ReadMotions() {
        Dict<Text, Shared<BodyMotion>> motions;
        for (const tinygltf::Animation& animation : m_Model.animations)
            motions.Put(Text(animation.name), New<BodyMotion>(ReadTracks(animation)));
        return motions;
    }

private:
    // Callers rely on this not returning: they use the checked values right after it without
    // another test.
    [[noreturn]] void Refuse(const std::string& reason) const {
        ThrowError(ErrorKind::Format, m_Path.Str() + ": " + reason);
    }

    // Copies an accessor into rows of floats, whatever its component type. Sparse accessors and
    // those without a buffer view are refused, because their numbers don't simply lie one after
    // the other in a buffer.
    Rows Read(int index) const {
        if (index < 0 || index >= static_cast<int>(m_Model.accessors.size())) Refuse("a list of numbers is missing");
        const tinygltf::Accessor& accessor = m_Model.accessors[static_cast<size_t>(index)];
        const int width = tinygltf::GetNumComponentsInType(static_cast<uint32_t>(accessor.type));
        const int size = tinygltf::GetComponentSizeInBytes(static_cast<uint32_t>(accessor.componentType));
        if (accessor.bufferView < 0 || accessor.sparse.isSparse || width <= 0 || size <= 0) Refuse("unknown numbers");
        const tinygltf::BufferView& view = m_Model.bufferViews.at(static_cast<size_t>(accessor.bufferView));
        const std::vector<unsigned char>& data = m_Model.buffers.at(static_cast<size_t>(view.buffer)).data;
        // The distance between two rows can be larger than a row, if several attributes are
        // interleaved in one buffer view.
        const size_t stride = static_cast<size_t>(accessor.ByteStride(view));
        const size_t start = view.byteOffset + accessor.byteOffset;
        Rows rows{{}, static_cast<size_t>(width)};
        // Must come before the bounds check, where count - 1 would wrap around for an empty list.
        if (accessor.count == 0) return rows;
        // The last row needs only its own bytes, not a full stride. Ten rows of three floats with
        // a stride of 32 take 9 * 32 + 12 = 300 bytes from the start.
        if (start + (accessor.count - 1) * stride + rows.Width * static_cast<size_t>(size) > data.size())
            Refuse("it ends within a list of numbers");
        for (size_t row = 0; row < accessor.count; ++row)
            for (size_t i = 0; i < rows.Width; ++i)
                rows.Numbers.push_back(ReadNumber(data.data() + start + row * stride + i * static_cast<size_t>(size),
                                                  accessor.componentType, accessor.normalized));
        return rows;
    }

    float ReadNumber(const unsigned char* at, int type, bool isShare) const {
        // The argument only selects the type; its value is overwritten. Copying the bytes avoids a
        // misaligned read. A normalized number is divided by the largest value of its type, so the
        // byte 51 becomes 51 / 255 = 0.2.
        const auto read = [&]<class T>(T number) {
            std::memcpy(&number, at, sizeof number);
            const float value = static_cast<float>(number);
            return isShare ? value / static_cast<float>(std::numeric_limits<T>::max()) : value;
        };
        switch (type) {
            case TINYGLTF_COMPONENT_TYPE_FLOAT: {
                float number;
                std::memcpy(&number, at, sizeof number);
                // Refuses infinity and NaN, which would otherwise spread into positions and poses.
                if (!std::isfinite(number)) Refuse("a number without an end");
                return number;
            }
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE: return read(uint8_t());
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT: return read(uint16_t());
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT: return read(uint32_t());
            case TINYGLTF_COMPONENT_TYPE_BYTE: return read(int8_t());
            case TINYGLTF_COMPONENT_TYPE_SHORT: return read(int16_t());
            default: Refuse("numbers of an unknown kind");
        }
    }

    // An empty list means that the file leaves the value out, so it passes as the default. A
    // matrix is refused without looking at its numbers. The tolerance of 1e-4 lets the rounding of
    // exporters through.
    void CheckStandsStill(const tinygltf::Node& node) const {
        const auto are = [](const std::vector<double>& numbers, std::vector<double> rest) {
            for (size_t i = 0; i < numbers.size(); ++i)
                if (std::abs(numbers[i] - rest[i]) > 1e-4) return false;
            return true;
        };
        if (!node.matrix.empty() || !are(node.translation, {0, 0, 0}) || !are(node.rotation, {0, 0, 0, 1}) ||
            !are(node.scale, {1, 1, 1}))
            Refuse("\"" + node.name + "\" is moved, turned or scaled; apply that to its mesh");
    }

    // Appends the vertices of one primitive. Normals, texture points and colours are optional, and
    // a vertex beyond the end of such a list keeps its default.
    void ReadVertices(const tinygltf::Primitive& part, std::vector<Vertex>& vertices) const {
        const auto find = [&](const char* name) {
            const auto found = part.attributes.find(name);
            return found == part.attributes.end() ? Rows() : Read(found->second);
        };
        const Rows places = find("POSITION"), normals = find("NORMAL"), colors = find("COLOR_0"),
                   points = find("TEXCOORD_0");
        // This also catches a missing POSITION, because the empty table has a width of 1.
        if (places.Width != 3) Refuse("a mesh without places");
        for (size_t i = 0; i < places.Count(); ++i) {
            Vertex& vertex = vertices.emplace_back();
            vertex.Position = ToPlace(places[i]);
            if (i < normals.Count()) vertex.SetNormal(ToPlace(normals[i]));
            // The vertical texture coordinate runs the other way in the file, so 0.25 becomes
            // 0.75.
            if (i < points.Count()) vertex.TexturePoint = {points[i][0], 1 - points[i][1]};
            if (i >= colors.Count()) continue;
            // Colours are linear in the file. Converts them, because dark ones would lose too much precision in bytes.
            const auto part = [&](int at) {
                // A linear 0.01 becomes 31 here, while 0.01 * 255 would leave only 3. The clamp
                // keeps the result within a byte.
                return static_cast<uint8_t>(
                    std::lround(std::pow(std::clamp(colors[i][at], 0.0f, 1.0f), 1 / 2.2f) * 255));
            };
            // The colour's alpha is ignored; every coloured vertex is opaque.
            vertex.Tint = {part(0), part(1), part(2), 255};
        }
    }

    // Adds up to four bones with their shares for each vertex. The file gives positions in the
    // skin's joint list, which m_PlaceOfJoint translates into the sorted order of m_Bones.
    void ReadHolds(const tinygltf::Primitive& part, size_t count, std::vector<MeshSkin::Hold>& holds) const {
        const auto bones = part.attributes.find("JOINTS_0"), shares = part.attributes.find("WEIGHTS_0");
        if (bones == part.attributes.end() || shares == part.attributes.end()) Refuse("a part hangs on no bones");
        const Rows joints = Read(bones->second), weights = Read(shares->second);
        for (size_t i = 0; i < joints.Count(); ++i) {
            MeshSkin::Hold& hold = holds.emplace_back();
            for (size_t b = 0; b < 4; ++b) {
                hold.Bones[b] = m_PlaceOfJoint.at(static_cast<size_t>(joints[i][b]));
                hold.Shares[b] = weights[i][b];
            }
        }
        // Keeps the holds in step with the vertices: a vertex without an entry gets a default
        // hold, and surplus entries are dropped.
        holds.resize(count);
    }

    // Lists the bones, parents before their children.
    void FindBones() {
        if (m_Model.skins.empty()) return;
        const std::vector<int>& joints = m_Model.skins[0].joints;
        std::map<int, int> parents;
        for (size_t i = 0; i < m_Model.nodes.size(); ++i)
            for (const int child : m_Model.nodes[i].children) parents[child] = static_cast<int>(i);
        m_PlaceOfJoint.resize(joints.size());
        std::map<int, int> places; // by the node's number
        // Each pass adds the joints whose parent is already listed. If the file lists a hand
        // before its arm, the first pass adds only the arm, as 0, and the second one the hand, as
        // 1; m_PlaceOfJoint is then {1, 0}.
        while (m_Bones.size() < joints.size()) {
            const size_t before = m_Bones.size();
            for (size_t i = 0; i < joints.size(); ++i) {
                if (places.contains(joints[i])) continue;
                const int parent = parents.contains(joints[i]) ? parents[joints[i]] : -1;
                // A joint is a root if its parent is no joint of the skin. The -1 for a node
                // without a parent is no joint either, so it ends up here too.
                const bool isRoot = std::find(joints.begin(), joints.end(), parent) == joints.end();
                if (!isRoot && !places.contains(parent)) continue;
                // The node above a root isn't part of the skeleton, so a transform on it would be
                // lost.
                if (isRoot && parent >= 0) CheckStandsStill(m_Model.nodes[static_cast<size_t>(parent)]);
                places[joints[i]] = m_PlaceOfJoint[i] = static_cast<uint16_t>(m_Bones.size());
                m_Bones.push_back({i, joints[i], isRoot ? -1 : places[parent]});
            }
            // A pass that adds nothing would repeat forever, as no remaining joint can get its
            // parent placed.
            if (m_Bones.size() == before) Refuse("its bones go round in a circle");
        }
    }

    // Fills Bones and ToBones in the order of m_Bones, so that one index fits both lists and the
    // holds. The inverse bind matrices are in the file's joint order, hence the lookup by joint.
    void ReadBones(MeshSkin& skin) const {
        const Rows toBones = Read(m_Model.skins[0].inverseBindMatrices);
        for (const auto& [joint, index, parent] : m_Bones) {
            const tinygltf::Node& node = m_Model.nodes[static_cast<size_t>(index)];
            MeshSkin::Bone& bone = skin.Bones.emplace_back();
            bone.Name = Text(node.name);
            bone.Parent = parent;
            const std::vector<float> at(node.translation.begin(), node.translation.end()),
                turn(node.rotation.begin(), node.rotation.end()), size(node.scale.begin(), node.scale.end());
            if (!at.empty()) bone.Position = ToPlace(at.data());
            if (!turn.empty()) bone.Rotation = ToRotation(turn.data());
            // Scale has no direction, so mirroring the z axis doesn't change it.
            if (!size.empty()) bone.Scale = {size[0], size[1], size[2]};
            Matrix4& toBone = skin.ToBones.emplace_back();
            for (int row = 0; row < 4; ++row)
                for (int column = 0; column < 4; ++column)
                    toBone.m[row][column] =
                        toBones[joint][column * 4 + row] * ((row == 2) != (column == 2) ? -1.0f : 1.0f);
        }
    }

    // Samples the animation's channels at fixed frames, over the time up to the last key of any
    // sampler. Channels of the same node share one track.
    std::vector<BodyMotion::Track> ReadTracks(const tinygltf::Animation& animation) const {
        float end = 0;
        for (const tinygltf::AnimationSampler& sampler : animation.samplers)
            end = std::max(end, Read(sampler.input).Numbers.back());
        // The extra frame is the one at time 0: at 30 frames per second, one second would give 31
        // frames.
        const size_t frames = static_cast<size_t>(std::lround(end * BodyMotion::FramesPerSecond)) + 1;

        std::map<int, BodyMotion::Track> tracks; // by the node's number
        for (const tinygltf::AnimationChannel& channel : animation.channels) {
            const tinygltf::AnimationSampler& sampler = animation.samplers.at(static_cast<size_t>(channel.sampler));
            if (sampler.interpolation == "CUBICSPLINE")
                Refuse(animation.name + " has curves; export it with straight lines or sampled");
            BodyMotion::Track& track = tracks[channel.target_node];
            track.Bone = Text(m_Model.nodes.at(static_cast<size_t>(channel.target_node)).name);
            const bool jumps = sampler.interpolation == "STEP";
            // One stepped channel marks the whole track as jumping, including the bone's other
            // channels.
            track.Jumps = track.Jumps || jumps;
            const Rows times = Read(sampler.input), values = Read(sampler.output);
            if (values.Count() < times.Count() || times.Count() == 0) Refuse(animation.name + " lacks some poses");
            // Appends one pose per frame. The key only moves forward, to the last one at or before
            // the frame's time; before the first key and after the last one, the nearest pose is
            // held.
            const auto sample = [&](auto& poses, auto convert, auto mix) {
                for (size_t frame = 0, key = 0; frame < frames; ++frame) {
                    // The small addition makes a key that falls on a frame count for that frame,
                    // even if rounding puts it slightly later.
                    const float time = static_cast<float>(frame) / BodyMotion::FramesPerSecond + 1e-4f;
                    while (key + 1 < times.Count() && *times[key + 1] <= time) ++key;
                    const auto from = convert(values[key]);
                    if (jumps || key + 1 == times.Count() || time < *times[key]) {
                        poses.push_back(from);
                        continue;
                    }
                    // With keys at 0 and 0.5 seconds, a time of 0.2 gives a share of 0.4. The
                    // check above ensures that there is a next key.
                    const float share = (time - *times[key]) / (*times[key + 1] - *times[key]);
                    poses.push_back(mix(from, convert(values[key + 1]), share));
                }
                // A bone that doesn't move needs only one pose.
                if (std::all_of(poses.begin(), poses.end(), [&](const auto& pose) { return Same(pose, poses[0]); }))
                    poses.resize(1);
            };
            const auto between = [](Vector3 a, Vector3 b, float share) { return a + (b - a) * share; };
            // Other targets, such as morph weights, add no poses, though the node still gets a
            // track.
            if (channel.target_path == "translation") sample(track.Positions, ToPlace, between);
            else if (channel.target_path == "rotation") sample(track.Rotations, ToRotation, Slerp);
            else if (channel.target_path == "scale")
                sample(
                    track.Scales, [](const float* n) { return Vector3(n[0], n[1], n[2]); }, between);
        }
        std::vector<BodyMotion::Track> all;
        for (auto& [node, track] : tracks) all.push_back(std::move(track));
        return all;
    }

    struct Bone {
        size_t Joint; // its number in the file
        int Node;
        int Parent; // the parent's index in this list, or -1
    };
    Text m_Path;
    tinygltf::Model m_Model;
    // Parents come before their children. The skin's bone indexes refer to this order.
    std::vector<Bone> m_Bones;
    // Leads from a joint's number in the skin to its index in m_Bones.
    std::vector<uint16_t> m_PlaceOfJoint;
};

} // namespace

GltfFile::GltfFile(const Text& path) {
    Reader reader(path);
    Body = reader.ReadBody();
    Motions = reader.ReadMotions();
}
