#pragma once

#include "engine/describe/JsonValue.h"

#include <atomic>
#include <functional>

// Reads or converts a source file. If that fails, the error names the file.
void NameFile(const engine::Text& file, const std::function<void()>& act);

// Converts the source files of the content into the files that the game reads:
//     <name>.svg     a picture, rendered in the size that it specifies. <svg data-border="left lower right upper">
//                    gives the widths of the edges that aren't stretched with the sprite, and data-unit="128" the
//                    pixels per unit of the scene. Drawings include shared parts with <xi:include href="…"/>
//     <name>.table   a design table, see TableFile.h
//     <name>.wording texts in all languages, see WordingFile.h
//     <name>.board   the layout of a stage's board, see BoardFile.h
//     <name>.stages  the stages of a city, see StagesFile.h
//     <name>.story   the script of a story, see StoryFile.h
//     <name>.glb     a mesh from a modelling program, see GltfFile.h; its animations are <name>/<motion>
//     <name>.atlas/  a folder of drawings that share one texture; each is a sprite with the address <name>/<drawing>
// All other files are copied.
class Baker {
public:
    // Pictures and atlases are cached in the folder "kept", since they take most of the time. Several builds may share
    // it. "unfinished" is a temporary folder for this run alone.
    Baker(engine::Text kept, engine::Text unfinished);

    // Converts a folder with its subfolders. Deletes all other files in the target.
    void Bake(const engine::Text& source, const engine::Text& target);

private:
    void BakeFolder(const engine::Text& source, const engine::Text& target);
    void BakeFile(const engine::Text& file, const engine::Text& target);
    void BakeAtlas(const engine::Text& source, const engine::Text& target);
    void MakeAtlas(const engine::List<engine::Text>& drawings, const engine::Text& kept);
    void PaintAll(const engine::List<engine::Text>& drawings); // one thread per core
    engine::Bytes Paint(const engine::Text& drawing);

    engine::Text m_Kept, m_Unfinished;
    std::atomic<int> m_Painted = 0;
};
