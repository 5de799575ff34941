// Two layers of clouds that move at different speeds, which changes their shapes. They thin out around the city. _GroundArea: left, lower edge, width, height.
uniform sampler2DArray _CloudShadowTexture;
uniform vec4 _CloudShadowColor, _GroundArea;
uniform float _Time, _CloudShadowTimeOffset, _CloudShadowUVOffsetX, _CloudShadowUVOffsetY, _CloudShadowTiling;
uniform float _WindSpeedX, _WindSpeedY, _CloudShadowSecondarySpeed, _CloudShadowThreshold, _CloudShadowSmooth, _CloudShadowVariation;
uniform float _CloudCityCenterX, _CloudCityCenterY, _CloudCityRadius, _CloudCityClearing;

float cloud(vec2 place) {
    return texture(_CloudShadowTexture, vec3(place, 0.0)).a;
}

void main() {
    vec2 from = at * _CloudShadowTiling + vec2(_CloudShadowUVOffsetX, _CloudShadowUVOffsetY);
    vec2 way = vec2(_WindSpeedX, _WindSpeedY) * (_Time + _CloudShadowTimeOffset);
    float dense = 0.6 * cloud(from + way) + 0.4 * cloud(from * 2.3 + way * _CloudShadowSecondarySpeed);
    float shown = smoothstep(_CloudShadowThreshold - _CloudShadowSmooth, _CloudShadowThreshold + _CloudShadowSmooth + 0.001, dense);
    float away = distance(_GroundArea.xy + at * _GroundArea.zw, vec2(_CloudCityCenterX, _CloudCityCenterY)) / max(_CloudCityRadius, 0.0001);
    shown *= mix(1.0, dense, _CloudShadowVariation) * (1.0 - _CloudCityClearing * (1.0 - smoothstep(0.6, 1.0, away)));
    o = vec4(_CloudShadowColor.rgb, 1.0) * _CloudShadowColor.a * tint * shown;
}
