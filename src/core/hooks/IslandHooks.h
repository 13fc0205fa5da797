#pragma once

#include "core/hooks/Hook.h"
#include "engine/async/Callback.h"
#include "engine/values/Vector2.h"

namespace engine {
class Camera;
class Joystick;
class SceneObject;
} // namespace engine
class AvatarFriendIslandController;
class IslandTapEventController;

// Calls from other features to the island and the home screen.
namespace IslandHooks {

// Sets the camera that shows the island and receives its touches. The base camera isn't used.
inline Hook<void(Ref<Camera> camera, Ref<Camera> baseCamera)> SetIslandCameras;
// Returns the camera of the current island, or null.
inline Hook<Ref<Camera>()> IslandCamera;

// HasIsland is true while an island is loaded. FindIslandSection finds the section and area of a step of the island's
// progress, and leaves them unchanged if there is no such step.
inline Hook<bool()> HasIsland;
inline Hook<void(int32_t progress, int32_t& section, int32_t& area)> FindIslandSection;
// SectionCompletedBy returns the section that this step completes, or -1. IsSectionProgressing is true if a section has
// been started but not completed.
inline Hook<int32_t(int32_t progress)> SectionCompletedBy{[](int32_t) { return -1; }};
inline Hook<bool()> IsSectionProgressing;
// True if the player can rebuild something on the island. Until then, no feature may wait for the first steps there.
inline Hook<bool()> CanMakeProgress;
// Returns how many cats the player has saved, or nothing while no island is loaded.
inline Hook<Nullable<int32_t>()> SavedMewkinCount;

// Updates the markers that show what can be done next on the island.
inline Hook<void(int32_t progress)> UpdateIslandProgress;
// Called when the player needs acorns. Opens the dialog of the next stage.
inline Hook<void()> PlayStage;
// Starts the stage that the player has chosen on the island.
inline Hook<void()> BeginStage;
// Called when the player lacks a material or acorns. Leads them to where they can get it, as soon as the home screen is
// idle.
inline Hook<void(int32_t material)> SearchMaterial;
// True if a running event gives this material.
inline Hook<bool(int32_t material)> IsGivenByEvent;
// Called when the player taps their own cat. Shows their profile as other players see it.
inline Hook<void()> ShowPlayerInfo;
// Called when the player taps the wardrobe on the island.
inline Hook<void()> OpenWardrobe;
// Called when the rebuilding of a place starts and ends. The home screen hides its buttons meanwhile.
inline Hook<void(bool isMaking)> MakingProgress;
// Updates the island editor after its choices have changed.
inline Hook<void()> UpdateIslandEditor;
// Restarts the music that belongs to the island's progress.
inline Hook<void()> PlayProgressMusic;
// True while the home screen is busy, for example when it is being entered or left, and can't open anything over the
// island.
inline Hook<bool()> IsHomeBusy;
// True while a story is playing.
inline Hook<bool()> IsStoryPlaying;
// Shows a speech bubble above an object for some seconds, with the speaker's name and optionally a cat's voice.
inline Hook<void(Ref<SceneObject> who, const Text& line, const Text& name, bool hasVoice, float seconds)> SpeechMewkin;
// Shows a description above a place on the island. With hidesForProgress, it is hidden while something is being
// rebuilt.
inline Hook<void(Ref<SceneObject> place, const Text& line, float seconds, bool hidesForProgress)> ShowFlavorText;
// Returns the joystick that moves the player's cat, or null.
inline Hook<Ref<Joystick>()> MoveJoyStick;
// True if this companion has an offer for the player: an advert that pays jewels, a survey, or a vote.
inline Hook<bool(int32_t mewkin)> HasOffer;
// Opens the companion's offer. The callback is called when it is closed, and tells whether the companion may leave.
// Returns false if the offer can't be shown now.
inline Hook<bool(int32_t mewkin, const Callback<bool>& closed)> ShowOffer;
// Returns the screen position of the icon beside the counter of acorns or jewels in the header, or nothing if there is
// no header.
inline Hook<Nullable<Vector2>(int32_t item)> CounterOf;
// Returns the screen position of the button that opens the island's menu, or nothing if there is none.
inline Hook<Nullable<Vector2>()> MenuButton;
// Adds a name tag to the cat of another player.
inline Hook<void(Ref<AvatarFriendIslandController> cat, bool isFriend)> CreateFriendNameTag;
// TouchTapEvent is called when the player touches a find on the island. RequestedTapEvent returns the id of the last
// one that they touched, or 0 or less for none.
inline Hook<void(const Ref<IslandTapEventController>& spot)> TouchTapEvent;
inline Hook<int32_t()> RequestedTapEvent;

// CanPlaySubQuestStory is true if there is a home screen and no story is waiting there. PlaySubQuestStory sets the
// sub-quest whose story is played next, and replaces an earlier one.
inline Hook<bool()> CanPlaySubQuestStory{[] { return true; }};
inline Hook<void(int32_t section, int32_t groupIndex)> PlaySubQuestStory;

} // namespace IslandHooks
