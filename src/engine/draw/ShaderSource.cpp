/*
 * Assembles GLSL ES programs from shared text and the short Paint function that each entry of a
 * table adds. Find picks an entry by name; VertexCode and FragmentCode then join the pieces as
 * strings, with #define lines that switch parts on. The vertex stage hands its results to Paint
 * through the v_ variables, so their names and types must agree in Vertices and Before. Both
 * stages also declare u_Seconds, which links only with equal precision: vertex floats are highp by
 * default, and Before asks for the same.
 */
#include "engine/draw/ShaderSource.h"

#include "engine/values/Error.h"

namespace engine {

namespace {

// The last value of an entry decides whether After makes its pixels opaque. Paint reads at
// v_Point, which _MainTex_ST has scaled and shifted; Masked starts from v_Whole, as its second
// texture has a scale of its own. The 1.1 in Fade completes both ends: at a range of 0 the step
// runs from 1.0 to 1.1, so even white is hidden, and at 1 from -0.1 to 0, so even black shows. In
// Dyed, part 10 is 2 + 8, a stripe on the coat: it takes the colour of the stripes, or is
// discarded if their alpha is 0.
const ShaderSource s_Sources[] = {
    {"Sprite", R"(
        vec4 Paint() { return Read(v_Point) * v_Tint; }
    )"},
    // Additive blending.
    {"Additive", R"(
        vec4 Paint() { return vec4(Read(v_Point).rgb * v_Tint.rgb, 0); }
    )"},
    // Multiplies the alpha with that of a second texture.
    {"Masked", R"(
        uniform sampler2D _AlphaTex;
        uniform vec4 _AlphaTex_ST;
        vec4 Paint() {
            return Read(v_Point) * v_Tint * texture(_AlphaTex, v_Whole * _AlphaTex_ST.xy + _AlphaTex_ST.zw).a;
        }
    )"},
    // A transition that spreads from the brightest to the darkest parts of the texture, while the range goes from 0 to
    // 1.
    {"Fade", R"(
        uniform float _Range;
        vec4 Paint() {
            return v_Tint * smoothstep(1.0 - _Range * 1.1, 1.1 - _Range * 1.1, Read(v_Point).r);
        }
    )"},
    // Text from signed distance fields. In place of a normal, vertices contain how much the letter grows; the softness
    // of its edge, or for an outline the growth of the letter inside of it; and whether it is an outline.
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
            return v_Tint * shape;
        }
    )"},
    // A soft second image around the centre, and dark corners.
    {"Lens", R"(
        uniform sampler2D _SoftTex;
        uniform float _Depth, _Vignette;
        vec4 Paint() {
            vec2 far = abs(v_Whole - vec2(0.5, 0.46));
            vec4 color = mix(Read(v_Point), texture(_SoftTex, v_Point), smoothstep(0.14, 0.42, far.y) * _Depth);
            float corner = smoothstep(0.32, 0.78, length(far * vec2(1.05, 0.95)));
            return vec4(color.rgb * (1.0 - 0.6 * corner * _Vignette), color.a) * v_Tint;
        }
    )"},
    // Adds hairs to the edge of a model that was rendered on a transparent background. A blurred copy of the image
    // shows where the edge is.
    {"Fur", R"(
        uniform sampler2D _SoftTex;
        uniform float _Length; // of the longest, in heights of the picture
        float Cover(vec2 point) { return texture(_SoftTex, point).a; }
        vec4 Paint() {
            vec2 size = vec2(textureSize(_MainTex, 0)), far = 1.0 / vec2(textureSize(_SoftTex, 0)), near = 0.4 / size;
            vec4 own = 0.25 * (Read(v_Point + near) + Read(v_Point - near) + Read(v_Point + vec2(near.x, -near.y)) +
                               Read(v_Point + vec2(-near.x, near.y)));
            vec2 slope = vec2(Cover(v_Point + vec2(far.x, 0)) - Cover(v_Point - vec2(far.x, 0)),
                              Cover(v_Point + vec2(0, far.y)) - Cover(v_Point - vec2(0, far.y)));
            if (own.a > 0.98 || length(slope) < 0.01) return own * v_Tint;
            vec2 toSkin = normalize(slope);
            vec4 fur = vec4(0);
            // Hairs are half as thin as a pixel, or they would look like splinters.
            for (int part = 0; part < 4; ++part) {
                vec2 at = 2.0 * v_Point * size + vec2(part % 2, part / 2) - 0.5;
                float hair = 0.0; // the same all along it
                for (int i = 0; i < 8; ++i) {
                    vec2 cell = floor(at + toSkin * float(i) * 1.3);
                    hair += fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453) / 8.0;
                }
                vec2 skin = v_Point + toSkin * _Length * size.y * smoothstep(0.3, 0.7, hair) / size;
                // Whiskers are too thin to have any.
                fur += 0.25 * Read(skin) * smoothstep(0.4, 0.6, Cover(skin));
            }
            return (own + fur * (1.0 - own.a) * 0.8) * v_Tint;
        }
    )"},
    {"Blur", R"(
        uniform float _BlurSize;
        vec4 Paint() {
            // Each of these lies between four pixels, so 16 take part.
            vec2 far = 0.5 * _BlurSize / vec2(textureSize(_MainTex, 0));
            vec4 sum = Read(v_Point + far) + Read(v_Point - far) + Read(v_Point + vec2(far.x, -far.y)) +
                       Read(v_Point + vec2(-far.x, far.y));
            return sum * 0.25 * v_Tint;
        }
    )"},
    {"Sepia", R"(
        vec4 Paint() {
            vec4 color = Read(v_Point) * v_Tint;
            return vec4(dot(color.rgb, vec3(0.299, 0.587, 0.114)) * vec3(1.07, 0.88, 0.66), color.a);
        }
    )"},
    // Fills everything that the image covers with a colour.
    {"Veil", R"(
        vec4 Paint() { return v_Tint * Read(v_Point).a; }
    )"},
    {"Unlit", R"(
        vec4 Paint() { return Read(v_Point) * v_Tint; }
    )",
     true},
    {"Lit", R"(
        vec4 Paint() {
            vec4 color = Read(v_Point) * v_Tint;
            return vec4(color.rgb * Light(normalize(v_Normal)), color.a);
        }
    )",
     true},
    // Felt: soft light all around, and edges that glow against the light. Tints are in linear colour space. With a
    // glow, the texture coordinate tells which parts shine in the dark.
    {"Soft", R"(
        uniform vec4 _Light, _Shade, _Rim;
        uniform float _Glow;
        vec4 Paint() {
            vec3 color = (Read(v_Point) * v_Tint).rgb, normal = normalize(v_Normal);
            float lit = smoothstep(-0.25, 0.65, -dot(normal, u_SunDirection)) * v_Sunlit;
            float edge = 1.0 - abs(dot(normal, v_Ahead)), rim = edge * edge * edge * (0.45 + 0.2 * normal.y);
            // Squares are near enough to what screens do, and much quicker than powers.
            color = sqrt(color * color * mix(_Shade.rgb, _Light.rgb, lit) + _Rim.rgb * rim);
            float glow = _Glow * v_Whole.x;
            if (glow > 0.0) {
                vec3 shine = vec3(1.0, 0.80, 0.42) * (0.8 + 0.2 * color.g) / u_Daylight.rgb;
                color = mix(color, shine, glow * (1.0 - smoothstep(0.66, 0.92, u_Daylight.g)));
            }
            return vec4(color, 1);
        }
    )",
     true},
    // Felt in the colours of its material, for fur and eyes. The first texture coordinate tells what is dyed: 1 for the
    // coat, plus 2 for a stripe, 4 for a patch and 8 for what lies on the coat. Stripes and patches with an alpha of 0
    // are invisible. The second coordinate blends to the colour under the coat.
    {"Dyed", R"(
        uniform vec4 _Light, _Shade, _Rim, _Coat, _Under, _Stripes, _Patches;
        vec4 Paint() {
            int part = int(v_Point.x + 0.5);
            vec4 dye = _Coat;
            if ((part & 4) != 0 && _Patches.a > 0.0) dye = _Patches;
            else if ((part & 2) != 0 && _Stripes.a > 0.0) dye = _Stripes;
            else if ((part & 8) != 0) discard;
            vec3 own = part == 0 ? vec3(1) : mix(pow(dye.rgb, vec3(2.2)), pow(_Under.rgb, vec3(2.2)), v_Point.y);
            vec3 color = pow(v_Tint.rgb, vec3(2.2)) * own, normal = normalize(v_Normal);
            float lit = smoothstep(-0.25, 0.65, -dot(normal, u_SunDirection)) * v_Sunlit;
            float rim = pow(1.0 - abs(dot(normal, v_Ahead)), 3.0) * (0.45 + 0.2 * normal.y);
            return vec4(pow(color * mix(_Shade.rgb, _Light.rgb, lit) + _Rim.rgb * rim, vec3(1.0 / 2.2)), 1);
        }
    )",
     true},
    // The sea around an island. The texture coordinate is the distance from the shore in units of the scene; below 0 it
    // is wet sand, on which waves run up and draw back.
    {"Water", R"(
        uniform vec4 _Foam, _Beach;
        vec4 Paint() {
            float far = v_Point.x, soft = fwidth(far) + 0.015;
            float curl = sin(v_World.x * 1.1 + v_World.z * 0.7) * 0.05 + sin(v_World.x * 0.43 - v_World.z * 0.9) * 0.07;
            float edge = 0.07 + 0.11 * sin(u_Seconds * 0.8 + curl * 14.0) + curl * 0.5;
            vec3 color = mix(v_Tint.rgb, _Foam.rgb, 0.10 * smoothstep(0.5, 0.0, far - edge));
            float next = fract(u_Seconds * 0.07 + curl * 1.5), at = edge + 0.25 + (1.0 - next) * 1.5;
            float line = smoothstep(0.05 + soft, 0.05, abs(far - at)) * smoothstep(0.0, 0.3, next) *
                         smoothstep(1.0, 0.8, next) * smoothstep(-0.3, 0.3, sin(v_World.x * 0.9 + sin(v_World.z * 1.1)));
            color = mix(color, _Foam.rgb, line * 0.75);
            color = mix(_Foam.rgb, color, smoothstep(edge - soft, edge + soft, far));
            vec3 beach = _Beach.rgb * mix(vec3(0.79, 0.83, 0.95), vec3(1), v_Sunlit); // as dark as the one of felt
            return vec4(mix(beach, color, smoothstep(edge - 0.17 - soft, edge - 0.17 + soft, far)), 1);
        }
    )",
     true},
    // The texture coordinate tells how high the viewer looks. Below the horizon, the colour fades into the haze.
    {"Sky", R"(
        uniform vec4 _SkyTint, _Skylight;
        uniform float _Exposure, _AtmosphereThickness;
        vec4 Paint() {
            float height = v_Whole.y, soft = fwidth(height);
            float haze = exp(-max(height, 0.0) * 5.0 / max(_AtmosphereThickness, 0.05));
            float cover = max(smoothstep(-soft, soft, height), 0.35 * exp(min(height, 0.0) * 50.0));
            return vec4(mix(_SkyTint.rgb, _Skylight.rgb, haze) * u_Daylight.rgb * _Exposure, 1) * cover;
        }
    )"},
};

