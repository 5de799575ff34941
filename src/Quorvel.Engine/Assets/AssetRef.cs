namespace Quorvel.Engine;

/// <summary>Names an asset without loading it. Two of the same address are equal.</summary>
public class AssetRef : IEquatable<AssetRef>
{
    readonly AssetFile? file;

    public AssetRef(string address)
    {
        file = AssetIndex.Current.Find(address);
        Address = file?.Address ?? address;
    }

    /// <summary>The path below the assets, without extension.</summary>
    public string Address { get; }

    /// <summary>The same text object for equal addresses.</summary>
    public object RuntimeKey => Address;

    /// <summary>There is such an asset.</summary>
    public bool IsValid => file != null;

    /// <summary>Of its own last load.</summary>
    public AssetHandle Handle { get; private set; }

    public AssetHandle<T> Load<T>() where T : class
    {
        var handle = AssetSystem.Load<T>(Address);
        Handle = handle;
        return handle;
    }

    internal virtual Type Kind => typeof(object);

    public bool Equals(AssetRef? other) => other?.Address == Address;
    public override bool Equals(object? other) => Equals(other as AssetRef);
    public override int GetHashCode() => Address.GetHashCode();
    public override string ToString() => Address;
}

public class AssetRef<T>(string address) : AssetRef(address) where T : class
{
    public new AssetHandle<T> Handle => base.Handle.As<T>();
    public AssetHandle<T> Load() => Load<T>();
    internal override Type Kind => typeof(T);
}

/// <summary>A prototype whose root has a <typeparamref name="T"/>.</summary>
public class ComponentRef<T>(string address) : AssetRef<SceneObject>(address) where T : class
{
    internal override Type Kind => typeof(T);
}
