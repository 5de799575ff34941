namespace Quorvel.Engine;

// Values written as text: plain values, other objects of the file, and assets.
sealed partial class AuthoredReader
{
    const string This = "this";

    /// <summary>Ends the message for each place that uses a faulty file.</summary>
    internal const string Suffers = " cannot be loaded";

    readonly Dictionary<(Type, string), AssetRef> references = [];

    /// <summary>Missing assets that have been reported, since a file may be read several times.</summary>
    readonly HashSet<string> gaps = [];

    bool TryReadText(Type type, string text, in Place at, out object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        value = text;
        if (type == typeof(string) || type == typeof(object) && text is not ['@' or '#', ..]) return true;
        value = null;
        if (text.Length == 0 && !type.IsValueType) return true;
        if (!type.IsValueType)
        {
            if (text[0] == '#') return TryFind(type, text, at, out value);
            if (typeof(AssetRef).IsAssignableFrom(type)) return TryRefer(type, text, at, out value);
            if (text[0] == '@') return TryTake(type, text, at, out value);
            if (type == typeof(Sprite)) return TryTakeSprite(text, at, out value);
            if (type == typeof(Material))
            {
                value = Shaders.Shared(text);
                return value != null || Fault(at, $"there is no shader '{text}'", out value);
            }
        }
        if (PlainValues.TryParse(type, text, out value)) return true;
        string names = type.IsEnum ? $"; choose from {string.Join(", ", Enum.GetNames(type))}" : "";
        return Fault(at, $"'{text}' is not a valid {Spelling.Of(type)}{names}", out value);
    }

    // ------------------------------------------------------------------ objects of the file: #id, #id:1, #id/Child/Path, #id/*, #this

    bool TryFind(Type type, string text, in Place at, out object? value)
    {
        int colon = text.IndexOf(':');
        int? which = null;
        if (colon >= 0)
        {
            if (!int.TryParse(text.AsSpan(colon + 1), out int number))
                return Fault(at, $"'{text}': expected a number after the colon", out value);
            which = number;
            text = text[..colon];
        }
        if (FindNamed(text, at) is not { } found)
        {
            value = null;
            return false;
        }
        if (type.IsInstanceOfType(found) && which == null)
        {
            value = found;
            return true;
        }
        if (found is Component c && (type == typeof(SceneObject) || type == typeof(Transform))) found = c.Owner;
        if (found is not SceneObject o) return Fault(at, $"'{text}' is a {found.GetType().Name}, not a {Spelling.Of(type)}", out value);
        if (type == typeof(SceneObject)) value = o;
        else
        {
            var fitting = o.components.FindAll(type.IsInstanceOfType);
            string kind = Spelling.Of(type);
            if (which == null && fitting.Count > 1)
                return Fault(at, $"'{text}' has {fitting.Count} components of type {kind}; use '{text}:0' for the first one", out value);
            if ((which ?? 0) >= fitting.Count) return Fault(at, $"'{text}' has no {kind}{(which > 0 ? $" with the index {which}" : "")}", out value);
            value = fitting[which ?? 0];
        }
        return true;
    }

    /// <summary>Finds the object, component or record that a text such as "#id/Child" refers to.</summary>
    internal object? FindNamed(string text, in Place at)
    {
        int slash = text.IndexOf('/');
        string id = slash < 0 ? text[1..] : text[1..slash];
        object? found = id == This ? at.Self : at.Scope.Ids.GetValueOrDefault(id);
        if (found == null)
        {
            isAhead = !isLast;
            if (isLast) Fault(at, $"there is no id '{id}'", id, at.Scope.Ids.Keys);
            return null;
        }
        if (slash < 0) return found;

        string path = text[(slash + 1)..];
        var from = (found as Component)?.Owner ?? found as SceneObject;
        if (from?.Transform.Find(path) is { } below) return below.Owner;
        Fault(at, $"there is no '{path}' below '#{id}'", path, from == null ? [] : PathsBelow(from));
        return null;
    }

    internal static IEnumerable<string> PathsBelow(SceneObject o, string prefix = "")
    {
        for (int i = 0; i < o.Transform.ChildCount; i++)
        {
            var child = o.Transform.GetChild(i).Owner;
            yield return prefix + child.Name;
            foreach (string path in PathsBelow(child, $"{prefix}{child.Name}/")) yield return path;
        }
    }

    /// <summary>Adds everything below an object in order of creation, which is the drawing order in figures.</summary>
    void AddAllBelow(string text, Type type, in Place at, List<object?> into)
    {
        var named = FindNamed(text[..^2], at);
        if (((named as Component)?.Owner ?? named as SceneObject) is not { } o) return;
        List<Component> all = [];
        Collect(o);
        into.AddRange(all.OrderBy(c => c.InstanceId).Select(c => type == typeof(SceneObject) ? c.Owner : (object)c));

        void Collect(SceneObject parent)
        {
            foreach (var child in parent.Transform.Children)
            {
                all.AddRange(child.Owner.components.Where(type == typeof(SceneObject) ? c => c is Transform : type.IsInstanceOfType));
                Collect(child.Owner);
            }
        }
    }

    // ------------------------------------------------------------------ assets: @address, Sheet:name