// A place is the upper three rows of a matrix, stored as the columns of a mat3x4, so vectors stand
// on its left: a w of 1 applies the translation, and 0 leaves it out for normals. Each takes three
// texels: with a first place of 500 and 10 for each copy, bone 3 of copy 2 is place 523, at column
// 33 of row 2. Sway uses the height before the bones move it, so what lies at or below 0 stays
// still; it grows with the square up to 1.5 and linearly above.
constexpr std::string_view Vertices = R"(
layout(location = 0) in vec3 a_Position;
layout(location = 1) in vec2 a_Point;
layout(location = 2) in vec4 a_Tint;
layout(location = 3) in vec4 a_Normal;
uniform mat4 u_View;
uniform vec4 _MainTex_ST, _Color;
uniform float u_Seconds;
// How far the wind moves what stands a unit above the ground, and how much of the sun the shadows of clouds take.
uniform float _Sway, _Clouds;
out vec2 v_Point, v_Whole;
out vec4 v_Tint;
out vec3 v_Normal, v_World, v_Ahead;
out float v_Sunlit;

#ifdef MESH
// Each copy of a mesh has a place for each of its bones, or a single one. A row of the texture holds 256 of them.
layout(location = 4) in vec4 a_Bones;
layout(location = 5) in vec4 a_Shares;
uniform highp sampler2D u_Places;
uniform ivec2 u_FirstPlace; // of the first copy, and how many each of them has
mat3x4 PlaceOf(float bone) {
    int at = u_FirstPlace.x + gl_InstanceID * u_FirstPlace.y + int(bone);
    ivec2 cell = ivec2((at & 255) * 3, at >> 8);
    return mat3x4(texelFetch(u_Places, cell, 0), texelFetch(u_Places, cell + ivec2(1, 0), 0),
                  texelFetch(u_Places, cell + ivec2(2, 0), 0));
}
mat3x4 Place() {
    mat3x4 place = PlaceOf(a_Bones.x) * a_Shares.x;
    if (a_Shares.x < 0.999)
        place += PlaceOf(a_Bones.y) * a_Shares.y + PlaceOf(a_Bones.z) * a_Shares.z + PlaceOf(a_Bones.w) * a_Shares.w;
    return place;
}
#else
mat3x4 Place() { return mat3x4(1); }
#endif

