// What all GUI programs share: placement, tint, fading, clipping, grey-out and the second colour.
// Textures and results are premultiplied by their alpha.
library "Gui/Common"
@both
#ifdef VERTEX
in vec3 aPosition;
in vec4 aColor;
in vec2 aTexCoord0;
in vec2 aTexCoord1;
out vec4 vColor;
out vec4 vColorOver;
out vec2 vTexCoord;
out vec2 vClip;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform vec4 _MainTex_Frame;
uniform float _Alpha;

void placeVertex()
{
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0));
    vTexCoord = aTexCoord0;
#ifdef PREMULTIPLIED_COLORS
    vColor = aColor * _Alpha;
#else
    vColor = vec4(aColor.rgb * aColor.a, aColor.a) * _Alpha;
#endif
    // The frame of the main texture carries the clip rectangle: inside, both coordinates lie between -1 and 1.
    vClip = aPosition.xy * _MainTex_Frame.xy + _MainTex_Frame.zw;
    // Three bytes in the first number, alpha in the second.
    vColorOver = vec4(floor(aTexCoord1.x / 65536.0), floor(mod(aTexCoord1.x, 65536.0) / 256.0), mod(aTexCoord1.x, 256.0), aTexCoord1.y) / 255.0;
}
#else
in vec4 vColor;
in vec4 vColorOver;
in vec2 vTexCoord;
in vec2 vClip;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _ClipSharpness;
uniform float _GrayFactor;

void writeColor(vec4 color)
{
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), _GrayFactor);
#ifdef COLOR_OVER_ON
    color.rgb = mix(color.rgb, vColorOver.rgb * color.a, vColorOver.a);
#endif
#if defined(GUI_CLIP_ALPHA) || defined(GUI_CLIP_SOFT)
    vec2 edge = (vec2(1.0) - abs(vClip)) * _ClipSharpness.xy;
    color *= clamp(min(edge.x, edge.y), 0.0, 1.0);
#endif
#ifdef GUI_CLIP_DISCARD
    if (max(abs(vClip.x), abs(vClip.y)) > 1.0)
        discard;
#endif
    fColor = color;
}
#endif
