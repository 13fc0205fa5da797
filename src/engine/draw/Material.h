#pragma once

#include "engine/assets/Asset.h"
#include "engine/describe/Describe.h"
#include "engine/values/Color.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"
#include "engine/values/Vector2.h"

namespace engine {

class Shader;
class Texture;

// The values of a shader's parameters, by name.
class MaterialValues {
public:
    static constexpr std::string_view MainColor = "_Color";
    static constexpr std::string_view MainTexture = "_MainTex";

    // Values that were never set are 0, white or null.
    bool Has(std::string_view name) const;
    float GetFloat(std::string_view name) const;
    void SetFloat(std::string_view name, float value);
    Color GetColor(std::string_view name = MainColor) const;
    void SetColor(Color color) { SetColor(MainColor, color); }
    void SetColor(std::string_view name, Color color);
    Shared<Texture> GetTexture(std::string_view name = MainTexture) const;
    void SetTexture(Shared<Texture> texture) { SetTexture(MainTexture, std::move(texture)); }
    void SetTexture(std::string_view name, Shared<Texture> texture);
    // The offset and the repetition of a texture, relative to its size.
    Vector2 GetTextureOffset(std::string_view name = MainTexture) const;
    void SetTextureOffset(Vector2 offset) { SetTextureOffset(MainTexture, offset); }
    void SetTextureOffset(std::string_view name, Vector2 offset);
    Vector2 GetTextureScale(std::string_view name = MainTexture) const;
    void SetTextureScale(std::string_view name, Vector2 scale);

    // A number that is new after each modification, and that copies keep. 0 until the first modification.
    uint32_t Version() const { return m_Version; }

private:
    template <class T>
    void Put(Dict<Text, T>& values, std::string_view name, T value);

    uint32_t m_Version = 0;
    Dict<Text, float> m_Floats;
    Dict<Text, Color> m_Colors;
    Dict<Text, Shared<Texture>> m_Textures;
    Dict<Text, Vector2> m_Offsets;
    Dict<Text, Vector2> m_Scales;

    DESCRIBED(MaterialValues);
};

// A shader with its values. Materials are shared by reference; a copy can be changed independently:
//     m_Fur = New<Material>(*shared);
//     m_Fur->SetFloat("_Length", 0.3f);
class Material : public Asset, public MaterialValues {
public:
    // Creates a plain material.
    Material();
    explicit Material(Shared<Shader> shader);

    const Shared<Shader>& GetShader() const { return m_Shader; }
    void SetShader(Shared<Shader> shader) { m_Shader = std::move(shader); }

    // Lower values are drawn first. The default is 2000 for solid materials and 3000 for others.
    int RenderQueue() const { return m_RenderQueue; }
    void SetRenderQueue(int queue) { m_RenderQueue = queue; }

    // True if it is only visible outside of its masks. Content uses the value 6 (not equal) for that.
    bool IsInverselyMasked() const { return GetFloat("_StencilComp") == 6; }

    // True if the back faces of triangles aren't drawn. Content uses the value 2 for that.
    bool HidesBacks() const { return GetFloat("_Cull") == 2; }

    void AfterRead();

private:
    Shared<Shader> m_Shader;
    Text m_ShaderName; // as written in the content
    int32_t m_RenderQueue;

    DESCRIBED(Material);
};

} // namespace engine
