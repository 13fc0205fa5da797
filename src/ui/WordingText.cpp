/*
 * Looks up the wording anew each time the component is enabled and writes it to the label.
 */
#include "ui/WordingText.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"

COMPONENT(WordingText, FIELD(Key), FIELD(Number));

void WordingText::OnEnable() {
    const Text words = LocalizeManager::GetWording(Key);
    // A Number of 0 counts as not set, and the text is shown unformatted.
    GetSceneObject()->GetComponent<Label>()->SetText(Number ? StringUtils::SafeFormat(words, Number) : words);
}
