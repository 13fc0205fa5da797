#include "engine/draw/Shader.h"

#include "engine/draw/ShaderSource.h"
#include "engine/values/Dict.h"

namespace engine {

bool Shader::IsSolid() const { return ShaderSource::Find(Name()).IsSolid; }

Shared<Shader> Shader::Find(const Text& name) {
    static Dict<Text, Shared<Shader>> shaders;
    Shared<Shader>& shader = shaders.GetOrAdd(name);
    if (!shader) shader = New<Shader>(name);
    return shader;
}

} // namespace engine