void main() {
    mat3x4 place = Place();
    vec4 world = vec4(vec4(a_Position, 1) * place, 1);
    v_Sunlit = 1.0;
#ifdef MESH
    if (_Sway > 0.0) {
        float gust = u_Seconds * 1.3 - world.x * 0.35 - world.z * 0.2;
        float strength = sin(gust) + 0.6 * sin(gust * 2.3 + world.z) + 0.25 * sin(gust * 5.1 + world.y * 3.0 + world.x * 2.0);
        float height = max(a_Position.y, 0.0);
        world.xyz += vec3(1.0, -0.12, 0.4) * (_Sway * strength * height * min(height, 1.5));
    }
    if (_Clouds > 0.0) {
        vec2 at = world.xz * 0.3 - vec2(u_Seconds * 0.09, u_Seconds * 0.03);
        float cover = sin(at.x + 1.7 * sin(at.y * 0.8)) + sin(at.y * 1.3 + 1.2 * sin(at.x * 0.9 + 2.0));
        v_Sunlit = 1.0 - _Clouds * smoothstep(1.2, 1.9, cover);
    }
#endif
    gl_Position = u_View * world;
    v_World = world.xyz;
    // Where the camera looks: with perspective w grows along it, without one only the depth does.
    vec3 depth = vec3(u_View[0][3], u_View[1][3], u_View[2][3]);
    v_Ahead = normalize(dot(depth, depth) > 0.0 ? depth : vec3(u_View[0][2], u_View[1][2], u_View[2][2]) + 1e-9);
    v_Whole = a_Point;
    v_Point = a_Point * _MainTex_ST.xy + _MainTex_ST.zw;
    v_Tint = vec4(a_Tint.rgb * a_Tint.a, a_Tint.a) * vec4(_Color.rgb * _Color.a, _Color.a);
    v_Normal = vec4(a_Normal.xyz, 0) * place;
}
)";

