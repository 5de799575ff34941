namespace Quorvel;

/// <summary>Names the assembly of the game to those who look for its classes.</summary>
public static class GameMarker;
