/*
 * Describes ImageBg, the picture that TalkArea's grey fades colour.
 */
#include "guide/stories/TalkBg.h"

#include "engine/ui/Image.h"

COMPONENT(TalkBg, FIELD(ImageBg));
