#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Marks a collider of the island, and says what a tap on it means.
class IslandItemColliderData : public Component {
public:
    ENUM(ENUM_ATTR, int32_t, PURRLET, ACORN, GROUND, NO_ENTER_AREA, DECORATION, DECORATION_UI, SUBDIVISION_AREA,
         FUNCTION, MYMEWKIN, NEXT_PROGRESS_OPEN, NEXT_PROGRESS_EXECUTE, DUMMY, OPEN_SPACE, DISP_AREA_NAME, ISLAND_EDIT,
         ADMOB_MEWKIN, SURVEY_MEWKIN, NEXT_PROGRESS_SELECT_MEWKIN, SUB_QUEST, REPEL_QUEST_PLAY, MEWKIN_HINT,
         ADMOB_MEWKIN_ICON, SURVEY_MEWKIN_ICON, TAP_EVENT, NEXT_PROGRESS_OPEN_CAMERA_CENTER, BOSS_QUEST_PLAY,
         VISITOR_AVATAR, VOTE_MEWKIN, VOTE_MEWKIN_ICON, NONE = 9999);

    ENUM_ATTR mAttr = ENUM_ATTR::NONE;
    Ref<SceneObject> mParent;     // the owner of the collider, such as a companion or a marker
    Ref<SceneObject> mLinkObject; // belongs to the owner, such as the sign over a companion

private:
    DESCRIBED(IslandItemColliderData);
};
