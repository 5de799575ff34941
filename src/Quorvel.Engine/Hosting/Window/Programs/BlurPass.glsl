// One direction of a Gaussian blur. Five reads cover nine texels, as the outer ones lie between two of them.
uniform vec2 texel;

void main() {
    o = texture(texture0, vec3(uv, 0.0)) * 0.227
      + (texture(texture0, vec3(uv + texel * 1.385, 0.0)) + texture(texture0, vec3(uv - texel * 1.385, 0.0))) * 0.316
      + (texture(texture0, vec3(uv + texel * 3.231, 0.0)) + texture(texture0, vec3(uv - texel * 3.231, 0.0))) * 0.0703;
}
