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

// The values that a shader draws with, by the names that it knows.
class MaterialValues {
public:
    static constexpr std::string_view MainColor = "_Color";
    static constexpr std::string_view MainTexture = "_MainTex";

    // Those that were never set are 0, white and none.
    bool Has(std::string_view name) const;
    float GetFloat(std::string_view name) const;
    void SetFloat(std::string_view name, float value);
    Color GetColor(std::string_view name = MainColor) const;
    void SetColor(Color color) { SetColor(MainColor, color); }
    void SetColor(std::string_view name, Color color);
    Shared<Texture> GetTexture(std::string_view name = MainTexture) const;
    void SetTexture(Shared<Texture> texture) { SetTexture(MainTexture, std::move(texture)); }
    void SetTexture(std::string_view name, Shared<Texture> texture);
    // By how much of its size the texture is moved, and how often it is repeated.
    Vector2 GetTextureOffset(std::string_view name = MainTexture) const;
    void SetTextureOffset(Vector2 offset) { SetTextureOffset(MainTexture, offset); }
    void SetTextureOffset(std::string_view name, Vector2 offset);
    Vector2 GetTextureScale(std::string_view name = MainTexture) const;
    void SetTextureScale(std::string_view name, Vector2 scale);

    // Another number after each change; only copies have the same one.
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

// A shader and the values it draws with. Shared by count; a copy is a material of its own:
//     m_Fur = New<Material>(*shared);
//     m_Fur->SetFloat("_Length", 0.3f);
class Material : public Asset, public MaterialValues {
public:
    // Plain.
    Material();
    explicit Material(Shared<Shader> shader);

    const Shared<Shader>& GetShader() const { return m_Shader; }
    void SetShader(Shared<Shader> shader) { m_Shader = std::move(shader); }

    // Lower ones are drawn first: at the start 2000 for solid ones and 3000 for the others.
    int RenderQueue() const { return m_RenderQueue; }
    void SetRenderQueue(int queue) { m_RenderQueue = queue; }

    // What is drawn with it shows only where the masks that it lies in are not. Content says so with the number 6 (not
    // equal) for the comparison.
    bool IsInverselyMasked() const { return GetFloat("_StencilComp") == 6; }

    // The backs of its triangles don't show, which saves drawing them where they lie inside a body. Content says so
    // with the number 2 for what is left out.
    bool HidesBacks() const { return GetFloat("_Cull") == 2; }

    void AfterRead();

private:
    Shared<Shader> m_Shader;
    Text m_ShaderName; // as content has it
    int32_t m_RenderQueue;

    DESCRIBED(Material);
};

} // namespace engine
