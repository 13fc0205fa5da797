#include "engine/draw/Material.h"

#include "engine/draw/Texture.h"

namespace engine {

bool Material::Has(std::string_view name) const {
    const Text key = name;
    return m_Floats.Contains(key) || m_Colors.Contains(key) || m_Textures.Contains(key);
}

float Material::GetFloat(std::string_view name) const { return m_Floats.Get(name); }
void Material::SetFloat(std::string_view name, float value) { m_Floats.Put(name, value); }

Color Material::GetColor(std::string_view name) const { return m_Colors.Get(name, Color::White); }
void Material::SetColor(std::string_view name, Color color) { m_Colors.Put(name, color); }

Shared<Texture> Material::GetTexture(std::string_view name) const { return m_Textures.Get(name); }
void Material::SetTexture(std::string_view name, Shared<Texture> texture) { m_Textures.Put(name, std::move(texture)); }

Vector2 Material::GetTextureOffset(std::string_view name) const { return m_Offsets.Get(name); }
void Material::SetTextureOffset(std::string_view name, Vector2 offset) { m_Offsets.Put(name, offset); }

} // namespace engine
