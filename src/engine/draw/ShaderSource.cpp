#include "engine/draw/ShaderSource.h"

#include "engine/values/Error.h"

namespace engine {

namespace {

const ShaderSource s_Sources[] = {
    {"Sprite", R"(
        vec4 Paint() { return Main(v_Point) * v_Tint * _Color; }
    )"},
    // Brightens what lies behind it.
    {"Additive", R"(
        #define ADDS
        vec4 Paint() { return Main(v_Point) * v_Tint * _Color; }
    )"},
    // With the opacity of a second texture.
    {"Masked", R"(
        uniform sampler2D _AlphaTex;
        uniform vec4 _AlphaTex_ST;
        vec4 Paint() {
            vec4 color = Main(v_Point) * v_Tint * _Color;
            return vec4(color.rgb, color.a * texture(_AlphaTex, v_Whole * _AlphaTex_ST.xy + _AlphaTex_ST.zw).a);
        }
    )"},
    // Grows from the brightest places of the texture to its darkest while the range goes from 0 to 1.
    {"Fade", R"(
        uniform float _Range;
        vec4 Paint() {
            float shown = smoothstep(1.0 - _Range * 1.1, 1.1 - _Range * 1.1, Main(v_Point).r);
            return vec4(_Color.rgb, _Color.a * shown) * v_Tint;
        }
    )"},
    // Letters from fields of distances. In place of a normal a vertex has by how much the letter grows; how soft its
    // edge is, or for an outline by how much the letter inside it grows; and whether it is an outline.
    {"Text", R"(
        vec4 Paint() {
            vec2 size = vec2(textureSize(_MainTex, 0)), across = dFdx(v_Point), up = dFdy(v_Point);
            // Four places in each pixel, turned a little, and how much the distance changes between two of them.
            vec2 a = across * 0.125 + up * 0.375, b = across * 0.375 - up * 0.125;
            float pixel = max(length(across * size), length(up * size)) * 0.5;
            float soft = v_Normal.z > 0.5 ? pixel : max(pixel, v_Normal.y * 16.0);
            vec4 distances = vec4(texture(_MainTex, v_Point + a).a, texture(_MainTex, v_Point - a).a,
                                  texture(_MainTex, v_Point + b).a, texture(_MainTex, v_Point - b).a) * 11.0 - 8.0;
            float shape = dot(clamp((distances + v_Normal.x * 8.0) / soft + 0.5, 0.0, 1.0), vec4(0.25));
            if (v_Normal.z > 0.5) {
                // While both fade, nothing of the outline may shine through its letter.
                float inside = dot(clamp((distances + v_Normal.y * 8.0) / soft + 0.5, 0.0, 1.0), vec4(0.25));
                shape = (shape - inside) / max(1.0 - v_Tint.a * inside, 0.004);
            }
            return vec4(v_Tint.rgb, v_Tint.a * shape);
        }
    )"},
    {"Blur", R"(
        uniform float _BlurSize;
        vec4 Paint() {
            vec2 far = _BlurSize / vec2(textureSize(_MainTex, 0));
            vec4 sum = 4.0 * Read(v_Point);
            sum += 2.0 * (Read(v_Point + vec2(far.x, 0)) + Read(v_Point - vec2(far.x, 0)) +
                          Read(v_Point + vec2(0, far.y)) + Read(v_Point - vec2(0, far.y)));
            sum += Read(v_Point + far) + Read(v_Point - far) + Read(v_Point + vec2(far.x, -far.y)) +
                   Read(v_Point + vec2(-far.x, far.y));
            return Plain(sum / 16.0) * v_Tint * _Color;
        }
    )"},
    {"Sepia", R"(
        vec4 Paint() {
            vec4 color = Main(v_Point) * v_Tint;
            float light = dot(color.rgb, vec3(0.299, 0.587, 0.114));
            return vec4(light * vec3(1.07, 0.88, 0.66), color.a) * _Color;
        }
    )"},
    {"Unlit", R"(
        vec4 Paint() { return Main(v_Point) * v_Tint * _Color; }
    )",
     true},
    {"Lit", R"(
        vec4 Paint() {
            vec4 color = Main(v_Point) * v_Tint * _Color;
            return vec4(color.rgb * Light(normalize(v_Normal)), color.a);
        }
    )",
     true},
    // The normal is the direction in which the viewer looks.
    {"Sky", R"(
        uniform vec4 _SkyTint, _Skylight;
        uniform float _Exposure, _AtmosphereThickness;
        vec4 Paint() {
            float height = clamp(normalize(v_Normal).y, 0.0, 1.0);
            float haze = exp(-height * 5.0 / max(_AtmosphereThickness, 0.05));
            return vec4(mix(_SkyTint.rgb, _Skylight.rgb, haze) * _Exposure, 1);
        }
    )"},
};

