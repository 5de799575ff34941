uniform vec2 origin;
void main() {
    o = texelFetch(texture0, ivec3(gl_FragCoord.xy - origin, 0), 0);
}
