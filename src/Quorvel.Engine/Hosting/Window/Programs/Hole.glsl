// A layer with a hole in the shape of _MainTex. _TargetBounds: left, lower, right, upper edge in pixels.
uniform vec4 _TargetBounds;
uniform sampler2DArray _MainTex;

void main() {
    vec2 size = _TargetBounds.zw - _TargetBounds.xy, in_hole = (px - _TargetBounds.xy) / max(size, vec2(0.001));
    bool inside = size.x > 0.0 && size.y > 0.0 && clamp(in_hole, 0.0, 1.0) == in_hole;
    o = sprite() * (1.0 - (inside ? texture(_MainTex, vec3(in_hole.x, 1.0 - in_hole.y, 0.0)).a : 0.0));
}
