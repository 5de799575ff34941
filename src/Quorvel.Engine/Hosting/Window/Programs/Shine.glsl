// A band of light that crosses the graphic while _EffectFactor goes from 0 to 1.
uniform float _EffectFactor, _Width, _Rotation, _Softness, _Brightness, _Gloss;

void main() {
    vec4 c = sprite();
    float turn = radians(_Rotation), along = dot(at - 0.5, vec2(cos(turn), sin(turn))) + 0.5;
    float band = smoothstep(_Width, _Width * (1.0 - _Softness) - 0.001, abs(along - mix(-_Width, 1.0 + _Width, _EffectFactor)));
    o = c + vec4(mix(c.rgb, vec3(c.a), _Gloss) * band * _Brightness, 0.0);
}
