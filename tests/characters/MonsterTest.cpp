/*
 * Plays the motions of the puzzle monsters and checks their length, their blows and their opacity.
 * Load puts a fresh monster in its idle motion, and Watch plays one act to its end and reports
 * what happened. The models to try come from the design tables, so new table rows are covered
 * without a change here.
 */
#include "assets/ResManager.h"
#include "characters/Monster.h"
#include "design/DesignTables.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/RepelStageDatas.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/ui/Graphic.h"
#include "ui/PopupTest.h"

namespace {

using Act = Monster::Act;

struct MonsterTest : PopupTest {
    Ref<Monster> Body;

    void Load(const Text& address) {
        if (Body) Destroy(Body->GetSceneObject());
        // Cleared so that the wait below can't be satisfied by the previous monster.
        Body = nullptr;
        const auto make = [&](const Shared<Template>& model) {
            Body = Instantiate(model->Root())->GetComponent<Monster>();
        };
        ResManager::Instance()->AddressableLoadAsset<Template>(address, {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Body); });
        Body->Play(Act::Idle);
        Frames(2);
    }
    // Returns how long the animation takes, in seconds, and how many blows it contains.
    std::pair<float, int> Watch(Act act) {
        // The callbacks write to these locals, which is why Watch must not return before the act
        // is over.
        bool isOver = false;
        int blows = 0;
        const double start = Time::Seconds();
        Body->Play(act, {Process, [&] { isOver = true; }}, {Process, [&] { ++blows; }});
        RunUntil([&] { return isOver; });
        return {static_cast<float>(Time::Seconds() - start), blows};
    }
};

// Every monster that a stage can refer to needs a model with all animations of a battle.
TEST_F(MonsterTest, CanDoWhatBattlesAskFor) {
    // Monsters and stages may name the same model; the set makes sure that each one is loaded
    // once.
    std::set<std::string> bodies;
    for (const auto& [id, monster] : GetTables().MonsterData->datas) bodies.insert(monster->template_3d.Str());
    for (const auto& [id, stage] : GetTables().RepelStageMasterData->datas) bodies.insert(stage->templateName.Str());
    for (const std::string& body : bodies) {
        Load(body);
        for (const Act act : {Act::Attack, Act::Damage, Act::Down, Act::GetUp, Act::Repel}) {
            SCOPED_TRACE(body + " " + EnumName(act).Str());
            const auto [seconds, blows] = Watch(act);
            // The end callback alone doesn't prove that a motion exists, so its length is checked
            // as well: it has to lie between 0.6 and 4 seconds.
            EXPECT_GT(seconds, 0.6f) << "it has no such motion";
            EXPECT_LT(seconds, 4) << "it was given up";
            EXPECT_EQ(blows, 1);
        }
    }
}

// A new stage returns the monster to its idle animation, whatever it was doing.
TEST_F(MonsterTest, GoesOnAfterARest) {
    Load("PuzzleMonster0002");
    // The attack is replaced before a frame has passed. The damage motion that follows must still
    // reach its end and report its one blow.
    Body->Play(Act::Attack);
    Body->Play(Act::Idle);
    EXPECT_EQ(Watch(Act::Damage).second, 1);
}

TEST_F(MonsterTest, HidesUntilItStrikes) {
    Load("PuzzleMonster0508");
    const auto opacity = [&] { return Body->GetComponent<Graphic>()->GetColor().a; };
    Watch(Act::Fade);
    // The monster must still be nearly invisible 60 frames after the fade has reported its end.
    Frames(60);
    EXPECT_LT(opacity(), 0.2f);
    Watch(Act::Attack);
    // Exactly 1: the attack has to bring back the full opacity, not just most of it.
    EXPECT_EQ(opacity(), 1);
}

} // namespace
