using System.Collections;
using System.Text.RegularExpressions;

namespace Quorvel.Engine;

/// <summary>The names defined in a file: its ids, and its parameters.</summary>
/// <param name="parameters">Null if the file can't have parameters, and braces are plain text.</param>
sealed partial class Scope(AuthoredFile file, Dictionary<string, string>? parameters = null)
{
    internal AuthoredFile File { get; } = file;
    internal Dictionary<string, object> Ids { get; } = [];
    internal Dictionary<string, string>? Parameters { get; } = parameters;

    [GeneratedRegex(@"\{([A-Za-z_]\w*)\}")]
    internal static partial Regex Parameter();
}

/// <summary>A line in a file, for messages, and the object that "#this" refers to there.</summary>
readonly record struct Place(Scope Scope, int Line, SceneObject? Self = null);

/// <summary>
/// Sets the members of objects from a file. Collects all faults, and requests the assets that the file refers to: the file has to
/// be read again until all of them are loaded.
/// </summary>
sealed partial class AuthoredReader(Asset reader)
{
    readonly record struct Postponed(object Of, AuthoredNode Node, string Name, Place At);

    readonly List<string> faults = [];
    readonly List<(IAfterAuthored Who, Place At)> records = [];

    /// <summary>The ids of records, which are created again by each reading.</summary>
    readonly List<(Scope, string)> recordIds = [];

    /// <summary>Members that refer to a record further down in the file.</summary>
    readonly List<Postponed> postponed = [];
    bool isAhead, isLast;

    /// <summary>Whether an asset that the file refers to is still loading.</summary>
    internal bool IsWaiting { get; private set; }

    /// <summary>Must be called before each reading of the file.</summary>
    internal void Begin()
    {
        IsWaiting = isLast = false;
        faults.Clear();
        records.Clear();
        foreach (var (scope, id) in recordIds) scope.Ids.Remove(id);
        recordIds.Clear();
    }

    /// <summary>Must be called after each reading. Resolves references to ids that are defined further down.</summary>
    internal void End()
    {
        isLast = true;
        foreach (var p in postponed) ReadMember(p.Of, p.Node, p.Name, p.At);
        postponed.Clear();
    }

    /// <exception cref="AuthoringException">Contains all faults.</exception>
    internal void ThrowFaults()
    {
        if (faults.Count > 0) throw new AuthoringException([.. faults.Distinct()]);
    }

    /// <summary>Calls <see cref="IAfterAuthored.OnAuthored"/> on the records once everything is loaded. They may still report faults.</summary>
    internal void TellRecords()
    {
        foreach (var (record, at) in records)
            try { record.OnAuthored(); }
            catch (FormatException e) { Fault(at, e.Message); }
            catch (Exception e) { Diagnostics.Exception(e); }
        ThrowFaults();
    }

    internal void Add(IEnumerable<string> others) => faults.AddRange(others);

    internal void Fault(in Place at, string what) => faults.Add(AuthoringException.At(at.Scope.File.Path, at.Line, what));

    /// <summary>Suggests a known word if one is similar to the wrong one.</summary>
    internal void Fault(in Place at, string what, string wrong, IEnumerable<string> known) => Fault(at, what + Spelling.Guess(wrong, known));

    internal bool Register(string id, object what, in Place at)
    {
        if (at.Scope.Ids.TryAdd(id, what)) return true;
        Fault(at, $"the id '{id}' is already in use");
        return false;
    }

    bool Fault(in Place at, string what, out object? value)
    {
        Fault(at, what);
        value = null;
        return false;
    }

    /// <summary>The text of a node, with the template's parameters filled in.</summary>
    internal string TextOf(AuthoredNode node, Scope scope)
    {
        if (node.Text is not { } text) return "";
        if (scope.Parameters is not { } parameters || !text.Contains('{')) return text;
        return Scope.Parameter().Replace(text, match =>
        {
            string name = match.Groups[1].Value;
            if (parameters.TryGetValue(name, out string? given)) return given;
            Fault(new(scope, node.Line), $"there is no parameter '{name}'", name, parameters.Keys);
            return "";
        });
    }

    // ------------------------------------------------------------------ members

    /// <summary>Reads all attributes and elements as members.</summary>
    internal void ReadMembers(object of, AuthoredNode node, Scope scope, SceneObject? self, params ReadOnlySpan<string> except)
    {
        // When the file is read again, content lists start empty.
        foreach (var content in AuthoredMember.Of(of.GetType()))
            if (content.IsContent) content.Set(of, Activator.CreateInstance(content.Type));
        foreach (var member in node.Attributes.Concat(node.Elements))
        {
            var at = new Place(scope, member.Line, self);
            if (!except.Contains(member.Name) && !TryReadContent(of, member, at)) ReadMember(of, member, member.Name, at);
        }
    }

    /// <summary>Adds an element to a content list if its name, or its type attribute, is a class that the list accepts.</summary>
    bool TryReadContent(object of, AuthoredNode node, in Place at)
    {
        if (node.Name.Length == 0 || !char.IsAsciiLetterUpper(node.Name[0])) return false;
        foreach (var content in AuthoredMember.Of(of.GetType()))
        {
            if (!content.IsContent) continue;
            var kind = ElementOf(content.Type)!;
            var type = AuthoredTypes.Find(node.Name, kind, out _);
            if (type == null && node.Attribute("type") is { Text: { } named } attribute && (type = AuthoredTypes.Find(named, kind, out _)) != null)
                node = node with { Attributes = [.. node.Attributes.Where(a => a != attribute)] };
            if (type == null) continue;
            if (TryMake(type, node, at, out object? made)) ((IList)content.Get(of)!).Add(made);
            return true;
        }
        return false;
    }

