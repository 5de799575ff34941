// For draw calls without greyed, darkened, flat or lit sprites: about 5% cheaper.
void main() {
    o = texture(texture0, vec3(uv, layer)) * tint;
}
