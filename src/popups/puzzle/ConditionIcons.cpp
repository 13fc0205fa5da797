/*
 * Fills a grid with icons for a stage's goals. ShowStage chooses between a monster's picture, sums
 * over all phases and the last clear conditions; Show works out the number of each goal; Fill
 * empties the grid, requests the atlas and then the icon template, and only then lets the icons be
 * made. Throughout, a number of -1 stands for all pieces.
 */
#include "popups/puzzle/ConditionIcons.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "puzzle/hud/ConditionIcon.h"

namespace {

using ConditionIcons::Goal;
using Add = std::function<Ref<ConditionIcon>()>;

// Returns the sum of a goal over all phases, or -1 if one of them demands all pieces on the board.
int32_t Total(const PuzzleStageData& stage, PuzzleStageData::PO_CONDITION_KIND kind) {
    int32_t total = 0;
    for (int32_t phase = 0; phase < stage.GetClearConditionsCount(); ++phase) {
        for (const Shared<Goal>& goal : stage.GetClearConditions(phase)) {
            if (goal->ConditionKind != kind) continue;
            // A demand for all pieces can't be added to a count. Phases with 10 and 15 give 25,
            // but 10 and 0 give -1.
            if (goal->NeedNum == 0) return -1;
            total += goal->NeedNum;
        }
    }
    return total;
}

// Returns the monster whose picture replaces the goals, or null. The game's own table has no such pictures, since
// fights show their goals, but a table of the server may.
Shared<MonsterDatas::MonsterData> MonsterOf(const PuzzleStageData& stage) {
    if (stage.mQuestKind != PuzzleStageData::eQuestKind::MONSTER_BATTLE) return nullptr;
    const Shared<MonsterDatas> monsters = GetTables().MonsterData;
    const auto monster = monsters ? monsters->GetMonster(stage.mMonsterKind) : nullptr;
    // Both names are needed, because ShowMonster joins them into one address: "a" and "b" give
    // "a/b".
    return monster && !monster->puzzle_atlas.IsEmpty() && !monster->puzzle_image.IsEmpty() ? monster : nullptr;
}

void ShowMonster(const Ref<ConditionIcon>& icon, const MonsterDatas::MonsterData& monster) {
    // Keeps the icon empty until the monster's picture has been loaded.
    icon->SetSprite(nullptr);
    icon->SetName(LocalizeManager::GetWording(monster.wording_name));
    ResManager::Instance()->AddressableLoadAsset<Sprite>(
        monster.puzzle_atlas + "/" + monster.puzzle_image,
        {icon, [icon](const Shared<Sprite>& sprite) { icon->SetSprite(sprite); }}, ResManager::CachePriority::Scene);
}

void Fill(const Ref<SceneObject>& grid, const std::function<void(const Add& add)>& fill) {
    const Ref<Transform> place = grid->GetTransform();
    // Runs from the last child to the first, so the indexes still to come stay valid whenever a
    // child is removed.
    for (int i = place->ChildCount() - 1; i >= 0; --i) Destroy(place->Child(i)->GetSceneObject());
    // Captures copies, since the loads can finish after Fill has returned.
    const auto make = [=](const Shared<Template>& original) {
        // The function passed to fill refers to variables of this call, so fill must make its
        // icons at once and not keep the function.
        fill([&] { return ResManager::InstantiateSceneObject(original, place)->GetComponent<ConditionIcon>(); });
    };
    const auto load = [=] {
        ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::ConditionIconL, {grid, make},
                                                               ResManager::CachePriority::Scene);
    };
    // The goals are shown even if the atlas can't be loaded.
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(AddressableKeyEnum::PuzzleBoardAtlas, {grid, load},
                                                              ResManager::CachePriority::Scene, {grid, load},
                                                              {grid, load});
}

} // namespace

void ConditionIcons::Show(const Ref<SceneObject>& grid, const PuzzleStageData::Conditions& goals,
                          const std::function<int32_t(const Goal& goal)>& numberOf) {
    List<std::pair<PuzzleStageData::PO_CONDITION_KIND, int32_t>> shown;
    // The numbers are worked out now rather than after the loads, because numberOf may refer to
    // variables of the caller, as the one from ShowStage does.
    for (const Shared<Goal>& goal : goals) shown.Add({goal->ConditionKind, numberOf(*goal)});
    Fill(grid, [shown](const Add& add) {
        for (const auto& [kind, num] : shown) {
            const Ref<ConditionIcon> icon = add();
            icon->SetGoal(kind);
            // 0 or more is shown as a number, and -1 as the text for all.
            if (num >= 0) icon->SetValue(num);
            else icon->SetAllStr();
        }
    });
}

int32_t ConditionIcons::NumberOf(const Goal& goal) { return goal.NeedNum > 0 ? goal.NeedNum : -1; }

void ConditionIcons::ShowStage(const Ref<SceneObject>& grid, const Shared<PuzzleStageData>& stage) {
    // A missing stage still clears the grid, so icons of an earlier stage don't remain.
    if (!stage) return Fill(grid, [](const Add&) {});
    if (const auto monster = MonsterOf(*stage))
        return Fill(grid, [monster](const Add& add) { ShowMonster(add(), *monster); });
    // With common conditions, each goal of the combined list shows its sum over the phases.
    // Otherwise the last conditions appear with their own numbers, and NumberOf turns a need of 0
    // into -1.
    if (stage->mIsCommonConditions)
        Show(grid, stage->mClearConditionsAllList, [&](const Goal& goal) { return Total(*stage, goal.ConditionKind); });
    else Show(grid, stage->GetLastClearConditions(), &NumberOf);
}
