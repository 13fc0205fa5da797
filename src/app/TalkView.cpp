/*
 * Registers the view's elements by name and adds no behaviour: the stories work directly on the
 * public references.
 */
#include "app/TalkView.h"

#include "engine/objects/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "guide/stories/TalkArea.h"

COMPONENT(TalkView, FIELD(TalkFilter), FIELD(TalkObject), FIELD(TalkAreaParent), FIELD(Area), FIELD(TalkSelectMask),
          FIELD(Selector), FIELD(TalkImageAButton), FIELD(TalkImageBButton), FIELD(TalkImageCButton),
          FIELD(TalkScreenButton), FIELD(TalkNextButton), FIELD(TalkSkipButton), FIELD(TalkSkipButtonText),
          FIELD(TalkFadeFilter));
