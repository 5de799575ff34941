namespace Quorvel.ItemAnimation;

/// <summary>An effect that can be given a value to show. Belongs on the root of its template.</summary>
public interface IVFXSetter
{
    void Set(object value);
}
