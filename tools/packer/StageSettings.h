#pragma once

#include "Words.h"

struct PuzzleStage;
struct PuzzleStageData;

// What a stage may have besides its board, moves and goals: a line for each, which begins with a name of this list.
//     number N                     of the definition, by which the game knows the stages of its lessons
//     colours KIND...              in place of the first ones
//     shifted                      the colours of the board change their places for each play
//     endless                      the moves aren't counted
//     shared                       what the phases ask for adds up
//     rush N                       combos that start a rush
//     scores N N N
//     spawn GROUP KIND ...         further pieces that come, for each generator of the group, and how many at once
//                                  ("most") and in all ("total"):
//         weight N                 among the others, where a colour has 100
//         keep N                   as soon as there are fewer on the board
//         every N                  for so many points
//     box GROUP                    its generators are shown as boxes
//     look KIND PICTURE
//     pie N COLOUR...              its layers
//     monster N ATTACK             who attacks, and with which piece
//     turns FROM TO FIRST, power FROM TO
//     music N...
//     reward ITEM N                and "or ITEM N" for who can't have it twice
//     material ITEM N              lies on that many of a million pieces of its colour
//     companions N, items N        groups of the bonus that is drawn
//     jewels N, background N, camera N, buttons N
//     more N, master N             moves, in the master quest too
//     plain                        rewards aren't shown
//     home                         never in the master quest
void ReadStageSetting(Words line, PuzzleStageData& definition, PuzzleStage& stage);
