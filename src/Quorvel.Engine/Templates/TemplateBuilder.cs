using System.Text.RegularExpressions;

namespace Quorvel.Engine;

/// <summary>Builds the dormant objects of a template or scene. Creates the whole tree before it sets any members, so that every id has its object.</summary>
sealed partial class TemplateBuilder(AuthoredReader reader, AuthoredFile file, string? madeFor)
{
    const string Template = "Template", Object = "Object", Use = "Use", Set = "Set", Figure = "Figure";
    const string Id = "id", Enabled = "enabled", At = "at", Source = "source", Skip = "skip", Params = "params", UsedTemplate = "template";

    static readonly string[] ofObjects = ["name", Id, "tag", "layer", "active", .. Placement.Attributes];

    /// <summary>Attributes that apply to one object: its own, or those of a use of the template that it is the root of.</summary>
    readonly record struct Level(AuthoredNode Node, Scope Scope);
    readonly record struct Member(object Of, AuthoredNode Node, string Name, Scope Scope, SceneObject Self);

    readonly List<Member> members = [];
    readonly List<Component> components = [];

    /// <summary>Templates that are being built, to detect those that use themselves.</summary>
    readonly Stack<string> open = new([file.Path]);

    /// <summary>Returns one object for a template, and any number for a scene.</summary>
    internal List<SceneObject> BuildTree()
    {
        var scope = new Scope(file, file.Root.Name == Template ? ParametersOf(file, null, null, madeFor) : null);
        if (file.Root.Name == Template) return RootOf(file) is { } root && Build(root, scope, null, []) is { } o ? [o] : [];
        List<SceneObject> roots = [];
        foreach (var node in file.Root.Elements)
            if (node.Name is Object or Use)
            {
                if (Build(node, scope, null, []) is { } made) roots.Add(made);
            }
            else reader.Fault(new(scope, node.Line), $"a scene can only contain objects, not '{node.Name}'");
        return roots;
    }

    /// <summary>Called repeatedly while assets are loading.</summary>
    internal void ReadMembers()
    {
        foreach (var m in members) reader.ReadMember(m.Of, m.Node, m.Name, new(m.Scope, m.Node.Line, m.Self));
        foreach (var c in components) FindUnset(c);
    }

    /// <summary>Searches for the objects of references that are still unset, where their <see cref="AuthoredMember.From"/> says so.</summary>
    internal static void FindUnset(Component c)
    {
        foreach (var member in AuthoredMember.Of(c.GetType()))
            if (member.From is { } where && member.Get(c) == null) member.Set(c, Finder.Find(c.Owner, member.Type, where));
    }

    AuthoredNode? RootOf(AuthoredFile template)
    {
        if (template.Root is { Name: Template, Elements: [{ Name: Object or Use } root] }) return root;
        string fault = template.Root.Name == Template ? "a template must contain exactly one Object or Use" : $"'{template.Root.Name}' is not a template";
        reader.Fault(new(new(template), template.Root.Line), fault);
        return null;
    }

    // ------------------------------------------------------------------ objects

    /// <param name="outer">The uses around it, innermost first.</param>
    SceneObject? Build(AuthoredNode node, Scope scope, SceneObject? parent, List<Level> outer)
    {
        if (node.Name == Use) return BuildUse(node, scope, parent, outer);

        Level[] levels = [new(node, scope), .. outer];
        var o = SceneObject.Dormant("", parent?.Rect != null || Array.Exists(levels, l => Placement.MakesRectangle(l.Node)));
        if (parent != null)
        {
            o.Transform.Link(parent.Transform, false);
            o.Layer = parent.Layer;
        }
        foreach (var attribute in node.Attributes)
            if (Array.IndexOf(ofObjects, attribute.Name) < 0)
                reader.Fault(new(scope, attribute.Line), $"an object has no attribute '{attribute.Name}'", attribute.Name, ofObjects);
        foreach (var level in levels) Describe(o, level.Node, level.Scope, atIsPath: false);
        Furnish(o, node, scope);
        return o;
    }

    /// <summary>Applies name, flags and placement.</summary>
    void Describe(SceneObject o, AuthoredNode node, Scope scope, bool atIsPath)
    {
        foreach (var attribute in node.Attributes)
        {
            if (attribute.Name is not ("name" or Id or "tag" or "layer" or "active")) continue;
            var at = new Place(scope, attribute.Line);
            string text = reader.TextOf(attribute, scope);
            switch (attribute.Name)
            {
                case "name": o.Name = text; break;
                case "tag": o.Tag = text; break;
                case Id: reader.Register(text, o, at); break;
                case "layer" when Layers.IndexOf(text) is >= 0 and var layer: o.Layer = layer; break;
                case "layer": reader.Fault(at, $"there is no layer '{text}'", text, ProjectSettings.Current.Layers.Keys); break;
                case "active" when bool.TryParse(text, out bool active): o.activeSelf = active; break;
                default: reader.Fault(at, $"'{text}' is not valid; expected true or false"); break;
            }
        }
        Placement.Apply(reader, o, node, scope, atIsPath);
    }

