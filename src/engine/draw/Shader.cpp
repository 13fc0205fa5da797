/*
 * Turns names into shaders in two steps: a loaded file yields the name of an engine shader, and
 * Find looks through the loaded ones for the address that content uses. Find keeps its results by
 * the requested name, so the search runs once for each.
 */
#include "engine/draw/Shader.h"

#include "engine/assets/AssetReader.h"
#include "engine/draw/ShaderSource.h"

namespace engine {

namespace {

Dict<Text, Shared<Shader>> s_Shaders;
// Weak, so that this list keeps no shader alive.
std::vector<std::weak_ptr<void>> s_Loaded;

// The file contains the name of an engine shader.
struct ShaderReader : AssetReader {
    Text Name = "Sprite";

    void Decode(Bytes content) override {
        const std::string_view line = ByteView(content).View();
        // In a blank file nothing is found, and npos + 1 wraps to 0, which gives an empty name.
        Name = line.substr(0, line.find_last_not_of(" \r\n") + 1);
    }
    Shared<Asset> Finish(const AssetLinks&) override {
        const Shared<Shader> shader = New<Shader>(Name);
        s_Loaded.push_back(shader.Pointer());
        return shader;
    }
};
const AssetFormat<ShaderReader> s_Format("Shader", ".shader");

} // namespace

Shader::Shader(const Text& name) : m_Source(ShaderSource::Find(name)) { SetName(name); }

Shared<Shader> Shader::Find(const Text& name) {
    Shared<Shader>& shader = s_Shaders.GetOrAdd(name);
    if (shader) return shader;
    // Content refers to shaders by addresses of its own.
    Text source = name;
    for (const std::weak_ptr<void>& loaded : s_Loaded)
        if (const auto other = std::static_pointer_cast<Shader>(loaded.lock()); other && other->Name() == name)
            source = other->Source().Name;
    shader = New<Shader>(source);
    // The constructor has set the engine's name, but callers know the shader by the one they asked
    // for.
    shader->SetName(name);
    return shader;
}

} // namespace engine
