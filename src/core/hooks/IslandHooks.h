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

// The island and the home.
namespace IslandHooks {

// The camera through which the island is seen and touched, and the one under it.
inline Hook<void(Ref<Camera> camera, Ref<Camera> baseCamera)> SetIslandCameras;
// The camera of the island that is there, or none.
inline Hook<Ref<Camera>()> IslandCamera;

// Whether the island is there to be asked, and to which section and area a step of its progress belongs; it leaves them
// alone when it does not know the step.
inline Hook<bool()> HasIsland;
inline Hook<void(int32_t progress, int32_t& section, int32_t& area)> FindIslandSection;
// The section that a step completes, or -1, and whether one has been begun and not completed.
inline Hook<int32_t(int32_t progress)> SectionCompletedBy{[](int32_t) { return -1; }};
inline Hook<bool()> IsSectionProgressing;
// The island lets the player rebuild something. Until it does, nothing waits for the first steps there.
inline Hook<bool()> CanMakeProgress;
// How many cats the player has saved. None while that is not known.
inline Hook<Nullable<int32_t>()> SavedMewkinCount;

// Shows what can be done next on the island that stands at this step.
inline Hook<void(int32_t progress)> UpdateIslandProgress;
// The player wants acorns, and goes to the next stage for them.
inline Hook<void()> PlayStage;
// The player goes to the stage that was chosen on the island.
inline Hook<void()> BeginStage;
// The player lacks a material or acorns, and goes to where it is found as soon as the home rests.
inline Hook<void(int32_t material)> SearchMaterial;
// Whether an event that is running gives the material.
inline Hook<bool(int32_t material)> IsGivenByEvent;
// The player has tapped his own cat, and sees what others know of him.
inline Hook<void()> ShowPlayerInfo;
// The player has tapped the place of the island that stands for his wardrobe.
inline Hook<void()> OpenWardrobe;
// Something is being rebuilt, or no longer: the home steps aside for it and comes back.
inline Hook<void(bool isMaking)> MakingProgress;
// What the island's editor offers has changed.
inline Hook<void()> UpdateIslandEditor;
// The music that belongs to the island's progress plays again.
inline Hook<void()> PlayProgressMusic;
// The home is being entered or left, so nothing of its own shows over the island.
inline Hook<bool()> IsHomeBusy;
// A story is playing.
inline Hook<bool()> IsStoryPlaying;
// Somebody on the island says this in a bubble over the object, under this name, for so many seconds; some with a cat's
// voice.
inline Hook<void(Ref<SceneObject> who, const Text& line, const Text& name, bool hasVoice, float seconds)> SpeechMewkin;
// What there is to know about a place of the island, over it; during the rebuilding too, if it may.
inline Hook<void(Ref<SceneObject> place, const Text& line, float seconds, bool hidesForProgress)> ShowFlavorText;
// The stick with which the player leads his cat, or none.
inline Hook<Ref<Joystick>()> MoveJoyStick;
// This companion would have an offer for the player now: an advert that pays jewels, questions, or a vote.
inline Hook<bool(int32_t mewkin)> HasOffer;
// The player looks at it. The call tells when that is over, and whether the companion may go. False when he can't now.
inline Hook<bool(int32_t mewkin, const Callback<bool>& closed)> ShowOffer;
// Where the icon beside this item's number stands on the screen; none while the header has no number of it.
inline Hook<Nullable<Vector2>(int32_t item)> CounterOf;
// Another player's cat has come, and wants to be known by name.
inline Hook<void(Ref<AvatarFriendIslandController> cat, bool isFriend)> CreateFriendNameTag;
// The player has touched a find of the island, and the one that he touched last; 0 or less for none.
inline Hook<void(const Ref<IslandTapEventController>& spot)> TouchTapEvent;
inline Hook<int32_t()> RequestedTapEvent;

// Whether the home has no story to play yet, and gives it that of a sub-quest. The last one given counts.
inline Hook<bool()> CanPlaySubQuestStory{[] { return true; }};
inline Hook<void(int32_t section, int32_t groupIndex)> PlaySubQuestStory;

} // namespace IslandHooks
