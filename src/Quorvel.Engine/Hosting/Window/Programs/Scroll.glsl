// Two layers of a repeating texture move across each other, and are visible where they are denser than _Threshold.
uniform sampler2DArray _MainTex;
uniform vec4 _Speed;
uniform float _Time, _Tiling, _Threshold, _Softness;

void main() {
    vec2 from = at * _Tiling;
    vec4 t = 0.6 * texture(_MainTex, vec3(from + _Speed.xy * _Time, 0.0)) + 0.4 * texture(_MainTex, vec3(from * 2.3 + _Speed.zw * _Time, 0.0));
    o = vec4(t.rgb / max(t.a, 0.001), 1.0) * tint * smoothstep(_Threshold - _Softness, _Threshold + _Softness + 0.001, t.a);
}
