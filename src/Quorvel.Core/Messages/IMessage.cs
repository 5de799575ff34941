namespace Quorvel.Core;

/// <summary>Something that one part of the game tells all others. Messages are grouped in a holder named after their feature.</summary>
public interface IMessage;
