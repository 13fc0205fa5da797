/*
 * Sends randomly damaged scene trees through reading, building, instantiating and destroying, to
 * find input that stops the engine. One valid tree is parsed once, and for each seed Damage
 * returns a changed copy of it, which is written back to JSON text so that TreeContent has to read
 * it from the start. The loop states no expectation about what is built, so it finds crashes and
 * failures raised by the code it calls. The seed alone decides the damage, so a failing seed can
 * be run again.
 */
#include "engine/describe/Json.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/TreeContent.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Button.h"
#include "engine/values/Random.h"

#include <chrono>
#include <cstdlib>

namespace engine {
namespace {

// The tree nests three levels and holds links between objects as well as plain values, so damage
// can also hit an address or the object it points to.
const char* const c_Valid = R"([
    {"Name": "Shop", "Layer": 3, "Active": true, "Tags": 1, "RectTransform": {"SizeDelta": [800, 600]}, "Canvas": {},
     "CanvasGroup": [{"Alpha": 0.5}, {"Enabled": false}],
     "Children": [{"Name": "Close", "RectTransform": {"AnchorMin": [0, 1]}, "Image": {"Color": [1, 0, 0, 1]},
                   "Button": {"OnClick": [{"Target": "Shop:Button", "Operation": "Close", "Argument": ".."}]},
                   "Children": [{"Name": "Text", "Label": {"Text": "x", "Align": "Center"}, "ScrollView": {"Content": "."}}]}]},
    {"Name": "Model", "Transform": {"Position": [1, 2, 3], "Angles": [0, 90, 0]}, "Animator": {"Speed": 2}}
])";

// Returns the tree with wrong values, names and positions in random places.
JsonValue Damage(const JsonValue& value) {
    // The list holds values of each kind, numbers out of the usual range and addresses that may
    // lead nowhere, so a member can get the wrong type as well as a wrong value of the right type.
    static const JsonValue s_Wrong[] = {nullptr,
                                        true,
                                        -1,
                                        99,
                                        1e300,
                                        "",
                                        "Shop",
                                        "../..",
                                        "Shop/Close:Image",
                                        "@Shop",
                                        List<JsonValue>::Empty(),
                                        Dict<Text, JsonValue>::Empty()};
    static const char* const s_Names[] = {"Name",   "Children", "Transform", "RectTransform",
                                          "Button", "Layer",    "Enabled"};
    // The upper bound of Range is exclusive, as its use as an index shows, so one value in 25 is
    // replaced. This is asked at every level, so the whole tree can become a single number.
    if (Random::Range(0, 25) == 0) return s_Wrong[Random::Range(0, static_cast<int>(std::size(s_Wrong)))];
    if (value.GetKind() == JsonValue::Kind::List) {
        List<JsonValue> items = List<JsonValue>::Empty();
        // About one item in twelve is written 0, 1 or 2 times instead of once, which drops or
        // doubles it. Each repetition is damaged anew, so doubles may differ.
        for (const JsonValue& item : value.Items())
            for (int count = Random::Range(0, 12) == 0 ? Random::Range(0, 3) : 1; count > 0; --count)
                items.Add(Damage(item));
        return items;
    }
    if (value.GetKind() == JsonValue::Kind::Dict) {
        Dict<Text, JsonValue> members = Dict<Text, JsonValue>::Empty();
        for (const auto& member : value.Members()) {
            const Text key = Random::Range(0, 25) == 0
                                 ? Text(s_Names[Random::Range(0, static_cast<int>(std::size(s_Names)))])
                                 : member.Key;
            members.Put(key, Damage(member.Value));
        }
        return members;
    }
    return value;
}

struct TreeContentFuzzTest : GameTest {};

// Bundles can contain invalid trees. FUZZ_SECONDS sets a longer time for this test.
TEST_F(TreeContentFuzzTest, WrongTreesAreLoggedAndBuiltAsFarAsTheyGo) {
    using Clock = std::chrono::steady_clock;
    // Text that is no number gives 0 seconds, which still leaves the 50 seeds that run regardless
    // of the time.
    const char* seconds = std::getenv("FUZZ_SECONDS");
    const auto end = Clock::now() + std::chrono::duration<double>(seconds ? std::atof(seconds) : 0.25);
    const JsonValue valid = Json::Parse(c_Valid);
    for (int seed = 0; seed < 50 || Clock::now() < end; ++seed) {
        // A failure message then carries the seed that caused it.
        SCOPED_TRACE(seed);
        Random::Seed(seed);
        const Log::Capture log;
        const TreeContent content(Json::Write(Damage(valid)));
        const List<Text> addresses = content.References();
        // The built roots serve as templates, so both the copy and the root are destroyed here,
        // and the next seed does not inherit them.
        for (const Ref<SceneObject>& root : content.Build(Scenes::Templates(), AssetLinks({}))) {
            Destroy(Instantiate(root));
            Destroy(root);
        }
        Frames();
    }
}

} // namespace
} // namespace engine
