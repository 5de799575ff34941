using System.Globalization;

namespace Quorvel.ItemAnimation;

/// <summary>Identifies a target for items. Written as "group,id".</summary>
public readonly record struct TargetId(int Group, int Id)
{
    public static readonly TargetId Invalid = new(-1, -1);

    /// <summary>The default: code moves the item instead of sending it to a target.</summary>
    public static readonly TargetId Manual;

    public TargetId(long fullId) : this((int)(fullId >> 32), (int)fullId) { }

    public bool IsInvalid => this == Invalid;
    public bool IsManual => this == Manual;

    /// <summary>A negative id overwrites the upper half, so the group of such targets is ignored.</summary>
    public static implicit operator long(TargetId t) => t.Id < 0 ? t.Id : (long)t.Group << 32 | (uint)t.Id;
    public static implicit operator TargetId(long fullId) => new(fullId);

    public static bool TryParse(string text, out TargetId id)
    {
        id = default;
        if (text.Split(',') is not [var g, var i]) return false;
        bool isId = int.TryParse(g, CultureInfo.InvariantCulture, out int group) & int.TryParse(i, CultureInfo.InvariantCulture, out int number);
        id = new(group, number);
        return isId;
    }

    public override string ToString() => IsInvalid
        ? "target <Invalid>"
        : string.Create(CultureInfo.InvariantCulture, $"target i:{Id}, g:{Group}, reg:{(TargetManager.IsTargetOrGroupRegistered(this) ? "true" : "false")}");
}