    /// <summary>Adds components and children, in the order of the file.</summary>
    void Furnish(SceneObject o, AuthoredNode node, Scope scope)
    {
        foreach (var child in node.Elements)
            switch (child.Name)
            {
                case Object or Use: Build(child, scope, o, []); break;
                case Figure: BuildFigure(o, child, scope); break;
                case Set when node.Name == Use: Override(o, child, scope); break;
                case Set: reader.Fault(new(scope, child.Line), "Set is only allowed inside Use"); break;
                default: AddComponent(o, child, scope); break;
            }
    }

    void AddComponent(SceneObject o, AuthoredNode node, Scope scope)
    {
        var at = new Place(scope, node.Line, o);
        if (AuthoredTypes.Find(node.Name, typeof(Component), out string fault) is not { } type)
        {
            reader.Fault(at, fault);
            return;
        }
        if (node.Text is { Length: > 0 } text) reader.Fault(at, $"the text '{text}' would be ignored; write it as an attribute of '{node.Name}'");
        Component c;
        try { c = Lifecycle.Attach(o, (Component)Activator.CreateInstance(type, nonPublic: true)!); }
        catch (Exception e)
        {
            reader.Fault(at, (e.InnerException ?? e).Message);
            return;
        }
        components.Add(c);
        foreach (var member in node.Attributes.Concat(node.Elements))
            if (member.Name == Id) reader.Register(reader.TextOf(member, scope), c, at);
            else SetMember(c, member, member.Name, scope);
    }

    void SetMember(Component c, AuthoredNode node, string name, Scope scope)
    {
        if (name != Enabled) members.Add(new(c, node, name, scope, c.Owner));
        else if (bool.TryParse(reader.TextOf(node, scope), out bool enabled)) c.enabled = enabled;
        else reader.Fault(new(scope, node.Line), $"'{node.Text}' is not valid; expected true or false");
    }

    // ------------------------------------------------------------------ templates in templates

    SceneObject? BuildUse(AuthoredNode node, Scope scope, SceneObject? parent, List<Level> outer)
    {
        var at = new Place(scope, node.Line);
        if (node.Attribute(UsedTemplate) is not { } named)
        {
            reader.Fault(at, $"Use needs the attribute '{UsedTemplate}'");
            return null;
        }
        string name = reader.TextOf(named, scope);
        if (Load(name, at) is not var (used, usedFor) || RootOf(used) is not { } root) return null;
        if (open.Contains(used.Path))
        {
            reader.Fault(at, $"'{name}' would contain itself");
            return null;
        }

        var inner = new Scope(used, ParametersOf(used, node, scope, usedFor));
        // Attributes that are parameters of the template don't apply to the object.
        var own = node with { Attributes = [.. node.Attributes.Where(a => a != named && !inner.Parameters!.ContainsKey(a.Name))] };
        foreach (var a in own.Attributes)
            if (Array.IndexOf(ofObjects, a.Name) < 0)
                reader.Fault(new(scope, a.Line), $"'{name}' has no parameter '{a.Name}'", a.Name, inner.Parameters!.Keys.Concat(ofObjects));

        open.Push(used.Path);
        var made = Build(root, inner, parent, [new(own, scope), .. outer]);
        open.Pop();
        if (made != null) Furnish(made, node, scope);
        return made;
    }

    (AuthoredFile File, string? MadeFor)? Load(string name, in Place at)
    {
        if (AssetIndex.Current.Find(name) is not { Kind: AssetKind.Template } used)
        {
            var templates = AssetIndex.Current.All.Where(f => f.Kind == AssetKind.Template);
            reader.Fault(at, $"there is no template '{name}'", name, templates.Select(f => f.Name));
            return null;
        }
        try { return (AuthoredFile.Read(used.Path), used.MadeFor); }
        catch (AuthoringException e)
        {
            reader.Add(e.Faults);
            return null;
        }
    }

    [GeneratedRegex(@"([A-Za-z_]\w*)(?:=('[^']*'|\S*))?")]
    private static partial Regex Declaration();

    /// <summary>The values of parameters declared as in "sheet size=1 title='two words'", either from the use or by default.</summary>
    Dictionary<string, string> ParametersOf(AuthoredFile template, AuthoredNode? use, Scope? scope, string? madeFor)
    {
        Dictionary<string, string> parameters = [];
        foreach (Match p in Declaration().Matches(template.Root.Attribute(Params)?.Text ?? ""))
        {
            string name = p.Groups[1].Value;
            if (use?.Attribute(name) is { } given) parameters[name] = reader.TextOf(given, scope!);
            else if (madeFor != null && parameters.Count == 0) parameters[name] = madeFor;
            else if (p.Groups[2].Success) parameters[name] = p.Groups[2].Value.Trim('\'');
            else
            {
                parameters[name] = "";
                Place at = use == null ? new(new(template), template.Root.Line) : new(scope!, use.Line);
                reader.Fault(at, $"the parameter '{name}' is missing");
            }
        }
        return parameters;
    }

