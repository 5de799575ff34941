using System.Collections.Concurrent;
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvel.Engine;

/// <summary>An attribute or element of a file, and its line. Represents both XML and JSON.</summary>
/// <param name="Text">Null if the node only has attributes and elements.</param>
/// <param name="Class">The class, if the file names it next to the content, as JSON does.</param>
sealed record AuthoredNode(string Name, int Line, string? Text, string? Class, AuthoredNode[] Attributes, AuthoredNode[] Elements)
{
    internal AuthoredNode? Attribute(string name) => Array.Find(Attributes, a => a.Name == name);
}

/// <summary>A parsed file. It is immutable, and shared by everything that needs it.</summary>
sealed record AuthoredFile(string Path, AuthoredNode Root)
{
    const string TypeKey = "$type";

    // Kept for the whole process: tests start many games with the same files.
    static readonly ConcurrentDictionary<string, (DateTime Written, AuthoredFile File)> read = new();

    /// <exception cref="AuthoringException"/>
    internal static AuthoredFile Read(string path)
    {
        var written = File.GetLastWriteTimeUtc(path);
        if (read.TryGetValue(path, out var known) && known.Written == written) return known.File;
        var file = new AuthoredFile(path, path.EndsWith(".json", StringComparison.Ordinal) ? ReadJson(path) : ReadXml(path));
        read[path] = (written, file);
        return file;
    }

    static AuthoredNode ReadXml(string path)
    {
        try { return Node(XDocument.Load(path, LoadOptions.SetLineInfo).Root!); }
        catch (XmlException e) { throw new AuthoringException(path, e.LineNumber, e.Message); }

        AuthoredNode Node(XElement e)
        {
            AuthoredNode[] attributes = [.. e.Attributes().Select(a => new AuthoredNode(a.Name.LocalName, Line(a), a.Value, null, [], []))];
            AuthoredNode[] elements = [.. e.Elements().Select(Node)];
            bool hasText = elements.Length == 0 && attributes.Length == 0 && !e.IsEmpty;
            if (!hasText && e.Nodes().OfType<XText>().FirstOrDefault(t => t.Value.Trim().Length > 0) is { } stray)
                throw new AuthoringException(path, Line(e), $"the text '{stray.Value.Trim()}' would be ignored; write it as an attribute of '{e.Name.LocalName}'");
            return new(e.Name.LocalName, Line(e), hasText ? e.Value.Trim() : null, null, attributes, elements);
        }

        static int Line(IXmlLineInfo at) => at.LineNumber;
    }

    static AuthoredNode ReadJson(string path)
    {
        try
        {
            using var text = new StreamReader(path);
            using var reader = new JsonTextReader(text) { DateParseHandling = DateParseHandling.None };
            return Node("", JToken.ReadFrom(reader, new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error }));
        }
        catch (JsonReaderException e) { throw new AuthoringException(path, e.LineNumber, e.Message); }

        static AuthoredNode Node(string name, JToken token)
        {
            int line = ((IJsonLineInfo)token).LineNumber;
            return token switch
            {
                JObject o => new(name, line, null, (string?)o[TypeKey], [],
                    [.. o.Properties().Where(p => p.Name != TypeKey).Select(p => Node(p.Name, p.Value))]),
                JArray a => new(name, line, null, null, [], [.. a.Select(item => Node("item", item))]),
                _ => new(name, line, Convert.ToString(((JValue)token).Value, CultureInfo.InvariantCulture), null, [], [])
            };
        }
    }
}

/// <summary>Thrown for invalid files. The message has a line "file(line): fault" for each fault.</summary>
public sealed class AuthoringException : Exception
{
    internal AuthoringException(IReadOnlyList<string> faults) : base(string.Join('\n', faults)) => Faults = faults;
    internal AuthoringException(string file, int line, string what) : this([At(file, line, what)]) { }

    public IReadOnlyList<string> Faults { get; }

    internal static string At(string file, int line, string what) =>
        $"{Path.GetRelativePath(GameLoop.Options.Assets, file)}({line}): {what}";
}
