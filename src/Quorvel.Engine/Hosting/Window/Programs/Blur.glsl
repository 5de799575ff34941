// The picture that was captured when the graphic appeared, drawn over the whole target.
uniform vec2 perPixel;

void main() {
    vec2 seen = px * perPixel;
    o = texture(texture0, vec3(seen.x, 1.0 - seen.y, 0.0)) * tint;
}
