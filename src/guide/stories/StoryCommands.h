#pragma once

#include "engine/async/Routine.h"
#include "guide/stories/StoryLine.h"

class StoryDemoManager;

// What the words of stories do; the table of StoryWords.cpp names them. Each group has its own source.
namespace StoryCommands {

using Now = void(StoryDemoManager& story, const StoryLine& line);
using Play = Routine(StoryDemoManager& story, StoryLine line);

// The way through the script, and what lies around the story
Now CmdJump, CmdSkipDisable, CmdSkipEnable, CmdUIIn, CmdUIOut, CmdClean;
Play CmdWait, CmdTapWait, CmdShowPopup;
Now SkipToPoint, SkipToChoice, SkipToEnd, SkipToName, SkipTapWait;

// Sounds and music
Now CmdPlaySe, CmdPlayJingle, CmdPlayBgm, CmdVolumeBgm, CmdStopBgm, CmdMuteBgm, CmdUnMuteBgm;

// What is placed on the screen and on the island
Play CmdTemplateIn, CmdTemplateOut, CmdTemplate3DIn, CmdTemplate3DOut, CmdTemplatePlayAnimation;
Now SkipTemplateOut, SkipAnimation;

// Who speaks, and what
Play CmdTextTutorial, CmdMewkinText, Cmd3DCharacterText;
Now CmdTextFlush, CmdWindowOff, SkipText;

// Covers, pictures, shaking and the sky
Play CmdFadeIn, CmdFadeOut, CmdScFadeOut, CmdBgIn, CmdBgColor, CmdBgOut, CmdShake;
Now CmdSkyColor, CmdSkyReset, SkipFadeIn, SkipFadeOut, SkipBgColor, SkipBgOut;
Play SkipBgIn;

// What the player answers
Play CmdStoryTalkSelectStart, CmdSelectImage, CmdSelectMaskOn, CmdSelectMaskOff;
Now CmdStoryTalkSelectEnd, CmdSelectImageInfo, CmdSelectImageEnd, SkipSelectMaskOn, SkipSelectMaskOff;

} // namespace StoryCommands