    /// <summary>Reads a reference to an asset. Checks that it exists and has the right kind, but doesn't load it.</summary>
    bool TryRefer(Type type, string text, in Place at, out object? value)
    {
        if (text[0] != '@') return Fault(at, $"'{text}' is not an asset; references to assets begin with '@'", out value);
        string address = text[1..];
        if (AssetIndex.Current.Find(address) is not { } file)
        {
            // Logged, but no fault: a missing sound must not make the whole file unusable. Code that loads the asset handles its absence.
            string gap = AuthoringException.At(at.Scope.File.Path, at.Line, NoAsset(address));
            if (gaps.Add(gap)) Diagnostics.Error(gap);
            value = Activator.CreateInstance(type, address);
            return true;
        }
        if (!references.TryGetValue((type, file.Address), out var reference))
        {
            reference = (AssetRef)Activator.CreateInstance(type, file.Address)!;
            if (!file.Fits( reference.Kind)) return Fault(at, $"'{text}' is not a valid {Spelling.Of(reference.Kind)}", out value);
            references[(type, file.Address)] = reference;
        }
        value = reference;
        return true;
    }

    bool TryTake(Type type, string text, in Place at, out object? value)
    {
        value = null;
        if (FindFile(text[1..], at) is not { } file || Take(file, at, asTexture: type == typeof(Texture)) is not { } asset) return false;
        value = asset.As(type);
        return value != null || Fault(at, $"'{text}' is not a valid {Spelling.Of(type)}", out value);
    }

    bool TryTakeSprite(string text, in Place at, out object? value)
    {
        value = null;
        if (text.Split(':') is not [var sheet, var name])
            return Fault(at, $"'{text}' is not a picture; expected 'Sheet:name' or '@picture'", out value);
        if (TakeSheet(sheet, at) is not { } sprites) return false;
        value = sprites.Find(name);
        if (value == null) Fault(at, $"'{sheet}' has no picture '{name}'", name, sprites.Sprites.Select(s => s.Name));
        return value != null;
    }

    /// <summary>Returns null if the sheet isn't loaded yet, or can't be.</summary>
    internal SpriteSheet? TakeSheet(string name, in Place at)
    {
        if (AssetIndex.Current.FindSheet(name) is { } file) return (SpriteSheet?)Take(file, at)?.Object;
        Fault(at, $"there is no sheet or figure '{name}'", name, AssetIndex.Current.SheetNames);
        return null;
    }

    AssetFile? FindFile(string address, in Place at)
    {
        var file = AssetIndex.Current.Find(address);
        if (file == null) Fault(at, NoAsset(address));
        return file;
    }

    static string NoAsset(string address) => $"there is no asset '{address}'{Spelling.Guess(address, AssetIndex.Current.Names)}";

    Asset? Take(AssetFile file, in Place at, bool asTexture = false)
    {
        var asset = reader.Needs.Find(n => n.File == file && n is PaintedAsset<Texture> == asTexture);
        if (asset == null) reader.Needs.Add(asset = AssetStore.Take(file, asTexture));
        if (asset.Error != null)
        {
            // The asset's own faults say what to fix; this one says where it is used.
            Add((asset.Error as AuthoringException)?.Faults ?? [asset.Error.Message]);
            Fault(at, file + Suffers);
        }
        if (asset.Object != null) return asset;
        IsWaiting |= asset.Error == null;
        return null;
    }

    // ------------------------------------------------------------------ calls: "#popup.Close; #icon.SetActive(false)"

    AuthoredCall[] ReadCalls(string text, Type list, in Place at)
    {
        List<AuthoredCall> calls = [];
        foreach (string entry in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (ReadCall(entry, list.IsGenericType ? list.GetGenericArguments()[0] : null, at) is { } call) calls.Add(call);
        return [.. calls];
    }

    AuthoredCall? ReadCall(string entry, Type? passed, in Place at)
    {
        int open = entry.IndexOf('('), dot = (open < 0 ? entry : entry[..open]).LastIndexOf('.');
        if (!entry.StartsWith('#') || dot < 0 || open >= 0 && !entry.EndsWith(')'))
        {
            Fault(at, $"'{entry}' is not a call; expected '#id.Method' or '#id.Method(argument)'");
            return null;
        }
        if (FindNamed(entry[..dot], at) is not { } on) return null;
        string name = open < 0 ? entry[(dot + 1)..] : entry[(dot + 1)..open];
        if (AuthoredMethod.Find(on, name) is not var (target, method))
        {
            Fault(at, $"'{entry[..dot]}' has no action '{name}'", name, AuthoredMethod.NamesOn(on));
            return null;
        }
        string? given = open < 0 ? null : entry[(open + 1)..^1].Trim().Trim('\'');
        object? argument = null;
        if (method.Parameter is not { } wanted)
        {
            if (!string.IsNullOrEmpty(given)) Fault(at, $"{name} takes no argument");
        }
        else if (given == null)
        {
            if (wanted.IsAssignableFrom(passed)) return new(target, method, null, TakesValue: true);
            argument = method.Default;
            if (!method.IsOptional) Fault(at, $"{name} requires a {Spelling.Of(wanted)}");
        }
        else if (!TryReadText(wanted, given, at, out argument)) return null;
        return new(target, method, argument, TakesValue: false);
    }
}
