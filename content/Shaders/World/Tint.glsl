// Colours a premultiplied picture. When it is shaded, its middle grey takes the colour, white stays white and black stays black.
library "World/Tint"
@both
vec3 tinted(vec4 picture, vec3 color, float shaded)
{
    vec3 doubled = picture.rgb * (1.0 + shaded);
    vec3 white = max(doubled - picture.a, 0.0);
    return (doubled - white) * color + white * (1.0 - color);
}