// The version must be the very first line, so the text starts right after the parenthesis. Lamp i
// has its place at i, its colour at i + 4 and its direction at i + 8. Its light falls with the
// square of what is left of the range: at half the range a quarter remains. The edge is a cosine:
// with 0.5, the cone begins there and is at full strength from 0.6. An edge of -2 is at full
// strength from -1.4, below any cosine, so such a lamp shines all around. The lower limit of the
// range avoids a division by zero.
constexpr std::string_view Before = R"(#version 300 es
precision highp float;
in vec2 v_Point, v_Whole;
in vec4 v_Tint;
in vec3 v_Normal, v_World, v_Ahead;
in float v_Sunlit;
uniform sampler2D _MainTex;
uniform float u_Seconds;
uniform vec3 u_SunDirection;
uniform vec4 u_Sun, u_Ambient, u_Daylight;
uniform float _Power; // how much of it is there; 0, which most have, is all
uniform vec4 u_Lamps[12];   // four places with their ranges, then four colours, then four directions with their edges
layout(location = 0) out vec4 o_Color;

vec4 Read(vec2 point) {
    // Half a step towards the larger copies keeps pictures sharp.
    return texture(_MainTex, point, -0.5);
}

vec3 Light(vec3 normal) {
    vec3 sum = u_Ambient.rgb + u_Sun.rgb * max(0.0, -dot(normal, u_SunDirection));
    for (int i = 0; i < 4; ++i) {
        vec3 way = u_Lamps[i].xyz - v_World;
        float near = max(0.0, 1.0 - length(way) / max(u_Lamps[i].w, 0.001));
        way = normalize(way);
        float edge = u_Lamps[i + 8].w, spot = smoothstep(edge, mix(edge, 1.0, 0.2), -dot(way, u_Lamps[i + 8].xyz));
        sum += u_Lamps[i + 4].rgb * near * near * spot * max(0.0, dot(normal, way));
    }
    return sum;
}
)";

