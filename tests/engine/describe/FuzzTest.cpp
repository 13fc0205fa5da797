/*
 * Feeds damaged bytes to the readers of MessagePack, LZ4, JSON and mesh text and checks that they
 * either succeed or throw an Error. Each test hands valid data and a reading function to Fuzz,
 * which damages a fresh copy for every seed. The replaced operator new records the largest single
 * allocation of the thread, so Fuzz can tell when a damaged length made a reader ask for far too
 * much memory. What was read successfully is also checked, mostly by writing it and reading it
 * again.
 */
#include "engine/describe/Json.h"
#include "engine/describe/Lz4.h"
#include "engine/describe/MessagePack.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshFile.h"
#include "engine/values/Color.h"
#include "engine/values/Random.h"

#include <chrono>
#include <cstdlib>

// Reads damaged data, made from fixed seeds. Each test takes a quarter of a second; FUZZ_SECONDS sets a longer time.

static thread_local size_t s_LargestRequest = 0;

[[gnu::noinline]] void* operator new(size_t size) {
    s_LargestRequest = std::max(s_LargestRequest, size);
    // malloc(0) may return null, which would look like a failure here, while operator new has to
    // return a valid pointer even for size 0.
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
// Used by the standard library's sorting. It must match the delete operators below.
[[gnu::noinline]] void* operator new(size_t size, const std::nothrow_t&) noexcept {
    s_LargestRequest = std::max(s_LargestRequest, size);
    return std::malloc(size ? size : 1);
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

using namespace engine;

ENUM(Mood, int32_t, Calm = 0, Angry = 5);

// Has a field for each kind of value the formats must handle, including absent texts and lists,
// numbers at or near their limits, a dictionary of its own type and a free JsonValue.
struct Everything {
    bool Flag = true;
    int8_t Tiny = -1;
    uint8_t Byte = 200;
    int16_t Short = -300;
    int32_t Int = 70'000;
    uint32_t Word = 4'000'000'000;
    int64_t Long = -5'000'000'000;
    uint64_t Huge = UINT64_MAX;
    float Part = 1.5f;
    double Real = 1e100;
    Mood State = Mood::Angry;
    Text Name = "a text of more than thirty-one characters";
    Bytes Raw = {1, 2, 3};
    DateTime Start = DateTime(2031, 2, 3, DateKind::Utc);
    Color Tint = Color::Red;
    List<Text> Names = {"a", nullptr, ""};
    Set<int32_t> Days = {3, 1, 2};
    Dict<Text, List<int16_t>> Rows = {{"x", {1, 2}}, {"y", nullptr}};
    Dict<int32_t, Shared<Everything>> More;
    Nullable<int32_t> Count = 3;
    JsonValue Free = List<JsonValue>{1, "b", Dict<Text, JsonValue>{{"c", nullptr}}};
    DESCRIBED(Everything);
};
DESCRIBE(Everything, FIELD(Flag), FIELD(Tiny), FIELD(Byte), FIELD(Short), FIELD(Int), FIELD(Word), FIELD(Long),
         FIELD(Huge), FIELD(Part), FIELD(Real), FIELD(State), FIELD(Name), FIELD(Raw), FIELD(Start), FIELD(Tint),
         FIELD(Names), FIELD(Days), FIELD(Rows), FIELD(More), FIELD(Count), FIELD(Free));

Everything Sample() {
    Everything sample;
    // Set here and not as a default of the member, because a default that creates another
    // Everything would never end.
    sample.More = {{1, New<Everything>()}, {-2, nullptr}};
    return sample;
}

// Changes, cuts, duplicates or removes parts of the bytes.
Bytes Damaged(Bytes bytes, RandomSource& random) {
    // The upper end of Range is exclusive, which makes this 1 to 5 changes and keeps the position
    // below a valid index. Cutting at 0 leaves no bytes, and then the loop must stop.
    for (int changes = random.Range(1, 6); changes > 0 && !bytes.IsEmpty(); --changes) {
        const int at = random.Range(0, bytes.Count());
        switch (random.Range(0, 6)) {
            case 0: bytes[at] = static_cast<uint8_t>(random.Range(0, 256)); break;
            case 1: bytes[at] ^= static_cast<uint8_t>(1 << random.Range(0, 8)); break;
            case 2: bytes[at] = static_cast<uint8_t>(random.Range(0xC0, 0xE0)); break; // type codes of MessagePack
            case 3: bytes.Resize(at); break;
            case 4: bytes.RemoveAt(at); break;
            default: bytes.Insert(at, bytes[random.Range(0, bytes.Count())]);
        }
    }
    return bytes;
}

void Fuzz(const Bytes& valid, const std::function<void(const Bytes&)>& read) {
    // The undamaged data must be readable, or the damaged copies would fail early and test little.
    EXPECT_NO_THROW(read(valid));
    using Clock = std::chrono::steady_clock;
    const char* seconds = std::getenv("FUZZ_SECONDS");
    const auto length = std::chrono::duration<double>(seconds ? std::atof(seconds) : 0.25);
    const auto start = Clock::now();
    for (int seed = 1; Clock::now() - start < length; ++seed) {
        // The seed alone decides the damage, so a seed named in a failure brings the same bytes
        // back.
        RandomSource random(seed);
        Bytes bytes = Damaged(valid, random);
        // Every eighth seed replaces all bytes with random ones, keeping only the length that the
        // damage left.
        if (seed % 8 == 0)
            for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(random.Range(0, 256));
        const auto before = Clock::now();
        // Reset right before reading, so that the allocations for preparing the data don't count.
        s_LargestRequest = 0;
        try {
            read(bytes);
        } catch (const Error&) {
        } catch (const std::exception& error) {
            FAIL() << "seed " << seed << ": " << error.what();
        }
        // The limit is 2 MiB for a single request; the sum of the requests isn't limited.
        ASSERT_LT(s_LargestRequest, 2u << 20) << "seed " << seed;
        ASSERT_LT(Clock::now() - before, std::chrono::seconds(2)) << "seed " << seed;
    }
}

// Any value that could be read must survive being written and read again.
template <class T>
void ExpectStable(const T& value) {
    // Compares the written bytes and not the values, which also works for a NaN, since that never
    // equals itself.
    const Bytes bytes = MessagePack::Write(value);
    EXPECT_EQ(MessagePack::Write(MessagePack::Read<T>(bytes)), bytes);
}

TEST(Fuzz, MessagePack) {
    Fuzz(MessagePack::Write(Sample()), [](const Bytes& bytes) { ExpectStable(MessagePack::Read<Everything>(bytes)); });
    Fuzz(MessagePack::Write(Sample()), [](const Bytes& bytes) {
        MessagePack::ToJson(bytes);
        // Lenient rules accept more inputs than strict ones, so more of the damaged data gets as
        // far as the second writing.
        ExpectStable(MessagePack::Read<Everything>(bytes, PackRules::Lenient));
    });
}

TEST(Fuzz, Lz4) {
    Fuzz(Lz4::Pack(MessagePack::Write(Sample())), [](const Bytes& bytes) { Lz4::Unpack(bytes); });
}

TEST(Fuzz, Json) {
    Fuzz(ByteView(Json::Write(Sample())).Copy(), [](const Bytes& bytes) {
        const JsonValue value = Json::Parse(ByteView(bytes).View());
        const Text text = Json::Write(value);
        // The damaged input may have spaces or other spellings that writing doesn't keep.
        // Therefore the first written text is the measure, not the input.
        EXPECT_EQ(Json::Write(Json::Parse(text)), text);
        ExpectStable(Json::Read<Everything>(value));
    });
}

TEST(Fuzz, Meshes) {
    constexpr std::string_view Body = R"(bone 0 1 0
v 0 0 0
v 1 0 0
hold 0 1
v 1 1 0
vt 0 0.5
vn 0 0 1
usemtl a
f 1/1/1 2//1 -1
usemtl b
f 3 2 1 1/1
)";
    Fuzz(ByteView(Body).Copy(), [](const Bytes& bytes) {
        Mesh mesh;
        ReadObj(ByteView(bytes).View(), mesh);
        // An index taken over unchecked from a damaged face would point outside the vertices.
        for (const uint32_t index : mesh.Triangles()) ASSERT_LT(index, mesh.Vertices().size());
    });
}

} // namespace
