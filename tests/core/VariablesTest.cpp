#include "core/Variables.h"

#include "core/VariablesContainer.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace {

using Define::Common::DefineType;

// As content fills it.
template <class Store>
struct Filled : Store {
    template <class T>
    void Declare(const Text& name, const T& value) {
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
    Destroy(header);
    EXPECT_FALSE(Item->Get<Label>("HeaderText"));
}

TEST_F(VariablesTest, WhatIsUnknownOrOfAnotherKindIsEmpty) {
    Item->Declare("Count", 3);
    EXPECT_EQ(Item->Get<float>("Count"), 0);
    EXPECT_TRUE(Item->Get<Text>("Count").IsAbsent());
    EXPECT_FALSE(Item->Get<Image>("Count"));
    EXPECT_EQ(Item->Get<int32_t>("Other"), 0);
    EXPECT_EQ(Item->GetTypeName("Other"), DefineType::Int);
    EXPECT_EQ(VariablesContainer().Keys().Count(), 0);
}

TEST_F(VariablesTest, ChangesOnlyWhatWasDeclared) {
    Item->Declare("Count", 3);
    Item->Set("Count", Text("many"));
    EXPECT_EQ(Item->Get<Text>("Count"), "many");
    Item->Set("Other", 5);
    EXPECT_FALSE(Item->IsDefined("Other"));
}

} // namespace