constexpr std::string_view After = R"(
void main() {
    o_Color = Paint();
#ifdef SOLID
    if (o_Color.a < 0.5) discard;
    // Of what hides something only some of the pixels are drawn.
    if (_Power > 0.0 && _Power < 1.0) {
        ivec2 at = ivec2(gl_FragCoord.xy) & 3;
        int rank = (((at.x ^ at.y) & 1) << 3) | ((at.y & 1) << 2) | (((at.x ^ at.y) & 2)) | ((at.y & 2) >> 1);
        if (float(rank) + 0.5 > _Power * 16.0) discard;
    }
    o_Color = vec4(o_Color.rgb / o_Color.a * u_Daylight.rgb, 1);
#endif
#ifdef MASK
    if (o_Color.a < 0.01) discard;
#endif
}
)";

} // namespace

// Compares the characters, not the pointers, and case matters. The result refers to the static
// table, so a Shader can hold it as a reference for as long as it exists. The table consists of
// constants, so it is ready even for shaders that are created while other files initialise their
// statics.
const ShaderSource& ShaderSource::Find(std::string_view name) {
    for (const ShaderSource& source : s_Sources)
        if (name == source.Name) return source;
    // ShaderReader starts with the name of this same entry, so a shader without a file and one
    // with an unknown name look alike. Another entry at the front would change only the latter.
    return s_Sources[0];
}

// The define has to come after the version line, before which only white space and comments may
// stand, and ahead of Vertices, which tests it. Without it the shader has no bone attributes and
// doesn't read u_Places: positions are taken as world positions, v_Sunlit stays 1, and _Sway and
// _Clouds have no effect.
std::string ShaderSource::VertexCode(bool isMesh) {
    return std::string("#version 300 es\n") + (isMesh ? "#define MESH\n" : "") + std::string(Vertices);
}
// The defines may follow Before because it doesn't test them, and they can't precede it because it
// starts with the version. Paint has to stand between the two, after the inputs, Read and Light
// that it uses and before the main that calls it. Solidity belongs to the entry while the mask is
// chosen by the caller, so one entry can give two different programs.
std::string ShaderSource::FragmentCode(bool isMask) const {
    return std::string(Before) + (IsSolid ? "#define SOLID\n" : "") + (isMask ? "#define MASK\n" : "") + Paint +
           std::string(After);
}

} // namespace engine
