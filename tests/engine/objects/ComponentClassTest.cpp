/*
 * Checks that components can be made by the name of their class and that their operations can be
 * called by name, as content does it. One value with several parts is passed to every operation,
 * and each takes the part that fits its parameter. The operations write into a common story, whose
 * text shows what arrived and in which order.
 */
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

// Glass is 7 so that the test tells a lookup by value from one by position.
ENUM(Material, int32_t, Wood, Glass = 7);

struct Gate : Component {
    virtual void Open() { Story += "gate "; }
    void Shut() { Story += "shut "; }
    std::string Story;

    DESCRIBED(Gate);
};
DESCRIBE(Gate, OPERATION(Open), OPERATION(Shut));

struct Sound {
    virtual ~Sound() = default;
    int Volume = 3;
};

// Gate is the second base, so a pointer to the component has to be adjusted on the way to Door.
class Door : public Sound, public Gate {
public:
    void Open() override { Story += "door "; }
    Ref<SceneObject> Key;

private:
    void SetAngle(float angle) { Story += std::to_string(static_cast<int>(angle)) + " "; }
    void SetCount(int64_t count) { Story += std::to_string(count) + " "; }
    void SetMaterial(Material material) { Story += EnumName(material).Str() + " "; }
    void SetLabel(const Text& label) { Story += label.Str() + " "; }
    void SetAll(const OperationValue& all) { Story += std::to_string(all.Integer) + all.String.Str() + " "; }
    void SetLocked(bool locked) const { const_cast<Door*>(this)->Story += locked ? "locked " : "free "; }
    void SetKey(Ref<SceneObject> key) { Key = key; }
    void Break() { ThrowError(ErrorKind::State, "no glass"); }
    Routine Swing() {
        Story += "swings ";
        co_await Frame();
        Story += "still ";
    }

    // Lets COMPONENT below reach the private operations.
    DESCRIBED(Door);
};
COMPONENT(Door, BASE(Gate), FIELD(Key), OPERATION(SetAngle), OPERATION(SetCount), OPERATION(SetMaterial),
          OPERATION(SetLabel), OPERATION(SetAll), OPERATION(SetLocked), OPERATION(SetKey), OPERATION(Break),
          OPERATION(Swing));

struct ComponentClassTest : GameTest {
    Ref<SceneObject> House = SceneObject::Create("house");
};

TEST_F(ComponentClassTest, ContentMakesComponentsAndCallsTheirOperations) {
    const Ref<Door> door = House->AddComponent("Door").As<Door>();
    ASSERT_TRUE(door);
    // Names of classes are case-sensitive, and an unknown one gives an empty reference.
    EXPECT_FALSE(House->AddComponent("door"));

    const OperationValue value{.Integer = 7, .Float = 90.5f, .Flag = true, .String = "exit", .Target = House.Get()};
    for (const char* operation :
         {"Open", "Shut", "SetAngle", "SetCount", "SetMaterial", "SetLabel", "SetAll", "SetLocked", "SetKey", "Swing"})
        House->Call(operation, value);
    Frames();
    // Open runs the override although Gate describes it. The angle 90.5 is cut to 90, the integer
    // 7 becomes Glass, and Swing needs the frame to get past its wait.
    EXPECT_EQ(door->Story, "door shut 90 7 Glass exit 7exit locked swings still ");
    EXPECT_EQ(door->Key, House);

    ExpectError("house, Door::Break: no glass");
    House->Call("Break");
    Log::Capture log;
    // An unknown operation is only a warning, while an error thrown inside one is reported with
    // the object and the operation.
    House->Call("Explode");
    EXPECT_EQ(log.Count(Log::Level::Warning, "house has no operation Explode"), 1);
}

} // namespace
} // namespace engine
