// The whole vertex stage of shaders that redraw the screen: their quad lies in its corners already.
library "PostProcess/FullScreen"
@both
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vTexCoord;
void main() { vTexCoord = aTexCoord0; gl_Position = vec4(aPosition, 1.0); }