    internal void ReadMember(object of, AuthoredNode node, string name, in Place at)
    {
        if (FindMember(of.GetType(), name, at) is not { } member) return;
        isAhead = false;
        if (typeof(IActionList).IsAssignableFrom(member.Type))
        {
            if (member.Get(of) is not IActionList list) member.Set(of, list = (IActionList)Activator.CreateInstance(member.Type)!);
            list.Authored = ReadCalls(TextOf(node, at.Scope), member.Type, at);
        }
        else if (TryRead(member.Type, node, at, out object? value))
            try { member.Set(of, value); }
            catch (Exception e) { Fault(at, $"{name}: {(e.InnerException ?? e).Message}"); }
        if (isAhead) postponed.Add(new(of, node, name, at));
        isAhead = false;
    }

    AuthoredMember? FindMember(Type type, string name, in Place at)
    {
        var members = AuthoredMember.OfRecord(type);
        string small = name.Length == 0 ? name : char.ToLowerInvariant(name[0]) + name[1..];
        if (Array.FindLast(members, m => m.Name == small) is { } found) return found;
        var contents = members.Where(m => m.IsContent).SelectMany(m => AuthoredTypes.NamesOf(ElementOf(m.Type)!));
        Fault(at, $"{type.Name} has no authored member '{name}'", small, members.Select(m => m.Name).Concat(contents));
        return null;
    }

    /// <summary>Returns false if the value is faulty, or if an asset isn't loaded yet.</summary>
    internal bool TryRead(Type type, AuthoredNode node, in Place at, out object? value)
    {
        if (ElementOf(type) is { } element) return TryReadList(type, element, node, at, out value);
        if (node.Text != null) return TryReadText(type, TextOf(node, at.Scope), at, out value);
        return TryReadRecord(type, node, at, out value);
    }

    // ------------------------------------------------------------------ lists and records

    static Type? ElementOf(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item]) return null;
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;
    }

    bool TryReadList(Type type, Type element, AuthoredNode node, in Place at, out object? value)
    {
        var items = new List<object?>();
        if (node.Text != null)
            foreach (string word in TextOf(node, at.Scope).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
                if (word.StartsWith('#') && word.EndsWith("/*", StringComparison.Ordinal)) AddAllBelow(word, element, at, items);
                else Add(TryReadText(element, word, at, out object? item), item);
        foreach (var item in node.Elements)
            Add(TryReadItem(element, item, at with { Line = item.Line }, out object? read), read);

        var kind = type.IsArray ? type : typeof(List<>).MakeGenericType(element);
        var list = (IList)Activator.CreateInstance(kind, items.Count)!;
        for (int i = 0; i < items.Count; i++)
            if (list.IsFixedSize) list[i] = items[i];
            else list.Add(items[i]);
        value = list;
        return true;

        void Add(bool ok, object? item)
        {
            if (ok) items.Add(item);
        }
    }

    bool TryReadItem(Type type, AuthoredNode node, in Place at, out object? value)
    {
        const string Item = "item";
        if (node.Name == Item || node.Class != null) return TryRead(type, node, at, out value);
        // Lists may contain different classes: the element's name is the class.
        return TryMake(node.Name, type, node, at, out value);
    }

    bool TryReadRecord(Type type, AuthoredNode node, in Place at, out object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (node.Class is { } name) return TryMake(name, type, node, at, out value);
        if (type == typeof(string))
        {
            value = "";
            return node is { Attributes: [], Elements: [] } || Fault(at, "expected text, either between the tags or in quotes", out value);
        }
        if (typeof(EngineObject).IsAssignableFrom(type) || type.IsPrimitive || type.IsEnum)
            return Fault(at, $"expected a single text for the {Spelling.Of(type)}, not attributes or elements", out value);
        if (!type.IsAbstract) return TryMake(type, node, at, out value);
        if (node is not { Elements: [var chosen], Attributes: [] })
            return Fault(at, $"expected exactly one element, which specifies the type of the {Spelling.Of(type)}", out value);
        return TryMake(chosen.Name, type, chosen, at with { Line = chosen.Line }, out value);
    }

    bool TryMake(string name, Type kind, AuthoredNode node, in Place at, out object? value) =>
        AuthoredTypes.Find(name, kind, out string fault) is { } type ? TryMake(type, node, at, out value) : Fault(at, fault, out value);

    bool TryMake(Type type, AuthoredNode node, in Place at, out object? value)
    {
        try { value = Activator.CreateInstance(type, nonPublic: true)!; }
        catch (MissingMethodException) { return Fault(at, $"{type.Name} cannot be created, because it has no constructor without parameters", out value); }
        Fill(value, node, at);
        return true;
    }

    /// <summary>Fills a record or a whole config file.</summary>
    internal void Fill(object record, AuthoredNode node, in Place at)
    {
        const string Id = "id";
        var (scope, self) = (at.Scope, at.Self);
        if (record is ConfigAsset { Name: "" } config) config.Name = node.Name;
        bool isNamed = node.Attribute(Id) is { } id && !Array.Exists(AuthoredMember.OfRecord(record.GetType()), m => m.Name == Id);
        if (isNamed && TextOf(node.Attribute(Id)!, scope) is var name && Register(name, record, at)) recordIds.Add((scope, name));
        ReadMembers(record, node, scope, self, isNamed ? [Id] : []);
        if (record is IAfterAuthored listener) records.Add((listener, at));
    }
}
