#pragma once

#include "assets/GraphicManager.h"

// An ornament of the island that can do without. The settings show and hide all of its kind.
class GraphicOption : public Component {
public:
    void OnEnable() override;

private:
    GraphicManager::eType Type = GraphicManager::eType::GrassField;
    DESCRIBED(GraphicOption);
};
