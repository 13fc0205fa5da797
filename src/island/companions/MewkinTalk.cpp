#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Template.h"
#include "island/IslandFocus.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "island/companions/MewkinBaseController.h"
#include "island/companions/PurrletFacialExpressionController.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"

// What a companion says: after a tap, and when the player comes home. An icon tells who has not been talked to yet.

static Ref<IslandManager> Island() {
    return IslandManager::IsExist() ? IslandManager::Instance() : Ref<IslandManager>();
}

bool MewkinBaseController::IsEnableTapTalk() const {
    if (IsUpdateTweet || !MewkinInfo || !Island() || !Island()->Focus->IsDispIcon3D()) return false;
    return !IsOf({Category::SUPPORT, Category::BOT, Category::STORY, Category::ADMOB, Category::SURVEY,
                  Category::REPELQUEST, Category::VOTE});
}

void MewkinBaseController::CallTapReaction() {
    if (!IsEnableTapTalk()) return;
    IsUpdateTweet = true;
    TweetTimer = 0;
    TweetTimeMax = 3;
}

bool MewkinBaseController::GreetingAction(int32_t, int32_t type) {
    return IsOf({Category::TROUBLE}) && type <= 1 && !IsUpdateGreet;
}
void MewkinBaseController::GreetingUpdate() {}
void MewkinBaseController::FinishGreeting() {}
bool MewkinBaseController::IsEnableTalkIcon() const { return false; }
void MewkinBaseController::ShowTalkIcon() {}
void MewkinBaseController::HideTalkIcon() {}
void MewkinBaseController::UpdateTalkIcon() {}
void MewkinBaseController::CreateTalkIcon() {}
bool MewkinBaseController::IsMewkinPosNextProgressUI() const { return false; }
bool MewkinBaseController::IsMewkinPosSubQuestUI() const { return false; }
