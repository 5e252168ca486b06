// Solid things as the shadow camera sees them: only their depth counts.
shader "World/ShadowCaster"
tag RenderType Opaque
@vertex
in vec3 aPosition;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
void main() { gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0)); }
@fragment
out vec4 fColor;
void main() { fColor = vec4(1.0); }
