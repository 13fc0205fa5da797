#pragma once

#include "TestBoard.h"
#include "engine/testing/GameTest.h"

// Base class for tests that play on a board.
struct BoardTest : GameTest, TestBoard {
    BoardTest() : TestBoard(static_cast<Driver&>(*this)) {}
};
