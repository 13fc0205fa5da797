/*
 * Checks named, typed variables attached to a scene object, and their plain copy,
 * VariablesContainer. Tests declare variables through Filled, then read them by name and type. A
 * wrong name or type gives an empty value, not an error, so TryGet or IsDefined is needed to tell
 * a real 0 from a missing one. Copies go through binary or JSON and keep everything but the
 * references to objects.
 */
#include "core/containers/Variables.h"

#include "core/containers/VariablesContainer.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace {

using Define::Common::DefineType;

// Lets tests declare variables, which normally come from the content.
template <class Store>
struct Filled : Store {
    // Appends without looking for the name, so a test can declare the same name twice. Lookups
    // then find the earlier one.
    template <class T>
    void Declare(const Text& name, const T& value) {
        // The base class depends on a template parameter, so its members are found only through
        // this.
        this->m_Content.Add({}).m_Name = name;
        this->m_Content.Last().Set(value);
    }
};

struct VariablesTest : GameTest {
    Ref<Filled<Variables>> Item = SceneObject::CreateRect("item")->AddComponent<Filled<Variables>>();
};

TEST_F(VariablesTest, FindsThePartsOfATemplate) {
    const Ref<SceneObject> header = SceneObject::CreateRect("header");
    const Ref<Label> label = header->AddComponent<Label>();
    const Ref<Image> image = header->AddComponent<Image>();
    Item->Declare("HeaderRoot", header);
    Item->Declare("HeaderText", label);
    Item->Declare("MinSize", 12.5f);
    Item->Declare("MinSize", 99.0f);

    EXPECT_EQ(Item->Get<SceneObject>("HeaderRoot"), header);
    EXPECT_EQ(Item->Get<Label>("HeaderText"), label);
    EXPECT_EQ(Item->Get<Graphic>("HeaderText"), label) << "also by a base class";
    EXPECT_EQ(Item->Get<Image>("HeaderText"), image) << "another component of the same object";
    EXPECT_EQ(Item->Get<float>("MinSize"), 12.5f) << "the first of two";
    EXPECT_EQ(Item->GetTypeName("HeaderText"), DefineType::Component);
    EXPECT_EQ(Item->Keys(), (List<Text>{"HeaderRoot", "HeaderText", "MinSize", "MinSize"}));

    Ref<Label> found;
    EXPECT_TRUE(Item->TryGet<Label>("HeaderText", found));
    EXPECT_FALSE(Item->TryGet<Label>("headertext", found));
    // The variable stays declared, but its reference turns empty along with the destroyed object.
    Destroy(header);
    EXPECT_FALSE(Item->Get<Label>("HeaderText"));
}

TEST_F(VariablesTest, TellsValuesFromNone) {
    Item->Declare("Count", 0);
    Item->Declare("Title", Text("News"));
    // Starts at 5, so that reading 0 proves the stored value was written.
    int32_t count = 5;
    Text title;
    Vector3 place;
    EXPECT_TRUE(Item->TryGet<int32_t>("Count", count));
    EXPECT_EQ(count, 0);
    EXPECT_TRUE(Item->TryGet<Text>("Title", title));
    EXPECT_EQ(title, "News");
    EXPECT_FALSE(Item->TryGet<Text>("Count", title));
    EXPECT_FALSE(Item->TryGet<Vector3>("Place", place));
}

TEST_F(VariablesTest, WhatIsUnknownOrOfAnotherKindIsEmpty) {
    Item->Declare("Count", 3);
    EXPECT_EQ(Item->Get<float>("Count"), 0);
    EXPECT_TRUE(Item->Get<Text>("Count").IsAbsent());
    EXPECT_FALSE(Item->Get<Image>("Count"));
    EXPECT_EQ(Item->Get<int32_t>("Other"), 0);
    // An unknown name reports Int, the same as a real integer variable. Ask IsDefined to tell them
    // apart.
    EXPECT_EQ(Item->GetTypeName("Other"), DefineType::Int);
    EXPECT_EQ(VariablesContainer().Keys().Count(), 0);
}

TEST_F(VariablesTest, ChangesOnlyWhatWasDeclared) {
    Item->Declare("Count", 3);
    // Setting may change the type as well as the value: the integer becomes a text.
    Item->Set("Count", Text("many"));
    EXPECT_EQ(Item->Get<Text>("Count"), "many");
    Item->Set("Other", 5);
    EXPECT_FALSE(Item->IsDefined("Other"));
}

TEST_F(VariablesTest, TravelsWithoutItsObjects) {
    Item->Declare("Count", -3);
    Item->Declare("Size", 0.1f);
    Item->Declare("Big", true);
    // Quotes and a letter outside ASCII have to survive the escaping in JSON.
    Item->Declare("Title", Text("\"Hé\""));
    Item->Declare("Place", Vector3(1, 2.5f, 3));
    Item->Declare("Box", Bounds{{1, 2, 3}, {4, 5, 6}});
    Item->Declare("Tint", Color(0.1f, 0.2f, 0.3f, 0.4f));
    Item->Declare("Ease", Curve::Linear(0, 0, 1, 2));
    Item->Declare("Root", Item->GetSceneObject());

    // Floats are compared exactly, so the formats must not round them. The object's variable keeps
    // its name and type while its value arrives empty.
    const auto expectCopy = [&](const VariablesContainer& copy) {
        EXPECT_EQ(copy.Keys(), Item->Keys());
        EXPECT_EQ(copy.Get<int32_t>("Count"), -3);
        EXPECT_EQ(copy.Get<float>("Size"), 0.1f);
        EXPECT_TRUE(copy.Get<bool>("Big"));
        EXPECT_EQ(copy.Get<Text>("Title"), "\"Hé\"");
        EXPECT_EQ(copy.Get<Vector3>("Place"), Vector3(1, 2.5f, 3));
        EXPECT_EQ(copy.Get<Bounds>("Box").extents, Vector3(4, 5, 6));
        EXPECT_EQ(copy.Get<Color>("Tint"), Color(0.1f, 0.2f, 0.3f, 0.4f));
        EXPECT_EQ(copy.Get<Curve>("Ease"), Curve::Linear(0, 0, 1, 2));
        EXPECT_EQ(copy.GetTypeName("Root"), DefineType::SceneObject);
        EXPECT_FALSE(copy.Get<SceneObject>("Root"));
    };
    // One container is read into again and again. Since the keys must match exactly, each reading
    // has to replace the earlier content instead of adding to it.
    VariablesContainer copy;
    copy.FromBinary(Item->ToBinary(false), false);
    expectCopy(copy);
    copy.FromBinary(Item->ToBinary(true), true);
    expectCopy(copy);
    copy.FromJson(Item->ToJson());
    expectCopy(copy);

    // No bytes at all mean no variables, and the container is emptied without an error.
    copy.FromBinary({}, true);
    EXPECT_EQ(copy.Count(), 0);
    EXPECT_EQ(copy.ToJson(), R"({"declarations":{"collection":{"$content":null,"$version":""},"$version":""}})");
    copy.FromJson("{}");
    EXPECT_THROW(copy.FromBinary({0xC1}, false), Error);
}

} // namespace
