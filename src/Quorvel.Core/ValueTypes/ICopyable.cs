namespace Quorvel.Core;

/// <summary>Something the battle copies with its state; the caller owns the copy.</summary>
public interface ICopyable<out T>
{
    T Copy();
}
