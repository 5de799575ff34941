// Sprites of a call in which nothing is greyed, darkened or lit: a twentieth cheaper.
void main() {
    o = texture(texture0, vec3(uv, layer)) * tint;
}
