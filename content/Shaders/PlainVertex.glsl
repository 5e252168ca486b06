// The whole vertex stage of shaders that only need the place in their picture.
library "PlainVertex"
@both
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vTexCoord;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
void main()
{
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0));
    vTexCoord = aTexCoord0;
}
