// The pictures of all cards in a hand, from one atlas. Each quad names its place in the arrays, and knows its own middle.
// A card that waits for mana is dark, though it keeps its colours, and is lit clockwise up to a hand: _ProgressVector is the hand's direction, then 1 or -1 for
// the right or the left half of the face (0 when all is lit).
shader "Cards/Hand"
tag RenderType Transparent
queue 3000
texture _MainTex white
float _Alpha 1
blend One OneMinusSourceAlpha
depth off
cull off
@vertex
in vec3 aPosition;
in vec4 aColor;
in vec2 aTexCoord0;
in vec2 aTexCoord1;
in vec2 aTexCoord2;
out vec2 vTexCoord;
out vec2 vFromMiddle;
out vec4 vProgress;
out vec2 vGrayAndAlpha;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform float _Alpha;
uniform float _GrayFactor[25];
uniform vec4 _ProgressVector[25];
void main()
{
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0));
    int card = int(aTexCoord1.x);
    vTexCoord = aTexCoord0;
    vFromMiddle = aTexCoord0 - aTexCoord2;
    vProgress = _ProgressVector[card];
    vGrayAndAlpha = vec2(_GrayFactor[card], aColor.a * _Alpha);
}
@fragment
in vec2 vTexCoord;
in vec2 vFromMiddle;
in vec4 vProgress;
in vec2 vGrayAndAlpha;
out vec4 fColor;
uniform sampler2D _MainTex;
void main()
{
    vec4 picture = texture(_MainTex, vTexCoord);
    float behindHand = clamp((vProgress.x * vFromMiddle.y - vProgress.y * vFromMiddle.x) * 1000.0 + 0.5, 0.0, 1.0);
    float onTheRight = step(0.0, vFromMiddle.x);
    float lit = vProgress.z == 0.0 ? 1.0 : mix(max(onTheRight, behindHand), onTheRight * behindHand, vProgress.w);
    vec3 gray = vec3(dot(picture.rgb, vec3(0.299, 0.587, 0.114))) * vec3(0.94, 0.9, 1.08);
    vec3 color = mix(picture.rgb, gray, vGrayAndAlpha.x * mix(0.4, 0.15, lit)) * mix(0.5, 1.0 - 0.2 * vGrayAndAlpha.x, lit);
    fColor = vec4(color, picture.a) * vGrayAndAlpha.y;
}
