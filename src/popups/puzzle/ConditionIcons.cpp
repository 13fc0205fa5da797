#include "popups/puzzle/ConditionIcons.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "puzzle/hud/ConditionIcon.h"

namespace {

using Goal = PuzzleStageData::ClearConditionData;

// Of a goal over all phases; 0 when one of them wants all that are on the board.
int32_t Total(const PuzzleStageData& stage, PuzzleStageData::PO_CONDITION_KIND kind) {
    int32_t total = 0;
    for (int32_t phase = 0; phase < stage.GetClearConditionsCount(); ++phase) {
        for (const Shared<Goal>& goal : stage.GetClearConditions(phase)) {
            if (goal->ConditionKind != kind) continue;
            if (goal->NeedNum == 0) return 0;
            total += goal->NeedNum;
        }
    }
    return total;
}

void ShowMonster(const Ref<ConditionIcon>& icon, int32_t kind) {
    icon->SetSprite(nullptr);
    const Shared<MonsterDatas> monsters = GetTables().MonsterData;
    const auto monster = monsters ? monsters->GetMonster(kind) : nullptr;
    if (!monster || monster->puzzle_atlas.IsEmpty() || monster->puzzle_image.IsEmpty()) return;
    ResManager::Instance()->AddressableLoadAsset<Sprite>(
        monster->puzzle_atlas + "/" + monster->puzzle_image,
        {icon, [icon](const Shared<Sprite>& sprite) { icon->SetSprite(sprite); }}, ResManager::CachePriority::Scene);
}

} // namespace

void ConditionIcons::Show(const Ref<SceneObject>& grid, const Shared<PuzzleStageData>& stage, int32_t phase) {
    const Ref<Transform> place = grid->GetTransform();
    for (int i = place->ChildCount() - 1; i >= 0; --i) Destroy(place->Child(i)->GetSceneObject());
    if (!stage) return;
    const auto make = [=](const Shared<Template>& original) {
        const auto add = [&] {
            return ResManager::InstantiateSceneObject(original, place)->GetComponent<ConditionIcon>();
        };
        if (stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE)
            return ShowMonster(add(), stage->mMonsterKind);
        const bool areShared = stage->mIsCommonConditions;
        for (const Shared<Goal>& goal : areShared   ? stage->mClearConditionsAllList
                                        : phase < 0 ? stage->GetLastClearConditions()
                                                    : stage->GetClearConditions(phase)) {
            const Ref<ConditionIcon> icon = add();
            icon->SetGoal(goal->ConditionKind);
            const int32_t num = areShared ? Total(*stage, goal->ConditionKind) : goal->NeedNum;
            if (num > 0) icon->SetValue(num);
            else icon->SetAllStr();
        }
    };
    const auto load = [=] {
        ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::ConditionIconL, {grid, make},
                                                               ResManager::CachePriority::Scene);
    };
    // Goals without a picture are better than none.
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(AddressableKeyEnum::PuzzleBoardAtlas, {grid, load},
                                                              ResManager::CachePriority::Scene, {grid, load},
                                                              {grid, load});
}