constexpr std::string_view Vertices = R"(#version 300 es
layout(location = 0) in vec3 a_Position;
layout(location = 1) in vec2 a_Point;
layout(location = 2) in vec4 a_Tint;
layout(location = 3) in vec4 a_Normal;
uniform mat4 u_View, u_Place;
uniform vec4 _MainTex_ST;
out vec2 v_Point, v_Whole;
out vec4 v_Tint;
out vec3 v_Normal, v_World;
void main() {
    vec4 world = u_Place * vec4(a_Position, 1);
    gl_Position = u_View * world;
    v_World = world.xyz;
    v_Whole = a_Point;
    v_Point = a_Point * _MainTex_ST.xy + _MainTex_ST.zw;
    v_Tint = a_Tint;
    v_Normal = mat3(u_Place) * a_Normal.xyz;
}
)";

constexpr std::string_view Before = R"(#version 300 es
precision highp float;
in vec2 v_Point, v_Whole;
in vec4 v_Tint;
in vec3 v_Normal, v_World;
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform float u_LeastAlpha; // below it nothing is drawn at all, not even a mask
uniform vec3 u_SunDirection;
uniform vec4 u_Sun, u_Ambient;
uniform vec4 u_Lamps[8];   // four places with their ranges, then four colours
layout(location = 0) out vec4 o_Color;

// The colours of textures are multiplied with their opacity, so that clear pixels shine into no others.
vec4 Read(vec2 point) {
    // Half a step towards the larger copies keeps pictures sharp.
    return texture(_MainTex, point, -0.5);
}
vec4 Plain(vec4 color) { return vec4(color.rgb / max(color.a, 0.004), color.a); }
vec4 Main(vec2 point) { return Plain(Read(point)); }

vec3 Light(vec3 normal) {
    vec3 sum = u_Ambient.rgb + u_Sun.rgb * max(0.0, -dot(normal, u_SunDirection));
    for (int i = 0; i < 4; ++i) {
        vec3 way = u_Lamps[i].xyz - v_World;
        float near = max(0.0, 1.0 - length(way) / max(u_Lamps[i].w, 0.001));
        sum += u_Lamps[i + 4].rgb * near * near * max(0.0, dot(normal, normalize(way)));
    }
    return sum;
}
)";

constexpr std::string_view After = R"(
void main() {
    vec4 color = Paint();
    if (color.a <= u_LeastAlpha) discard;
#ifdef SOLID
    if (color.a < 0.5) discard;
    o_Color = vec4(color.rgb, 1);
#elif defined(ADDS)
    o_Color = vec4(color.rgb * color.a, 0);
#else
    o_Color = vec4(color.rgb * color.a, color.a);
#endif
}
)";

} // namespace

const ShaderSource& ShaderSource::Find(std::string_view name) {
    for (const ShaderSource& source : s_Sources)
        if (name == source.Name) return source;
    return s_Sources[0];
}

std::string ShaderSource::VertexCode() { return std::string(Vertices); }
std::string ShaderSource::FragmentCode() const {
    return std::string(Before) + (IsSolid ? "#define SOLID\n" : "") + Paint + std::string(After);
}

} // namespace engine
