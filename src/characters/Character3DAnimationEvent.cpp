/*
 * Makes boomerang() callable by name, for clips that release the boomerang.
 */
#include "characters/Character3DAnimationEvent.h"

COMPONENT(Character3DAnimationEvent, OPERATION(boomerang));
