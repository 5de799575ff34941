// Two layers of one repeated texture move over each other; what is denser than _Threshold shows, except in the middle that _Clearing keeps free.
uniform sampler2DArray _MainTex;
uniform vec4 _Speed, _Clearing;
uniform vec2 _Offset;
uniform float _Time, _Tiling, _Threshold, _Softness, _Variation;

void main() {
    vec2 from = at * _Tiling + _Offset;
    vec4 t = 0.6 * texture(_MainTex, vec3(from + _Speed.xy * _Time, 0.0)) + 0.4 * texture(_MainTex, vec3(from * 2.3 + _Speed.zw * _Time, 0.0));
    float shown = smoothstep(_Threshold - _Softness, _Threshold + _Softness + 0.001, t.a) * mix(1.0, t.a, _Variation);
    shown *= 1.0 - _Clearing.z * (1.0 - smoothstep(0.6, 1.0, length((at - 0.5) / max(_Clearing.xy, vec2(0.0001)))));
    o = vec4(t.rgb / max(t.a, 0.001), 1.0) * tint * shown;
}
