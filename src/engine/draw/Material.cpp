/*
 * Stores shader parameters by name in one dictionary per type, and ties a material to its shader
 * and its place in the drawing order. The setters go through Put, which also renews the version,
 * so that a holder of an older number can notice the change. After a material is read from
 * content, AfterRead turns the shader's name into the shader and adapts the queue.
 */
#include "engine/draw/Material.h"

#include "engine/assets/DataAsset.h"
#include "engine/draw/Shader.h"
#include "engine/draw/ShaderSource.h"
#include "engine/draw/Texture.h"

namespace engine {

DESCRIBE(MaterialValues, FIELD_AS(m_Floats, "Floats"), FIELD_AS(m_Colors, "Colors"), FIELD_AS(m_Textures, "Textures"),
         FIELD_AS(m_Offsets, "Offsets"), FIELD_AS(m_Scales, "Scales"));
DESCRIBE(Material, FIELD_AS(m_ShaderName, "Shader"), FIELD_AS(m_RenderQueue, "RenderQueue"), BASE(MaterialValues));
static const AssetFormat<DataReader<Material>> s_Materials("Material", ".material");

// A missing shader counts as not solid and gives 3000.
static int QueueFor(const Shared<Shader>& shader) { return shader && shader->Source().IsSolid ? 2000 : 3000; }

Material::Material() : Material(Shader::Find("Sprite")) {}
// Reads the member, as the parameter has been moved from. This relies on m_Shader being declared
// before m_RenderQueue.
Material::Material(Shared<Shader> shader) : m_Shader(std::move(shader)), m_RenderQueue(QueueFor(m_Shader)) {}

void Material::AfterRead() {
    if (m_ShaderName.IsEmpty()) return;
    // Must be compared before the shader is replaced. If the former shader's default is 3000 and
    // the new one is solid, a queue of 3000 becomes 2000, but 2450 counts as chosen and stays.
    const bool hasOwnQueue = m_RenderQueue != QueueFor(m_Shader);
    m_Shader = Shader::Find(m_ShaderName);
    if (!hasOwnQueue) m_RenderQueue = QueueFor(m_Shader);
}

// One counter for all objects, so that two copies that are changed separately get different
// versions.
static uint32_t s_LastVersion = 0;

template <class T>
void MaterialValues::Put(Dict<Text, T>& values, std::string_view name, T value) {
    values.Put(name, std::move(value));
    m_Version = ++s_LastVersion;
}

bool MaterialValues::Has(std::string_view name) const {
    // An offset or a scale alone doesn't count as a value.
    const Text key = name;
    return m_Floats.Contains(key) || m_Colors.Contains(key) || m_Textures.Contains(key);
}

float MaterialValues::GetFloat(std::string_view name) const { return m_Floats.Get(name); }
void MaterialValues::SetFloat(std::string_view name, float value) { Put(m_Floats, name, value); }

Color MaterialValues::GetColor(std::string_view name) const { return m_Colors.Get(name, Color::White); }
void MaterialValues::SetColor(std::string_view name, Color color) { Put(m_Colors, name, color); }

Shared<Texture> MaterialValues::GetTexture(std::string_view name) const { return m_Textures.Get(name); }
void MaterialValues::SetTexture(std::string_view name, Shared<Texture> texture) {
    Put(m_Textures, name, std::move(texture));
}

Vector2 MaterialValues::GetTextureOffset(std::string_view name) const { return m_Offsets.Get(name); }
void MaterialValues::SetTextureOffset(std::string_view name, Vector2 offset) { Put(m_Offsets, name, offset); }

Vector2 MaterialValues::GetTextureScale(std::string_view name) const { return m_Scales.Get(name, Vector2::One); }
void MaterialValues::SetTextureScale(std::string_view name, Vector2 scale) { Put(m_Scales, name, scale); }

} // namespace engine
