// A chest inside the GUI, where no scene lights it. Its mesh is painted in three inks, so that one shape serves all kinds:
// red is wood, green is metal and blue is gem; white is the light inside. Its lightmap shows a polished ball: what metal
// and gem mirror, by the way they face.
shader "Gui/Chest"
tag RenderType Transparent
queue 3000
color _Wood #8A5A38
color _Metal #B98A45
color _Gem #4C9CF0
float _Alpha 1
blend One OneMinusSourceAlpha
@vertex
in vec3 aPosition;
in vec3 aNormal;
in vec4 aColor;
out vec3 vInk;
out vec3 vNormal;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
void main()
{
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0));
    vNormal = mat3(_ObjectToWorld) * aNormal;
    vInk = aColor.rgb;
}
@fragment
in vec3 vInk;
in vec3 vNormal;
out vec4 fColor;
uniform vec4 _Wood;
uniform vec4 _Metal;
uniform vec4 _Gem;
uniform float _Alpha;
uniform sampler2D _PBRLightmap;
void main()
{
    vec3 n = normalize(vNormal);
    vec3 lamp = normalize(vec3(-0.4, 0.6, -0.7));
    vec3 light = vec3(0.5, 0.44, 0.64) + vec3(0.78, 0.72, 0.5) * max(dot(n, lamp), 0.0);
    vec3 mirrored = texture(_PBRLightmap, n.xy * 0.48 + 0.5).rgb;
    vec3 polished = vInk.g * _Metal.rgb + vInk.b * _Gem.rgb * 1.25;
    vec3 color = vInk.r * _Wood.rgb * light + polished * mix(light, mirrored * 1.5, 0.55);
    color += max(mirrored - 0.8, 0.0) * (vInk.g + vInk.b) * 1.6;
    color = mix(color, vec3(1.1, 0.86, 0.36) * (0.45 + 0.6 * light), min(vInk.r, min(vInk.g, vInk.b)));
    fColor = vec4(min(color, 1.0), 1.0) * _Alpha;
}
