namespace Quorvel.Engine;

/// <summary>Refers to an asset without loading it. References with the same address are equal.</summary>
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

    /// <summary>The same object for equal addresses.</summary>
    public object RuntimeKey => Address;

    /// <summary>Whether the asset exists.</summary>
    public bool IsValid => file != null;

    /// <summary>The handle of this reference's last load.</summary>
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

/// <summary>Refers to a template whose root has a <typeparamref name="T"/>.</summary>
public class ComponentRef<T>(string address) : AssetRef<SceneObject>(address) where T : class
{
    internal override Type Kind => typeof(T);
}
