namespace Quorvel.Core;

/// <summary>An object that is copied with the battle's state. The caller owns the copy.</summary>
public interface ICopyable<out T>
{
    T Copy();
}
