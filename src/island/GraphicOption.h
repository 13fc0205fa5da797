#pragma once

#include "assets/GraphicManager.h"

// Marks an optional ornament of the island. The graphics settings show or hide all ornaments of one type.
class GraphicOption : public Component {
public:
    void OnEnable() override;

private:
    GraphicManager::eType Type = GraphicManager::eType::GrassField;
    DESCRIBED(GraphicOption);
};
