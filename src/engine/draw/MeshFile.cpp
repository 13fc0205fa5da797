/*
 * Turns the text of a model into a mesh, line by line. ReadLine collects positions, texture
 * points, normals and bones in lists, and faces refer to these by index. Corner joins such indices
 * into vertices, and ReadFace joins the vertices into triangles, which EndPart closes off as a
 * part. Only at the end does Read hand everything to the mesh, in the order that the mesh needs.
 * An asset format makes this available for content.
 */
#include "engine/draw/MeshFile.h"

#include "engine/assets/AssetReader.h"
#include "engine/draw/Mesh.h"
#include "engine/values/Error.h"

#include <charconv>
#include <cmath>
#include <map>

namespace engine {

namespace {

class ObjReader {
public:
    // Keeps a view, so the text must outlive the reader.
    explicit ObjReader(std::string_view text) : m_Text(text) {}

    void Read(Mesh& into) {
        while (!m_Text.empty()) {
            ++m_LineNumber;
            m_Line = Cut(m_Text, "\n");
            // Drops a comment. Without a '#', find returns npos and substr keeps the whole line.
            m_Line = m_Line.substr(0, m_Line.find('#'));
            ReadLine();
        }
        EndPart();
        // Must precede AddPart, which checks the indices against the vertices, and SetSkin, which
        // compares their number.
        into.SetVertices(std::move(m_Vertices));
        for (const std::vector<uint32_t>& part : m_Parts) into.AddPart(part);
        // One "vn" line in the file is enough to turn this off.
        if (m_Normals.empty()) into.ComputeNormals();
        // Holds are collected for every vertex, even without bones; then they are dropped here.
        if (!m_Skin.ToBones.empty()) into.SetSkin(std::move(m_Skin));
    }

private:
    // Removes and returns the text before one of these characters, which is removed, too.
    static std::string_view Cut(std::string_view& from, const char* marks) {
        // The limits handle a missing mark: the rest is returned and nothing is left. With "/",
        // "12//5" gives "12", then an empty part, and leaves "5".
        const size_t end = std::min(from.find_first_of(marks), from.size());
        const std::string_view part = from.substr(0, end);
        from.remove_prefix(std::min(end + 1, from.size()));
        return part;
    }
    // Returns an empty word at the end of the line. Skipping '\r' allows for Windows line ends.
    std::string_view Word() {
        m_Line.remove_prefix(std::min(m_Line.find_first_not_of(" \t\r"), m_Line.size()));
        return Cut(m_Line, " \t\r");
    }

    [[noreturn]] void Fail(std::string_view what) const {
        ThrowError(ErrorKind::Format, "line " + std::to_string(m_LineNumber) + " of a mesh: " + std::string(what));
    }
    template <class T>
    T Number(std::string_view word) const {
        T number = 0;
        const char* end = word.data() + word.size();
        const auto result = std::from_chars(word.data(), end, number);
        // The whole word must be used, so "1.5x" fails, as does an empty word where a number is
        // missing.
        if (result.ec != std::errc() || result.ptr != end) Fail("\"" + std::string(word) + "\" is no number");
        // from_chars also accepts "inf" and "nan", which would spoil bounds and normals.
        if constexpr (std::is_floating_point_v<T>)
            if (!std::isfinite(number)) Fail("a number without an end");
        return number;
    }
    float Number() { return Number<float>(Word()); }
    // The file's z axis points towards the viewer, ours away from the viewer.
    Vector3 Place() {
        const float x = Number(), y = Number();
        return {x, y, -Number()};
    }

    // Lines of other kinds, and empty ones, are ignored.
    void ReadLine() {
        const std::string_view kind = Word();
        if (kind == "v") {
            m_Places.push_back(Place());
        } else if (kind == "vt") {
            const float x = Number();
            m_TexturePoints.push_back({x, Number()});
        } else if (kind == "vn") {
            m_Normals.push_back(Place());
        } else if (kind == "f") {
            ReadFace();
        } else if (kind == "usemtl") {
            EndPart();
        } else if (kind == "bone") {
            // Moves by the negated position, so the bone's own place becomes the origin: for "bone
            // 0 1.5 0", the point (0, 1.5, 0) maps to zero.
            m_Skin.ToBones.push_back(Matrix4::Placement(-Place(), {}, Vector3::One));
        } else if (kind == "hold") {
            ReadHold();
        }
    }

