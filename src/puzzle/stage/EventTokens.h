#pragma once

class PuzzleObject;

// The tokens of a running event that ride on some of the coloured pieces.
namespace EventTokens {

void Init(PuzzleObject& piece);    // draws whether the piece has one
void Crash(PuzzleObject& piece);   // the player gets it
void Destroy(PuzzleObject& piece); // it is gone
int32_t RunningItem();             // that the player can win in this stage; 0 for none
bool CountTwice();                 // if this is the first try

} // namespace EventTokens
