namespace Quorvel.Core;

/// <summary>A notification for any part of the game that subscribes to it. Messages are grouped in a class named after their feature.</summary>
public interface IMessage;
