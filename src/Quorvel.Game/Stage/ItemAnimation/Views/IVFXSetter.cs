namespace Quorvel.ItemAnimation;

/// <summary>An effect that can be told something about what it shows. It stands on the root of its template.</summary>
public interface IVFXSetter
{
    void Set(object value);
}