    /// <summary>Applies an element such as &lt;Set at="Label/Icon" Text.content="Yes" active="false"/&gt;.</summary>
    void Override(SceneObject root, AuthoredNode node, Scope scope)
    {
        var o = root;
        if (node.Attribute(At) is { } at)
        {
            string path = reader.TextOf(at, scope);
            if (root.Transform.Find(path) is not { } found)
            {
                reader.Fault(new(scope, at.Line), $"there is no '{path}' below '{root.Name}'", path, AuthoredReader.PathsBelow(root));
                return;
            }
            o = found.Owner;
        }
        Describe(o, node, scope, atIsPath: true);
        foreach (var member in node.Attributes.Concat(node.Elements))
        {
            var place = new Place(scope, member.Line);
            if (member.Name.Split('.') is not [var type, var name])
            {
                if (Array.IndexOf(ofObjects, member.Name) < 0)
                    reader.Fault(place, $"'{member.Name}' is not an attribute of an object; attributes of components are written as 'Class.member'");
            }
            else if (AuthoredTypes.Find(type, typeof(Component), out string fault) is not { } wanted) reader.Fault(place, fault);
            else if (o.components.Find(wanted.IsInstanceOfType) is { } c) SetMember(c, member, name, scope);
            else reader.Fault(place, $"'{o.Name}' has no {type}", type, o.components.Select(c => c.GetType().Name));
        }
    }

    // ------------------------------------------------------------------ figures

    /// <summary>Creates one object for each part. The renderers sort by creation, so this follows the drawing order and not the hierarchy.</summary>
    void BuildFigure(SceneObject parent, AuthoredNode node, Scope scope)
    {
        var at = new Place(scope, node.Line);
        foreach (var attribute in node.Attributes)
            if (attribute.Name is not (Source or Skip))
                reader.Fault(at, $"a figure has no attribute '{attribute.Name}'", attribute.Name, [Source, Skip]);
        if (node.Attribute(Source) is not { } source)
        {
            reader.Fault(at, $"Figure needs the attribute '{Source}'");
            return;
        }
        if (reader.TakeSheet(reader.TextOf(source, scope), at) is not { } sheet) return;

        string[] skipped = node.Attribute(Skip) is { } skip ? reader.TextOf(skip, scope).Split(' ', StringSplitOptions.RemoveEmptyEntries) : [];
        foreach (string name in skipped)
            if (sheet.Find(name) == null) reader.Fault(at, $"'{sheet.Name}' has no part '{name}'", name, sheet.Sprites.Select(s => s.Name));

        Dictionary<string, (SceneObject Object, FigurePart Part)> made = [];
        foreach (var part in sheet.Parts)
        {
            if (skipped.Contains(part.Sprite.Name)) continue;
            var o = SceneObject.Dormant(part.Sprite.Name);
            o.Layer = parent.Layer;
            ((SpriteRenderer)Lifecycle.Attach(o, new SpriteRenderer())).Sprite = part.Sprite;
            made[part.Sprite.Name] = (o, part);
        }
        foreach (var (o, part) in made.Values)
        {
            // If a part's parent is skipped, the part belongs to the figure's own object.
            bool hangs = made.TryGetValue(part.Parent ?? "", out var carrier);
            o.Transform.Link(hangs ? carrier.Object.Transform : parent.Transform, false);
            o.Transform.LocalPosition = new(part.Position - (hangs ? carrier.Part.Position : default), 0);
        }
    }

    // ------------------------------------------------------------------ without building

    /// <summary>Whether a template has parameters without a default, so that only other templates can use it.</summary>
    internal static bool NeedsParameters(AuthoredFile template) =>
        Declaration().Matches(template.Root.Attribute(Params)?.Text ?? "").Any(p => !p.Groups[2].Success);

    /// <summary>Parameters that the template doesn't insert anywhere: whoever passes them would wonder why nothing changes.</summary>
    internal static IEnumerable<string> UnusedParameters(AuthoredFile template) =>
        from p in Declaration().Matches(template.Root.Attribute(Params)?.Text ?? "")
        let name = p.Groups[1].Value
        where !Inserts(template.Root, $"{{{name}}}")
        select AuthoringException.At(template.Path, template.Root.Line, $"the parameter '{name}' is not used");

    static bool Inserts(AuthoredNode node, string parameter) =>
        node.Text?.Contains(parameter, StringComparison.Ordinal) == true || node.Attributes.Concat(node.Elements).Any(n => Inserts(n, parameter));

    /// <summary>Whether the root of a template will have a component of that class.</summary>
    internal static bool RootHas(AssetFile template, Type kind)
    {
        // Faulty templates may use each other.
        HashSet<string> seen = [];
        for (AssetFile? at = template; at is { Kind: AssetKind.Template } && seen.Add(at.Path);)
        {
            AuthoredNode? node;
            try { node = AuthoredFile.Read(at.Path).Root.Elements.FirstOrDefault(); }
            catch (AuthoringException) { return false; }
            if (node == null) return false;
            if (node.Elements.Any(e => AuthoredTypes.Find(e.Name, kind, out _) != null)) return true;
            at = node.Name == Use ? AssetIndex.Current.Find(node.Attribute(UsedTemplate)?.Text ?? "") : null;
        }
        return false;
    }
}
