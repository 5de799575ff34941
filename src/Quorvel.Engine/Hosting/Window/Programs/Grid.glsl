// Tiles that are visible while _GRID_TILE_VISUALIZATION is on, except where _GridBoundsTexture covers them.
uniform sampler2DArray _GridBoundsTexture;
uniform float _GRID_TILE_VISUALIZATION;

void main() {
    o = sprite() * _GRID_TILE_VISUALIZATION * (1.0 - texture(_GridBoundsTexture, vec3(at, 0.0)).a);
}
