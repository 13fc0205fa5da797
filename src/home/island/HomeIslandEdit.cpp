/*
 * Runs the island editor as a loop of two choices: first a place, then a design for it. EditMode
 * wraps the loop, so the island is prepared before the first choice and restored when the
 * coroutine leaves the block, even by an exception. The views are looked up anew on each entry,
 * and the state ends at once if one is missing or the island is busy.
 */
#include "home/island/HomeIslandEdit.h"

#include "core/Attempt.h"
#include "engine/objects/Transform.h"
#include "home/HomeRequests.h"
#include "island/IslandSectionManager.h"
#include "island/designs/EditPointSelectUIController.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditModeData.h"
#include "island/designs/ObjectSelectUIController.h"
#include "social/FriendManager.h"

namespace {

// Prepares the island for the editor. The destructor restores it, however the editor is left.
struct EditMode {
    explicit EditMode(const Ref<IslandManager>& island) : Island(island), Hidden(*island) {
        Island->IsEditMode = true;
        for (const auto& section : Island->Sections->SectionDataList)
            if (section) section->InitEditMode();
    }
    // The reference is tested because the island may be gone by the time the editor ends. Hidden
    // is destroyed after this body, thus after the editor's UI.
    ~EditMode() {
        if (!Island) return;
        Island->IsEditMode = Island->IsDispEditIcon3D = false;
        Attempt("The end of the editor", [this] { Island->Designs->DestroyEditUIAll(); });
    }
    // A copy would restore the island a second time, while the editor may still be open.
    EditMode(const EditMode&) = delete;

    Ref<IslandManager> Island;
    HiddenCompanions Hidden;
};

// Finds a view of the editor, which belongs to the island's scene and lies below all dialogs.
template <class View>
Ref<View> Find(const Ref<IslandManager>& island) {
    // Starts at the island's parent, because the views need not lie below the island itself.
    const Ref<Transform> root = island ? island->GetTransform()->Parent() : nullptr;
    return root ? root->GetSceneObject()->GetComponent<View>(Search::Below, true) : nullptr;
}

} // namespace

Task<> HomeIslandEdit::OnIslandEdit_Enter(HomeGame& home) {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    const auto places = Find<EditPointSelectUIController>(island);
    const auto designs = Find<ObjectSelectUIController>(island);
    if (island && places && designs && island->RunningProgressList.IsEmpty()) {
        const EditMode mode(island);
        // Reading the request also clears it. The inner exchange then passes true to the first
        // choice of a place only.
        bool stays = true, isLesson = std::exchange(home.Requests->ShowsHeroinesHome, false);
        while (stays) {
            const Ref<IslandEditModeData> site = co_await places->Select(std::exchange(isLesson, false));
            // No place ends the loop. After a place, the answer of the design view decides whether
            // the player chooses another.
            stays = site && co_await designs->Select(site);
        }
        FriendManager::SendPutMeIsland();
    }
}
