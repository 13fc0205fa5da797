#pragma once

#include "engine/async/Routine.h"
#include "guide/stories/StoryLine.h"

class StoryDemoManager;

// The commands of story scripts. The table in StoryWords.cpp assigns them to the words of the scripts. Each group has a
// source file of its own.
namespace StoryCommands {

using Now = void(StoryDemoManager& story, const StoryLine& line);
using Play = Routine(StoryDemoManager& story, StoryLine line);

// The flow of the script, and the screen around the story
Now CmdJump, CmdSkipDisable, CmdSkipEnable, CmdUIIn, CmdUIOut, CmdClean;
Play CmdWait, CmdTapWait, CmdShowPopup;
Now SkipToPoint, SkipToChoice, SkipToEnd, SkipToName, SkipTapWait;

// Sounds and music
Now CmdPlaySe, CmdPlayJingle, CmdPlayBgm, CmdVolumeBgm, CmdStopBgm, CmdMuteBgm, CmdUnMuteBgm;

// Characters on the island, and the player's cat there
Play Cmd3DCharacterSet, Cmd3DCharacterMove, Cmd3DCharacterLookAt, Cmd3DCharacterRotate, Cmd3DCharacterMotion,
    Cmd3DCharacterMotionFixedTime, CmdAvatarSet, CmdAvatarRotation, CmdAvatarMotion, CmdAvatarMove;
Now Cmd3DCharacterOut, Cmd3DCharacterSetEmotion, Cmd3DCharacterResetEmotion, Cmd3DCharacterSetHandItem,
    Cmd3DCharacterResetHandItem, CmdAvatarOut, CmdDisableAvatarRender, CmdEnableAvatarRender;

// The island's camera, its residents and their houses
Play CmdCameraFocusStart, CmdCameraFocusEnd, CmdCameraEffectDof, CmdCameraShake, CmdIslandCameraSet,
    CmdStoryMewkinFocusCameraStart, CmdStoryMewkinFocusCameraEnd, CmdSectionUnique;
Now SkipCameraFocusEnd, CmdDisableMewkinRender, CmdEnableMewkinRender, CmdUpdateSectionMewkin, CmdSetMewkinHandItem,
    CmdResetMewkinHandItem, CmdHideMyHomeObject, CmdShowMyHomeObject, CmdHideSeaShine, CmdShowSeaShine,
    CmdUpdateSectionQuests, CmdChangeAnimeRepelQuestMewkin, CmdHideUniqueObject, CmdShowUniqueObject, CmdTapEventEnd;
Now CmdChangeStateCameraStorm;

// Presents
Play CmdPresentUI, CmdPresentUISubQuest, CmdPresentUITapEvent;

// Objects on the screen and on the island
Text EmotionOf(const StoryLine& line); // returns the address of the emotion's symbol
Play CmdEmotionIn, CmdAvatar2dPopOut;
Now CmdEmotionOut, CmdAvatar2dPopIn;
Play CmdTemplateIn, CmdTemplateOut, CmdTemplate3DIn, CmdTemplate3DOut, CmdTemplatePlayAnimation;
Now SkipTemplateOut, SkipAnimation;

// Text and speakers
Play CmdTextTutorial, CmdMewkinText, Cmd3DCharacterText;
Now CmdTextFlush, CmdWindowOff, SkipText;

// Fades, backgrounds, shaking and the sky
Play CmdFadeIn, CmdFadeOut, CmdBlink, CmdScFadeOut, CmdBgIn, CmdBgColor, CmdBgOut, CmdShake;
Now CmdSkyColor, CmdSkyReset, SkipFadeIn, SkipFadeOut, SkipBgColor, SkipBgOut;
Play SkipBgIn;

// Choices of the player
Play CmdStoryTalkSelectStart, CmdSelectImage, CmdSelectMaskOn, CmdSelectMaskOff;
Now CmdStoryTalkSelectEnd, CmdSelectImageInfo, CmdSelectImageEnd, SkipSelectMaskOn, SkipSelectMaskOff;

} // namespace StoryCommands