    void ReadHold() {
        if (m_Places.empty()) Fail("nothing to hold");
        MeshSkin::Hold hold;
        hold.Shares = {};
        size_t count = 0;
        float sum = 0;
        for (std::string_view bone = Word(); !bone.empty(); bone = Word(), ++count) {
            if (count == hold.Bones.size()) Fail("more than four bones");
            // The unsigned type rejects negative numbers. Whether the bone exists is checked later
            // by SetSkin, so bones may follow their holds.
            hold.Bones[count] = Number<uint16_t>(bone);
            sum += hold.Shares[count] = Number();
        }
        if (!(sum > 0)) Fail("the shares of the bones make nothing");
        // "hold 0 2 1 6" becomes 0.25 and 0.75.
        for (float& share : hold.Shares) share /= sum;
        // Keeps the list parallel to the positions. Skipped ones get the default, which is bone 0
        // with the full weight. A second "hold" for the same position replaces the first.
        m_Holds.resize(m_Places.size());
        m_Holds.back() = hold;
    }

    // Splits a face into a fan around its first corner, which suits convex faces: corners 0 1 2 3
    // become 0 2 1 and 0 3 2.
    void ReadFace() {
        std::vector<uint32_t> corners;
        for (std::string_view word = Word(); !word.empty(); word = Word()) corners.push_back(Corner(word));
        if (corners.size() < 3) Fail("a face needs three corners");
        // The file's triangles are counter-clockwise.
        for (size_t i = 2; i < corners.size(); ++i)
            m_Triangles.insert(m_Triangles.end(), {corners[0], corners[i], corners[i - 1]});
    }

    // Reads "position/texture coordinate/normal", of which the last two are optional.
    uint32_t Corner(std::string_view word) {
        const int place = Index(Cut(word, "/"), m_Places.size());
        const int point = Index(Cut(word, "/"), m_TexturePoints.size());
        const int normal = Index(word, m_Normals.size());
        if (place < 0) Fail("a corner without a place");
        // Corners with the same three indices share a vertex, also across parts. The size is taken
        // before the vertex is added, so it is the new vertex's index.
        const auto [known, isNew] =
            m_Corners.try_emplace({place, point, normal}, static_cast<uint32_t>(m_Vertices.size()));
        if (isNew) {
            const size_t from = static_cast<size_t>(place);
            // Copies the hold now, so a "hold" line must come before the faces that use its
            // position. One entry per vertex keeps both lists parallel.
            m_Skin.Holds.push_back(from < m_Holds.size() ? m_Holds[from] : MeshSkin::Hold());
            Vertex& vertex = m_Vertices.emplace_back();
            vertex.Position = m_Places[from];
            if (point >= 0) vertex.TexturePoint = m_TexturePoints[static_cast<size_t>(point)];
            if (normal >= 0) vertex.SetNormal(m_Normals[static_cast<size_t>(normal)]);
        }
        return known->second;
    }
    // Indices start at 1; negative ones count from the end. Returns -1 if the index is missing.
    int Index(std::string_view word, size_t count) const {
        if (word.empty()) return -1;
        const int number = Number<int>(word), size = static_cast<int>(count);
        // The count is that of the entries read so far. With 8 of them, "1" gives 0 and "-1" gives
        // 7, while "0" and "9" fail.
        if (number == 0 || number > size || number < -size) Fail("there is no " + std::string(word));
        return number > 0 ? number - 1 : size + number;
    }

    void EndPart() {
        // A "usemtl" without faces makes no part, so it takes up no material index either.
        if (!m_Triangles.empty()) m_Parts.push_back(std::exchange(m_Triangles, {}));
    }

    std::string_view m_Text, m_Line;
    int m_LineNumber = 0;
    std::vector<Vector3> m_Places, m_Normals;
    std::vector<Vector2> m_TexturePoints;
    std::map<std::array<int, 3>, uint32_t> m_Corners;
    std::vector<MeshSkin::Hold> m_Holds; // bones and weights of the positions, if there are any
    MeshSkin m_Skin;
    std::vector<Vertex> m_Vertices;
    std::vector<uint32_t> m_Triangles; // of the current part
    std::vector<std::vector<uint32_t>> m_Parts;
};

struct MeshReader : AssetReader {
    void Decode(Bytes content) override { ReadObj(ByteView(content).View(), *Made); }
    Shared<Asset> Finish(const AssetLinks&) override { return Made; }

    const Shared<Mesh> Made = New<Mesh>();
};
const AssetFormat<MeshReader> s_Meshes("Mesh", ".obj");

} // namespace

void ReadObj(std::string_view text, Mesh& into) { ObjReader(text).Read(into); }

} // namespace engine
