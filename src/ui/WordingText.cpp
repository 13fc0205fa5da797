#include "ui/WordingText.h"

#include "assets/LocalizeManager.h"
#include "engine/ui/Label.h"

COMPONENT(WordingText, FIELD(Key));

void WordingText::OnEnable() { GetSceneObject()->GetComponent<Label>()->SetText(LocalizeManager::GetWording(Key)); }
